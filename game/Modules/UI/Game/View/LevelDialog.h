#pragma once

#include "game/Base/UGuiForm.h"

namespace Lumara {

class QelPhotoData;

// What the dialogs over a level have in common.
class LevelDialog : public UGuiForm
{
protected:
    static constexpr int ClickSound = 7;
    static constexpr float ClickPause = 1; // seconds in which a second tap counts for nothing

    // False, and nothing else happens, while the form is locked. Otherwise locks it and clicks.
    bool TakeClick(float pause = ClickPause);
    void CloseWithClip();

    // A level that stands still goes on as it was.
    static void Resume();
    // Begins a level anew, or the next one; the player may choose boosts first.
    static void Restart(QelPhotoData* photoData);
    static void Play(QelPhotoData* photoData);

    using UGuiForm::Play;
};

}
