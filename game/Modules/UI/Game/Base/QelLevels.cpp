/*
 * Turns a level description into shelves on the board, answers questions about how the board
 * stands, and takes it all down again. A load clears the board, reads the file, deals the goods
 * into the game service's goodsData, and takes shelves, bottoms and padlocks for those boxes out
 * of the pool. The index of a box in goodsData is the key in all three tables, so a shelf, its
 * bottom and its padlock are found by the same number. Clear ends one board and replaces
 * BoardProps, which a waiting load watches to learn that its board is gone.
 */
#include "game/Modules/UI/Game/Base/QelLevels.h"

#include "engine/draw/Canvas.h"
#include "engine/input/Pointer.h"
#include "engine/time/Timer.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Util/QelDebug.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopItemData.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Game/Base/BoardDeal.h"
#include "game/Modules/UI/Game/Base/BoardFit.h"
#include "game/Modules/UI/Game/Base/BoardProps.h"
#include "game/Modules/UI/Game/Base/EliminationSearch.h"
#include "game/Modules/UI/Game/Base/QelCombo.h"
#include "game/Modules/UI/Game/Base/QelGoods.h"
#include "game/Modules/UI/Game/Data/LevelFile.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"

#include <algorithm>

namespace Lumara {

using Engine::Node;
using Engine::Vec2;
using Qel::QelDebug;
using Qel::QelGameEntryBase;

namespace {

const Engine::RegisteredComponent<QelLevels> sRegistered("QelLevels");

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
    // A copy, because DisableObjPooling moves the child under the pool's node, and so out of this
    // layer, while the loop runs.
    const std::vector<Node*> children = layer->Children();
    for (Node* child : children) {
        if (Pool().Owns(child))
            Pool().DisableObjPooling(child);
    }
}

}

QelLevels::QelLevels() : mProps(std::make_unique<BoardProps>(*this)) {}
// Defined here because the header only declares BoardProps, and unique_ptr needs the whole type to
// delete it.
QelLevels::~QelLevels() = default;

void QelLevels::OnCreated()
{
    mFit = GetNode()->GetOrAdd<BoardFit>();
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
    // Kinds count from 1, the list from 0: with five entries, kind 1 reads entry 0 and kind 5
    // reads entry 4, while 0 and 6 give 0.
    return kind >= 1 && kind <= int(levelData.RandomGoodsId.size()) ? levelData.RandomGoodsId[std::size_t(kind - 1)]
                                                                    : 0;
}

bool QelLevels::Shows(Vec2 worldPoint) const
{
    return mFit->Shows(worldPoint);
}

int QelLevels::BaseSortingOrder() const
{
    const auto* canvas = GetNode()->GetInParents<Engine::Canvas>();
    return canvas ? canvas->SortingOrder() : 0;
}

// --- A level comes and goes

Engine::Task<> QelLevels::InitLevelAsync(int level, Engine::Action onLoadComplete)
{
    // Has to come before the Ref below is taken: Clear replaces mProps, so the other way round
    // this load would call itself off.
    Clear();
    const Engine::Ref<BoardProps> board = mProps.get();
    try {
        LevelConfig config = co_await ReadLevelFile(level);
        // The level object itself may have been destroyed during the wait, so only the local Ref
        // is asked, and this way out touches no member.
        if (!board) { // gone, perhaps the whole form with it
            QelDebug::LogD("关卡加载被取消");
            co_return;
        }
        Build(std::move(config));
        SoundExtension::PlaySound(SoundId::BoardReady);
        onLoadComplete();
    } catch (const Engine::Cancelled&) {
        QelDebug::LogD("关卡加载被取消");
        throw;
    } catch (const std::exception& e) {
        QelDebug::Error(std::string("关卡加载失败: ") + e.what());
        throw;
    }
}

void QelLevels::Build(LevelConfig level)
{
    // Needed for callers that bring their own level. After a load it clears a second time, which
    // also empties that load's `board`, but only after its check.
    Clear();
    levelData = std::move(level);
    // Fills goodsData, which CreateShelve reads by index, so it has to run before the loop.
    GenerateGroupData();
    const std::vector<BoxData>& boxes = Game().goodsData;
    for (int index = 0; index < int(boxes.size()); ++index)
        CreateShelve(index);
    mFit->Begin();
}

