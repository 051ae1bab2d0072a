#pragma once

#include "game/Base/UGuiForm.h"

namespace Lumara {

// A form to which players come back again and again: its pictures stay loaded while it is closed.
class LastingForm : public UGuiForm
{
public:
    void OnClose(bool isShutdown, const Engine::Value& userData) override;
    void OnDestroyed() override;
};

}
