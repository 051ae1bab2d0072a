/*
 * Turns reports into an event name with pairs of key and value and passes them through Send to the
 * analytics component. SendDynamicCommonProperties goes another way: it reads the player, shop and
 * membership services and sets properties directly. Without GameEntry::Analytics both ways end at
 * once, so an early report does no harm but is lost and not sent later.
 */
#include "game/Component/QelAnalyticsService.h"

#include "framework/Util/QelDebug.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"

#include <cmath>

namespace Lumara {

void QelAnalyticsService::Send(Text event, std::initializer_list<Parameter> parameters)
{
    if (!GameEntry::Analytics)
        return;
    auto* data = Qel::QelAnalyticsData::Create();
    // The key is copied from a view into a string of its own, so the data doesn't depend on the
    // caller's text. If a key comes twice, the later value stands.
    for (const auto& [key, value] : parameters)
        data->ParamData[std::string(key)] = value;
    GameEntry::Analytics->Track(event, data, Qel::TrackType::FB_SS_DT);
}

void QelAnalyticsService::SendPopStageEvent(Text name)
{
    // Logged even without an analytics component, as the test for it comes only in Send.
    Qel::QelDebug::LogD("enter_popup::zr_name = " + name);
    Send("enter_popup", {{Name, name}});
}

void QelAnalyticsService::SendLevelStartEvent(int level, int progress, Text difficulty, Text video)
{
    // The level is turned into text because level_end and level_revive send level_name as text
    // too; the progress stays a number.
    Send("level_start", {{"level_name", std::to_string(level)},
                         {"level_progress", progress},
                         {"level_vid", video},
                         {"level_difficulty", difficulty}});
}

void QelAnalyticsService::SendLevelEndEvent(Text level, double seconds, bool isSuccess, Text type)
{
    // Whole seconds; in the default rounding mode a half goes to the even neighbour, so 2.5 gives
    // 2 and 3.5 gives 4.
    const double time = std::nearbyint(seconds);
    // The test takes the unrounded time: 0.3 seconds are still reported, as 0. At zero or below
    // the event goes out without a time.
    if (seconds > 0)
        Send("level_end", {{"level_name", level}, {"success", isSuccess}, {Time, time}, {"type", type}});
    else
        Send("level_end", {{"level_name", level}, {"success", isSuccess}, {"type", type}});
}

void QelAnalyticsService::SendGiftUpgrade(Text series, int quality, Text level)
{
    Send("gift_upgrade1", {{"number", series}, {"rare", quality}, {"value", level}});
}

void QelAnalyticsService::SendWheelDrop(Text name, Text source, Text value)
{
    Send("Draw_drop", {{Name, name}, {"source", source}, {Amount, value}});
}

void QelAnalyticsService::SendPhotoAct(Text name, Text type, Text value)
{
    // This one uses the constant Type, so its key is "zr_type" and not the plain "type" of the
    // task and pack events.
    Send("photo_act", {{Name, name}, {Type, type}, {Amount, value}});
}

void QelAnalyticsService::SendTaskUnlock(Text type, int week, int day, std::int64_t milliseconds)
{
    // As text the 64-bit time keeps all its digits; a double is exact only up to 2^53.
    Send("Task_Unlock1",
         {{"type", type}, {"week", week}, {"value", day}, {"systemTime", std::to_string(milliseconds)}});
}

void QelAnalyticsService::SendTaskComplete(Text type, int week, int day, int state)
{
    Send("Task_Complete", {{"type", type}, {"week", week}, {"value", day}, {"state", state}});
}

void QelAnalyticsService::SendTaskClaim(Text type, int week, int day)
{
    Send("Task_Claim", {{"type", type}, {"week", week}, {"value", day}});
}

void QelAnalyticsService::SendContinuousPay_Over(double seconds, int steps, Text photo)
{
    // The seconds go out as they come, without the rounding that level_end does.
    Send("ContinuousPay_Over", {{LongTime, seconds}, {"value", steps}, {Name, photo}});
}

void QelAnalyticsService::SendPack_ContError(Text type, int value, Text condition, int formId)
{
    // Two numbers that are easily mixed up: the form's id goes under "zr_value", the parameter
    // called value under "value".
    Send("Pack_ContError", {{"value", value}, {"type", type}, {"source", condition}, {Amount, formId}});
}

void QelAnalyticsService::SendSDKSuccessful(Text source, int value, Text name, Text type)
{
    Send("SDK_Successful", {{"source", source}, {"value", value}, {Name, name}, {"type", type}});
}

void QelAnalyticsService::SendRanking_Enter(Text source, int state, bool isGuideDue)
{
    Send("Ranking_Enter", {{"source", source}, {"state", state}, {"success_bool", isGuideDue}});
}

void QelAnalyticsService::SendRanking_Gift_Action(int giftId, bool isSent, Text series, int state)
{
    Send("Ranking_Gift_Action", {{"value", giftId}, {"success_bool", isSent}, {Name, series}, {"state", state}});
}

void QelAnalyticsService::SendRanking_Milestone(int index, Text type, int state)
{
    Send("Ranking_Milestone1", {{"value", index}, {"type", type}, {"state", state}});
}

void QelAnalyticsService::SendRanking_Settle(Text series, int rank, int state)
{
    Send("Ranking_Settle", {{"value", rank}, {Name, series}, {"state", state}});
}

void QelAnalyticsService::SendEventByStringBase(Text parameter, Text event, Text value)
{
    // The caller picks both the key and the event here. The key comes first in the signature, and
    // as both are texts, swapped arguments would still compile.
    Send(event, {{parameter, value}});
}

void QelAnalyticsService::SendDynamicCommonProperties()
{
    if (!GameEntry::Analytics)
        return;
    const QelUserData& player = QelPlayerService::Instance().UserData();
    // isLast marks the end of the set and is true for the final call only, so a new property
    // belongs above that one. The four counts are cast to double and so share one type.
    const auto set = [](Text property, const auto& value, bool isLast = false) {
        GameEntry::Analytics->DynamicCommonProperties(property, value, isLast);
    };
    set("gold", double(player.mGold));
    set("diamond", double(player.mDiamond));
    set("level_max", double(player.mLevel));
    set("user_pay", double(QelShopService::Instance().GetPaySuccessCount()));
    set("user_subscribe", QelVipService::sCachedUserSubscribe, true);
}

}
