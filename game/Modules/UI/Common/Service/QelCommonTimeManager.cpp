#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"

#include "engine/time/Timer.h"
#include "framework/Notification/QelNotification.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/EventId.h"

using Qel::QelTimeUtils;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelCommonTimeManager> sRegistered("QelCommonTimeManager");

}

void QelCommonTimeManager::OnCreated()
{
    CreatDayTimestamp();
    Engine::Timer::Every(1, {this, &QelCommonTimeManager::UpdateTime});
    Ins = this;
}

void QelCommonTimeManager::AddActionList(const Engine::Action& action)
{
    for (ActionData& entry : mActionList) {
        if (entry.Action == action) {
            entry.IsStart = true;
            return;
        }
    }
    mActionList.push_back({true, action});
}

void QelCommonTimeManager::RemoveActionList(const Engine::Action& action)
{
    for (ActionData& entry : mActionList) {
        if (entry.Action == action)
            entry.IsStart = false;
    }
}

void QelCommonTimeManager::CreatDayTimestamp()
{
    const Qel::DateTime today = QelTimeUtils::CurrentNetTime().Date();
    const std::int64_t end = QelTimeUtils::DateTimeToMillis(today) + 86'399'000; // 23:59:59
    mEndOfDayTimestamp = int((end - QelTimeUtils::CurrentTimeMillis()) / 1000);
}

void QelCommonTimeManager::UpdateTime()
{
    if (--mEndOfDayTimestamp < 0) {
        Qel::QelNotification::Push(this, Common_EventId, "Common_RefreshMidnight");
        CreatDayTimestamp();
    }
    for (std::size_t i = mActionList.size(); i-- > 0;) {
        const ActionData entry = mActionList[i]; // the list may grow meanwhile
        if (entry.IsStart && entry.Action)
            Engine::Guarded("an action of the second", entry.Action);
        else
            mActionList.erase(mActionList.begin() + std::ptrdiff_t(i));
    }
}

}
