#pragma once

#include "engine/scene/Component.h"

namespace Qel {

// Keeps what the player has whenever he turns to another program or ends the game: phones end a game in the background
// without a word.
class QelGamePlayerData : public Engine::Component
{
public:
    void OnPause(bool isPaused) override;
    void OnQuit() override { SavePlayerData(); }

    static void SavePlayerData();
};

}
