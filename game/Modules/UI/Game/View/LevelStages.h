#pragma once

#include "engine/time/Timer.h"
#include "framework/UI/WithChildren.h"
#include "game/Modules/UI/Game/Data/VideoTransitionType.h"

#include <vector>

namespace Engine {
class CanvasGroup;
}
namespace Qel {
class QelUGuiFormBase;
}

namespace Lumara {

class QelGameVideoManager;
class QelPhotoData;
class StageOverlay;

// The three moments of a level in which its photograph comes alive: the board steps aside, the video plays, and the
// next photograph takes over. After the last one the player ends the level.
//
// A video that doesn't start can be skipped after a while, so that nobody waits for ever.
class LevelStages : public Qel::WithChildren<Engine::Component>
{
public:
    void Reset(int firstStar); // another level begins, for the photograph after that star
    void CheckStageStatus();   // has the power reached another stage?
    void PlayFinal();          // the last board of a daily challenge is cleared
    int ShowVideoIndex() const { return mShowVideoIndex; }
    // One of a photograph's ways to give way, such as "2,5".
    static VideoTransitionType ChooseTransition(const std::string& list);

    void OnCreated() override;

private:
    const std::vector<QelPhotoData*>& Photos() const; // of the chapter; empty for a photograph without one
    QelPhotoData* GetCurrQelPhotoData() const;
    Qel::QelUGuiFormBase* Form() const;

    bool RefreshStageData(); // begins a stage, if one is due
    void BeginStage();
    void LoadNextVideo(bool isLoop);

    // --- The video of a stage
    void ShowVideo(int index, bool isLoop);
    void OnVideoStarted(float seconds);
    void OnVideoEnded();
    void ShowSwitchVideo();
    void SwitchVideo();
    void SkipVideo();

    // --- The board steps aside and comes back
    void CloseLevel(bool isDaily);
    void ShowLevel();
    void ResumePlay();
    void ShowContinue();
    void OnClick_Continue();
    void FadeBoard(float alpha, float seconds);

    QelGameVideoManager* mVideoManager = nullptr;
    Engine::CanvasGroup* mContain = nullptr; // the board and all that lies around it
    StageOverlay* mOverlay = nullptr;

    int mShowVideoIndex = 0;     // the photograph that is on the screen
    int mFinishVideoIndex = 0;   // the stage that the power has reached
    bool mIsInStage = false;     // its video shows, and the board waits
    bool mCanGiveWay = false;    // the video is still to make room for the next photograph, once
    bool mSwitchesAtEnd = false; // and will do so when it is over
    VideoTransitionType mVideoTransitionType = VideoTransitionType::VideoTransitionType_Normal;
    float mSkipAfter = 0;
    Engine::Timer mVideoEnd, mStartLimit, mNextVideo;
};

}
