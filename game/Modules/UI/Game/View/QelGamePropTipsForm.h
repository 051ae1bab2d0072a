#pragma once

#include "game/Modules/UI/Game/View/LevelDialog.h"

namespace Lumara {

// Explains, once, the rockets and clocks that a win streak puts on the shelves.
class QelGamePropTipsForm : public LevelDialog
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void OnCloseClick();
};

}
