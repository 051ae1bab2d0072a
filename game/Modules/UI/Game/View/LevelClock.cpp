/*
 * Runs the level's time and shows it. Run is called every frame and takes the seconds either from
 * the ice or, when there is none, from the level; the new value goes out as a signal, which this
 * class hears itself between Open and Close to update text, warnings and ice bar. Won time and ice
 * arrive by FlyOut and take effect on landing.
 */
#include "game/Modules/UI/Game/View/LevelClock.h"

#include "engine/base/Format.h"
#include "engine/draw/Image.h"
#include "engine/input/Slider.h"
#include "engine/motion/NodeTweens.h"
#include "engine/motion/Skeleton.h"
#include "engine/text/Text.h"
#include "framework/Util/Control/QelImageList.h"
#include "framework/Util/QelString.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Game/View/FlyOut.h"
#include "game/Modules/UI/Game/View/LevelDialogs.h"

#include <cmath>

using Engine::Ease;

namespace Lumara {

static const Engine::RegisteredComponent<LevelClock> sRegistered("LevelClock");

static QelGameService& Game()
{
    return QelGameService::Instance();
}

void LevelClock::OnCreated()
{
    mTimeNode = Child("Contain/Top/InfoLayer/TimeNode");
    mTime = Child<Engine::Text>("Contain/Top/InfoLayer/TimeNode/Text_Time");
    mDial = Child<Qel::QelImageList>("Contain/Top/InfoLayer/TimeNode/Image_Time");
    mLevel = Child<Engine::Text>("Contain/Top/InfoLayer/LevelGroup/Text_Level");
    mIce = Child("Contain/Middle/InfoLayer/IceLayer");
    mFrost = Child("Contain/Frost");
    mIceFigure = Child<Engine::Skeleton>("Contain/Frost/Spine_Ice");
    mIceSlider = Child<Engine::Slider>("Contain/Middle/InfoLayer/IceLayer/Slider");
    mIceTime = Child<Engine::Text>("Contain/Middle/InfoLayer/IceLayer/Text_Time");
    mWarning = Child<Engine::Image>("Contain/Middle/InfoLayer/Image_TimeWarning");
    mWarning->SetAlpha(0);
}

void LevelClock::Open()
{
    QelGameService::OnInitLevel.Add(this, &LevelClock::ShowGameTime);
    QelGameService::OnChangeTimeCountDown.Add(this, &LevelClock::OnChangeTimeCountDown);
    QelGameService::OnChangeFreezeTime.Add(this, &LevelClock::OnChangeFreezeTime);
}

void LevelClock::Close()
{
    // Each Remove names the same object and method as its Add in Open, which is how the listener
    // is found.
    QelGameService::OnInitLevel.Remove({this, &LevelClock::ShowGameTime});
    QelGameService::OnChangeTimeCountDown.Remove({this, &LevelClock::OnChangeTimeCountDown});
    QelGameService::OnChangeFreezeTime.Remove({this, &LevelClock::OnChangeFreezeTime});
}

void LevelClock::Reset()
{
    mDial->SetIndex(0);
    mTimeNode->SetActive(!Game().mGameData.mIsGuide);
    mIsIceComing = false;
    HideIce();
    ShowGameTime();
}

Engine::Vec2 LevelClock::Aim() const
{
    return mTimeNode->Position();
}

// --- Running

void LevelClock::Run(float seconds)
{
    const bool isPlaying = Game().IsPlaying();
    // Set before the return below, so the ice figure also stands still while the level is paused.
    mIceFigure->SetTimeScale(isPlaying && Game().IsFreeze() ? 1 : 0);
    if (!isPlaying || mIsIceComing || LevelDialogs::IsVideoComing() || LevelDialogs::IsExplaining())
        return;
    // Ice goes first: as long as it lasts, the level's own time isn't touched.
    if (Game().IsFreeze())
        RunFreeze(seconds);
    else if (Game().mSurplusTime > 0 && !Game().mGameData.mIsGuide)
        RunTime(seconds);
}

void LevelClock::RunFreeze(float seconds)
{
    Game().timeCountDownFreeze -= seconds;
    if (Game().IsFreeze())
        QelGameService::OnChangeFreezeTime(Game().timeCountDownFreeze, Game().TimeFreeze);
    else
        Game().FreezeEnd();
}

void LevelClock::RunTime(float seconds)
{
    // Stops at exactly zero, which IsTimeUp takes as the end; the bar never gets a negative value.
    Game().mSurplusTime = std::max(Game().mSurplusTime - seconds, 0.f);
    QelGameService::OnMinusTime(seconds);
    QelGameService::OnChangeTimeCountDown(Game().mSurplusTime, Game().mTotalTime);
    // The player loses hold of a good the moment the time is up, so that the board can come to
    // rest for BoardWatch.
    if (Game().IsTimeUp())
        Game().ClearCurrent();
}

void LevelClock::OnChangeTimeCountDown(float left, float)
{
    // The signal comes every frame, but 12.9 and 12.1 are both second 12. Without this check the
    // pulse and the sound would start anew each frame.
    if (int(left) == mShownSecond)
        return;
    ShowSecond(int(left));
    Warn(int(left));
}

void LevelClock::ShowSecond(int second)
{
    mShownSecond = second;
    mTime->SetText(Qel::QelString::GetMinAndSec(second));
}

void LevelClock::ShowGameTime()
{
    // Also sets mShownSecond, so a second shown from here, after a reset or won time, gives no
    // warning of its own.
    ShowSecond(int(std::max(Game().mSurplusTime, 0.f)));
    mLevel->SetText(std::to_string(QelPlayerService::Instance().GetLevel()));
}

void LevelClock::Warn(int second)
{
    constexpr int PulsesBelow = 60, Late = 10;
    if (second < PulsesBelow) {
        Engine::Node* text = mTime->GetNode();
        Engine::Tween::KillAll(text);
        Engine::Sequence(text)
            .Append(ScaleTo(text, 1.2f, 0.3f).SetEase(Ease::OutBack, 1.2f))
            .Append(ScaleTo(text, 1, 0.2f).SetEase(Ease::InOutSine));
    }
    // At 45 the text just pulses; at 30, at 20 and in each second from 10 down the sound and the
    // red image's fade join in.
    if (second != 30 && second != 20 && second > Late)
        return;
    SoundExtension::PlaySound(SoundId::ClockWarns);
    Engine::Tween::KillAll(mWarning);
    Engine::Sequence(mWarning)
        .Append(FadeTo(mWarning, 1, 0.35f).SetEase(Ease::OutBack))
        .Append(FadeTo(mWarning, 0, 0.3f).SetEase(Ease::InOutSine));
}

// --- Time that is won

void LevelClock::OnAddTime(const QelFlyItem& item)
{
    constexpr int AtOnce = 0, TakenAlong = 1;
    const int seconds = item.index == TakenAlong ? Game().mOGClock_Time_add : Game().mWSClock_Time_add;
    const auto add = [this, seconds] {
        // Added on landing and not at launch, so the number changes when the clock arrives. Until
        // then the old time keeps running down.
        Game().mSurplusTime += float(seconds);
        ShowGameTime();
    };
    if (item.index == AtOnce)
        add();
    else
        FlyOut::Clock.Launch(item.pos, Aim(), {this, add});
}

// --- Ice

void LevelClock::PlayFreezeAnim(Engine::Vec2 from, bool isOn)
{
    if (!isOn)
        return HideIce();
    // Stops the countdown from now until StartFreeze, so the flight of the ice costs the player no
    // time.
    mIsIceComing = true;
    FlyOut::Freeze.Launch(from, Aim(), {this, &LevelClock::StartFreeze});
}

void LevelClock::StartFreeze()
{
    mIsIceComing = false;
    Game().OnFreezeStart();
    // Called directly, so that the ice shows in this frame and not only after the next countdown
    // step.
    OnChangeFreezeTime(Game().timeCountDownFreeze, Game().TimeFreeze);
    mIceFigure->SetAnimation(0, "Idle", false);
}

void LevelClock::OnChangeFreezeTime(float left, float total)
{
    mIce->SetActive(true); // it went with a level that was lost, and goes on now
    mFrost->SetActive(true);
    // A total of zero gives an empty bar instead of a division by zero.
    mIceSlider->SetValue(total > 0 ? left / total : 0);
    mIceTime->SetText(Engine::Format("{0}s", int(std::nearbyint(std::max(left, 0.f))) % 60));
}

void LevelClock::HideIce()
{
    mIce->SetActive(false);
    mFrost->SetActive(false);
    mIceSlider->SetValue(1);
}

}
