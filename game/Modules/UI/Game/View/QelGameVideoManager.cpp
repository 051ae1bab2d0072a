/*
 * Keeps two photographs in two windows and lets the one in front give way to the one behind. The
 * order of the children is the only record of which is which: child 1 of VideoInfo is in front,
 * child 0 behind. LoadNextVideo prepares the back one, SwitchVideo starts a transition, and
 * FinishTransition swaps the windows and reports. SwitchVideo, NextVideo and TransitionToShow
 * first finish a transition still running, so that two never work on the same windows.
 */
#include "game/Modules/UI/Game/View/QelGameVideoManager.h"

#include "engine/base/Enum.h"
#include "engine/motion/Particles.h"
#include "framework/UI/QelUGuiFormBase.h"
#include "framework/Util/QelMath.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Game/Data/QelRawImageTransitionShader.h"
#include "game/Modules/UI/Game/View/QelGameVideo.h"
#include "game/Modules/UI/Game/View/QelGameVideoEffect.h"
#include "game/Modules/UI/Game/View/QelGameVideoMask.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"

using Engine::Color;
using Engine::Vec2;
using Qel::QelMath;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelGameVideoManager> sRegistered("QelGameVideoManager");

using Kind = VideoTransitionType;

struct LineColors
{
    Color line, heart, otherHeart;
};

// Takes parts from 0 to 255 and gives an opaque colour: 255, 141, 42 becomes about 1, 0.55, 0.16.
Color Rgb(float r, float g, float b)
{
    return {r / 255, g / 255, b / 255, 1};
}

const LineColors Lines[] = {{Rgb(255, 141, 42), Rgb(255, 172, 35), Rgb(255, 110, 45)},
                            {Rgb(97, 231, 255), Rgb(35, 166, 255), Rgb(45, 57, 255)},
                            {Rgb(118, 255, 97), Rgb(183, 255, 35), Rgb(94, 45, 255)},
                            {Rgb(255, 97, 108), Rgb(255, 236, 35), Rgb(255, 45, 224)},
                            {Rgb(255, 117, 246), Rgb(255, 85, 129), Rgb(174, 71, 255)}};

void FadeMusic(bool isVideoHeard)
{
    SoundExtension::FadeSound("Music", !isVideoHeard);
}

}

void QelGameVideoManager::OnCreated()
{
    mTF_VideoInfo = Child("VideoInfo");
    mTF_Line = Child("VideoInfo/Line");
    mSwitchParticleSystem = Child<Engine::Particles>("VideoInfo/Line/E_Switch");
    mAiXinParticleSystem = Child<Engine::Particles>("VideoInfo/Line/E_Switch/aixin");
    mGameVideoEffect = Child<QelGameVideoEffect>("VideoEffect");
    mTF_Line->SetActive(false);
}

void QelGameVideoManager::InitData(QelPhotoData* photo, Qel::QelUGuiFormBase* form)
{
    // Emptied before FinishTransition, which would otherwise run it for a level that is over.
    mDone = {}; // of an earlier level
    if (mIsInTransition)
        FinishTransition();
    mPhotoData = photo;
    mUGuiForm = form;
}

QelPhotoData* QelGameVideoManager::PhotoAt(int index) const
{
    if (!mPhotoData || index < 0)
        return nullptr;
    // A main photograph is looked up in its chapter's list; another kind stands alone and answers
    // to index 0 only. Null means there is nothing to show, and the methods that play or load
    // return on it without a change.
    if (!mPhotoData->IsMain())
        return index == 0 ? mPhotoData : nullptr;
    const QelPhotoMainData* chapter = mPhotoData->GetPhotoMainData();
    if (!chapter || index >= int(chapter->GetPhotoDataList().size()))
        return nullptr;
    return chapter->GetPhotoDataList()[std::size_t(index)];
}

QelGameVideoMask* QelGameVideoManager::WindowAt(int place) const
{
    return mTF_VideoInfo->ChildAt(place)->Get<QelGameVideoMask>();
}

QelGameVideo* QelGameVideoManager::Front() const
{
    return WindowAt(1)->Photo();
}

QelGameVideo* QelGameVideoManager::Back() const
{
    return WindowAt(0)->Photo();
}

// --- Playing

