#include "game/Modules/UI/Setting/View/QelSettingForm.h"

#include "engine/draw/Image.h"
#include "framework/Notification/QelNotification.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Base/EventId.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/QelReviewService.h"

using Qel::QelNotification;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelSettingForm> sRegistered("QelSettingForm");

}

void QelSettingForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    const std::string content = "CommonDialog/Content/";
    MusicSwitch = Child(content + "Music/MusicImg/Switch_1");
    SoundSwitch = Child(content + "Sound/SoundImg/Switch_1");
    mImgHead = Child<Engine::Image>(content + "UserBtn/mImg_Head");
    mUserBtn = OnClick(content + "UserBtn", [this] { OpenOther(UIFormId::UserHeadForm); })->GetNode();
    OnClick(content + "Music/MusicImg", &QelSettingForm::OnClick_Music);
    OnClick(content + "Sound/SoundImg", &QelSettingForm::OnClick_Sound);
    OnClick(content + "PlayerInfo/Button_Language", [this] { OpenOther(UIFormId::LanguageForm); });
    OnClick(content + "PlayerInfo/Button_RateUs", [this] { OpenOther(UIFormId::FeedBackForm); });
    OnClick("CommonDialog/mBtn_Close", &QelSettingForm::OnClick_Close);
}

void QelSettingForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    musicMuted = SoundExtension::IsMuted("Music");
    soundMute = SoundExtension::IsMuted("Sound");
    QelNotification::AddNotification(Common_EventId, {this, &QelSettingForm::OnEvent});
    ShowView();
    ShowUserInfo();
    mUserBtn->SetActive(!QelReviewService::Instance().isReview());
}

void QelSettingForm::OnClose(bool isShutdown, const Engine::Value& userData)
{
    UGuiForm::OnClose(isShutdown, userData);
    QelNotification::RemoveNotification(Common_EventId, {this, &QelSettingForm::OnEvent});
}

void QelSettingForm::ShowView()
{
    MusicSwitch->SetActive(!musicMuted);
    SoundSwitch->SetActive(!soundMute);
}

void QelSettingForm::ShowUserInfo()
{
    const int head = QelPlayerService::Instance().UserData().mHeadIndex;
    Qel::UIUtils::ReplaceImageSpriteAsset(this, mImgHead, "Common_Head", std::to_string(head), true);
}

void QelSettingForm::OnEvent(Engine::Object*, Qel::QelEventArgs& e)
{
    if (e.Is(Common_EventId, "Common_RefreshUserInfoData"))
        ShowUserInfo();
}

void QelSettingForm::OnClick_Music()
{
    SoundExtension::PlayClick();
    musicMuted = !musicMuted;
    SoundExtension::Mute("Music", musicMuted);
    if (!musicMuted) {
        SoundExtension::FadeSound("Music", true);
        SoundExtension::PlayAnyMusic();
    }
    ShowView();
}

// The click is heard only where sounds have just been switched on.
void QelSettingForm::OnClick_Sound()
{
    soundMute = !soundMute;
    SoundExtension::Mute("Sound", soundMute);
    ShowView();
    SoundExtension::PlayClick();
}

void QelSettingForm::OpenOther(UIFormId id)
{
    SoundExtension::PlayClick();
    UIExtension::OpenUIForm(id);
}

void QelSettingForm::OnClick_Close()
{
    SoundExtension::PlayClick();
    CloseWithClip();
}

}
