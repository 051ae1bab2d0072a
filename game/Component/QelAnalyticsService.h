/*
 * Gives callers a typed operation for each report, so that the names of events and keys stay in
 * this class. Short ones are written inline, the rest in the source file, and the reports end in
 * the private Send. The strings are what the statistics receive: renaming one separates new
 * reports from earlier ones. Callers don't learn whether a report went out.
 */
#pragma once

#include "engine/base/Value.h"
#include "framework/Factory/QelInstance.h"

#include <initializer_list>
#include <string>

namespace Lumara {

// Names every event that the game reports to statistics, one operation each. Nothing of it is kept or comes back.
class QelAnalyticsService : public Qel::QelInstance<QelAnalyticsService>
{
public:
    using Text = const std::string&;

    // --- Start-up and screens
    void SendLoadingStatusEvent(bool status, Text name) { Send("loading_status", {{"status", status}, {Name, name}}); }
    // An integer under "zr_time", the key under which level_end sends its rounded double.
    void SendLoadingTimeEvent(int seconds) { Send("loading_time", {{Time, seconds}}); }
    void SendEnterStageEvent(Text name) { Send("enter_stage", {{Name, name}}); }
    void SendPopStageEvent(Text name);
    void SendMainClick_icon(Text name, Text source) { Send("Click_icon", {{Name, name}, {"source", source}}); }

    // --- Levels
    void SendLevelStartEvent(int level, int progress, Text difficulty, Text video);
    void SendLevelEndEvent(Text level, double seconds, bool isSuccess, Text type);
    // Shares the key "level_name" with level_start and level_end, so the three can be matched by
    // level.
    void SendLevelRevive(Text level) { Send("level_revive", {{"level_name", level}}); }
    // 1 clear, 2 magic, 3 freeze, 4 shuffle.
    void SendUsePropEvent(int prop) { Send("props_use", {{Name, "prop" + std::to_string(prop)}}); }
    // Builds the same text as props_use, so that uses and purchases can be compared: 3 becomes
    // "prop3" in both. The number isn't checked.
    void SendBuyPropEvent(int prop) { Send("props_buy", {{Name, "prop" + std::to_string(prop)}}); }
    void SendLevelFailEvent() {}
    void SendLeveRestartEvent() {}
    void SendGetSartEvent() {}

    // --- The daily challenge
    void SendChangeStart(Text photo, Text source) { Send("challenge_start", {{Amount, photo}, {"source", source}}); }
    // The photo goes under "zr_value", as in challenge_start; the ContinuousPay events have it
    // under "zr_name".
    void SendChallRefresh(Text photo) { Send("challenge_refresh", {{Amount, photo}}); }
    void SendChallengeEnter(Text source) { Send("challenge_enter", {{"source", source}}); }

    // --- Elements, the wheel, photographs
    void SendGiftUpgrade(Text series, int quality, Text level);
    void SendGiftEnter(Text source) { Send("gift_enter", {{"source", source}}); }
    // An event of its own beside gift_enter, and with an empty list it carries no parameters from
    // here.
    void SendGiftTab() { Send("Enter_Gift", {}); }
    void SendWheelDrop(Text name, Text source, Text value);
    void SendWheelEnter(Text source) { Send("Draw_enter", {{"source", source}}); }
    // This and the next two differ only in the event's name; the key is the same.
    void SendVidLike(Text name) { Send("vid_like", {{Name, name}}); }
    void SendVidDown(Text name) { Send("vid_download", {{Name, name}}); }
    void SendVidCollect(Text name) { Send("vid_collect", {{Name, name}}); }
    void SendPhotoAct(Text name, Text type, Text value);

