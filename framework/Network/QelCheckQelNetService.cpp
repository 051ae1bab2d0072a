#include "framework/Network/QelCheckQelNetService.h"

#include "framework/Definition/QelSceneText.h"
#include "framework/Network/QelCommandService.h"
#include "framework/Util/QelDebug.h"

namespace Qel {

void QelCheckQelNetService::InitData()
{
    const auto* addresses = QelSceneText::Document()["CheckUrls"].Find<Engine::ValueList>();
    for (const Engine::Value& address : addresses ? *addresses : Engine::ValueList())
        CheckUrls.push_back(address.ToText());
}

void QelCheckQelNetService::StartDoCheckNet(CallBack callBack)
{
    if (mDoChecking)
        return;
    QelDebug::LogD("The system starts checking the network status");
    mDoChecking = true;
    mCallBack = std::move(callBack);
    if (CheckUrls.empty())
        Finish(false);
    else
        DoAddCommand();
}

void QelCheckQelNetService::StopCheckNet()
{
    ++mCheckNumber;
    mDoChecking = false;
    mCallBack = nullptr;
    mCheckCount = 0;
    mUrlIndex = 0;
}

void QelCheckQelNetService::DoAddCommand()
{
    const auto onAnswer = [this, check = mCheckNumber](CallBackStatus status, const Engine::Value&) {
        if (check == mCheckNumber)
            OnAnswer(status == CallBackStatus::CALL_SUCCESS);
    };
    auto nd =
        std::make_shared<QelNetData>("CheckConnectService", "", QelNetData::CallBack(this, onAnswer), false, true);
    nd->UrlStr = CheckUrls[mUrlIndex];
    nd->ThirdPartyUrl = true;
    QelCommandService::Instance().AddExecuteCommand(nd);
}

void QelCheckQelNetService::OnAnswer(bool isReached)
{
    QelDebug::LogD(isReached ? "Checking the network connection succeeded!" : "Failed to check the network connection!");
    if (isReached)
        return Finish(true);
    if (++mCheckCount == 3) {
        QelDebug::LogD("After three consecutive failures, switch the URL check");
        mCheckCount = 0;
        ++mUrlIndex;
    }
    if (mUrlIndex < CheckUrls.size())
        DoAddCommand();
    else
        Finish(false);
}

void QelCheckQelNetService::Finish(bool isReached)
{
    const CallBack callBack = mCallBack;
    StopCheckNet();
    callBack(isReached);
}

}
