#pragma once

#include "game/Base/UGuiForm.h"

namespace Lumara {

// Explains, once, the rockets and clocks that a win streak puts on the shelves.
class QelGamePropTipsForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;

private:
    void OnCloseClick();
};

}
