#pragma once

#include "game/Modules/UI/Game/View/LevelDialog.h"
#include "game/Modules/UI/Game/View/SettingPopType.h"

namespace Lumara {

// Asks once more before what was reached in a level is lost. It is opened with a SettingPopType.
class QelGameSettingPopForm : public LevelDialog
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void showView();
    void OnClick_Close();
    void OnClick_OK();

    Qel::QelUILocalization *mTitle = nullptr, *mText_Info = nullptr, *mText_Tips = nullptr;
    SettingPopType mSettingPopType = SettingPopType::SettingPopType_Quit;
};

}
