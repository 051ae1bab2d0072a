#include "game/Modules/UI/Common/Data/NoticeRedPointData.h"

#include <algorithm>

namespace Lumara {

void NoticeRedPointData::AddChild(NoticeRedPointData* child)
{
    if (std::count(mChildren.begin(), mChildren.end(), child))
        return;
    mChildren.push_back(child);
    child->mParent = this;
}

void NoticeRedPointData::SetCount(int count)
{
    if (count == mCurrentCount)
        return;
    mCurrentCount = count;
    if (mParent)
        mParent->RefreshCount();
    RedPointChanged.Push(this);
}

void NoticeRedPointData::RefreshCount()
{
    SetCount(std::any_of(mChildren.begin(), mChildren.end(), [](const auto* child) { return child->IsShow(); }));
}

}
