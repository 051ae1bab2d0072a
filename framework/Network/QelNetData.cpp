#include "framework/Network/QelNetData.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Platform/PlatformComponentBase.h"
#include "framework/Util/QelTimeUtils.h"

namespace Qel {

QelNetData::QelNetData(std::string command, std::string data, CallBack callBackFc, bool queue, bool asyn)
    : Command(std::move(command)),
      RequestData(std::move(data)),
      CallBackFc(std::move(callBackFc)),
      Queue(queue),
      Asyn(asyn),
      Time(QelTimeUtils::CurrentTimeMillis()),
      Index(sNextIndex++)
{
    if (QelGameEntryBase::Platform)
        ChannelId = QelGameEntryBase::Platform->GetChannel();
}

std::string QelNetData::Serialize()
{
    if (!SerializedStr.empty())
        return SerializedStr;
    Time = QelTimeUtils::CurrentTimeMillis();
    return ThirdPartyUrl ? RequestData : Envelope();
}

std::string QelNetData::Envelope() const
{
    const QelConfigComponent& config = *QelGameEntryBase::QelConfig;
    using Key = QelConstant::NetKey;
    std::string text;
    const auto add = [&text](const char* name, const std::string& json) {
        text += text.empty() ? "{\"" : ",\"";
        text += name;
        text += "\":" + json;
    };
    const auto addText = [&add](const char* name, const std::string& value) {
        add(name, Engine::ToJson(Engine::Value(value)));
    };
    addText(Key::ActionName, Command);
    addText(Key::TimeName, std::to_string(Index));
    addText(Key::ChannelIdKey, ChannelId);
    add(Key::QelNetData, RequestData.empty() ? "{}" : RequestData);
    addText(Key::DeviceIdKey, config.DeviceUniqueIdentifier());
    addText(Key::PlayerIdKey, PlayerId);
    addText("mAreaId", std::to_string(AreaId));
    addText(Key::VersionKey, config.VersionName);
    add("mGameId", std::to_string(GameId == 0 ? config.GameId : GameId));
    return text + "}";
}

}
