/*
 * Plays a draw on the wheel: Begin takes it from the service and sets the stage, Turn brings one
 * prize after another under the pointer, and Finish shows the rewards and fades the stage out.
 * OnFrame works beside them, moving the pointer by watching the disc's turn. The draw in mDraw is
 * taken out with an exchange by whichever comes first, Finish or OnDisabled, so its rewards are
 * handed on once.
 */
#include "game/Modules/UI/Shop/View/WheelSpin.h"

#include "engine/draw/Canvas.h"
#include "engine/motion/LooksRandom.h"
#include "engine/motion/NodeTweens.h"
#include "engine/time/Clock.h"
#include "engine/time/Timer.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Extension/SoundExtension.h"
#include "game/Model/DataTable/QelWheelTurnInfo.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/Common/View/QelCommonPropAndAmount.h"
#include "game/Modules/UI/Shop/Data/WheelSector.h"
#include "game/Modules/UI/Shop/Service/QelWheelService.h"
#include "game/Modules/UI/Shop/View/WheelDisc.h"

#include <algorithm>
#include <cmath>

namespace Lumara {

namespace {

const Engine::RegisteredComponent<WheelSpin> sRegistered("WheelSpin");

constexpr int FullTimes = 2;  // it is worth watching twice
constexpr float PegPush = 26; // degrees
constexpr int PegSound = 51;  // of SoundInfo
constexpr float FadeInTime = 0.3f;

}

void WheelSpin::OnCreated()
{
    mStage = Child("Stage");
    mGroup = Child<Engine::CanvasGroup>("Stage");
    mDisc = Child<WheelDisc>("Stage/Wheel/Disc");
    mTitle = Child<Qel::QelUILocalization>("Stage/Title/Text");
    mPointer = Child("Stage/Wheel/Pointer");
    mSparks = Child("Stage/Sparks");
    OnClick("Stage/mBtn_Skip", &WheelSpin::Finish);
    Listen(WheelDrawn, &WheelSpin::Begin);
}

void WheelSpin::Begin()
{
    mDraw = QelWheelService::Instance().TakeDraw();
    if (mDraw.prizes.empty())
        return;
    mDisc->Show(*mDraw.wheel, mDraw.Rewards());
    mDisc->GetNode()->SetTurn(0);
    mTitle->SetKey(mDraw.wheel->TitleName);
    mSparks->SetActive(false);
    // A fade left from an earlier Finish would pull the alpha down again and switch the stage off
    // when it ends.
    Engine::Tween::KillAll(mGroup);
    mGroup->SetAlpha(0);
    mStage->SetActive(true);
    FadeTo(mGroup, 1, FadeInTime).SetEase(Engine::Ease::OutExpo); // the purses behind count what will be won
    StartRoutine(Turn());
}

Engine::Task<> WheelSpin::Turn()
{
    // The count is read before it is raised: with 0 and 1 the wheel turns at full length, from 2
    // on it is quick.
    const bool isKnown = QelWheelService::Instance().TimesShown++ >= FullTimes;
    const float first = isKnown ? 1.3f : 2.6f, next = isKnown ? 0.5f : 0.8f, pause = isKnown ? 0.2f : 0.35f;
    for (std::size_t i = 0; i < mDraw.prizes.size(); ++i) {
        const WheelDraw::Prize prize = mDraw.prizes[i];
        const int rounds = i > 0 ? 1 : isKnown ? 3 : 5;
        const Engine::Tween way =
            TurnBy(mDisc->GetNode(), WayTo(prize.sector, rounds), i > 0 ? next : first).SetEase(Engine::Ease::OutCubic);
        co_await way;
        Stop(prize, int(i));
        co_await Engine::Seconds(pause);
        if (i + 1 < mDraw.prizes.size())
            TakeOff(prize);
    }
    co_await Engine::Seconds(0.3f);
    Finish();
}

// To the right, and to some place within the sector.
float WheelSpin::WayTo(int sector, int rounds) const
{
    // A sector reaches half a width to either side of its middle, so an offset of up to 0.36 stays
    // clear of the edges.
    const float width = mDisc->SectorWidth(), aim = (float(sector) + Engine::LooksRandom(-0.36f, 0.36f)) * width;
    // With 8 sectors of 45 degrees, sector 2, no offset and a disc at 0, the aim is 90 and the
    // rest -90, which becomes 270. Five rounds more make -2070, and that is the same position as
    // 90.
    const float way = std::fmod(mDisc->GetNode()->Turn() - aim, 360.0f);
    return -(way < 0 ? way + 360 : way) - 360 * float(rounds);
}

void WheelSpin::Stop(const WheelDraw::Prize& prize, int number)
{
    // Each prize sounds two steps above the one before, until the last combo sound is reached.
    SoundExtension::PlaySound(std::min(int(SoundId::FirstCombo) + 2 * number, int(SoundId::LastCombo)));
    // Switched off and on, so that the sparks start afresh for each prize.
    mSparks->SetActive(false);
    mSparks->SetActive(true);
    QelCommonPropAndAmount* won = mDisc->Prize(prize.sector);
    won->SetCount(prize.reward.count, "x");
    Engine::Sequence(won->GetNode())
        .Append(ScaleTo(won->GetNode(), 1.4f, 0.12f))
        .Append(ScaleTo(won->GetNode(), 1, 0.2f).SetEase(Engine::Ease::OutBack));
}

// What is won once in a purchase leaves the wheel before it turns on.
void WheelSpin::TakeOff(const WheelDraw::Prize& prize)
{
    const std::vector<WheelSector> sectors = WheelSector::Of(*mDraw.wheel);
    const auto sector = std::ranges::find(sectors, prize.sector, &WheelSector::place);
    if (sector != sectors.end() && sector->IsWonOnce())
        ScaleTo(mDisc->Prize(prize.sector)->GetNode(), 0, 0.2f).SetEase(Engine::Ease::InBack);
}

// Each peg that passes pushes the pointer aside, and clicks.
void WheelSpin::OnFrame()
{
    if (!mStage->IsActive())
        return;
    // The half moves the change from the middle of a sector to its edge, where the pegs are: at a
    // width of 45, a turn of -22 still gives 0 and -23 gives -1.
    const int below = int(std::floor(mDisc->GetNode()->Turn() / mDisc->SectorWidth() + 0.5f));
    if (std::exchange(mSectorBelow, below) != below) {
        mPointerTurn = PegPush;
        SoundExtension::PlaySound(PegSound);
    }
    // The decay depends on the time passed and not on the number of frames. A frame of a sixtieth
    // of a second leaves about 82 percent, so 26 degrees become about 21.
    mPointerTurn *= std::exp(-12 * Engine::Clock::DeltaTime());
    mPointer->SetTurn(mPointerTurn);
}

void WheelSpin::Finish()
{
    // The routine goes first, or a skipped wheel would go on to its next prize.
    StopAllRoutines();
    Engine::Tween::KillAll(mDisc->GetNode());
    Rewards::Show(std::exchange(mDraw, {}).Rewards(), UIFormId::ShopForm);
    FadeTo(mGroup, 0, 0.2f).OnComplete({this, [this] { mStage->SetActive(false); }});
}

// The player has been led away from a wheel that still turns. He sees what he has won all the same, once the way is
// free.
void WheelSpin::OnDisabled()
{
    mStage->SetActive(false);
    const auto rewards = std::exchange(mDraw, {}).Rewards();
    // The action is unowned and holds its own copy of the rewards, since this component is
    // disabled by the time it runs.
    if (!rewards.empty())
        Engine::Timer::After(0, Engine::Action::Unowned([rewards] { Rewards::Show(rewards, UIFormId::ShopForm); }));
}

}
