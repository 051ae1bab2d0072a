#pragma once

#include "engine/time/Timer.h"
#include "framework/UI/WithChildren.h"

namespace Engine {
class CanvasGroup;
}
namespace Qel {
class QelUGuiFormBase;
}

namespace Lumara {

class StageOverlay;
class StageVideo;

// The three moments of a level in which its photograph comes alive: the board steps aside, the video plays, and the
// next photograph takes over. After the last one the player ends the level.
class LevelStages : public Qel::WithChildren<Engine::Component>
{
public:
    void Reset(int firstStar); // another level begins, for the photograph after that star
    void CheckStageStatus();   // has the power reached another stage?
    void PlayFinal();          // the last board of a daily challenge is cleared
    int ShowVideoIndex() const { return mShowVideoIndex; }

    void OnCreated() override;

private:
    Qel::QelUGuiFormBase* Form() const;

    bool RefreshStageData(); // begins a stage, if one is due
    void BeginStage();

    // --- The board steps aside and comes back
    void OnVideoOver();
    void ShowLevel();
    void ResumePlay();
    void ShowContinue();
    void OnClick_Continue();
    void FadeBoard(float alpha);

    Engine::CanvasGroup* mContain = nullptr; // the board and all that lies around it
    StageVideo* mVideo = nullptr;
    StageOverlay* mOverlay = nullptr;

    int mShowVideoIndex = 0;   // the photograph that is on the screen
    int mFinishVideoIndex = 0; // the stage that the power has reached
    bool mIsInStage = false;   // its video shows, and the board waits
    Engine::Timer mNextVideo;
};

}
