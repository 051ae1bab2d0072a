/*
 * Carries out helpers and rockets by choosing groups of three, sending a flight to each place and
 * settling the rest by timers. The search marks the goods as used before anything takes off; the
 * landing removes them and scores, and after the last flight FinishGroups books the groups.
 * mIsAtWork closes the board from the start of such work until EndWork, which then takes up what
 * waits in mWaiting. Use turns a request down in that time, whereas MakeRoom and LaunchRocket
 * queue theirs. Magic and the shuffle change goods in place and go to EndWork directly.
 */
#include "game/Modules/UI/Game/Base/BoardProps.h"

#include "engine/base/Random.h"
#include "engine/time/Timer.h"
#include "framework/Util/QelDebug.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Game/Base/BoardDeal.h"
#include "game/Modules/UI/Game/Base/EliminationSearch.h"
#include "game/Modules/UI/Game/Base/QelGoods.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"

#include <algorithm>

namespace Lumara {

using Engine::Vec2;

namespace {

QelGameService& Game()
{
    return QelGameService::Instance();
}

// A good that was hit, or the hidden slot where one was.
void Hit(const QelGoodPostion& aim, Vec2 place, int multiplier)
{
    // Hidden slots come without a good, so for them there is only a score to fly. A good that has
    // lost its mark since the launch is left alone.
    if (aim.target && aim.target->IsUsed())
        aim.target->Remove(true);
    Game().FlyScore(place, aim.index, multiplier);
}

// False when there is none.
bool OpenPadlock(const QelLevels& board)
{
    const auto locks = board.Locks(); // one that opens leaves the table
    return std::ranges::any_of(locks, [](const auto& entry) { return entry.second && entry.second->ClearLock(); });
}

}

// --- One after the other

const BoardProps::Helper BoardProps::sHelpers[] = {{PropEnumType::ClearItem, &BoardProps::OnClear},
                                                   {PropEnumType::MagicItem, &BoardProps::OnMagic},
                                                   {PropEnumType::FreezeItem, &BoardProps::OnFreeze},
                                                   {PropEnumType::ShuffleItem, &BoardProps::OnShuffle}};

bool BoardProps::Use(PropEnumType kind, Vec2 from)
{
    const auto helper = std::ranges::find(sHelpers, kind, &Helper::kind);
    return helper != std::end(sHelpers) && !mIsAtWork && (this->*helper->use)(from);
}

void BoardProps::EndWork()
{
    mIsAtWork = false;
    while (!mIsAtWork && !mWaiting.empty()) { // some find nothing to do
        // Taken out of the list before it runs, since it may add to the list itself, as MakeRoom
        // does. A job that starts new work sets mIsAtWork again and ends the loop; the others wait
        // for the next EndWork.
        const std::function<void()> next = std::move(mWaiting.front());
        mWaiting.erase(mWaiting.begin());
        next();
    }
}

void BoardProps::After(float seconds, std::function<void()> action)
{
    Engine::Timer::AfterReal(seconds, {this, std::move(action)});
}

// One search serves all groups, so that each finds the counts the one before has left. The result
// comes in runs of three, fewer than asked for when the board has no more. By then goods are
// marked and hidden slots emptied, so a caller has to follow it through.
BoardProps::Aims BoardProps::FindGroupGoods(int groupNum, SearchOrder order) const
{
    Game().ClearCurrent();
    Aims found;
    EliminationSearch search(mBoard, order);
    const bool isAll = order != SearchOrder::Random; // magic leaves hidden goods alone
    for (int i = 0; i < groupNum; ++i) {
        const QelElimination group = search.FindEliminationTarget(isAll);
        if (!group.found) {
            Qel::QelDebug::LogD("No elimination targets found");
            break;
        }
        search.HandleClearElimination(group, found);
    }
    return found;
}

// --- Groups that are cleared

bool BoardProps::OnClear(Vec2 from)
{
    return Clear(from, SearchOrder::Board);
}

void BoardProps::MakeRoom(Vec2 from)
{
    if (mIsAtWork)
        return mWaiting.push_back([=, this] { MakeRoom(from); });
    if (Clear(from, SearchOrder::Room))
        return;
    // All that could make room lies under padlocks. Each group loosens one.
    const auto goOn = [=, this] {
        if (!mBoard.CheckSpaceGame())
            MakeRoom(from);
    };
    // Clear has set mIsAtWork, so goOn waits until FinishGroups has loosened the padlocks. Opening
    // a padlock takes no flight, and goOn can look at once. With neither a group nor a padlock
    // left the attempts end.
    if (Clear(from, SearchOrder::Board))
        mWaiting.push_back(goOn);
    else if (OpenPadlock(mBoard))
        goOn();
}

bool BoardProps::Clear(Vec2 from, SearchOrder order)
{
    const Aims aims = FindGroupGoods(1, order);
    if (aims.empty())
        return false;
    Launch({{"ClearWand_Move", SoundId::WandLeaves, 50}, 0, 0.1f, BoardFlights::Seconds}, from, aims,
           [](const QelGoodPostion& aim, Vec2 place) {
               SoundExtension::PlaySound(SoundId::WandLands);
               Hit(aim, place, 1);
           });
    return true;
}

void BoardProps::LaunchRocket(Vec2 from, int groupNum, float delay, int multiplier)
{
    if (mIsAtWork)
        return mWaiting.push_back([=, this] { LaunchRocket(from, groupNum, delay, multiplier); });
    const Aims aims = FindGroupGoods(groupNum, SearchOrder::Board);
    if (aims.empty())
        return Qel::QelDebug::LogD("No Target", "FFCC00");
    const bool isMany = groupNum >= 2;
    const Flight rocket{isMany ? "Rocket1_Move" : "Rocket2_Move", SoundId::RocketStarts, 200};
    // One group takes 3 * 0.2 + 0.3 seconds, two take 6 * 0.1 + 0.3: both are finished 0.9 seconds
    // after the delay.
    Launch({rocket, delay, isMany ? 0.1f : 0.2f, 0.3f}, from, aims,
           [this, multiplier](const QelGoodPostion& aim, Vec2 place) {
               SoundExtension::PlaySound(SoundId::RocketHits);
               ShowEffect("Rocket_Hit", place, 0.5f);
               Hit(aim, place, multiplier);
           });
}

void BoardProps::Launch(const Salvo& salvo, Vec2 from, const Aims& aims, const Landing& land)
{
    mIsAtWork = true;
    float time = salvo.delay;
    for (const QelGoodPostion& aim : aims) {
        After(time, [this, flight = salvo.flight, from, aim, land] { mFlights.Fly(flight, from, aim, land); });
        time += salvo.step;
    }
    After(time + salvo.rest, [this, aims] { FinishGroups(aims); });
}

// Touches are free again, and every group counts like a merge.
void BoardProps::FinishGroups(const Aims& aims)
{
    for (std::size_t i = 0; i < aims.size(); i += 3)
        mBoard.ClearOnceLock(aims[i].index, 1);
    QelTaskService::Instance().AddTaskProgress(CommonTaskType::Task_Match_Amout, int(aims.size() / 3));
    EndWork();
}

// --- Groups that turn into another kind

bool BoardProps::OnMagic(Vec2 from)
{
    // Up to nine goods. This order brings no hidden slots, so each aim has a good, on which
    // HandlerChangeGood relies.
    const Aims aims = FindGroupGoods(3, SearchOrder::Random);
    if (aims.empty())
        return false;
    mIsAtWork = true;
    HandlerChangeGood(aims);
    for (const QelGoodPostion& aim : aims) {
        const bool isHeard = &aim == &aims.front(); // all land at the same moment
        mFlights.Fly({"Magic_Move", SoundId::None, 50}, from, aim, [isHeard](const QelGoodPostion& landed, Vec2) {
            if (isHeard)
                SoundExtension::PlaySound(SoundId::Magic);
            if (landed.target && landed.target->IsUsed())
                landed.target->MagicEffect();
        });
    }
    After(0.1f * float(aims.size()), [this] { EndWork(); });
    return true;
}

// All into the same, any of the level's. They show it once the magic has reached them.
void BoardProps::HandlerChangeGood(const Aims& aims) const
{
    const int kind = Engine::RandomInt(1, int(mBoard.LevelData().RandomGoodsId.size()) + 1);
    for (const QelGoodPostion& aim : aims) {
        aim.target->SetBaseIndex(SlotCode::OfGood(kind));
        // The shelf looks for three alike in its own record, so a front good must be changed there
        // too. One behind enters the record when it moves forward.
        if (!aim.target->IsBack())
            aim.target->Container()->AddFrontGoods(aim.positionId, kind);
    }
}

// --- The clock

bool BoardProps::OnFreeze(Vec2 from)
{
    HelperActive.Push(this, {PropEnumType::FreezeItem, from, true});
    return true;
}

void BoardProps::LaunchClock(Vec2 from, int kind)
{
    TimeWon.Push(this, {from, kind});
}

// --- The shuffle

bool BoardProps::OnShuffle(Vec2)
{
    constexpr float Seconds = 2;
    mIsAtWork = true;
    ShowEffect("Refresh_Start", {}, Seconds);
    SoundExtension::PlaySound(SoundId::Shuffle);
    // The goods change while the effect still has half a second to run, and the board opens after
    // that.
    After(1.5f, [this] { HandleRefresh(); });
    After(Seconds, [this] { EndWork(); });
    return true;
}

// The two rows in sight are laid back on top of the hidden ones, dealt and swapped there, and
// drawn again by RebuildGoods.
void BoardProps::HandleRefresh()
{
    Game().ClearCurrent();
    std::vector<int> which;
    std::vector<LevelLayerData*> rows;
    std::vector<BoxData>& boxes = Game().goodsData;
    for (const auto& [index, shelf] : mBoard.Containers()) {
        if (!shelf || IsSingle(shelf->Type()))
            continue;
        shelf->StopTrySupplyGoods();
        which.push_back(index);
        std::vector<LevelLayerData>& layers = boxes[std::size_t(index)].layers;
        // The front row goes first, since InitGoods takes the rows off in that order.
        layers.insert(layers.begin(), {shelf->CodesIn(shelf->FrontLayer()), shelf->CodesIn(shelf->BackLayer())});
        // These addresses hold because each shelf's list grows only once here; they are used
        // before the stacks are swapped.
        rows.insert(rows.end(), {&layers[0], &layers[1]});
    }
    BoardDeal::DealAgain(rows);
    BoardDeal::SwapStacks(boxes, which);
    for (const int index : which)
        mBoard.Containers().Get(index)->RebuildGoods();
}

}