    // --- Check-in and tasks
    void SendSignNormalEvent(Text day) { Send("signin_normal1", {{Amount, day}}); }
    // The day is a text under "zr_value", while the task events send theirs as a number under
    // "value".
    void SendSignDoubleEvent(Text day) { Send("signin_double1", {{Amount, day}}); }
    void SendTaskUnlock(Text type, int week, int day, std::int64_t milliseconds);
    void SendTaskComplete(Text type, int week, int day, int state);
    // Here "value" holds the id, whereas in the other task events it holds the day.
    void SendTaskMilestone(int week, int id) { Send("Task_Milestone", {{"week", week}, {"value", id}}); }
    void SendTaskClaim(Text type, int week, int day);

    // --- Offers
    void SendContinuousAd_Unlock() { Send("ContinuousAd_Unlock", {}); }
    void SendContinuousAd_Get(int id) { Send("ContinuousAd_Get", {{"value", id}}); }
    // Under "zr_time_long", not "zr_time", and with fractions of a second kept.
    void SendContinuousAd_Over(double seconds) { Send("ContinuousAd_Over", {{LongTime, seconds}}); }
    void SendContinuousPay_Over(double seconds, int steps, Text photo);
    void SendContinuousPay_Unlock(Text photo) { Send("ContinuousPay_Unlock", {{Name, photo}}); }
    // The trigger, purchase and error events carry the same two keys, so one offer can be followed
    // through all three by its id and type.
    void SendPack_trigger(int id, Text type) { Send("pack_trigger", {{"value", id}, {"type", type}}); }
    void SendPack_purchase(int id, Text type) { Send("pack_purchase", {{"value", id}, {"type", type}}); }
    void SendPack_Error(int id, Text type) { Send("pack_Error", {{"value", id}, {"type", type}}); }
    void SendPack_ContError(Text type, int value, Text condition, int formId);
    // Both arguments are texts and go under "zr_value" and "zr_name", unlike the numeric id under
    // "value" in the pack events above.
    void SendPack_previous_enter(Text id, Text vip) { Send("pack_previous_enter", {{Amount, id}, {Name, vip}}); }
    void SendPack_previous_buy(Text id, Text vip) { Send("pack_previous_buy", {{Amount, id}, {Name, vip}}); }
    void Sendpack_featured_enter(Text id) { Send("pack_featured_enter", {{Amount, id}}); }
    void Sendpack_featured_buy(Text id) { Send("pack_featured_buy", {{Amount, id}}); }
    // PlatformComponent sends its entry point as source, the step as value and the order's id as
    // type, which is empty where there is no order yet.
    void SendSDKSuccessful(Text source, int value, Text name, Text type);

    // --- The ranking; `state` is the row of the ranking's score
    void SendRanking_Enter(Text source, int state, bool isGuideDue);
    void SendRanking_Gift_Action(int giftId, bool isSent, Text series, int state);
    // The step takes "value", which in the other ranking events holds a gift's id, an index or a
    // rank; the number has a meaning only together with the event's name.
    void SendRanking_Guide(int step, int state) { Send("Ranking_Guide", {{"value", step}, {"state", state}}); }
    void SendRanking_Milestone(int index, Text type, int state);
    void SendRanking_Settle(Text series, int rank, int state);

    // An event with one text.
    void SendEventByStringBase(Text parameter, Text event, Text value);

    // What is known about the player: currencies, level, payments, membership.
    void SendDynamicCommonProperties();

private:
    // Keys that several events share. Amount isn't always a quantity: it also carries photos, days
    // and a form's id. The plain "type" and "value" are different keys from "zr_type" and
    // "zr_value", so one can't stand in for the other.
    static constexpr const char *Name = "zr_name", *Amount = "zr_value", *Type = "zr_type", *Time = "zr_time",
                                *LongTime = "zr_time_long";

    using Parameter = std::pair<std::string_view, Engine::Value>;
    // The list and the views in it need to live only as long as the call, since Send copies the
    // keys. That is why a literal will do as a key, and also the caller's string in
    // SendEventByStringBase.
    static void Send(Text event, std::initializer_list<Parameter> parameters);
};

}
