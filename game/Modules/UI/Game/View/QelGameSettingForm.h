#pragma once

#include "game/Modules/UI/Game/View/LevelDialog.h"

namespace Lumara {

// The level stands still: go on, begin anew, or leave.
class QelGameSettingForm : public LevelDialog
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    static bool IsAnythingLost(); // by beginning anew
    void OnClick_Continue();
    void OnClick_Restart();
    void OnClick_Quit();
};

}
