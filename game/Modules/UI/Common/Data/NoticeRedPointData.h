#pragma once

#include "engine/base/Ref.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Data/RedPointType.h"

#include <vector>

namespace Lumara {

inline constexpr Qel::News<> RedPointChanged{Common_EventId, "Common_RefreshRedPoint"};

// One mark in the tree of marks: it counts what waits, and a parent shows while any of its children does. Each change
// is told by RedPointChanged, the topmost mark first.
class NoticeRedPointData : public Engine::Object
{
public:
    explicit NoticeRedPointData(RedPointType type) : mType(type) {}

    const RedPointType mType;
    int CurrentCount() const { return mCurrentCount; }
    bool IsShow() const { return mCurrentCount > 0; }

    void AddChild(NoticeRedPointData* child);
    void SetCount(int count);
    void RefreshCount(); // 1 while any child shows, else 0

private:
    int mCurrentCount = 0;
    std::vector<NoticeRedPointData*> mChildren; // they all live as long as the service
    NoticeRedPointData* mParent = nullptr;
};

}
