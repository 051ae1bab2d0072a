/*
 * Runs the show of entities whose data name a script. Both steps take the data out of the user
 * data anew.
 */
#include "framework/Toolbox/Entity/HQelEntityLogic.h"

namespace Qel {

static const Engine::RegisteredComponent<HQelEntityLogic> sRegistered("HQelEntityLogic");

namespace {

// Null when the value holds no such pointer; then the script name stays empty and Place logs an
// error.
HQelEntityData* DataIn(const Engine::Value& userData)
{
    auto* const* data = userData.Find<HQelEntityData*>();
    return data ? *data : nullptr;
}

}

void HQelEntityLogic::OnInit(const Engine::Value& userData)
{
    EntityLogic::OnInit(userData);
    m_Data = DataIn(userData);
    m_HotfixEntityLogicName = m_Data ? m_Data->HotfixEntityName : "";
}

void HQelEntityLogic::OnShow(const Engine::Value& userData)
{
    EntityLogic::OnShow(userData);
    m_Data = DataIn(userData);
    EntityData::Place(*this, m_Data);
}

}
