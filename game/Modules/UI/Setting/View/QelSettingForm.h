#pragma once

#include "game/Base/UGuiForm.h"

namespace Engine {
class Image;
}

namespace Lumara {

// Music and sounds on or off, and the ways to the player's profile, the languages and the feedback.
class QelSettingForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void ShowView();
    void ShowUserInfo();

    void OnClick_Music();
    void OnClick_Sound();
    void OpenOther(UIFormId id);

    bool musicMuted = false, soundMute = false;
    Engine::Node *MusicSwitch = nullptr, *SoundSwitch = nullptr;
    Engine::Image* mImgHead = nullptr;
    Engine::Node* mUserBtn = nullptr;
};

}
