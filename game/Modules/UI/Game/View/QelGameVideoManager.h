#pragma once

#include "engine/draw/Material.h"
#include "engine/time/Timer.h"
#include "engine/time/Tween.h"
#include "framework/UI/WithChildren.h"
#include "game/Modules/UI/Game/Data/VideoTransitionType.h"

#include <map>

namespace Engine {
class Particles;
}
namespace Qel {
class QelUGuiFormBase;
}

namespace Lumara {

class QelGameVideo;
class QelGameVideoEffect;
class QelGameVideoMask;
class QelPhotoData;

enum class TransitionDirection : int
{
    Direction_Up = 1,
    Direction_Down = 2,
    Direction_Left = 3,
    Direction_Right = 4
};

// What is seen behind the board: one photograph in front, and the next one ready behind it. A number stands for a
// photograph of the level's chapter; one without a chapter has the number 0. A number that doesn't exist changes
// nothing.
//
//     mVideoManager->LoadNextVideo(1, true);
//     …
//     mVideoManager->SwitchVideo(VideoTransitionType::VideoTransitionType_Line, {Opening(), [this] { ShowLevel(); }});
//
// The two players lie in the first two nodes of VideoInfo, each behind its own window; whichever comes second is in
// front.
class QelGameVideoManager : public Qel::WithChildren<Engine::Component>
{
public:
    void InitData(QelPhotoData* photo, Qel::QelUGuiFormBase* form);

    // In front, at once. The actions run at the first frame and after the last.
    void RefreshVideo(int index, bool isLoop, const Engine::Action& started = {}, const Engine::Action& ended = {});
    // Behind, held at its first frame. One that doesn't loop runs its second action after it has come to the front.
    void LoadNextVideo(int index, bool isLoop, const Engine::Action& started = {}, const Engine::Action& ended = {});
    // From behind, while the one in front blurs away; only for photographs of a chapter.
    void TransitionToShow(int index, bool isLoop, const Engine::Action& started, const Engine::Action& ended);
    // What is ready behind comes to the front.
    void SwitchVideo(VideoTransitionType type, Engine::Action done);
    void Mute(); // the one in front; the music comes back
    // At once in front, with nothing prepared.
    void NextVideo(int index, bool isLoop, const Engine::Action& started = {}, const Engine::Action& ended = {});
    // Wipes away the one in front, which is whole again afterwards.
    void DoTransitionAni(TransitionDirection direction, float duration, const Engine::Action& done);

    void OnCreated() override;

private:
    QelPhotoData* PhotoAt(int index) const;
    QelGameVideoMask* WindowAt(int place) const;
    QelGameVideo* Front() const;
    QelGameVideo* Back() const;

    void Play(QelGameVideo* player, int index, bool isLoop, const Engine::Action& started, const Engine::Action& ended);
    void Swap(); // the one in front goes behind, and ends
    void FinishTransition();
    void PlayShaderTransition(VideoTransitionType type, float seconds);
    Engine::MaterialPtr GetMaterialByType(VideoTransitionType type);
    void PlayEffect(float seconds);

    // --- The line of light
    void PlayLineTransition();
    void Wipe(TransitionDirection direction, float left); // how much is left of the one in front
    void SetLineColor();

    Engine::Node *mTF_VideoInfo = nullptr, *mTF_Line = nullptr;
    Engine::Particles *mSwitchParticleSystem = nullptr, *mAiXinParticleSystem = nullptr;
    QelGameVideoEffect* mGameVideoEffect = nullptr;
    std::map<VideoTransitionType, Engine::MaterialPtr> mMaterials;

    QelPhotoData* mPhotoData = nullptr;
    Engine::Ref<Qel::QelUGuiFormBase> mUGuiForm;
    Engine::Action mDone; // of the transition that runs
    Engine::Tween mWipe;
    Engine::Timer mEffectEnd;
    bool mIsInTransition = false;
};

}
