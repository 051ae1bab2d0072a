#pragma once

#include "game/Base/LastingForm.h"

namespace Lumara {

struct MainFormData;

// The form behind a tab of the main frame.
class MainPage : public LastingForm
{
public:
    // Its tab was chosen while it was open; the data is none after a tap.
    virtual void ShowForm(MainFormData* data) { (void)data; }
    // Another tab was chosen.
    virtual void HideForm() { Close(true); }

protected:
    // False when the player is elsewhere, or when the game only begins: then the new page leaves at once.
    bool IsAsked(const Engine::Value& userData);
};

}
