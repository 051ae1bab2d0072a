/*
 * Runs a one-second beat for a list of actions and tells when the day and the UTC day have ended.
 * After OnCreated, UpdateTime compares the clock with two stored midnights each second and then
 * walks mActionList. Adding and removing only mark or append entries; erasing is left to
 * UpdateTime, so an action may call either during the walk.
 */
#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"

#include "engine/time/Timer.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Modules/UI/Common/Data/Days.h"

using Qel::QelTimeUtils;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelCommonTimeManager> sRegistered("QelCommonTimeManager");

}

void QelCommonTimeManager::OnCreated()
{
    InitServer();
    Ins = this;
}

void QelCommonTimeManager::InitServer()
{
    // Must precede the first tick: with both midnights still 0, UpdateTime would announce two
    // ended days.
    CreatDayTimestamp();
    Engine::Timer::Every(1, {this, &QelCommonTimeManager::UpdateTime});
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
    mMidnight = Days::Midnight() + Days::Day;
    mUtcMidnight = Days::UtcMidnight() + Days::Day;
}

int QelCommonTimeManager::EndOfDayTimestamp() const
{
    // At 23:59:00 midnight is 60000 ms away, which gives 59; in the last second the difference
    // turns negative and is held at 0.
    constexpr std::int64_t lastSecond = 1000; // it ends at 23:59:59
    return int(std::max<std::int64_t>(mMidnight - lastSecond - QelTimeUtils::CurrentTimeMillis(), 0) / 1000);
}

void QelCommonTimeManager::UpdateTime()
{
    const std::int64_t now = QelTimeUtils::CurrentTimeMillis();
    const bool isDayOver = now >= mMidnight,
               isUtcDayOver = now >= mUtcMidnight; // maybe long ago, while the phone slept
    // Renewed before the news goes out, so a listener that calls EndOfDayTimestamp already gets
    // the new day. Several days slept through give one message.
    CreatDayTimestamp();
    if (isDayOver)
        MidnightPassed.Push(this);
    if (isUtcDayOver)
        UtcMidnightPassed.Push(this);
    // Backwards, so that an erase shifts no entry still to be visited.
    for (std::size_t i = mActionList.size(); i-- > 0;) {
        const ActionData entry = mActionList[i]; // the list may grow meanwhile
        if (entry.IsStart && entry.Action)
            Engine::Guarded("an action of the second", entry.Action);
        else
            mActionList.erase(mActionList.begin() + std::ptrdiff_t(i));
    }
}

}
