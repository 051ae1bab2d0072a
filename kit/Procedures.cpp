#include "kit/Procedures.h"

#include <stdexcept>

namespace Kit {

void Procedure::ChangeTo(std::type_index next)
{
    mProcedures->Change(next);
}

void Procedures::Add(std::type_index type, std::unique_ptr<Procedure> procedure)
{
    procedure->mProcedures = this;
    Procedure& added = *procedure;
    mProcedures.emplace_back(type, std::move(procedure));
    added.OnInit();
}

void Procedures::Change(std::type_index next)
{
    for (const auto& [type, procedure] : mProcedures) {
        if (type != next)
            continue;
        if (mCurrent)
            mCurrent->OnLeave(false);
        mCurrent = procedure.get();
        mCurrent->OnEnter();
        return;
    }
    throw std::logic_error("there is no such procedure");
}

void Procedures::Update(float seconds, float realSeconds)
{
    if (mCurrent)
        mCurrent->OnUpdate(seconds, realSeconds);
}

void Procedures::Shutdown()
{
    if (mCurrent)
        mCurrent->OnLeave(true);
    mCurrent = nullptr;
    for (const auto& [type, procedure] : mProcedures)
        procedure->OnDestroy();
    mProcedures.clear();
}

}
