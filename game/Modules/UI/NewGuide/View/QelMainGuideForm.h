#pragma once

#include "game/Base/UGuiForm.h"

namespace Lumara {

// Once shows new players on the home page how to go on: a finger slides from one mark of the layout to the other.
class QelMainGuideForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void OnClickMaskBtn();
    Engine::Task<> RepeatMove();

    Engine::Node *finger_Img = nullptr, *poss = nullptr, *pose = nullptr;
};

}
