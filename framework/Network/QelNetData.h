#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/Value.h"
#include "framework/Definition/Enums.h"
#include "framework/Factory/QelClassFactory.h"
#include "framework/Model/QelModelBase.h"

namespace Qel {

// One command to the game's server, with its answer.
class QelNetData : public QelModelBase
{
public:
    // Gets the answer, or after a failure the command itself (a QelNetDataPtr), whose ErrorCode tells the reason.
    using CallBack = Engine::Delegate<void(CallBackStatus, const Engine::Value&)>;

    inline static std::string PlayerId;
    inline static int AreaId = 0;

    // `data` is JSON; empty for a command without any.
    QelNetData(std::string command, std::string data, CallBack callBackFc, bool queue, bool asyn);
    // With a record, which travels as its fields; or as its own text, which must be JSON then.
    template <class T>
    requires(!std::is_convertible_v<const T&, std::string>)
        QelNetData(std::string command, const T& data, CallBack callBackFc, bool queue, bool asyn, bool isToJson)
        : QelNetData(std::move(command), TextOf(data, isToJson), std::move(callBackFc), queue, asyn)
    {
    }

    std::string Command;
    std::string RequestData;
    Engine::Value ResponseData;
    CallBack CallBackFc;
    bool Queue = false; // never sent
    bool Asyn = false;
    std::string UrlStr; // instead of the server's address
    std::int64_t Time = 0;
    ERequestStatus RequestStatus = ERequestStatus::RS_MYDATA;
    ERequestConnectType RequestConnectType = ERequestConnectType::RCT_Http;
    std::string SerializedStr; // sent as it is, where it isn't empty
    std::string ChannelId;
    int GameId = 0; // 0 for the configured one
    int Index;
    bool ThirdPartyUrl = false; // any address of the web: asked as it is, and any answer will do

    std::string Serialize();
    template <class T>
    void DeSerialize(const std::string& text)
    {
        if (!text.empty())
            ResponseData = QelClassFactory::GetClassByName<T>(text);
    }

private:
    template <class T>
    static std::string TextOf(const T& data, [[maybe_unused]] bool isToJson)
    {
        if constexpr (requires { data.ToString(); }) {
            if (!isToJson)
                return data.ToString();
        }
        return Serialization(data);
    }
    std::string Envelope() const;

    inline static int sNextIndex = 1;
};
using QelNetDataPtr = std::shared_ptr<QelNetData>;

}
