/*
 * Keeps the running week apart from those that are over and knows each by the time of its Monday,
 * by which a late battle or purchase finds it again.
 */
#include "game/Modules/UI/DailyDare/Service/DareWeeks.h"

#include "framework/Util/QelTimeUtils.h"
#include "game/Modules/UI/Common/Data/Days.h"

namespace Lumara {

int DareWeeks::GetCurrentDayOfWeek()
{
    constexpr int FromSunday = 6;
    // With Sunday as 0, a Wednesday gives (3 + 6) % 7 = 2, and Sunday itself 6.
    return (Qel::QelTimeUtils::CurrentNetTime().DayOfWeek() + FromSunday) % 7;
}

std::int64_t DareWeeks::Monday()
{
    return Days::Midnight() - GetCurrentDayOfWeek() * Days::Day;
}

void DareWeeks::Change(std::int64_t monday, const std::function<void(Week& week)>& change)
{
    if (mWeek->WeekStartTime == monday)
        return mWeek.Change(change);
    const auto week = std::ranges::find(*mOthers, monday, &Week::WeekStartTime);
    if (week != mOthers->end())
        mOthers.Change([&](auto& others) { change(others[int(week - others.begin())]); });
}

void DareWeeks::Turn(const std::function<void(Week& week)>& begin)
{
    const Qel::QelSettingHelper::Step step(*Qel::QelGameEntryBase::Setting);
    // A week without a start time was never begun and isn't kept. A seventh old one pushes out the
    // oldest, which stands first.
    if (mWeek->WeekStartTime > 0)
        mOthers.Change([this](auto& others) {
            constexpr int Most = 6;
            others.Add(*mWeek);
            if (others.Count() > Most)
                others.RemoveAt(0);
        });
    Week next;
    next.WeekStartTime = Monday();
    next.WeekEndTime = next.WeekStartTime + Days::Week - 1000;
    begin(next);
    mWeek.Set(next);
}

}
