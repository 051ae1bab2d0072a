#include "game/Modules/UI/Game/Base/BoardProps.h"

#include "engine/base/Random.h"
#include "engine/draw/OrderedGraphic.h"
#include "engine/motion/NodeTweens.h"
#include "engine/time/Timer.h"
#include "framework/Util/QelDebug.h"
#include "game/Extension/SoundExtension.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Game/Base/BoardDeal.h"
#include "game/Modules/UI/Game/Base/EliminationSearch.h"
#include "game/Modules/UI/Game/Base/QelGoods.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"

#include <algorithm>
#include <cmath>

namespace Lumara {

using Engine::Ease;
using Engine::Node;
using Engine::Tween;
using Engine::Vec2;

namespace {

constexpr float FlightTime = 0.6f;

QelGameService& Game()
{
    return QelGameService::Instance();
}

// A good that was hit, or the hidden slot where one was.
void Hit(const QelGoodPostion& aim, Vec2 place, int multiplier)
{
    if (aim.target && aim.target->IsUsed())
        aim.target->Remove(true);
    Game().FlyScore(place, aim.index, multiplier);
}

}

// --- One after the other

const BoardProps::Helper BoardProps::sHelpers[] = {{PropEnumType::ClearItem, &BoardProps::OnClear},
                                                   {PropEnumType::MagicItem, &BoardProps::OnMagic},
                                                   {PropEnumType::FreezeItem, &BoardProps::OnFreeze},
                                                   {PropEnumType::ShuffleItem, &BoardProps::OnShuffle}};

std::vector<PropEnumType> BoardProps::Helpers()
{
    std::vector<PropEnumType> kinds;
    std::ranges::transform(sHelpers, std::back_inserter(kinds), &Helper::kind);
    std::ranges::stable_sort(kinds, {}, [](PropEnumType kind) {
        const QelPropInfo* row = QelCommonService::Instance().GetPropInfoByType(kind);
        return row ? row->UnLockLevel : 0;
    });
    return kinds;
}

bool BoardProps::Use(PropEnumType kind, Vec2 from)
{
    const auto helper = std::ranges::find(sHelpers, kind, &Helper::kind);
    return helper != std::end(sHelpers) && !mIsAtWork && (this->*helper->use)(from);
}

void BoardProps::EndWork()
{
    mIsAtWork = false;
    if (mWaiting.empty())
        return;
    const std::function<void()> next = std::move(mWaiting.front());
    mWaiting.erase(mWaiting.begin());
    next();
}

void BoardProps::After(float seconds, std::function<void()> action)
{
    Engine::Timer::AfterReal(seconds, {this, std::move(action)});
}

BoardProps::Aims BoardProps::FindGroupGoods(int groupNum, bool isAll) const
{
    Game().ClearCurrent();
    Aims found;
    EliminationSearch search(mBoard, !isAll);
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
    const Aims aims = FindGroupGoods(1, true);
    if (aims.empty())
        return false;
    Launch({{"ClearWand_Move", SoundId::WandLeaves, 50}, 0, 0.1f, FlightTime}, from, aims,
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
    const Aims aims = FindGroupGoods(groupNum, true);
    if (aims.empty())
        return;
    const bool isMany = groupNum >= 2;
    const Flight rocket{isMany ? "Rocket1_Move" : "Rocket2_Move", SoundId::RocketStarts, 200};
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
        After(time, [this, flight = salvo.flight, from, aim, land] { Fly(flight, from, aim, land); });
        time += salvo.step;
    }
    After(time + salvo.rest, [this, aims] { FinishGroups(aims); });
}

// Touches are free again, and every group counts like a merge.
void BoardProps::FinishGroups(const Aims& aims)
{
    EndWork();
    for (std::size_t i = 0; i < aims.size(); i += 3)
        mBoard.ClearOnceLock(aims[i].index, 1);
    QelTaskService::Instance().AddTaskProgress(CommonTaskType::Task_Match_Amout, int(aims.size() / 3));
}

// --- Groups that turn into another kind

bool BoardProps::OnMagic(Vec2 from)
{
    const Aims aims = FindGroupGoods(3, false);
    if (aims.empty())
        return false;
    mIsAtWork = true;
    HandlerChangeGood(aims);
    for (const QelGoodPostion& aim : aims) {
        const bool isHeard = &aim == &aims.front(); // all land at the same moment
        Fly({"Magic_Move", SoundId::None, 50}, from, aim, [isHeard](const QelGoodPostion& landed, Vec2) {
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
    mIsAtWork = true;
    ShowEffect("Refresh_Start", {}, 2);
    SoundExtension::PlaySound(SoundId::Shuffle);
    After(1.5f, [this] { HandleRefresh(); });
    After(2, [this] { EndWork(); });
    return true;
}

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
        layers.insert(layers.begin(), {shelf->CodesIn(shelf->FrontLayer()), shelf->CodesIn(shelf->BackLayer())});
        rows.insert(rows.end(), {&layers[0], &layers[1]});
    }
    BoardDeal::DealAgain(rows);
    BoardDeal::SwapStacks(boxes, which);
    for (const int index : which)
        mBoard.Containers().Get(index)->RebuildGoods();
}

// --- In the air

Vec2 BoardProps::PlaceOf(const QelGoodPostion& aim) const
{
    if (aim.target)
        return aim.target->GetNode()->Position() + Vec2{0, 80};
    const auto shelf = mBoard.Containers().Get(aim.containerId);
    return shelf ? shelf->FindGoodPostion(aim.positionId) : Vec2{};
}

// In a bow, head first, to a place that may travel meanwhile.
void BoardProps::Fly(const Flight& flight, Vec2 from, const QelGoodPostion& aim, const Landing& land)
{
    Node* effect = CreateEffect(flight.key, from);
    if (!effect) {
        land(aim, PlaceOf(aim));
        return;
    }
    if (flight.sound != SoundId::None)
        SoundExtension::PlaySound(flight.sound);
    ++mFlights;
    effect->SetScale(0.2f);
    const auto move = [this, effect, from, aim, bend = flight.bend](float t) {
        const Vec2 to = PlaceOf(aim);
        const Vec2 control{from.x - bend, to.y + 200};
        const Vec2 place = (1 - t) * (1 - t) * from + 2 * (1 - t) * t * control + t * t * to;
        const Vec2 way = place - effect->Position();
        if (Dot(way, way) >= 1e-10f)
            effect->SetTurn(std::atan2(way.y, way.x) / Engine::DegreesToRadians - 90);
        effect->SetPosition(place);
    };
    Engine::Sequence(effect)
        .Append(Tween::FloatTo(
                    effect, [] { return 0.f; }, move, 1, FlightTime)
                    .SetEase(Ease::InOutSine))
        .Join(Engine::ScaleTo(effect, 1, 0.3f).SetEase(Ease::OutBack))
        .SetReal()
        .OnComplete({this, [this, effect, aim, land] {
                         --mFlights;
                         QelPoolPropManager::Instance().DisableObjPooling(effect);
                         land(aim, PlaceOf(aim));
                     }});
}

Node* BoardProps::CreateEffect(const char* key, Vec2 pos) const
{
    Node* effect = QelPoolPropManager::Instance().GetObject(key, pos, Game().mEffectLayer);
    if (!effect)
        return nullptr;
    for (auto* graphic : effect->GetAllInChildren<Engine::OrderedGraphic>(true))
        graphic->SetSortingOrder(mBoard.BaseSortingOrder() + 1);
    return effect;
}

void BoardProps::ShowEffect(const char* key, Vec2 pos, float seconds) const
{
    if (Node* effect = CreateEffect(key, pos)) {
        effect->SetTurn(0);
        QelPoolPropManager::Instance().DisableObjectWithTime(effect, seconds);
    }
}

}
