#include "game/Modules/UI/Setting/View/QelFeedBackForm.h"

#include "engine/base/Format.h"
#include "engine/input/TextInput.h"
#include "framework/Platform/PlatformComponentBase.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "kit/Localization.h"

using Qel::QelGameEntryBase;

namespace Lumara {

static const Engine::RegisteredComponent<QelFeedBackForm> sRegistered("QelFeedBackForm");

void QelFeedBackForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mContentStr = Child<Engine::TextInput>("CommonDialog/Content/Input");
    mEmailStr = Child<Engine::TextInput>("CommonDialog/Content/Input2");
    mSubmit = Child("CommonDialog/Content/Button_Submit");
    OnClick("CommonDialog/Content/Button_Submit", &QelFeedBackForm::OnClick_Submit);
    ClosesWith("CommonDialog/mBtn_Close");
}

void QelFeedBackForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    if (mIsUnsent)
        return;
    mContentStr->SetText("");
    mEmailStr->SetText("");
}

void QelFeedBackForm::OnClick_Submit()
{
    if (mIsSending || !TakeClick())
        return;
    const std::string &content = mContentStr->GetText(), &address = mEmailStr->GetText();
    if (content.empty())
        return UIExtension::ShowTip("Feedback_Content_EmptyTips");
    if (address.find('@') == std::string::npos)
        return UIExtension::ShowTip("Feedback_Email_ErrorTips");
    mIsUnsent = true;
    SetIsSending(true);
    QelGameEntryBase::Platform->SendEmail("", content, Tags(), address, {this, &QelFeedBackForm::OnSent});
}

void QelFeedBackForm::SetIsSending(bool isSending)
{
    mIsSending = isSending;
    Qel::UIUtils::SetGray(mSubmit, isSending);
}

// The player may have left meanwhile, or come back. What was written stays until it has left the phone.
void QelFeedBackForm::OnSent(bool isSent)
{
    SetIsSending(false);
    mIsUnsent = !isSent;
    UIExtension::ShowTip(isSent ? "Feedback_Email_SubmitSuccess" : "Feedback_Email_NotSent");
    if (isSent && IsOpen())
        CloseWithClip();
}

std::string QelFeedBackForm::Tags()
{
    const QelPlayerService& player = QelPlayerService::Instance();
    auto& phone = *QelGameEntryBase::Platform;
    const std::string country = phone.CustomMethodByString("getCountry", "");
    const std::string device = phone.CustomMethodByString("DeviceInfo", "");
    return Engine::Format("LEVELTYPE: {0}\nLIFETIME:{1}\nLANGUAGE:{2}\nCOUNTRY:{3}\nDEVICE:{4}", player.GetLevel(),
                          player.GetLoginDays(), Engine::NameOf(Kit::Localization::SystemLanguage()), country, device);
}

}
