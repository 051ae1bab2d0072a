/*
 * Keeps a shelf supplied from its stack of rows and merges three alike. Rows start in goodsData;
 * FindGood takes them out, and CreatePiece turns them into pieces in the front or back layer. Two
 * tasks drive this: one moves the back row forward once the front is empty, the other clears a
 * full set. mFront records the kind in each front slot apart from the pieces and can run ahead of
 * them, so IsFrontEmpty and CheckMerge look at both. InitGoods has to fill it before merging is
 * checked.
 */
#include "game/Modules/UI/Game/Base/QelBaseShelve.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/input/BoxCollider.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/Node.h"
#include "engine/text/Text.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Game/Base/QelGoods.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"

#include <algorithm>

namespace Lumara {

using Engine::Node;
using Engine::Vec2;

void QelBaseShelve::OnCreated()
{
    mFrontLayer = GetNode()->Find("ShelveNode/FrontLayer");
    mBackLayer = GetNode()->Find("ShelveNode/BackLayer");
    if (const Node* slot = GetNode()->Find("ShelveNode/Slot"))
        mGhost = slot->Get<Engine::Image>();
    if (const Node* label = GetNode()->Find("ShelveNode/Text"))
        mIndexText = label->Get<Engine::Text>();
    mCollider = GetNode()->Get<Engine::BoxCollider>();
    // The layout's orders are noted once here, before SetOrder overwrites them.
    for (Engine::Canvas* canvas : GetNode()->GetAllInChildren<Engine::Canvas>(true))
        mCanvases.emplace_back(canvas, canvas->SortingOrder());
}

// --- Its life on the board

void QelBaseShelve::Init(bool isLock)
{
    mIsLock = isLock;
    SetOrder(QelGameService::Instance().mLevels->BaseSortingOrder());
    if (mIndexText)
        mIndexText->SetText(std::to_string(Index()));
    InitGoods(true);
    // After InitGoods, as IsMerging reads the first entry of mFront. Shelves with a single slot
    // can't hold three.
    if (!IsSingle(Type()))
        mMerge = RunTask(this, onCheckMerge());
}

void QelBaseShelve::InitGoods(bool isBounce)
{
    mFront.assign(std::size_t(SlotCount(Type())), SlotCode::Empty);
    // The first row with anything in it becomes the front, the next the back; a shelf with one row
    // starts with nothing behind.
    CreateLayerGoods(false, isBounce);
    CreateLayerGoods(true, isBounce);
    mSupply = RunTask(this, onTrySupplyGoods());
}

// As in the layout, counted from the board's own order: that may have changed since the shelf was last in use. What has
// an order of 100 or more there keeps it, whatever lies around it.
void QelBaseShelve::SetOrder(int baseOrder)
{
    constexpr int FirstFixed = 100;
    for (const auto& [canvas, order] : mCanvases)
        canvas->SetSortingOrder(order < FirstFixed ? baseOrder + order : order);
}

void QelBaseShelve::Remove()
{
    QelPoolPropManager::Instance().DisableObjPooling(GetNode());
}

void QelBaseShelve::OnPooled()
{
    mSupply.Stop();
    mMerge.Stop();
    ShowSlot(-1);
    RemoveAllItems();
}

void QelBaseShelve::RebuildGoods()
{
    // This leaves mFront as it was, and InitGoods sets it anew. The rows in goodsData must be
    // ready by now. The merge task goes on.
    RemoveAllItems();
    InitGoods(false);
}

// --- Rows

std::vector<QelItem*> QelBaseShelve::Pieces(const Node* layer) const
{
    // A list of its own, so callers can move pieces or return them to the pool while they go
    // through it.
    std::vector<QelItem*> pieces;
    for (const Node* child : layer->Children()) {
        if (auto* piece = child->Get<QelItem>())
            pieces.push_back(piece);
    }
    return pieces;
}

void QelBaseShelve::RemoveAllItems()
{
    for (const Node* layer : {mBackLayer, mFrontLayer}) {
        for (const QelItem* piece : Pieces(layer))
            QelPoolPropManager::Instance().DisableObjPooling(piece->GetNode());
    }
}

std::vector<int> QelBaseShelve::KindsIn(const Node* layer) const
{
    std::vector<int> kinds(mFront.size(), SlotCode::Empty);
    for (const QelItem* piece : Pieces(layer)) {
        if (!piece->IsUsed())
            kinds[std::size_t(piece->Position())] = piece->Index();
    }
    return kinds;
}

LevelLayerData QelBaseShelve::CodesIn(const Node* layer) const
{
    LevelLayerData row{std::vector<int>(mFront.size(), SlotCode::Empty)};
    for (const QelItem* piece : Pieces(layer)) {
        // BaseIndex and not Index as in KindsIn: the row may go back into goodsData, from which
        // Init gets its code. Used goods leave their slot empty.
        if (!piece->IsUsed())
            row.Value[std::size_t(piece->Position())] = piece->BaseIndex();
    }
    return row;
}

std::vector<LevelLayerData>& QelBaseShelve::HiddenLayers() const
{
    // The shared data itself, not a copy: whatever is erased or inserted here changes the level.
    // at() throws while the shelf has no index.
    return QelGameService::Instance().goodsData.at(std::size_t(Index())).layers;
}

int QelBaseShelve::GetLayerCount() const
{
    const auto hidden = HiddenLayers().size();
    if (hidden > 0)
        return int(hidden) + 2;
    if (mBackLayer->ChildCount() > 0)
        return 2;
    return IsFrontEmpty() ? 0 : 1;
}

void QelBaseShelve::AddFrontGoods(int position, int kind)
{
    if (position >= 0 && position < int(mFront.size()))
        mFront[std::size_t(position)] = kind;
}

QelItem* QelBaseShelve::GetItem(int position) const
{
    for (const Node* child : mFrontLayer->Children()) {
        auto* piece = child->Get<QelItem>();
        if (piece && piece->Position() == position)
            return piece;
    }
    return nullptr;
}

std::vector<int> QelBaseShelve::FindFrontEmptyPosition() const
{
    std::vector<int> free;
    for (int slot = 0; slot < int(mFront.size()); ++slot) {
        if (!IsPositionOccupied(slot))
            free.push_back(slot);
    }
    return free;
}

bool QelBaseShelve::IsPositionOccupied(int positionId) const
{
    // A position of -1 becomes a huge number and so counts as occupied, like one past the end.
    const auto slot = std::size_t(positionId);
    return slot >= mFront.size() || mFront[slot] != SlotCode::Empty;
}

// Also while a good of it hangs at the finger, or has not quite vanished, it isn't.
bool QelBaseShelve::IsFrontEmpty() const
{
    return mFrontLayer->ChildCount() == 0 &&
           std::all_of(mFront.begin(), mFront.end(), [](int kind) { return kind == SlotCode::Empty; });
}

// --- Pieces come

void QelBaseShelve::CreateLayerGoods(bool isBack, bool isBounce)
{
    const std::vector<int> row = FindGood();
    for (int i = 0; i < int(row.size()); ++i)
        CreatePiece(row[std::size_t(i)], i, isBack, isBounce);
}

// The next hidden row with something in it, which is hidden no longer; empty when there is none.
std::vector<int> QelBaseShelve::FindGood() const
{
    std::vector<LevelLayerData>& hidden = HiddenLayers();
    while (!hidden.empty()) {
        std::vector<int> row = std::move(hidden.front().Value);
        // Erased whether it is empty or not: with two empty rows before a filled one, all three
        // leave and the third is returned.
        hidden.erase(hidden.begin());
        if (std::ranges::any_of(row, [](int code) { return code != SlotCode::Empty; }))
            return row;
    }
    return {};
}

void QelBaseShelve::CreatePiece(int code, int positionId, bool isBack, bool isBounce)
{
    if (code == SlotCode::Empty)
        return;
    const char* key = code == SlotCode::Rocket ? "Rocket2_Start" : code == SlotCode::Clock ? "Clock2_Start" : "Goods";
    Node* node = QelPoolPropManager::Instance().GetObject(key, isBack ? mBackLayer : mFrontLayer);
    auto* piece = node->Get<QelItem>();
    piece->Init(code, this, positionId, HomeOf(positionId), isBack);
    if (!isBack)
        AddFrontGoods(positionId, piece->Index());
    if (isBounce)
        piece->Bounce(0);
}

Engine::Task<> QelBaseShelve::onTrySupplyGoods()
{
    bool hasMore = true;
    while (hasMore) {
        co_await Engine::Seconds(0.25f);
        hasMore = Supply();
    }
}

// False once the shelf has left.
bool QelBaseShelve::Supply()
{
    // The row behind is filled first: if it stays empty, no hidden row is left, which is what the
    // test for dropping away relies on.
    if (mBackLayer->ChildCount() == 0)
        CreateLayerGoods(true, true);
    if (!IsFrontEmpty())
        return true;
    if (mBackLayer->ChildCount() == 0 && DropsAway(Type())) {
        QelGameService::Instance().OnShelvesDrop(this);
        return false;
    }
    for (QelItem* piece : Pieces(mBackLayer)) {
        piece->SetFront();
        piece->BackFrontEffect();
        AddFrontGoods(piece->Position(), piece->Index());
    }
    if (mBackLayer->ChildCount() == 0)
        CreateLayerGoods(true, true);
    return true;
}

// --- Three alike

Engine::Task<> QelBaseShelve::onCheckMerge()
{
    for (;;) {
        co_await Engine::Seconds(0.15f);
        CheckMerge();
    }
}

bool QelBaseShelve::IsMerging() const
{
    // Reads the record alone, so it can be true while the third good is still on its way. {7, 7,
    // 7} merges; an empty first slot rules it out.
    const int kind = mFront.front();
    return !mIsLock && SlotCode::IsGood(kind) && std::count(mFront.begin(), mFront.end(), kind) == 3;
}

bool QelBaseShelve::IsAtRest() const
{
    // An empty front with rows left means that Supply has yet to act; a shelf with no rows at all
    // can be at rest.
    if (IsMerging() || (IsFrontEmpty() && GetLayerCount() > 0))
        return false;
    const auto isStill = [](const QelItem* piece) { return !piece->IsUsed() && !piece->IsMoving(); };
    return std::ranges::all_of(Pieces(mFrontLayer), isStill) && std::ranges::all_of(Pieces(mBackLayer), isStill);
}

void QelBaseShelve::CheckMerge()
{
    if (!IsMerging())
        return;
    const int kind = mFront.front();
    const std::vector<QelItem*> goods = Pieces(mFrontLayer);
    // A good chosen by a prop is marked as used and holds the merge back, so it can't count for
    // both. One that still moves is waited for until a later check.
    const bool isReady = std::none_of(goods.begin(), goods.end(), [kind](const QelItem* piece) {
        return piece->Index() != kind || piece->IsUsed() || piece->IsMoving();
    });
    if (goods.size() == 3 && isReady)
        Merge(goods);
}

void QelBaseShelve::Merge(const std::vector<QelItem*>& goods)
{
    QelGameService& game = QelGameService::Instance();
    const int kind = goods.front()->Index();
    for (QelItem* good : goods) {
        good->GetNode()->Get<QelGoods>()->Merge();
        if (game.mGameData.mIsGuide)
            FirstMergeDone.Push(this);
        game.FlyScore(good->GetNode()->Position(), kind, 1);
    }
    // Cleared at once, so that IsMerging is false and the slots are free while the goods still
    // vanish. IsFrontEmpty also waits for their nodes.
    mFront.assign(mFront.size(), SlotCode::Empty);
    Give();
    SoundExtension::PlaySound(SoundId::Merge);
    game.mLevels->ClearOnceLock(kind, 1);
    QelTaskService::Instance().AddTaskProgress(CommonTaskType::Task_Match_Amout, 1);
}

// The pop presses it down a little, wood and all.
void QelBaseShelve::Give()
{
    const auto wood = QelGameService::Instance().mLevels->ContainersBottom().Get(Index());
    for (const Node* part : {GetNode(), wood ? wood->GetNode() : nullptr}) {
        if (!part)
            continue;
        Node* body = part->Find("ShelveNode");
        // Ends a press still under way, so two merges in quick succession don't pull at the same
        // body. The last move brings it back to 0 from wherever it was.
        Engine::Tween::KillAll(body);
        Engine::Sequence(body)
            .AppendInterval(0.1f)
            .Append(Engine::AnchoredMoveYTo(body, -7, 0.06f).SetEase(Engine::Ease::OutQuad))
            .Append(Engine::AnchoredMoveYTo(body, 0, 0.22f).SetEase(Engine::Ease::OutBack));
    }
}

// --- Goods under the finger

bool QelBaseShelve::Has(Vec2 worldPoint) const
{
    return mCollider && mCollider->Has(worldPoint);
}

int QelBaseShelve::GetPosition(Vec2 point) const
{
    // On a shelf 300 wide the slots are measured from -50, 0 and 50, so a point at 40 gets slot 2
    // if that is free. With none free the answer is -1.
    const float width = GetNode()->Size().x / 6;
    int nearest = -1;
    float least = 0;
    for (int slot = 0; slot < int(mFront.size()); ++slot) {
        const float distance = Engine::Distance(point, {width * float(slot - 1), 0});
        // A slot whose kind is recorded counts as free when no piece stands in it, as when its
        // good has been taken out of the front layer.
        const bool isFree = !IsPositionOccupied(slot) || !GetItem(slot);
        if (isFree && (nearest < 0 || distance < least)) {
            nearest = slot;
            least = distance;
        }
    }
    return nearest;
}

void QelBaseShelve::moveGoods(QelGoods* good, int positionId)
{
    good->MoveInto(this, positionId, LandingPlaceOf(positionId));
    AddFrontGoods(positionId, good->Index());
}

void QelBaseShelve::ShowSlot(int slot, const Engine::SpritePtr& good)
{
    if (!mGhost)
        return;
    mGhost->GetNode()->SetActive(slot >= 0);
    if (slot < 0)
        return;
    mGhost->SetSprite(good);
    // HomeOf counts from the front layer, but the ghost lies beside that layer, not in it.
    mGhost->GetNode()->SetAnchoredPosition(mFrontLayer->AnchoredPosition() + HomeOf(slot));
}

Vec2 QelBaseShelve::FindGoodPostion(int positionId) const
{
    // On a shelf that travels the result holds for the moment only.
    return mFrontLayer->ToWorld()(HomeOf(positionId));
}

}
