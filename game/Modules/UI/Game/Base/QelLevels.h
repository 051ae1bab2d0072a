#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/OrderedMap.h"
#include "engine/time/Task.h"
#include "game/Modules/UI/Game/Base/QelBaseShelve.h"
#include "game/Modules/UI/Game/Base/QelLockShelve.h"
#include "game/Modules/UI/Game/Data/LevelConfig.h"

#include <memory>

namespace Lumara {

class BoardFit;
class BoardProps;

// The board of the level form: builds a level and keeps its shelves.
//
//     <Node name="Levels" with="QelLevels RectMask" w="1000" h="1296">
//       <Node name="BottomLayer"/> <Node name="TopLayer"/> <Node name="LockLayer"/>
//     </Node>
//
//     co_await game.mLevels->InitLevelAsync(game.mCurrentMapInfo->ConfigId, {this, &QelGameForm::OnLevelBuilt});
class QelLevels : public Engine::Component
{
public:
    template <class T>
    using Table = Engine::OrderedMap<int, Engine::Ref<T>>; // by box, in the order in which everything is looked for

    // Clears the board and builds Level_{level}.json on it. Fails when there is no such file. A newer call, or
    // RecyclingAll, calls it off: then it ends without `onLoadComplete`.
    Engine::Task<> InitLevelAsync(int level, Engine::Action onLoadComplete = {});
    // The same with a level that is there already.
    void Build(LevelConfig level);
    // Everything back into the pool, what still flies to the bars above, too.
    void RecyclingAll();
    // Explains the rockets and clocks of a win streak once, after so many seconds.
    void CheckGuide(float delay);

    const Table<QelBaseShelve>& Containers() const { return containers; }
    const Table<QelCommonShelveBottom>& ContainersBottom() const { return containersBottom; }
    const Table<QelLockShelve>& Locks() const { return locks; }
    const LevelConfig& LevelData() const { return levelData; } // its boxes have gone to QelGameService::goodsData
    bool IsDropLevel() const { return levelData.IsDropLevel; }
    int GoodsId(int kind) const;               // the picture of a kind of good; 0 for none
    bool Shows(Engine::Vec2 worldPoint) const; // false where shelves that travel are out of sight
    int BaseSortingOrder() const;              // of the canvas around it; effects lie above that

    // --- How it stands
    bool IsAtRest() const;         // nothing merges, moves or flies, and no row is about to come forward
    bool CheckSpaceGame() const;   // there is still something to do
    bool CheckSuccessGame() const; // no good is left

    // What helpers and rockets do on it.
    BoardProps& Props() const { return *mProps; }
    // Three alike in front, for the hint; none added where there are none.
    void FindFrontGroupGoods(std::vector<QelGoods*>& goods, int num) const;

    // --- For the parts of the board
    // After every group that leaves: the combo rises, and the first padlock loosens.
    void ClearOnceLock(int index, int num);
    void ForgetLock(int index) { locks.Remove(index); }
    void ProcessShelvesDrop(QelBaseShelve* shelf); // it leaves, and those above it fall

    QelLevels();
    ~QelLevels() override;
    void OnCreated() override;
    void OnFrame() override;

private:
    void Clear();
    void GenerateGroupData();
    void CreateShelve(int index);
    int SpanOf(const BoxData& box) const;
    std::vector<QelBaseShelve*> GroupContainersByColumn(const QelBaseShelve& shelf) const;
    void RemoveShelf(QelBaseShelve* shelf);
    template <class T>
    T* CreatePart(const char* key, Engine::Node* layer, int index);

    LevelConfig levelData;
    Table<QelBaseShelve> containers;
    Table<QelCommonShelveBottom> containersBottom;
    Table<QelLockShelve> locks;
    BoardFit* mFit = nullptr;
    Engine::Node *mBottomLayer = nullptr, *mTopLayer = nullptr, *mLockLayer = nullptr;
    std::unique_ptr<BoardProps> mProps; // of one board, from its file to its end
};

}
