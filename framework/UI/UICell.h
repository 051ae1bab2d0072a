#pragma once

#include "engine/time/Timer.h"
#include "framework/UI/WithChildren.h"

#include <optional>

namespace Qel {

// One visible entry of a QelScrollList. The same cell shows another entry whenever the list scrolls on, so it binds its
// children in OnCreated and takes everything else from whoever fills it.
//
//     void QelRankingCell::OnCreated() { mTxt_Name = Child<Text>("Txt_Name"); }
class UICell : public WithChildren<Engine::Component>
{
public:
    // Free to use for derived cells; the list doesn't ask.
    int Idx() const { return mIdx; }
    void SetIdx(int idx) { mIdx = idx; }

    // The owner of callbacks that mean the entry shown now: a picture that was asked for, a countdown.
    Engine::Scope* Binding() { return &*mBinding; }
    // The cell is about to be filled anew; what belonged to the last entry ends.
    void BeginBinding() { mBinding.emplace(); }

private:
    int mIdx = 0;
    std::optional<Engine::Scope> mBinding{std::in_place};
};

}
