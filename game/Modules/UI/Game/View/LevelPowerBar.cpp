/*
 * Turns merges and combos into power and shows it as a share of what the level needs. Something
 * flies from the board to the bar first, and only its landing calls OnAddScore, which works out
 * the gain; SetScoreValue then limits it, moves the slider, lights stars and lets LevelStages see
 * whether a stage is due. In a daily challenge merges do nothing here, and combos lengthen the
 * remaining time. The power itself is kept by the game service, not by this component.
 */
#include "game/Modules/UI/Game/View/LevelPowerBar.h"

#include "engine/base/Format.h"
#include "engine/draw/Image.h"
#include "engine/input/Slider.h"
#include "engine/motion/NodeTweens.h"
#include "framework/Util/QelDebug.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopData.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopItemData.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Game/View/FlyOut.h"
#include "game/Modules/UI/Game/View/LevelClock.h"
#include "game/Modules/UI/Game/View/LevelStages.h"

#include <cmath>

namespace Lumara {

static const Engine::RegisteredComponent<LevelPowerBar> sRegistered("LevelPowerBar");

namespace {

QelGameService& Game()
{
    return QelGameService::Instance();
}

std::array<float, 3> StageParts()
{
    return {Game().mGame_Stage1, Game().mGame_Stage2, Game().mGame_Stage3};
}

// Cuts off instead of rounding: 3.339 becomes 3.33.
float ToHundredths(float value)
{
    return std::floor(value * 100) / 100;
}

}

void LevelPowerBar::OnCreated()
{
    const std::string bar = "Contain/Top/InfoLayer/SliderNode";
    mBar = Child(bar);
    mSlider = Child<Engine::Slider>(bar + "/Slider");
    mBeginPos = Child(bar + "/BeginPos");
    for (std::size_t i = 0; i < mStars.size(); ++i) {
        const std::string star = "Image_Star" + std::to_string(i + 1);
        mStars[i] = Child(bar + "/" + star);
        mLitStars[i] = Child<Engine::Image>(bar + "/" + star + "/" + star);
    }
    mStages = GetNode()->GetOrAdd<LevelStages>();
    mClock = GetNode()->GetOrAdd<LevelClock>();
}

void LevelPowerBar::PlaceStars()
{
    const float width = mSlider->GetNode()->Size().x;
    // The stage shares count from the left end, the anchored positions from the middle, hence the
    // 0.5: at a width of 400 a share of 0.25 lands at -100. The height stays as it was laid out.
    for (std::size_t i = 0; i < mStars.size(); ++i)
        mStars[i]->SetAnchoredPosition({width * (StageParts()[i] - 0.5f), mStars[i]->AnchoredPosition().y});
}

void LevelPowerBar::Reset(int firstStar)
{
    mSlider->SetValue(0);
    mBar->SetActive(!Game().IsDaily());
    for (int i = 0; i < int(mStars.size()); ++i) {
        // Stars count from 1 and the array from 0: with firstStar 2 the first star is hidden, the
        // second and third stay.
        mStars[std::size_t(i)]->SetActive(firstStar <= i + 1);
        mLitStars[std::size_t(i)]->GetNode()->SetActive(false);
    }
}

// --- What flies here

Engine::Vec2 LevelPowerBar::FillEnd() const
{
    // The bar's width is in its own units, so the world scale is needed before it is added to a
    // world position. Half full, 400 wide and scaled by 0.5, the end lies 100 to the right of the
    // start.
    const Engine::Node* bar = mSlider->GetNode();
    return mBeginPos->Position() + Engine::Vec2{mSlider->Value() * bar->Size().x * bar->WorldScale().x, 0};
}

float LevelPowerBar::PowerOf(int kind)
{
    // A goods id carries its family in the thousands: 12003 belongs to family 12. Without a board
    // the id is 0.
    const int id = Game().mLevels ? Game().mLevels->GoodsId(kind) : 0;
    QelElementDevelopData* family = QelElementDevelopService::Instance().GetElementDevelopData(id / 1000);
    const auto* level = family ? family->GetCurrLvByGameIconData() : nullptr;
    return level ? level->Power : 0;
}

void LevelPowerBar::OnMergeGoods(const QelFlyItem& item)
{
    if (Game().IsDaily())
        return;
    // Power and times are copied now, because the item is only a reference and the landing comes
    // later. A multiplier below 1 counts as 1.
    const auto arrive = [this, power = PowerOf(item.index), times = std::max(item.multiplier, 1)] {
        if (power > 0)
            OnAddScore(power, false, times);
    };
    FlyOut::Score.Launch(item.pos, FillEnd(), {this, arrive});
}

void LevelPowerBar::OnCombo(const QelFlyItem& item)
{
    const auto arrive = [this, power = PowerOf(item.index)] {
        // Read on landing, not at launch, so a combo that has grown or ended meanwhile counts as
        // it is then. A count of 1 is no combo yet and brings nothing.
        const int steps = Game().CurrentCombo() - 1;
        if (steps <= 0)
            return;
        if (!Game().IsDaily()) {
            if (power > 0)
                OnAddScore(power, true);
            return;
        }
        // Rounded up to a whole number: 0.7 for each step and a combo of 3 make 1.4, which adds 2.
        Game().mSurplusTime += std::ceil(std::max(Game().mCombo_AddTime * float(steps), 0.f));
        mClock->ShowGameTime();
    };
    FlyOut::Score.Launch(item.pos, Game().IsDaily() ? mClock->Aim() : FillEnd(), {this, arrive});
}

// --- Score

void LevelPowerBar::OnAddScore(float power, bool isCombo, int times)
{
    // Whatever lands while a video plays or after the end is dropped, so it can neither move the
    // bar nor set off another stage.
    if (Game().IsTransition() || Game().IsOver())
        return;
    // A merge brings a third of the power for each time, so 10 gives 3.33. A combo brings one
    // percent of it for each step beyond the first: power 50 at a combo of 3 gives 1.
    const float gain =
        ToHundredths(isCombo ? float(Game().CurrentCombo() - 1) * power / 100 : power * float(times) / 3);
    Qel::QelDebug::LogD(isCombo ? Engine::Format("OnAddScore Combo== Power::{0}==ComputePower::{1}", power, gain)
                                : Engine::Format("OnAddScore== Power::{0}", gain),
                        "FFCC00");
    SetScoreValue(gain, times);
}

// No good can bring more than all of the player's together: then something is wrong, and it hardly counts.
void LevelPowerBar::SetScoreValue(float gain, int times)
{
    constexpr float Least = 0.1f;
    // The limit grows with times, as the gain does. With 30 power in all and times 1 it is 10: a
    // gain of 10 passes, one of 12 counts as 0.1 and not as 10.
    const float most = QelPlayerService::Instance().GetPropByFloat(PropEnumType::Power) * float(times) / 3;
    Game().SetCurrentPower(std::min(Game().CurrentPower() + (most < gain ? Least : gain), Most()));
    const float all = Game().LevelPower();
    // Must come before ShowStars, which reads the slider and not the power. A level that needs no
    // power shows an empty bar instead of dividing by zero.
    mSlider->SetValue(all > 0 ? Game().CurrentPower() / all : 0);
    ShowStars();
    mStages->CheckStageStatus();
}

// With stages at 0.3, 0.6 and 1, a top rate of 0.5 and a level power of 100, the bar stops at 45
// before the first video: 0.3 plus half the way to 0.6. From the third stage on nothing is added,
// and it stops at 100.
float LevelPowerBar::Most() const
{
    const std::array<float, 3> stages = StageParts();
    const auto next = std::size_t(std::clamp(mStages->ShowVideoIndex(), 0, 2));
    float most = stages[next];
    if (next < 2)
        most += std::max(stages[next + 1] - stages[next], 0.f) * Game().mStage_TopRate;
    return most * Game().LevelPower();
}

void LevelPowerBar::ShowStars()
{
    const float part = mSlider->Value();
    const std::array<float, 3> stages = StageParts();
    for (std::size_t i = 0; i < stages.size(); ++i) {
        Engine::Node* star = mLitStars[i]->GetNode();
        // A star that is already lit is passed over, so it pops up once and not with every gain.
        if (part < stages[i] || star->IsActive())
            continue;
        star->SetActive(true);
        star->SetScale(0);
        ScaleTo(star, 1, 0.35f).SetEase(Engine::Ease::OutBack);
    }
}

}
