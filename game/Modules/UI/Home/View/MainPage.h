#pragma once

#include "game/Base/UGuiForm.h"

namespace Lumara {

struct MainFormData;

// The form behind a tab of the main frame. Its pictures stay loaded while other tabs are shown: the player comes back.
class MainPage : public UGuiForm
{
public:
    // Its tab was chosen while it was open; the data is none after a tap.
    virtual void ShowForm(MainFormData* data) { (void)data; }
    // Another tab was chosen.
    virtual void HideForm() { Close(true); }

    void OnClose(bool isShutdown, const Engine::Value& userData) override;
    void OnDestroyed() override;

protected:
    // False when the player is elsewhere, or when the game only begins: then the new page leaves at once.
    bool IsAsked(const Engine::Value& userData);
};

}
