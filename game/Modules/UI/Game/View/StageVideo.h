#pragma once

#include "engine/time/Timer.h"
#include "framework/UI/WithChildren.h"
#include "game/Modules/UI/Game/Data/VideoTransitionType.h"

#include <vector>

namespace Qel {
class QelUGuiFormBase;
}

namespace Lumara {

class QelGameVideoManager;
class QelPhotoData;
class StageOverlay;

// The photograph behind a level. It moves quietly while the board is played; when a stage is reached its video plays
// once, and makes room for the next photograph.
//
// A video that doesn't start can be skipped after a while, so that nobody waits for ever.
class StageVideo : public Qel::WithChildren<Engine::Component>
{
public:
    Engine::Delegate<void()> onOver; // the next photograph is there, and the board may come back

    void Begin(int index);                 // another level, with this photograph of its chapter
    void Play(int index);                  // its stage is reached
    void LoadNext(int index, bool isLoop); // ready behind the one that shows

    // One of a photograph's ways to give way, such as "2,5".
    static VideoTransitionType ChooseTransition(const std::string& list);

    void OnCreated() override;

private:
    static const std::vector<QelPhotoData*>& Photos(); // of the chapter; empty for a photograph without one
    const QelPhotoData* NextPhoto() const;             // the one that statistics name
    Qel::QelUGuiFormBase* Form() const;

    bool Choose(int index); // false when there is nothing to show
    void LimitStart();
    void OnVideoStarted();
    void OnVideoEnded();
    void GiveWayAtEnd();
    void GiveWay();
    void Skip();

    QelGameVideoManager* mVideoManager = nullptr;
    StageOverlay* mOverlay = nullptr;

    // --- Of the photograph that shows
    int mIndex = 0;
    float mSeconds = 0; // its video lasts
    float mSkipAfter = 0;
    VideoTransitionType mTransition = VideoTransitionType::VideoTransitionType_Normal;
    bool mIsZoomed = false;      // its video comes from behind, while its picture blurs away
    bool mCanGiveWay = false;    // it is still to make room for the next photograph, once
    bool mGivesWayAtEnd = false; // and will do so when its video is over
    Engine::Timer mEnd, mStartLimit;
};

}