void QelGameVideoManager::Play(QelGameVideo* player, int index, bool isLoop, const Engine::Action& started,
                               const Engine::Action& ended)
{
    QelPhotoData* photo = PhotoAt(index);
    if (!photo)
        return;
    // A looping video is silent even if its photograph has sound.
    const bool isHeard = photo->IsSound() && !isLoop;
    // Sound and music change at the first frame, so the music isn't faded while the video is still
    // being fetched.
    player->SetData(photo, mUGuiForm, isLoop,
                    {this,
                     [player, isHeard, started] {
                         player->PlaySound(isHeard);
                         FadeMusic(isHeard);
                         started();
                     }},
                    ended);
}

void QelGameVideoManager::RefreshVideo(int index, bool isLoop, const Engine::Action& started,
                                       const Engine::Action& ended)
{
    mTF_Line->SetActive(false);
    Play(Front(), index, isLoop, started, ended);
}

void QelGameVideoManager::LoadNextVideo(int index, bool isLoop, const Engine::Action& started,
                                        const Engine::Action& ended)
{
    constexpr float TimeToSettle = 0.05f;
    QelPhotoData* photo = PhotoAt(index);
    if (!photo)
        return;
    QelGameVideo* player = Back();
    const auto hold = [this, player] {
        if (player == Back() && !mIsInTransition) // else it is seen by now
            player->Hold();
    };
    // The back video runs silently up to its first frame and 0.05 seconds beyond, and is then held
    // there, ready for SwitchVideo. The timer checks the roles again, since a switch may have come
    // in between.
    player->SetData(photo, mUGuiForm, isLoop,
                    {this,
                     [this, player, hold, started] {
                         started();
                         player->PlaySound(false);
                         Engine::Timer::AfterReal(TimeToSettle, {this, hold});
                     }},
                    ended);
}

void QelGameVideoManager::TransitionToShow(int index, bool isLoop, const Engine::Action& started,
                                           const Engine::Action& ended)
{
    constexpr float Seconds = 0.5f;
    if (!PhotoAt(index) || !mPhotoData->IsMain())
        return;
    // This has to come before Back() is asked for, because finishing swaps the windows.
    if (mIsInTransition)
        FinishTransition();
    mTF_Line->SetActive(false);
    // Set before the transition starts, as FinishTransition ignores a call while it is false.
    mIsInTransition = true;
    Play(Back(), index, isLoop, started, ended);
    PlayShaderTransition(Kind::VideoTransitionType_ZoomBlur, Seconds);
}

void QelGameVideoManager::Mute()
{
    Front()->PlaySound(false);
    FadeMusic(false);
}

void QelGameVideoManager::NextVideo(int index, bool isLoop, const Engine::Action& started, const Engine::Action& ended)
{
    QelPhotoData* photo = PhotoAt(index);
    if (!photo)
        return;
    if (mIsInTransition)
        FinishTransition();
    mTF_Line->SetActive(false);
    Back()->SetData(photo, mUGuiForm, isLoop, started, ended);
    // Sending the front window to index 0 moves the one just loaded up to 1, so it is seen at
    // once, without a transition.
    mTF_VideoInfo->ChildAt(1)->SetAsFirstSibling();
}

// --- One gives way to the other

void QelGameVideoManager::SwitchVideo(Kind type, Engine::Action done)
{
    if (mIsInTransition)
        FinishTransition();
    // Stored only now, as finishing the earlier transition runs the action that belonged to it.
    mDone = std::move(done);
    mIsInTransition = true;
    // The held video has to move again before it is uncovered.
    Back()->Replay();
    FadeMusic(false);
    // A plain cut takes the same way out as the others, so the swap and the done action aren't
    // left out.
    if (type == Kind::VideoTransitionType_Normal)
        return FinishTransition();
    if (type == Kind::VideoTransitionType_Line)
        return PlayLineTransition();
    const char* key = type == Kind::VideoTransitionType_Dissolve ? "DissolveTransition_Time" : "GeneralTransition_Time";
    PlayEffect(2);
    PlayShaderTransition(type, QelCommonService::Instance().GetCommonValue(key).ToFloat());
}

void QelGameVideoManager::PlayShaderTransition(Kind type, float seconds)
{
    // The front picture is hidden first; otherwise it would cover the back window while the shader
    // takes the front video away.
    Front()->StartTransition();
    Front()->RawImageTransition()->PlayTransitionOut(type, GetMaterialByType(type),
                                                     {this, &QelGameVideoManager::FinishTransition}, seconds);
}

