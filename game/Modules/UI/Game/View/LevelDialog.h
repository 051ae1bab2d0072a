#pragma once

#include "game/Base/UGuiForm.h"

namespace Lumara {

class QelPhotoData;

// What the dialogs over a level have in common.
class LevelDialog : public UGuiForm
{
protected:
    // The level stands still, also one that waits for its first move. False when it did already.
    static bool Pause();
    // It goes on as it was.
    static void Resume();
    // Ends once the player is back from the shop, which lies over the level, and has seen what he got there.
    static Engine::Task<> ShopIsOver();
    // Begins a level anew, or the next one; the player may choose boosts first.
    static void OnRestartGame(QelPhotoData* photoData);
    static void OnPlayGame(QelPhotoData* photoData);
};

}
