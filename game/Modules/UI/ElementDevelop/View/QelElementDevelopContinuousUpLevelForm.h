#pragma once

#include "game/Base/UGuiForm.h"

namespace Lumara {

// Asks before all gold is spent on all goods.
class QelElementDevelopContinuousUpLevelForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void ShowPrice();
    void OnClick_Confirm();
    static void Improve();
};

}
