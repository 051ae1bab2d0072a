/*
 * Hands out seven daily rewards in a row and keeps the place in that row in mCheckInData. A reward
 * is there while ReceiveDay is below SignDay: Take makes them equal, and Refresh moves SignDay on
 * once the day of the last taking is over. Refresh runs at the start and at midnight, so the row
 * also moves on while the game stays open.
 */
#include "game/Modules/UI/CheckIn/Service/QelCheckInService.h"

#include "framework/Util/QelTimeUtils.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelDailyRewardInfo.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "kit/Tables.h"

using Qel::QelGameEntryBase;
using Qel::QelTimeUtils;

namespace Lumara {

namespace {

// HasVideo and ReceiveForVideo must use the same number, so that the one asks about what the other
// plays.
constexpr int DoubleAd = 23;

bool ComesOnce(const QelRewardData& reward)
{
    return reward.id > 0; // a family or a photograph
}

const RegisteredFeature sFeature({.form = UIFormId::CheckInForm,
                                  .isDue =
                                      [] {
                                          // Without IsNewWeek the form would also be due for
                                          // players who haven't begun a row, since day 1 counts as
                                          // a reward that is there.
                                          const QelCheckInService& checkIn = QelCheckInService::Instance();
                                          return checkIn.HasReward() && !checkIn.IsNewWeek();
                                      },
                                  .start = [] { QelCheckInService::Instance().Init(); }});

}

void QelCheckInService::InitData()
{
    Refresh();
    ShowRedPoint();
    MidnightPassed.Add({this, &QelCheckInService::Refresh});
}

bool QelCheckInService::IsNewWeek() const
{
    return mCheckInData->ReceiveTime == 0 && mCheckInData->SignDay == 1 && mCheckInData->ReceiveDay == 0;
}

QelRewardDataList QelCheckInService::RewardOf(int day) const
{
    const QelDailyRewardInfo* row = QelGameEntryBase::DataTable->Find<QelDailyRewardInfo>(day);
    if (!row)
        return {};
    // A 0 or a missing entry means the usual reward. With SpecialRewards {0, 12}, week 0 gets
    // row->Rewards, week 1 gets 12, and week 2 gets row->Rewards again.
    const auto week = std::size_t(std::max(mCheckInData->Week, 0));
    const int special = week < row->SpecialRewards.size() ? row->SpecialRewards[week] : 0;
    return Rewards::Of(special > 0 ? special : row->Rewards);
}

// --- Taking it

void QelCheckInService::ReceiveForVideo()
{
    if (!HasReward())
        return;
    // Worked out before the video, because the day or week may have changed by its end. Things
    // that come once are left out, as the player already got them with the plain reward.
    QelRewardDataList half = RewardOf(mCheckInData->SignDay);
    std::erase_if(half, ComesOnce);
    const auto onVideo = [this, week = mCheckInData->Week, day = mCheckInData->SignDay, half] {
        // If day 3 is still untaken, it is taken now at double. If it was taken meanwhile, only
        // the other half is given, even when midnight has passed and day 4 is waiting.
        if (HasReward() && mCheckInData->Week == week && mCheckInData->SignDay == day)
            Take(2);
        else
            Rewards::Give(half, UIFormId::CheckInForm);
        return true;
    };
    Rewards::ForVideo(DoubleAd, {this, onVideo});
}

bool QelCheckInService::HasVideo() const
{
    return QelAdService::Instance().CheckAd(Qel::AdsType::AT_RewardVideo, DoubleAd);
}

void QelCheckInService::Take(int times)
{
    if (!HasReward())
        return;
    const int day = mCheckInData->SignDay;
    QelRewardDataList rewards = RewardOf(day);
    for (QelRewardData& reward : rewards)
        reward.count *= ComesOnce(reward) ? 1 : times;

    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    // Written down before anything is given, so that another call stops at HasReward. The 1000
    // milliseconds taken off keep EndTime within the day.
    mCheckInData.Change([](QelCheckInData& data) {
        data.ReceiveDay = data.SignDay;
        data.ReceiveTime = QelTimeUtils::CurrentTimeMillis();
        data.EndTime = Days::Midnight() + Days::Day - 1000;
    });
    Rewards::Give(rewards, UIFormId::CheckInForm, {this, [this] { CheckInSeen.Push(this); }});
    ShowRedPoint();
    CheckInChanged.Push(this);
    if (times > 1)
        QelAnalyticsService::Instance().SendSignDoubleEvent(std::to_string(day));
    else
        QelAnalyticsService::Instance().SendSignNormalEvent(std::to_string(day));
}

// --- The next day

void QelCheckInService::Refresh()
{
    // While day 1 is untaken there is nothing to move on from, and a reward taken today keeps its
    // day until midnight.
    if (mCheckInData->ReceiveDay == 0 || QelTimeUtils::IsToday(mCheckInData->ReceiveTime))
        return;
    mCheckInData.Change([](QelCheckInData& data) {
        data.EndTime = 0;
        // Counts from the last day taken, not from the calendar: after day 3 comes day 4, whether
        // the player returns tomorrow or in ten days.
        data.SignDay = data.ReceiveDay + 1;
        if (data.ReceiveDay < Days)
            return;
        // After day 7 the record is emptied, so the count of weeks has to be saved first. The
        // empty record makes IsNewWeek true again.
        const int weeks = data.Week + 1;
        data = {};
        data.Week = weeks;
    });
    ShowRedPoint();
    CheckInChanged.Push(this);
}

void QelCheckInService::ShowRedPoint() const
{
    QelRedPointService::Instance().SetRedPointCount(RedPointType::CheckInRedPoint_child, HasReward());
}

}
