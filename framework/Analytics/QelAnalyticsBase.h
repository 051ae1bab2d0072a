/*
 * Offers many small calls that boil down to a few. Most plain events end in the virtual OnEvent,
 * while tracked ones fill a QelAnalyticsData and end in Track or TrackTimer, which are not
 * virtual. User properties are gathered by kind, in one store for mixed values and another for
 * texts, and each store is sent on its own. Data handed to a tracked event belongs to that call
 * and must not be used afterwards.
 */
#pragma once

#include "engine/base/OrderedMap.h"
#include "framework/Analytics/QelAnalyticsData.h"
#include "framework/Definition/Enums.h"

#include <memory>

namespace Qel {

// The one door through which the game reports what players do. The services that listen belong to the phone's side.
//
// Plain events carry texts, tracked ones also numbers and flags and say who is to get them. What is known about the
// player is collected and goes out together, with the first property that is set with `isUpdate`.
class QelAnalyticsBase
{
public:
    using Text = const std::string&;
    using TextMap = Engine::OrderedMap<std::string, std::string>;

    static std::unique_ptr<QelAnalyticsBase> Create() { return std::make_unique<QelAnalyticsBase>(); }
    virtual ~QelAnalyticsBase();

    // --- Plain events
    virtual void SendEvent(int id) { SendEvent(EventIdToName(id), {}); }
    // Overriding OnEvent is enough to catch all SendEvent overloads, the level, dimension and page
    // events and the steps; process and resource actions go to the platform directly.
    virtual void SendEvent(Text eventName, const TextMap& param) { OnEvent(eventName, param); }
    virtual void OnEvent(Text eventName, const TextMap& param);
    virtual void OnEventUserProperty(Text eventName, Text param);
    virtual void SendEvent(int id, Text key, Text value) { SendEvent(EventIdToName(id), key, value); }
    virtual void SendEvent(Text eventName, Text key, Text value) { OnEvent(eventName, {{key, value}}); }
    // Both overloads of SendEvent that take a number get their name here, so a derived class can
    // put its own names in place of "Event7".
    virtual std::string EventIdToName(int id);
    virtual void LevelStart(Text levelName) { OnEvent("level_start", {{"level_name", levelName}}); }
    // Without further details a level counts as won, and no time is sent.
    virtual void LevelEnd(Text levelName) { LevelEnd(levelName, 0, true); }
    virtual void LevelEnd(Text levelName, std::int64_t time, bool success);
    virtual void DimensionName(Text evetName, Text name) { OnEvent(evetName, {{"zr_name", name}}); }
    virtual void DimensionTime(Text evetName, Text time) { OnEvent(evetName, {{"zr_time", time}}); }
    virtual void NewPlayerStep(Text stepName); // the first ten, each with those before it
    // The view "Shop" sends the event "Shop_Start", with game_event 1 as its only parameter.
    virtual void OnPageStart(Text viewName) { UserFunnel(viewName + "_Start"); }
    virtual void OnPageEnd(Text viewName) { UserFunnel(viewName + "_End"); }
    virtual void UserFunnel(Text viewName) { OnEvent(viewName, {{"game_event", "1"}}); }
    virtual void OnProcessStartAction(Text p1, Text p2, Text p3, float score);
    virtual void OnProcessCompleteAction(Text p1, Text p2, Text p3, float score);
    virtual void OnProcessFailAction(Text p1, Text p2, Text p3, float score);
    virtual void OnResourceAction(Text cy, float count, Text itemType, Text itemId);

    // --- Tracked events
    virtual void Track(Text eventId, TrackType trackType) { Track(eventId, QelAnalyticsData::Create(), trackType); }
    // T must suit one overload of SetValue: int, bool, double, a string or a literal. A 64-bit
    // integer is ambiguous and won't compile.
    template <class T>
    void Track(Text eventId, Text key, const T& value, TrackType trackType)
    {
        QelAnalyticsData* param = QelAnalyticsData::Create();
        param->SetValue(key, value);
        Track(eventId, param, trackType);
    }
    // The text given is the value of level_name; the event is always "level_start".
    virtual void TrackLevelStart(Text eventId) { Track("level_start", "level_name", eventId, TrackType::FB_SS_DT); }
    virtual void TrackLevelEnd(Text levelName) { TrackLevelEnd(levelName, 0, true); }
    virtual void TrackLevelEnd(Text levelName, std::int64_t time, bool success);
    // Start, pause, resume and end all take the same way to the platform, which can tell them
    // apart only by the parameter "TrackTimerAction".
    virtual void TrackTimerStart(Text eventId) { TimerAction(eventId, "trackTimerStart"); }
    virtual void TrackTimerPause(Text eventId) { TimerAction(eventId, "trackTimerPause"); }
    virtual void TrackTimerResume(Text eventId) { TimerAction(eventId, "trackTimerResume"); }
    // `param` may be null; TimerAction then takes a fresh one from the pool.
    virtual void TrackTimerEnd(Text eventId, QelAnalyticsData* param) { TimerAction(eventId, "trackTimerEnd", param); }
    // These two give the parameters back to their pool.
    void Track(Text eventId, QelAnalyticsData* param, TrackType trackType);
    void TrackTimer(Text eventId, QelAnalyticsData* param, TrackType trackType);

