#pragma once

#include "engine/base/Delegate.h"
#include "engine/input/PointerEvent.h"
#include "engine/time/Tween.h"

#include <vector>

namespace Qel {

// Pages as wide as the view, one at a time, shown by two or three nodes that go round: the one that leaves on one side
// comes in again on the other with another page. A finger stops at the first and the last page; OnUpPage and OnDownPage
// go round.
//
//     <Node name="Pages" w="900" h="600" with="RectMask QelPageView" pages="7"> two nodes </Node>
//
//     mPages->onInitViewPage = {this, &AlbumForm::ShowFirst}; // fills the nodes as they stand at first: page 0, 1 …
//     mPages->onItemRender = {this, &AlbumForm::ShowPage};    // fills a node that takes another page
class QelPageView : public Engine::Component, public Engine::DragHandler
{
public:
    Engine::Delegate<void(int page, Engine::Node* item)> onItemRender; // again when the page comes to the middle
    Engine::Action onInitViewPage; // the last moment to set the nodes and the number of pages

    std::vector<Engine::Ref<Engine::Node>> m_Items; // all children where none are named
    int TotalPageNum = 0;                           // with fewer than two nothing moves
    // How near the neighbour has to come to take over, as a part of the width. Beyond 0.5 a shorter swipe turns the
    // page; that needs three nodes.
    float m_PivotX = 0.5f;
    bool takesDrags = true;

    int PageIndex() const { return mCachePageIndex; } // the page in the middle
    void OnPageChange(int targetPage) { mCachePageIndex = targetPage; }
    Engine::Node* CenterItem() const { return ItemAt(mCenterSlot); }
    bool AutoMoving() const { return mGlide.IsRunning() || mTurn.IsRunning(); }

    // Which of the nodes that is, and the leftmost one with its page.
    int CenterPageId() const { return LoopPageId(mLeftPageId + mCenterSlot); }
    int LeftPageId() const { return mLeftPageId; }
    int LeftPageIndex() const { return mLeftPageIndex; }
    // For owners that fill the nodes anew by themselves; nothing moves.
    void SetCenterPageId(int id) { mCenterSlot = LoopPageId(id - mLeftPageId); }
    void SetLeftPageId(int id) { mLeftPageId = LoopPageId(id); }
    void SetLeftPageIndex(int page) { mLeftPageIndex = LoopPageIndex(page); }

    // Numbers that go round: of nodes, of pages, of anything.
    int LoopPageId(int pageId) const { return LoopIndex(pageId, SlotCount()); }
    int LoopPageIndex(int pageIndex) const { return LoopIndex(pageIndex, TotalPageNum); }
    static int LoopIndex(int idx, int total);
    static int LoopDiff(int center, int target, int total); // the shorter way from one to another, back is negative

    void OnUpPage() { TurnPage(-1); }  // to the next page
    void OnDownPage() { TurnPage(1); } // and back
    // Moves the pages sideways.
    void MoveItem(float way);
    // Lets the page in the middle glide to its place.
    void StartToCenter();

    void OnStarted() override;
    void OnEnabled() override;
    void OnDisabled() override;
    bool TakesDrags() const override { return takesDrags; }
    void OnDragPossible(const Engine::PointerEvent& event) override;
    void OnDrag(const Engine::PointerEvent& event) override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("items", &QelPageView::m_Items);
        d.Field("pages", &QelPageView::TotalPageNum);
        d.Field("takeover", &QelPageView::m_PivotX);
        d.Field("drags", &QelPageView::takesDrags);
    }

private:
    // Slots are the places of the nodes from the left.
    int SlotCount() const { return int(m_Items.size()); }
    Engine::Node* ItemAt(int slot) const;
    int PageAt(int slot) const;
    float PlaceOf(int slot) const { return mLeftX + mRectWidth * float(slot); }

    bool Moves() const { return TotalPageNum > 1 && mRectWidth > 0 && !m_Items.empty(); }
    void GoRound(int steps);
    void PlaceItems();
    void FindCenter(bool isMovingLeft);
    void Render(int slot);

    void OnReleased();
    void StopMoving();
    void TurnPage(float direction);
    Engine::Task<> Turn(float direction);

    float mRectWidth = 0;
    float mLeftX = 0; // where the leftmost node is
    int mLeftPageId = 0, mLeftPageIndex = 0;
    int mCenterSlot = 0, mCachePageIndex = 0;

    bool mIsHeld = false; // a finger is on it
    Engine::Tween mGlide;
    float mGlided = 0;
    Engine::Routine mTurn;
    float mTurnLeft = 0; // what the turn has yet to go
};

}