void QelLevels::Clear()
{
    Game().ClearCurrent();
    mFit->End();
    // Destroying the old object empties the Ref of a load that still waits for its file, and so
    // calls that load off.
    mProps = std::make_unique<BoardProps>(*this);
    ReturnChildren(mTopLayer);
    ReturnChildren(mBottomLayer);
    ReturnChildren(mLockLayer);
    ReturnChildren(Game().mEffectLayer);
    ReturnChildren(Game().mPickGoods);
    containers.Clear();
    containersBottom.Clear();
    locks.Clear();
}

void QelLevels::RecyclingAll()
{
    Clear();
    // Clear leaves this layer alone, so goods already on their way up finish their flight when
    // merely the next level is built.
    ReturnChildren(Game().mFlyGoods);
}

void QelLevels::GenerateGroupData()
{
    const bool isMain = Game().mCurrentLevelType == LevelType::NORMAL;
    std::vector<int> goods;
    for (const auto* element :
         QelElementDevelopService::Instance().GetElementDevelopDataList(int(levelData.RandomGoodsId.size()), isMain)) {
        if (element)
            goods.push_back(element->ID());
    }
    // Deals while levelData still has its boxes; the next line moves them out.
    BoardDeal::Begin(levelData, goods, QelWinningService::Instance().GetWinningDataNum());
    Game().goodsData = std::move(levelData.BoxDatas);
    // A vector that was moved from may hold anything; this makes it empty for certain.
    levelData.BoxDatas.clear();
}

// How many shelves travel in the same row or column.
int QelLevels::SpanOf(const BoxData& box) const
{
    const std::vector<BoxData>& boxes = Game().goodsData;
    if (!MovesVertically(box.BoxType) && !MovesSideways(box.BoxType))
        return 0;
    // The box counts itself, so a travelling shelf gets at least 1. Three BOTTOM_UP_MOVE boxes at
    // GridX 2 and one at GridX 3 give 3 for each of the first and 1 for the last. Shelves of
    // another type in the same column are not counted.
    return int(std::count_if(boxes.begin(), boxes.end(), [&box](const BoxData& other) {
        return other.BoxType == box.BoxType &&
               (MovesVertically(box.BoxType) ? other.GridX == box.GridX : other.GridY == box.GridY);
    }));
}

template <class T>
T* QelLevels::CreatePart(const char* key, Node* layer, int index)
{
    // Null for a key without a layout, and then no part is made. Otherwise the part is placed
    // here, before the caller runs its Init.
    Node* node = Pool().GetObject(key, layer);
    if (!node)
        return nullptr;
    T* part = node->Get<T>();
    const BoxData& box = Game().goodsData[std::size_t(index)];
    part->Place(index, box, SpanOf(box), levelData.BoxMoveSpeed);
    return part;
}

void QelLevels::CreateShelve(int index)
{
    const BoxData& box = Game().goodsData[std::size_t(index)];
    const ShelfKind kind = KindOf(box.BoxType);
    // An unknown kind gets no shelf, but its box stays in goodsData, so the indices of the boxes
    // after it still fit.
    if (!IsKnown(kind.type))
        return;
    if (kind.bottom)
        containersBottom[index] = CreatePart<QelCommonShelveBottom>(kind.bottom, mBottomLayer, index);
    auto* shelf = CreatePart<QelBaseShelve>(kind.top, mTopLayer, index);
    if (!shelf)
        return;
    containers[index] = shelf;
    // Both must agree: a SINGLE box marked as locked starts open, because its kind has no padlock.
    const bool isLocked = box.IsLocked() && kind.hasPadlock;
    shelf->Init(isLocked);
    if (auto* lock = isLocked ? CreatePart<QelLockShelve>("LockShelve", mLockLayer, index) : nullptr) {
        lock->Init(box.ADLockNum, box.ADSort, shelf);
        locks[index] = lock;
    }
}

void QelLevels::CheckGuide(float delay)
{
    // Read again on each retry, so the waiting also ends once the setting is on or the streak is
    // gone.
    if (QelGameEntryBase::Setting->GetBool("UserPropGuideItem") ||
        QelWinningService::Instance().GetWinningDataNum() <= 0)
        return;
    Engine::Timer::After(delay, {mProps.get(), [this] {
                                     if (!Game().IsReady() && !Game().IsPlaying())
                                         return;
                                     // One explanation after the other, and never over what the last one has set off.
                                     if (UIExtension::HasUIForm(UIFormId::NewGuideForm) || !IsAtRest())
                                         return CheckGuide(1);
                                     Game().ClearCurrent();
                                     UIExtension::OpenUIForm(UIFormId::GamePropTipsForm);
                                 }});
}

// --- How it stands

