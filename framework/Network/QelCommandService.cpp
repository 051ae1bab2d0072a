#include "framework/Network/QelCommandService.h"

#include "engine/time/Timer.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Network/QelCommandDelegate.h"
#include "framework/Network/QelNetService.h"
#include "framework/Network/QelSocketInterface.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelTimeUtils.h"
#include "kit/WebRequests.h"

namespace Qel {

using Key = QelConstant::NetKey;

float QelCommandService::TimeOutSeconds()
{
    constexpr float Usual = 30;
    return QelGameEntryBase::WebRequest ? QelGameEntryBase::WebRequest->Timeout() : Usual;
}

void QelCommandService::InitData()
{
    Engine::Timer::Every(1 / 60.0f, {this, &QelCommandService::ExecuteCommand});
}

void QelCommandService::AddExecuteCommand(const QelNetDataPtr& nd)
{
    if (nd->Queue || !CheckCommand(nd) || nd->RequestStatus != ERequestStatus::RS_MYDATA)
        return;
    if (nd->RequestConnectType == ERequestConnectType::RCT_Http)
        QelNetService::Instance().HttpUrl(nd);
    else if (nd->RequestConnectType == ERequestConnectType::RCT_WSocket && QelSocketInterface::Delegate)
        QelSocketInterface::Delegate->SendMsg(nd);
}

void QelCommandService::AddExecuteCommand(const std::string& text)
{
    if (!text.empty())
        mCommands.push_back(text);
}

std::string QelCommandService::GetKey(const QelNetData& nd)
{
    return nd.Index == 0 || nd.Command == Key::Time ? nd.Command : nd.Command + "_" + std::to_string(nd.Index);
}

bool QelCommandService::CheckCommand(const QelNetDataPtr& nd)
{
    if (nd->RequestConnectType == ERequestConnectType::RCT_WSocket)
        return true;
    QelNetDataPtr& waiting = mCommandList[GetKey(*nd)];
    if (waiting && QelTimeUtils::CurrentTimeMillis() - nd->Time <= 5000) {
        waiting->Asyn = waiting->Asyn && nd->Asyn;
        return false;
    }
    waiting = nd;
    return true;
}

void QelCommandService::RemoveCommand(const QelNetDataPtr& nd)
{
    const std::string key = GetKey(*nd);
    if (mCommandList.Get(key) == nd) // and not a later one of the same name
        mCommandList.Remove(key);
}

QelNetDataPtr QelCommandService::GetNetDateFromList(const std::string& text)
{
    const Engine::Value document = Engine::ParseJson(text);
    const Engine::Value& answer = document[Key::ResponseMsg];
    const auto part = [&answer](const char* name) {
        const Engine::Value& value = answer[name];
        return value.IsNone() ? std::string() : value.ToText();
    };
    const std::string command = part(Key::ActionName), index = part(Key::TimeName);
    const QelNetDataPtr nd = mCommandList.Get(index.empty() ? command : command + "_" + index);
    if (!nd)
        return nullptr;
    const Engine::Value& data = answer[Key::QelNetData];
    nd->SetErrorCode(data[Key::Error].IsNone() ? 0 : data[Key::Error].ToInt());
    if (nd->ErrorCode() != 0)
        return nd;
    if (QelCommandDelegate::Delegate)
        QelCommandDelegate::Delegate->ExecuteCommand(*nd, Engine::ToJson(data));
    else
        QelDebug::LogD("QelCommandDelegate.Delegate is null");
    return nd;
}

bool QelCommandService::CheckIsArray(const std::string& text)
{
    return Engine::ParseJson(text)[Key::ResponseMsg].Is<Engine::ValueList>();
}

void QelCommandService::ExecuteCommand()
{
    for (const std::string& text : std::exchange(mCommands, {})) {
        Engine::Guarded("a server's answer", [&] {
            if (const QelNetDataPtr nd = GetNetDateFromList(text))
                Conclude(nd);
        });
    }
    CommandCheckAll();
}

void QelCommandService::CommandCheckAll()
{
    const std::int64_t now = QelTimeUtils::CurrentTimeMillis();
    for (const auto& entry : mCommandList) {
        const QelNetDataPtr nd = entry.second;
        if (nd->RequestStatus == ERequestStatus::RS_NONE || now - nd->Time <= std::int64_t(TimeOutSeconds() * 1000))
            continue;
        nd->SetErrorCode(Failed);
        return Engine::Guarded("a command without an answer", [&] { Conclude(nd); });
    }
}

// Whoever is called back may send the next command of the same name.
void QelCommandService::Conclude(const QelNetDataPtr& nd)
{
    RemoveCommand(nd);
    if (nd->ErrorCode() == 0)
        return nd->CallBackFc(CallBackStatus::CALL_SUCCESS, nd->ResponseData);
    nd->CallBackFc(CallBackStatus::CALL_FALIED, nd);
    if (QelCommandDelegate::Delegate)
        QelCommandDelegate::Delegate->ErrorCommand(nd);
}

}
