#pragma once

#include "engine/draw/Sprite.h"
#include "engine/time/Task.h"
#include "game/Modules/UI/Game/Base/BoardPart.h"
#include "game/Modules/UI/Game/Base/QelPoolPropManager.h"

#include <vector>

namespace Engine {
class BoxCollider;
class Canvas;
class Image;
class Node;
class Text;
}

namespace Lumara {

class QelGoods;
class QelItem;
struct LevelLayerData;

// A shelf: a front row that players touch, a row behind it, and hidden rows that still wait in
// QelGameService::goodsData. Three alike in front merge. Once the front row is empty, the row behind it comes forward,
// and a hidden one after it.
class QelBaseShelve : public BoardPart, public Pooled
{
public:
    // After Place: takes up its first two rows, and lives from then on.
    virtual void Init(bool isLock);
    // Back into the pool with all that stands on it.
    void Remove();

    // Under a padlock: no merges, and nothing goes in or out.
    bool IsLock() const { return mIsLock; }
    void SetLockOpen() { mIsLock = false; }
    bool TakesGoods() const { return !mIsLock && !IsSingle(Type()); }

    // --- Rows
    Engine::Node* FrontLayer() const { return mFrontLayer; }
    Engine::Node* BackLayer() const { return mBackLayer; }
    std::vector<QelItem*> Pieces(const Engine::Node* layer) const;
    // What the front row holds, slot by slot: the kind of a good, the code of a rocket or clock, or -1. A good that the
    // finger has lifted still counts.
    const std::vector<int>& Layer1GoodsMap() const { return mFront; }
    // The same read off a row, without what is taken already.
    std::vector<int> FrontGoodDic_NoUsed() const { return KindsIn(mFrontLayer); }
    std::vector<int> BackGoodDic_NoUsed() const { return KindsIn(mBackLayer); }
    // Rows that are still to be played, the two visible ones too.
    int GetLayerCount() const;
    bool IsMerging() const; // three alike stand in front: nothing can keep them from leaving
    bool IsAtRest() const;  // no piece moves or leaves, and no row is about to come forward

    void AddFrontGoods(int position, int kind);
    void RemoveFrontGoods(int position) { AddFrontGoods(position, -1); }
    QelItem* GetItem(int position) const; // of the front row; none for a free slot
    std::vector<int> FindFrontEmptyPosition() const;
    bool IsPositionOccupied(int positionId) const; // also for a slot that the shelf doesn't have

    // --- Goods under the finger
    bool Has(Engine::Vec2 worldPoint) const;
    int GetPosition(Engine::Vec2 point) const; // the nearest free slot to a point as the shelf sees it, or -1
    void moveGoods(QelGoods* good, int positionId);
    // A ghost of the good that would go there; -1 for none.
    void ShowSlot(int slot, const Engine::SpritePtr& good = {});
    // In the world, for what flies there.
    Engine::Vec2 FindGoodPostion(int positionId) const;

    // --- For the shuffle
    void StopTrySupplyGoods() { mSupply.Stop(); }
    LevelLayerData CodesIn(const Engine::Node* layer) const; // a row as it stands in the level's list
    void RebuildGoods();                                     // takes up its first two rows again

    void OnCreated() override;
    void OnPooled() override;

protected:
    // Where pieces stand in a row, and where a good lands that was put there.
    virtual Engine::Vec2 HomeOf(int positionId) const { return {100 * float(positionId) - 100, 15}; }
    virtual Engine::Vec2 LandingPlaceOf(int positionId) const { return HomeOf(positionId); }

private:
    void SetOrder(int baseOrder);
    std::vector<int> KindsIn(const Engine::Node* layer) const;
    std::vector<LevelLayerData>& HiddenLayers() const;
    void InitGoods(bool isBounce);
    std::vector<int> FindGood() const;
    void CreateLayerGoods(bool isBack, bool isBounce);
    void CreatePiece(int code, int positionId, bool isBack, bool isBounce);
    void RemoveAllItems();
    bool IsFrontEmpty() const;
    void CheckMerge();
    void Merge(const std::vector<QelItem*>& goods);
    void Give();
    bool Supply();

    Engine::Task<> onCheckMerge();
    Engine::Task<> onTrySupplyGoods();

    Engine::Node* mFrontLayer = nullptr;
    Engine::Node* mBackLayer = nullptr;
    Engine::Image* mGhost = nullptr; // none on shelves that take nothing
    Engine::BoxCollider* mCollider = nullptr;
    Engine::Text* mIndexText = nullptr;                     // for designers, who switch it on in the layout
    std::vector<std::pair<Engine::Canvas*, int>> mCanvases; // with their orders in the layout
    std::vector<int> mFront;
    Engine::Routine mMerge, mSupply;
    bool mIsLock = false;
};

}