bool QelLevels::IsAtRest() const
{
    // An entry whose shelf no longer exists counts as at rest, otherwise it would hold up the
    // guide forever.
    return mProps->IsAtRest() &&
           std::ranges::all_of(containers, [](const auto& entry) { return !entry.second || entry.second->IsAtRest(); });
}

bool QelLevels::CheckSpaceGame() const
{
    // With every shelf dropped away the loop below would find nothing and report a stuck board.
    if (IsDropLevel() && containers.IsEmpty())
        return true;
    for (const auto& [index, shelf] : containers) {
        if (!shelf || !shelf->TakesGoods())
            continue;
        const std::vector<int>& row = shelf->Layer1GoodsMap();
        // One slot without a good is enough. A full row counts as well while it merges, since its
        // slots are about to come free; a full row that doesn't merge sends the search on to the
        // next shelf.
        if (!std::all_of(row.begin(), row.end(), SlotCode::IsGood) || shelf->IsMerging())
            return true;
    }
    return false;
}

// Goods can be in three places, and all must be empty: as nodes on the front and back layers of
// the shelves, as codes in the rows still waiting in goodsData, and in the player's hand.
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

void QelLevels::FindFrontGroupGoods(std::vector<QelGoods*>& goods, int num) const
{
    std::vector<QelGoods*> group = EliminationSearch(*this, SearchOrder::Random).FindFrontGroupGoods();
    // The smaller of the two sizes, because resize would otherwise fill up with null pointers:
    // three found and num 2 leave two, none found and num 3 leave none.
    group.resize(std::min(group.size(), std::size_t(num)));
    goods.insert(goods.end(), group.begin(), group.end());
}

// --- Padlocks

void QelLevels::ClearOnceLock(int index, int num)
{
    if (num <= 0)
        return;
    Game().SetCurrentCombo(Game().CurrentCombo() + num);
    if (Game().mCombo)
        Game().mCombo->OnRunAni(index);
    const Table<QelLockShelve> all = locks; // one that opens leaves the table
    for (const auto& [box, lock] : all) {
        // A padlock that takes a step uses up one of num. With num 2 the first two closed padlocks
        // loosen by one step each, rather than the first one by two.
        if (num > 0 && lock && lock->UpdateLockNum())
            --num;
    }
}

// --- The column drop

// All shelves of its column, itself too, from the lowest to the highest.
std::vector<QelBaseShelve*> QelLevels::GroupContainersByColumn(const QelBaseShelve& shelf) const
{
    std::vector<QelBaseShelve*> column;
    for (const auto& [index, other] : containers) {
        if (other && other->GridX() == shelf.GridX())
            column.push_back(other);
    }
    std::ranges::stable_sort(column, {}, &QelBaseShelve::GridY);
    return column;
}

void QelLevels::RemoveShelf(QelBaseShelve* shelf)
{
    // Boxes are not renumbered when a shelf goes; the other shelves keep their indices into
    // goodsData.
    const int index = shelf->Index();
    shelf->Remove();
    containers.Remove(index);
    if (const auto bottom = containersBottom.Get(index))
        Pool().DisableObjPooling(bottom->GetNode());
    if (const auto lock = locks.Get(index))
        Pool().DisableObjPooling(lock->GetNode());
    containersBottom.Remove(index);
    locks.Remove(index);
}

void QelLevels::ProcessShelvesDrop(QelBaseShelve* shelf)
{
    std::vector<QelBaseShelve*> above = GroupContainersByColumn(*shelf);
    // Cuts off everything from the lowest shelf up to and including this one. It must still be in
    // containers, or the search ends at the end of the list and the +1 goes past it; hence the
    // column is gathered before RemoveShelf.
    above.erase(above.begin(), std::ranges::find(above, shelf) + 1);
    int freeX = shelf->GridX(), freeY = shelf->GridY();
    RemoveShelf(shelf);

    float delay = 0;
    for (QelBaseShelve* next : above) {
        // Each shelf moves to the place the one before it has left, so gaps in the column remain.
        // If the shelf at GridY 1 goes and others stand at 2 and 4, the first falls to 1 at once
        // and the second to 2, starting 0.1 seconds later.
        const int x = next->GridX(), y = next->GridY();
        SoundExtension::PlaySound(SoundId::ShelfFalls);
        next->FallTo(freeX, freeY, delay);
        if (const auto bottom = containersBottom.Get(next->Index()))
            bottom->FallTo(freeX, freeY, delay);
        if (const auto lock = locks.Get(next->Index()))
            lock->FallTo(freeX, freeY, delay);
        freeX = x;
        freeY = y;
        delay += 0.1f;
    }
    mFit->JoinWood();
}

}
