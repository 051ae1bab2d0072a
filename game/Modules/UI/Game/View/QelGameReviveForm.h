#pragma once

#include "game/Modules/UI/Game/Data/GameRestartType.h"
#include "game/Modules/UI/Game/View/LevelDialog.h"

namespace Engine {
class Text;
}
namespace Qel {
class QelImageList;
}

namespace Lumara {

class QelCurrencyNode;

// A lost level can go on for gold or a video; members have some for nothing. It is opened with the GameRestartType that
// says what was lacking. The first answer counts, whatever is tapped or watched after it.
class QelGameReviveForm : public LevelDialog
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void ShowReason();
    void SendOpened() const;
    void CheckAdButtonStatus();
    void CheckGoldButtonStatus();

    void OnCloseClick();
    void OnGoldClick();
    void OnAdClick();
    bool OnVideo();
    Engine::Task<> ContinueAfterShop();

    bool IsOpenQuestion() const; // not answered yet, and the level still waits for it
    void AddTimeAndContinueGame();
    int AdOfLevel() const;

    QelCurrencyNode* mCurrencyNode = nullptr;
    Engine::Node *mBtnGold = nullptr, *mBtnAd = nullptr;
    Qel::QelUILocalization *mTitleTF = nullptr, *mTextDesc = nullptr;
    Engine::Text *mTextTime = nullptr, *mTextGold = nullptr;
    Qel::QelImageList *mADButtonImage = nullptr, *mADIconImage = nullptr, *mIconImage = nullptr;

    int mReviveTime = 0, mReviveGoldCost = 0;
    int mAdSpace = 1; // a row of AdInfo
    GameRestartType mGameRestart = GameRestartType::Rivive;
    bool mIsAnswered = false;
};

}
