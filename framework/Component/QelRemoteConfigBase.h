#pragma once

#include "engine/base/Value.h"
#include "engine/scene/Component.h"
#include "framework/Component/QelFBCData.h"
#include "framework/Definition/Enums.h"

namespace Qel {

// Values that can change without a new version of the game. Some come in a document from the web, which can also turn
// listed phones into developers' phones; the others are handed over by the phone's own side whenever it likes.
class QelRemoteConfigBase : public Engine::Component
{
public:
    // --- The document on the web

    // `section` is the part of the document that is meant for this phone; none when there isn't any.
    using VersionInfo = Engine::Delegate<void(CallBackStatus, const Engine::Value& section)>;
    static constexpr int MaxRetryTime = 3; // in all, over the whole run
    void RequestConfigVersionInfo(const std::string& urlStr, VersionInfo callBack);

    // Takes over the flags of every entry for this phone and answers the last one.
    Engine::Value ContainsGaid(const Engine::Value& jsonData, const std::string& targetGaid);
    void ParsePushConfig(const Engine::Value& entry);
    void ParsePushData(const Engine::Value& entry, const std::string& key);
    // Begins to collect the flags, or hands them to the phone's side.
    void PushData(bool isPush);
    void PushDataAdd(const std::string& key, bool value) { (void)key, (void)value; }
    virtual void ParseConfig(const Engine::Value& configJsonData);
    virtual void PushRemoteConfigData(const std::string& valueJson) { (void)valueJson; }

    // --- What the phone's side hands over

    virtual void FireBaseRemoteConfigData(const std::string& dataStr);
    void InitFBData(); // what it handed over last time, until it does so again
    void AnalysisFBData(const std::string& dataStr);

    const QelFBCData* GetQelFBCData(const std::string& key) const; // none when there is no such value
    int GetConfigInt(const std::string& key) const { return Get(key).Int(); }
    std::int64_t GetConfigLong(const std::string& key) const { return Get(key).Long(); }
    std::int64_t GetConfigOldLong(const std::string& key) const { return Get(key).Int(); }
    double GetConfigDouble(const std::string& key) const { return Get(key).Double(); }
    bool GetConfigBool(const std::string& key) const { return Get(key).Bool(); }
    const std::string& GetConfigStr(const std::string& key) const { return Get(key).Value(); }
    const std::string& GetConfigJson(const std::string& key) const { return Get(key).Value(); }

private:
    void OnDocument(const std::string& body, const VersionInfo& callBack);
    Engine::Value Apply(const Engine::Value& document);
    const QelFBCData& Get(const std::string& key) const;

    std::string mFBDataStr;
    bool isInitFB = true;
    Engine::OrderedMap<std::string, QelFBCData> mConfigData;
    int RetryTime = 0;
    Engine::ValueMap tempPushData;
};

}
