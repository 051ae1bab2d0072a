/*
 * Passes the game's reports on to the platform component. Each goes through Report, which drops it
 * if there is no platform. Tracked events and user properties travel in pooled QelAnalyticsData,
 * which goes back to the pool after the call, whether or not a platform was there to take it. User
 * properties wait in a collection until Send or Add empties it and hands it over as JSON.
 */
#include "framework/Analytics/QelAnalyticsBase.h"

#include "engine/base/Json.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Platform/PlatformComponentBase.h"

namespace Qel {

namespace {

// Whatever goes wrong with a report is no reason for the game to stumble.
template <class F>
void Report(F&& send)
{
    // Nothing is kept for later: what is reported before the platform is set is lost.
    if (PlatformComponentBase* platform = QelGameEntryBase::Platform)
        Engine::Guarded("analytics", [&] { send(*platform); });
}

}

QelAnalyticsBase::~QelAnalyticsBase()
{
    // Properties that were collected but never sent end here unsent.
    for (QelAnalyticsData* pending : {m_UserSetData, m_UserSetOnceData, m_UserAddData, m_DynamicCommonProperties})
        Kit::References::Return(pending);
}

void QelAnalyticsBase::OnEvent(Text eventName, const TextMap& param)
{
    Report([&](PlatformComponentBase& platform) { platform.SendEvent(eventName, param); });
}

void QelAnalyticsBase::OnEventUserProperty(Text eventName, Text param)
{
    Report([&](PlatformComponentBase& platform) { platform.OnEventUserProperty(eventName, param); });
}

std::string QelAnalyticsBase::EventIdToName(int id)
{
    return "Event" + std::to_string(id);
}

void QelAnalyticsBase::LevelEnd(Text levelName, std::int64_t time, bool success)
{
    // A failed level has no "success_bool" at all, and a time of zero or less is left out. Level
    // "3" won in 42 gives level_name 3, success_bool True, zr_time_long 42.
    TextMap param{{"level_name", levelName}};
    if (success)
        param["success_bool"] = "True";
    if (time > 0)
        param["zr_time_long"] = std::to_string(time);
    OnEvent("level_end", param);
}

void QelAnalyticsBase::NewPlayerStep(Text stepName)
{
    // The index is that of the coming step, so the tenth still goes out and the eleventh is
    // ignored. Steps a, b, c send "a", "a|b" and "a|b|c".
    if (m_NewPlayerStepIndex > m_NewPlayerStepMaX)
        return;
    m_NewPlayerStepStr += (m_NewPlayerStepIndex > 1 ? "|" : "") + stepName;
    ++m_NewPlayerStepIndex;
    OnEvent("step", {{"step", m_NewPlayerStepStr}});
}

void QelAnalyticsBase::OnProcessStartAction(Text p1, Text p2, Text p3, float score)
{
    Report([&](PlatformComponentBase& platform) { platform.OnProcessAction("start", p1, p2, p3, score); });
}

void QelAnalyticsBase::OnProcessCompleteAction(Text p1, Text p2, Text p3, float score)
{
    Report([&](PlatformComponentBase& platform) { platform.OnProcessAction("complete", p1, p2, p3, score); });
}

void QelAnalyticsBase::OnProcessFailAction(Text p1, Text p2, Text p3, float score)
{
    Report([&](PlatformComponentBase& platform) { platform.OnProcessAction("fail", p1, p2, p3, score); });
}

void QelAnalyticsBase::OnResourceAction(Text cy, float count, Text itemType, Text itemId)
{
    Report([&](PlatformComponentBase& platform) {
        // A count of 5 gives 1; 0 and -5 give 2. The count itself keeps its sign.
        platform.OnResourceAction(count > 0 ? 1 : 2, cy, count, itemType, itemId);
    });
}

void QelAnalyticsBase::Track(Text eventId, QelAnalyticsData* param, TrackType trackType)
{
    if (param)
        param->EventId = eventId;
    Report([&](PlatformComponentBase& platform) { platform.Track(eventId, param, trackType); });
    // The caller must not touch `param` after this.
    Kit::References::Return(param);
}

void QelAnalyticsBase::TrackTimer(Text eventId, QelAnalyticsData* param, TrackType trackType)
{
    if (param) {
        param->EventId = eventId;
        // Travels among the parameters, as the platform's TrackTimer takes no track type.
        param->SetValue("TrackType", int(trackType));
    }
    Report([&](PlatformComponentBase& platform) { platform.TrackTimer(eventId, param); });
    Kit::References::Return(param);
}

void QelAnalyticsBase::TrackLevelEnd(Text levelName, std::int64_t time, bool success)
{
    QelAnalyticsData* param = QelAnalyticsData::Create();
    param->SetValue("level_name", levelName);
    // Unlike LevelEnd, this names a failure too, as false.
    param->SetValue("success", success);
    // SetValue has no overload for 64-bit integers, and without the cast the call would be
    // ambiguous.
    if (time > 0)
        param->SetValue("zr_time", double(time));
    Track("level_end", param, TrackType::FB_SS_DT);
}

void QelAnalyticsBase::TimerAction(Text eventId, const char* action, QelAnalyticsData* param)
{
    if (!param)
        param = QelAnalyticsData::Create();
    param->SetValue("TrackTimerAction", action);
    TrackTimer(eventId, param, TrackType::DT);
}

void QelAnalyticsBase::Send(QelAnalyticsData*& pending, const char* kind)
{
    // Emptied before the report, so that nothing goes out twice and a property set meanwhile
    // begins a new collection.
    QelAnalyticsData* data = std::exchange(pending, nullptr);
    if (!data)
        return;
    Report([&](PlatformComponentBase& platform) { platform.OnUserProperty(kind, data->ToString()); });
    data->Release();
}

void QelAnalyticsBase::Add(TextMap& pending, const char* kind, Text property, Text value, bool isUpdate)
{
    // A property set again before sending keeps only its last value.
    pending[property] = value;
    if (isUpdate) {
        // Without `isUpdate` the texts wait here for the next call that has it.
        const TextMap sent = std::exchange(pending, {});
        Report([&](PlatformComponentBase& platform) { platform.OnUserProperty(kind, Engine::ToJson(sent)); });
    }
}

}
