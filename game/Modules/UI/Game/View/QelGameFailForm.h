#pragma once

#include "game/Modules/UI/Game/Data/LevelType.h"
#include "game/Modules/UI/Game/View/ResultDialog.h"

namespace Lumara {

// A level ended without a star. It is opened with the LevelType.
class QelGameFailForm : public ResultDialog
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void ShowTexts();
    void OnHomeClick();
    void OnContinueClick();

    Qel::QelUILocalization *mTextTitle = nullptr, *mTextDesc = nullptr, *mTextContinue = nullptr;
    Engine::Node *mBtnContinue = nullptr, *mOtherPlace = nullptr;
    LevelType mlevelType = LevelType::NORMAL;
};

}