    // --- The player: a text, a number or a flag under a name
    template <class T>
    void UserSetData(Text property, const T& value, bool isUpdate)
    {
        // ("level", 3, false) and then ("coins", 10, true) send both in one report; the first
        // alone would wait.
        Add(m_UserSetData, "userSet", property, value, isUpdate);
    }
    template <class T>
    void UserSetOnceData(Text property, const T& value, bool isUpdate)
    {
        // Nothing here checks whether the property was sent before; only the kind tells the
        // platform that it is to be set once.
        Add(m_UserSetOnceData, "userSetOnce", property, value, isUpdate);
    }
    void UserAdd(Text property, int value, bool isUpdate) { Add(m_UserAddData, "userAdd", property, value, isUpdate); }
    template <class T>
    void DynamicCommonProperties(Text property, const T& value, bool isUpdate)
    {
        Add(m_DynamicCommonProperties, "userPublic", property, value, isUpdate);
    }
    // Send what was collected.
    void UserSetData() { Send(m_UserSetData, "userSet"); }
    // With nothing collected, these calls send nothing.
    void UserSetOnceData() { Send(m_UserSetOnceData, "userSetOnce"); }
    void UserAdd() { Send(m_UserAddData, "userAdd"); }
    void DynamicCommonProperties() { Send(m_DynamicCommonProperties, "userPublic"); }

    // The same with texts only.
    virtual void UserSet(Text property, Text value, bool isUpdate)
    {
        Add(userSetDic, "userSet", property, value, isUpdate);
    }
    virtual void UserSetOnce(Text property, Text value, bool isUpdate)
    {
        Add(userSetOnceDic, "userSetOnce", property, value, isUpdate);
    }
    virtual void UserAddDic(Text property, int value, bool isUpdate)
    {
        // Goes out as a text, 5 as "5", whereas UserAdd sends a number.
        Add(userAddDic, "userAdd", property, std::to_string(value), isUpdate);
    }
    virtual void UserPublic(Text property, Text value, bool isUpdate)
    {
        Add(userPublicDic, "userPublic", property, value, isUpdate);
    }

private:
    static constexpr int m_NewPlayerStepMaX = 10;

    template <class T>
    void Add(QelAnalyticsData*& pending, const char* kind, Text property, const T& value, bool isUpdate)
    {
        // Taken from the pool at the first property. `pending` is a reference, so that Send can
        // set it back to null.
        if (!pending)
            pending = QelAnalyticsData::Create();
        pending->SetValue(property, value);
        if (isUpdate)
            Send(pending, kind);
    }
    void Add(TextMap& pending, const char* kind, Text property, Text value, bool isUpdate);
    void Send(QelAnalyticsData*& pending, const char* kind);
    void TimerAction(Text eventId, const char* action, QelAnalyticsData* param = nullptr);

    std::string m_NewPlayerStepStr;
    // Counts from 1 and ends at 11, when the steps are over; nothing sets it back.
    int m_NewPlayerStepIndex = 1;
    // Null while nothing is collected. Each of the four is owned here until Send or the destructor
    // gives it back.
    QelAnalyticsData* m_UserSetData = nullptr;
    QelAnalyticsData* m_UserSetOnceData = nullptr;
    QelAnalyticsData* m_UserAddData = nullptr;
    QelAnalyticsData* m_DynamicCommonProperties = nullptr;
    // Apart from the four above: sending one store leaves the other waiting. These have no call of
    // their own to send them, so the last property needs `isUpdate`.
    TextMap userSetDic, userSetOnceDic, userAddDic, userPublicDic;
};

}
