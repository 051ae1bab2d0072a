#include "game/Modules/UI/Game/Base/QelLevels.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/OrderedGraphic.h"
#include "engine/input/Pointer.h"
#include "engine/motion/NodeTweens.h"
#include "engine/time/Timer.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Notification/QelNotification.h"
#include "framework/Utility/QelAssetUtility.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopItemData.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Game/Base/BoardDeal.h"
#include "game/Modules/UI/Game/Base/EliminationSearch.h"
#include "game/Modules/UI/Game/Base/QelCombo.h"
#include "game/Modules/UI/Game/Base/QelGoods.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"
#include "kit/Resources.h"
#include "kit/Settings.h"

#include <algorithm>

namespace Lumara {

using Engine::Ease;
using Engine::Node;
using Engine::Tween;
using Engine::Vec2;
using Qel::QelGameEntryBase;

namespace {

const Engine::RegisteredComponent<QelLevels> sRegistered("QelLevels");

constexpr float FlightTime = 0.6f;

QelGameService& Game()
{
    return QelGameService::Instance();
}

QelPoolPropManager& Pool()
{
    return QelPoolPropManager::Instance();
}

void ReturnChildren(const Node* layer)
{
    if (!layer)
        return;
    const std::vector<Node*> children = layer->Children();
    for (Node* child : children) {
        if (Pool().Owns(child))
            Pool().DisableObjPooling(child);
    }
}

}

void QelLevels::OnCreated()
{
    mRectMask2D = GetNode()->GetOrAdd<Engine::RectMask>();
    mRectMask2D->SetIsEnabled(false);
    mBottomLayer = GetNode()->Find("BottomLayer");
    mTopLayer = GetNode()->Find("TopLayer");
    mLockLayer = GetNode()->Find("LockLayer");
}

// The held good stays under the finger, and shows its slot also on shelves that travel.
void QelLevels::OnFrame()
{
    if (QelGoods* held = Game().current)
        held->Hover(Engine::Pointer::WorldPoint());
}

int QelLevels::GoodsId(int kind) const
{
    return kind >= 1 && kind <= int(levelData.RandomGoodsId.size()) ? levelData.RandomGoodsId[std::size_t(kind - 1)]
                                                                    : 0;
}

bool QelLevels::Shows(Vec2 worldPoint) const
{
    return !mRectMask2D->IsEnabled() || GetNode()->WorldRect().Has(worldPoint);
}

int QelLevels::BaseSortingOrder() const
{
    const auto* canvas = GetNode()->GetInParents<Engine::Canvas>();
    return canvas ? canvas->SortingOrder() : 0;
}

// --- A level comes and goes

Engine::Task<> QelLevels::InitLevelAsync(int level, Engine::Action onLoadComplete)
{
    Clear();
    const Engine::Ref<Engine::Scope> build = mBuild.get();
    const std::string path =
        Qel::QelAssetUtility::GetModuleFullPathAsset(Engine::Format("Game/Config/Level_{0}.json", level));
    Kit::Resources& resources = *QelGameEntryBase::Resource;
    const std::string text = co_await resources.Load<std::string>(path);
    resources.Unload(path, Kit::AssetType::Bytes);
    if (!build)
        co_return; // this board is gone, perhaps the whole form with it
    Build(LevelConfig::Read(text, path));
    SoundExtension::PlaySound(13);
    onLoadComplete();
}

void QelLevels::Build(LevelConfig level)
{
    Clear();
    levelData = std::move(level);
    Deal();
    BuildShelves();
}

void QelLevels::Clear()
{
    Game().ClearCurrent();
    Game().isShuffling = false;
    mBuild = std::make_unique<Engine::Scope>();
    ReturnChildren(mTopLayer);
    ReturnChildren(mBottomLayer);
    ReturnChildren(mLockLayer);
    ReturnChildren(Game().mEffectLayer);
    ReturnChildren(Game().mPickGoods);
    containers.Clear();
    containersBottom.Clear();
    locks.Clear();
    mRectMask2D->SetIsEnabled(false);
}

void QelLevels::RecyclingAll()
{
    Clear();
}

void QelLevels::Deal()
{
    const bool isMain = Game().mCurrentLevelType == LevelType::NORMAL;
    std::vector<int> goods;
    for (const auto* element :
         QelElementDevelopService::Instance().GetElementDevelopDataList(int(levelData.RandomGoodsId.size()), isMain)) {
        if (element)
            goods.push_back(element->ID());
    }
    BoardDeal::Begin(levelData, goods, QelWinningService::Instance().GetWinningDataNum());
    Game().goodsData = std::move(levelData.BoxDatas);
    levelData.BoxDatas.clear();
}

// How many shelves travel in the same row or column.
int QelLevels::SpanOf(const BoxData& box) const
{
    const std::vector<BoxData>& boxes = Game().goodsData;
    if (!MovesVertically(box.BoxType) && !MovesSideways(box.BoxType))
        return 0;
    return int(std::count_if(boxes.begin(), boxes.end(), [&box](const BoxData& other) {
        return other.BoxType == box.BoxType &&
               (MovesVertically(box.BoxType) ? other.GridX == box.GridX : other.GridY == box.GridY);
    }));
}

template <class T>
T* QelLevels::CreatePart(const char* key, Node* layer, int index)
{
    Node* node = Pool().GetObject(key, layer);
    if (!node)
        return nullptr;
    T* part = node->Get<T>();
    const BoxData& box = Game().goodsData[std::size_t(index)];
    part->Place(index, box, SpanOf(box), levelData.BoxMoveSpeed);
    return part;
}

void QelLevels::BuildShelves()
{
    for (int index = 0; index < int(Game().goodsData.size()); ++index) {
        const BoxData& box = Game().goodsData[std::size_t(index)];
        const ContainerType type = box.BoxType;
        if (Engine::NameOf(type).empty())
            continue;
        const bool isLocked = box.IsLocked() && HasLockOverlay(type);
        const bool isCommon = HasLockOverlay(type);
        const bool isSingle = IsSingle(type);
        if (isCommon || (isSingle && MovesVertically(type))) {
            const char* key = isCommon ? "CommonShelveBottom" : "SingleMoveShelveBottom";
            containersBottom[index] = CreatePart<QelCommonShelveBottom>(key, mBottomLayer, index);
        }
        const char* key = isCommon                ? "CommonShelveTop"
                          : !isSingle             ? "LineShelve"
                          : MovesVertically(type) ? "SingleMoveShelveTop"
                                                  : "SingleShelve";
        auto* shelf = CreatePart<QelBaseShelve>(key, mTopLayer, index);
        if (!shelf)
            continue;
        containers[index] = shelf;
        shelf->Init(isLocked);
        if (isLocked) {
            if (auto* lock = CreatePart<QelLockShelve>("LockShelve", mLockLayer, index)) {
                lock->Init(box.ADLockNum, box.ADSort, shelf);
                locks[index] = lock;
            }
        }
        if (type != ContainerType::NORMAL && type != ContainerType::SINGLE)
            mRectMask2D->SetIsEnabled(true);
    }
}

void QelLevels::CheckGuide(float delay)
{
    if (QelGameEntryBase::Setting->GetBool("UserPropGuideItem") ||
        QelWinningService::Instance().GetWinningDataNum() <= 0)
        return;
    Engine::Timer::After(delay, {mBuild.get(), [] {
                                     if (!Game().IsReady() && !Game().IsPlaying())
                                         return;
                                     Game().ClearCurrent();
                                     UIExtension::OpenUIForm(UIFormId::GamePropTipsForm);
                                 }});
}

// --- How it stands

bool QelLevels::CheckSpaceGame() const
{
    if (IsDropLevel() && containers.IsEmpty())
        return true;
    for (const auto& [index, shelf] : containers) {
        if (!shelf || !shelf->TakesGoods())
            continue;
        const std::vector<int>& row = shelf->Layer1GoodsMap();
        const bool hasRoom = !std::all_of(row.begin(), row.end(), SlotCode::IsGood);
        const bool isMerging = std::count(row.begin(), row.end(), row.front()) == int(row.size());
        if (hasRoom || isMerging)
            return true;
    }
    return false;
}

bool QelLevels::CheckSuccessGame() const
{
    const auto hasGoods = [](const Node* layer) {
        for (const Node* child : layer->Children()) {
            if (child->Get<QelGoods>())
                return true;
        }
        return false;
    };
    for (const auto& [index, shelf] : containers) {
        if (shelf && (hasGoods(shelf->FrontLayer()) || hasGoods(shelf->BackLayer())))
            return false;
    }
    for (const BoxData& box : Game().goodsData) {
        for (const LevelLayerData& layer : box.layers) {
            if (std::any_of(layer.Value.begin(), layer.Value.end(), SlotCode::IsGood))
                return false;
        }
    }
    return !Game().current;
}

// --- Props and rockets

void QelLevels::After(float seconds, std::function<void()> action)
{
    Engine::Timer::AfterReal(seconds, {mBuild.get(), std::move(action)});
}

std::vector<QelGoodPostion> QelLevels::FindGroupGoods(int groupNum, bool isAll) const
{
    Game().ClearCurrent();
    std::vector<QelGoodPostion> found;
    EliminationSearch search(*this, !isAll);
    while (int(found.size()) < 3 * groupNum && search.TakeGroup(isAll, found)) {
    }
    return found;
}

void QelLevels::FindFrontGroupGoods(std::vector<QelGoods*>& goods, int num) const
{
    std::vector<QelGoods*> group = EliminationSearch(*this, true).FindFrontGroup();
    group.resize(std::min(group.size(), std::size_t(num)));
    goods.insert(goods.end(), group.begin(), group.end());
}

bool QelLevels::OnClear(Vec2 pos)
{
    static constexpr Flight wand{"ClearWand_Move", 30, 50};
    const std::vector<QelGoodPostion> aims = FindGroupGoods(1, true);
    if (aims.empty())
        return false;
    Game().isShuffling = true;
    const Landing land = [](const QelGoodPostion& aim, Vec2 place) {
        SoundExtension::PlaySound(31);
        if (aim.target && aim.target->IsUsed())
            aim.target->Remove(true);
        Game().FlyScore(place, aim.index, 1);
    };
    float time = 0;
    for (const QelGoodPostion& aim : aims) {
        After(time, [this, pos, aim, land] { Fly(wand, pos, aim, land); });
        time += 0.1f;
    }
    After(time + FlightTime, [this, aims] { FinishGroups(aims); });
    return true;
}

// After the last hit: touches are free again, and every group counts like a merge.
void QelLevels::FinishGroups(const std::vector<QelGoodPostion>& aims)
{
    Game().isShuffling = false;
    for (std::size_t i = 0; i < aims.size(); i += 3)
        ClearOnceLock(aims[i].index, 1);
    QelTaskService::Instance().AddTaskProgress(CommonTaskType::Task_Match_Amout, int(aims.size() / 3));
}

bool QelLevels::OnMagic(Vec2 pos)
{
    static constexpr Flight magic{"Magic_Move", 0, 50};
    const std::vector<QelGoodPostion> aims = FindGroupGoods(3, false);
    if (aims.empty())
        return false;
    Game().isShuffling = true;
    const int kind = Engine::RandomInt(1, int(levelData.RandomGoodsId.size()) + 1);
    for (const QelGoodPostion& aim : aims) {
        aim.target->SetBaseIndex(SlotCode::OfGood(kind));
        if (!aim.target->IsBack())
            aim.target->Container()->AddFrontGoods(aim.positionId, kind);
        Fly(magic, pos, aim, [](const QelGoodPostion& landed, Vec2) {
            SoundExtension::PlaySound(33);
            if (landed.target && landed.target->IsUsed())
                landed.target->MagicEffect();
        });
    }
    After(0.1f * float(aims.size()), [] { Game().isShuffling = false; });
    return true;
}

void QelLevels::LaunchRocket(Vec2 pos, int groupNum, float delay, int multiplier)
{
    static constexpr Flight one{"Rocket2_Move", 36, 200}, many{"Rocket1_Move", 36, 200};
    const std::vector<QelGoodPostion> aims = FindGroupGoods(groupNum, true);
    if (aims.empty())
        return;
    Game().isShuffling = true;
    const Landing land = [this, multiplier](const QelGoodPostion& aim, Vec2 place) {
        SoundExtension::PlaySound(35);
        ShowEffect("Rocket_Hit", place, 0.5f);
        if (aim.target && aim.target->IsUsed())
            aim.target->Remove(true);
        Game().FlyScore(place, aim.index, multiplier);
    };
    const Flight& flight = groupNum >= 2 ? many : one;
    const float step = groupNum >= 2 ? 0.1f : 0.2f;
    float time = delay;
    for (const QelGoodPostion& aim : aims) {
        After(time, [this, &flight, pos, aim, land] { Fly(flight, pos, aim, land); });
        time += step;
    }
    After(time + 0.3f, [this, aims] { FinishGroups(aims); });
}

void QelLevels::LaunchClock(Vec2 pos, int index)
{
    Qel::QelNotification::Push(this, QelGameService::Game_EventId, "Game_AddTime", QelFlyItem{pos, index});
}

Vec2 QelLevels::PlaceOf(const QelGoodPostion& aim) const
{
    if (aim.target)
        return aim.target->GetNode()->Position() + Vec2{0, 80};
    const auto shelf = containers.Get(aim.containerId);
    return shelf ? shelf->FindGoodPostion(aim.positionId) : Vec2{};
}

// In a bow, head first, to a place that may travel meanwhile.
void QelLevels::Fly(const Flight& flight, Vec2 from, const QelGoodPostion& aim, const Landing& land)
{
    Node* effect = CreateEffect(flight.key, from);
    if (!effect) {
        land(aim, PlaceOf(aim));
        return;
    }
    if (flight.launchSound)
        SoundExtension::PlaySound(flight.launchSound);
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
        .OnComplete({mBuild.get(), [this, effect, aim, land] {
                         Pool().DisableObjPooling(effect);
                         land(aim, PlaceOf(aim));
                     }});
}

Node* QelLevels::CreateEffect(const char* key, Vec2 pos) const
{
    Node* effect = Pool().GetObject(key, pos, Game().mEffectLayer);
    if (!effect)
        return nullptr;
    for (auto* graphic : effect->GetAllInChildren<Engine::OrderedGraphic>(true))
        graphic->SetSortingOrder(BaseSortingOrder() + 1);
    return effect;
}

void QelLevels::ShowEffect(const char* key, Vec2 pos, float seconds)
{
    if (Node* effect = CreateEffect(key, pos)) {
        effect->SetTurn(0);
        Pool().DisableObjectWithTime(effect, seconds);
    }
}

void QelLevels::ClearOnceLock(int index, int num)
{
    if (num <= 0)
        return;
    Game().SetCurrentCombo(Game().CurrentCombo() + num);
    if (Game().mCombo)
        Game().mCombo->OnRunAni(index);
    const Table<QelLockShelve> all = locks; // one that opens leaves the table
    for (const auto& [box, lock] : all) {
        if (num > 0 && lock && lock->UpdateLockNum())
            --num;
    }
}

// --- The shuffle

bool QelLevels::OnShuffle(Vec2)
{
    Game().isShuffling = true;
    ShowEffect("Refresh_Start", {}, 2);
    SoundExtension::PlaySoundById(34);
    After(1.5f, [this] { HandleRefresh(); });
    After(2, [] { Game().isShuffling = false; });
    return true;
}

void QelLevels::HandleRefresh()
{
    Game().ClearCurrent();
    std::vector<int> which;
    std::vector<LevelLayerData*> rows;
    std::vector<BoxData>& boxes = Game().goodsData;
    for (const auto& [index, shelf] : containers) {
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
        containers.Get(index)->RebuildGoods();
}

// --- The column drop

void QelLevels::ProcessShelvesDrop(QelBaseShelve* shelf)
{
    std::vector<QelBaseShelve*> above;
    for (const auto& [index, other] : containers) {
        if (other && other != shelf && other->GridX() == shelf->GridX() && other->GridY() > shelf->GridY())
            above.push_back(other);
    }
    std::stable_sort(above.begin(), above.end(), [](auto* a, auto* b) { return a->GridY() < b->GridY(); });

    const int index = shelf->Index();
    int freeX = shelf->GridX(), freeY = shelf->GridY();
    shelf->Remove();
    containers.Remove(index);
    if (const auto bottom = containersBottom.Get(index))
        Pool().DisableObjPooling(bottom->GetNode());
    if (const auto lock = locks.Get(index))
        Pool().DisableObjPooling(lock->GetNode());
    containersBottom.Remove(index);
    locks.Remove(index);

    float delay = 0;
    for (QelBaseShelve* next : above) {
        const int x = next->GridX(), y = next->GridY();
        SoundExtension::PlaySound(12);
        next->FallTo(freeX, freeY, delay);
        if (const auto bottom = containersBottom.Get(next->Index()))
            bottom->FallTo(freeX, freeY, delay);
        if (const auto lock = locks.Get(next->Index()))
            lock->FallTo(freeX, freeY, delay);
        freeX = x;
        freeY = y;
        delay += 0.1f;
    }
}

}