void QelGameVideoManager::FinishTransition()
{
    // Only the first call for a transition gets through; one that comes when none is running does
    // nothing.
    if (!std::exchange(mIsInTransition, false))
        return;
    // Wipe works on whatever is in front, so a tween left running would close the new window after
    // the swap.
    mWipe.Kill();
    mTF_Line->SetActive(false);
    Swap();
    // Called last and out of the member, so that the action finds the windows swapped and may
    // start another switch itself.
    std::exchange(mDone, {})();
}

void QelGameVideoManager::Swap()
{
    // Kept in a variable, because WindowAt(1) means the other window as soon as the order changes.
    QelGameVideoMask* leaving = WindowAt(1);
    leaving->GetNode()->SetAsFirstSibling();
    leaving->SetMask(false);
    leaving->Photo()->Release();
    leaving->Photo()->StopTransition();
}

Engine::MaterialPtr QelGameVideoManager::GetMaterialByType(Kind type)
{
    constexpr std::string_view Prefix = "VideoTransitionType_"; // what follows is also the shader's name
    const std::string_view name = Engine::NameOf(type);
    // Kinds that come before Blinds, and values without a name, have no material of their own.
    if (type < Kind::VideoTransitionType_Blinds || name.empty())
        return nullptr;
    // A material is made at the first use of its kind and kept for later.
    // VideoTransitionType_Blinds, for one, leads to the shader Blinds.
    Engine::MaterialPtr& material = mMaterials[type];
    if (!material) {
        const std::string shader(name.substr(Prefix.size()));
        material = std::make_shared<Engine::Material>(shader, shader);
    }
    return material;
}

void QelGameVideoManager::PlayEffect(float seconds)
{
    Qel::UIUtils::SetParticleOrder(GetNode(), GetNode(), 1);
    mGameVideoEffect->PlayTransition();
    // The timer of an earlier effect would otherwise cut this one short.
    mEffectEnd.Cancel();
    mEffectEnd = Engine::Timer::AfterReal(seconds, {mGameVideoEffect, &QelGameVideoEffect::StopTransition});
}

// --- The line of light

void QelGameVideoManager::PlayLineTransition()
{
    SetLineColor();
    mTF_Line->SetActive(true);
    PlayEffect(3);
    // The upper bound is exclusive, so this gives 1 to 4, the directions that Wipe has entries
    // for.
    DoTransitionAni(TransitionDirection(QelMath::RandomRange(1, 5)), 1, {this, &QelGameVideoManager::FinishTransition});
}

void QelGameVideoManager::DoTransitionAni(TransitionDirection direction, float duration, const Engine::Action& done)
{
    QelGameVideoMask* leaving = WindowAt(1);
    leaving->SetMask(true);
    Wipe(direction, 1);
    // The window is captured, as it is no longer in front once done has swapped the two. Swap
    // takes the mask off as well, which covers a wipe stopped before its end.
    const auto end = [leaving, done] {
        done();
        leaving->SetMask(false);
    };
    mWipe = Engine::Tween::FloatTo(
        mTF_VideoInfo, [] { return 1.f; }, [this, direction](float left) { Wipe(direction, left); }, 0, duration);
    mWipe.SetEase(Engine::Ease::Linear).OnComplete({this, end});
}

void QelGameVideoManager::Wipe(TransitionDirection direction, float left)
{
    constexpr float Ahead = 20;                                        // the line runs before the edge
    static constexpr Vec2 Ways[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}}; // from the side that goes last
    static constexpr float Turns[] = {0, 180, 90, -90};
    // Directions count from 1, the two tables from 0.
    const auto side = std::size_t(direction) - 1;
    const Vec2 way = Ways[side];
    WindowAt(1)->Close(way, left);
    mTF_Line->SetTurn(Turns[side]);
    // As left falls from 1 to 0 the line crosses the whole window. For direction 1 and a height of
    // 1000 it starts at 500 + 20 = 520, is at 20 half way and ends at -480. The zero in way keeps
    // it centred on the other axis.
    mTF_Line->SetAnchoredPosition(way * (mTF_VideoInfo->Size() * (left - 0.5f) + Vec2{Ahead, Ahead}));
}

void QelGameVideoManager::SetLineColor()
{
    // Line and hearts take their colours from one row, so they match; the range follows the
    // table's size.
    const LineColors& colors = Lines[QelMath::RandomRange(0, int(std::size(Lines)))];
    mSwitchParticleSystem->SetStartColor(colors.line);
    mAiXinParticleSystem->SetStartColors(colors.heart, colors.otherHeart);
}

}
