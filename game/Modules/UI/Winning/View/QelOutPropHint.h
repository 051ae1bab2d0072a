#pragma once

#include "game/Base/UGuiForm.h"

namespace Lumara {

// Explains what a win streak brings.
class QelOutPropHint : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
};

}
