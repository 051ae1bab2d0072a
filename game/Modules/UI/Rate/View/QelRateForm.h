#pragma once

#include "game/Base/UGuiForm.h"

namespace Lumara {

// Asks players who have been here for a while to rate the game in the store.
class QelRateForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void OnClick_Rate();
    void OnClick_Later();
    void Thank();
};

}
