#pragma once

#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/Game/Base/LevelScreen.h"
#include "game/Modules/UI/Game/Data/GameEnumStatus.h"

#include <array>

namespace Engine {
class Image;
class Text;
}
namespace Qel {
class QelImageList;
}

namespace Lumara {

class BoardWatch;
class LevelClock;
class LevelGuide;
class LevelPowerBar;
class LevelStages;
class QelGameAniLayer;
class QelGamePropCell;
class QelGameSuccessData;
struct QelFlyItem;

// The screen on which a level is played. It brings the board, the clock, the power bar, the photograph and the helpers
// together, and passes on to each what happens; the rules are QelGameService's.
//
// It stays open from one level to the next while players try again.
class QelGameForm : public UGuiForm, public LevelScreen
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;
    void OnUpdate(float seconds, float realSeconds) override;
    void OnClose(bool isShutdown, const Engine::Value& userData) override;

    void ResetIceLayer() override;
    void CloseAni() override;

private:
    enum class Begin
    {
        Opening,
        Restart,
        NextBoard
    };

    void HandOverBoard();
    void ShowBackground();
    void RefreshState();

    Engine::Task<> InitLevelAsync(Begin begin);
    void OnLevelBuilt(Begin begin);
    void ShowGuide(); // once nothing lies over the board
    void OnRestart();
    void OnNextLevel();
    void OnGameEnd(QelGameSuccessData* won);
    void ShowStageMarks();
    void OnCheckActiveOutProp(); // what the player took along makes its entrance

    void ListenToLevel();
    void OnChangeGameStatus(GameEnumStatus status);
    void OnClick_Setting();
    void OnClick_GM();
    static void Dadian(); // tells the statistics that a level begins

    LevelClock* mClock = nullptr;
    LevelPowerBar* mPowerBar = nullptr;
    LevelStages* mStages = nullptr;
    LevelGuide* mGuide = nullptr;
    Engine::Timer mGuideDue;
    BoardWatch* mWatch = nullptr;
    QelGameAniLayer* mGameAniLayer = nullptr;
    std::vector<QelGamePropCell*> mGamePropCells;
    std::array<Qel::QelImageList*, 7> mQelStageImageLists{}; // a mark for each board of a daily challenge

    Engine::Node *mBtn_GM = nullptr, *mTF_Stage = nullptr, *mVideoNode = nullptr, *mBanner = nullptr;
    Engine::Text *mTxt_Power = nullptr, *mTxt_Level = nullptr; // for developers
    Engine::Image* mImg_Bg = nullptr;
};

}
