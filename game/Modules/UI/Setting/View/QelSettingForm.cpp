/*
 * Switches music and sounds on or off and opens the forms for the profile, the languages and the
 * feedback. OnOpen copies the two mute states into the form. Each switch flips its copy, passes it
 * to SoundExtension and redraws through ShowView.
 */
#include "game/Modules/UI/Setting/View/QelSettingForm.h"

#include "engine/draw/Image.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/QelReviewService.h"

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
    // The button's node is kept because OnOpen hides it in some cases.
    mUserBtn = OnClick(content + "UserBtn", [this] { OpenOther(UIFormId::UserHeadForm); })->GetNode();
    OnClick(content + "Music/MusicImg", &QelSettingForm::OnClick_Music);
    OnClick(content + "Sound/SoundImg", &QelSettingForm::OnClick_Sound);
    OnClick(content + "PlayerInfo/Button_Language", [this] { OpenOther(UIFormId::LanguageForm); });
    // Despite the button's name, this leads to the feedback form and not to a rating.
    OnClick(content + "PlayerInfo/Button_RateUs", [this] { OpenOther(UIFormId::FeedBackForm); });
    ClosesWith("CommonDialog/mBtn_Close");
    // The picture can change in the profile form, so it is drawn again when the profile does.
    Listen(ProfileChanged, &QelSettingForm::ShowUserInfo);
}

void QelSettingForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    // Read at each opening, as a stale copy would make the next touch set the wrong state.
    musicMuted = SoundExtension::IsMuted("Music");
    soundMute = SoundExtension::IsMuted("Sound");
    ShowView();
    ShowUserInfo();
    // While isReview() holds, the way to the profile is hidden.
    mUserBtn->SetActive(!QelReviewService::Instance().isReview());
}

void QelSettingForm::ShowView()
{
    // The flags say muted but the switches show on, hence the negation.
    MusicSwitch->SetActive(!musicMuted);
    SoundSwitch->SetActive(!soundMute);
}

void QelSettingForm::ShowUserInfo()
{
    const int head = QelPlayerService::Instance().UserData().mHeadIndex;
    Qel::UIUtils::ReplaceImageSpriteAsset(this, mImgHead, "Common_Head", std::to_string(head), true);
}

void QelSettingForm::OnClick_Music()
{
    SoundExtension::PlayClick();
    musicMuted = !musicMuted;
    SoundExtension::Mute("Music", musicMuted);
    // Unmuting alone isn't enough here: the music is also faded in and a piece is started. Muting
    // needs neither.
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

}
