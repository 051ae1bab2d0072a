/*
 * Leads the player through two hints: drag a good from one shelf to another, then look at the bar.
 * ShowDrag brings mStepsShown to 1, and the first merge after that marks the bar as due and starts
 * a short timer. The second hint needs both that timer and a game in play, so the timer and OnPlay
 * both try it, and the later one succeeds. Reset puts the counter and both flags back for another
 * run.
 */
#include "game/Modules/UI/Game/View/LevelGuide.h"

#include "engine/time/Timer.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Data/SlotCode.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Game/View/LevelPowerBar.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"

#include <algorithm>
#include <cmath>

using Engine::Vec2;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<LevelGuide> sRegistered("LevelGuide");

constexpr int From = 1, To = 3; // the shelves of the first step

const QelBaseShelve* Shelf(int index)
{
    const QelLevels* board = QelGameService::Instance().mLevels.Get();
    return board ? board->Containers().Get(index).Get() : nullptr;
}

// Pools the first layers of the given shelves and looks for one good that occurs three times in
// all. With 5, 5 on one shelf and 5, 7 on the other, 5 counts three and the answer is true; slots
// without a good are left out first.
bool HasThreeAlike(std::initializer_list<const QelBaseShelve*> shelves)
{
    std::vector<int> goods;
    for (const QelBaseShelve* shelf : shelves)
        std::ranges::copy_if(shelf->Layer1GoodsMap(), std::back_inserter(goods), SlotCode::IsGood);
    return std::ranges::any_of(goods, [&goods](int good) { return std::ranges::count(goods, good) >= 3; });
}

}

void LevelGuide::Reset()
{
    mStepsShown = 0;
    mIsBarDue = mHasScored = false;
}

// From one shelf to another: the hole shows both.
bool LevelGuide::ShowDrag()
{
    const QelBaseShelve* to = Shelf(To);
    if (!to || !QelNewGuideService::CanBeTapped(to->GetNode()))
        return false;
    QelGameService::Instance().ClearCurrent();
    ++mStepsShown;
    QelNewGuideService::Instance().ShowNewGuide({this, &LevelGuide::Drag});
    return true;
}

// Nothing any more for whoever carries one of the three out of the light: he can't reach it there, and needs the whole
// board.
NGStepsData LevelGuide::Drag() const
{
    const QelBaseShelve *from = Shelf(From), *to = Shelf(To);
    if (!from || !to || !HasThreeAlike({from, to}))
        return {};
    const Vec2 start = from->GetNode()->Position(), end = to->GetNode()->Position();
    const Vec2 way = end - start;
    // One shelf plus the distance between the two: shelves 200 wide whose middles lie 300 apart
    // give a hole 500 wide, from outer edge to outer edge.
    const Vec2 size = from->GetNode()->WorldRect().Size() + Vec2{std::abs(way.x), std::abs(way.y)};
    NewGuideData step;
    step.holeDatas = {{(start + end) * 0.5f, size}};
    step.txtKey = "NewGuide_Base1";
    step.tipData = GdTipImgData{TipShape::Finger, TipDir::Top, start.x, start.y, to->FindGoodPostion(0).x, end.y};
    step.guideIntensity = GuideIntensity::strong;
    return {{step}};
}

// The merge may bring the photograph to life. Nobody should read then.
void LevelGuide::OnMerge()
{
    constexpr float TimeToArrive = 0.6f;
    // Lets through only the first merge after the drag hint. A merge before it leaves the flag
    // alone, and once the bar was shown the counter is 2, so later merges stop here too.
    if (mStepsShown != 1 || std::exchange(mIsBarDue, true))
        return;
    QelNewGuideService::End();
    Engine::Timer::After(TimeToArrive, {this, [this] {
                                            mHasScored = true;
                                            OnPlay();
                                        }});
}

void LevelGuide::OnPlay()
{
    // If the merge has started a stage, the game isn't playing when the timer ends; the flags stay
    // set and a later OnPlay shows the bar.
    if (mIsBarDue && mHasScored && QelGameService::Instance().IsPlaying())
        ShowBar();
}

void LevelGuide::ShowBar()
{
    // Cleared before the hint shows, so that another OnPlay doesn't bring it up again.
    mIsBarDue = false;
    ++mStepsShown;
    QelNewGuideService::Instance().ShowNewGuide({this, &LevelGuide::Bar});
}

NGStepsData LevelGuide::Bar() const
{
    const Engine::Node* bar = GetNode()->Get<LevelPowerBar>()->BarNode();
    // Moved 20 to the right and made 46 wider, the hole reaches 3 beyond the bar on the left and
    // 43 on the right, if the bar's position is its middle.
    const Vec2 place = bar->Position() + Vec2{20, 0};
    NewGuideData step;
    step.holeDatas = {{place, bar->WorldRect().Size() + Vec2{46, 36}}};
    step.txtKey = "NewGuide_Base2";
    step.tipData = GdTipImgData{TipShape::None, TipDir::Top, place.x, place.y};
    step.guideIntensity = GuideIntensity::weak;
    return {{step}};
}

}
