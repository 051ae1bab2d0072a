#pragma once

#include "engine/base/Delegate.h"
#include "engine/input/PointerEvent.h"
#include "framework/UI/UICell.h"

#include <concepts>
#include <stdexcept>
#include <vector>

namespace Engine {
class ScrollView;
}

namespace Qel {

// A list or grid of any length that has only as many cells as can be seen. Cells that scroll out on one side come in
// again on the other, filled anew. It sits beside a ScrollView, and its one cell, the pattern for all, lies in the
// content:
//
//     <Use part="List" name="List" rowSpace="16">
//       <Use part="ListCell" with="QelRankingCell">…</Use>
//     </Use>
//
//     mList->FillWith(this, &QelRankingForm::ShowRank);      // in OnInit
//     mList->SetChildCount(int(ranks.size()));               // in OnOpen, and when there are more or fewer
//     mList->RefreshViewItem();                              // when they have changed
//
//     void QelRankingForm::ShowRank(int index, QelRankingCell& cell)
//
// Before its first frame a list only remembers its count. Lines run across the way it scrolls, with up to `maxPerLine`
// cells each.
class QelScrollList : public Engine::Component, public Engine::DragHandler
{
public:
    enum class Arrangement
    {
        Horizontal,
        Vertical
    };
    enum class HorizontalAlign
    {
        Left,
        Middle,
        Right
    };
    enum class VerticalAlign
    {
        Top,
        Middle,
        Bottom
    };
    enum class SMoveType
    {
        None,
        Up,
        Down
    };

    // --- Filling

    // The method fills a cell for an index; its second parameter says of which class the cells are.
    template <class T, class C, class Cell>
    void FillWith(T* owner, void (C::*show)(int index, Cell& cell))
    {
        onCellForRowAtIndexPath = {owner, [owner, show](int index, Engine::Node*, UICell* item) {
                                       if (auto* cell = dynamic_cast<Cell*>(item))
                                           (owner->*show)(index, *cell);
                                       else
                                           throw std::logic_error("the cells of this list are of another class");
                                   }};
    }

    int ChildCount() const { return childCount; }
    // Called while a cell is being filled, it waits until all are.
    void SetChildCount(int value);
    void AddChild(int index);
    void RemoveChild(int index);
    void RefreshViewItem() { UpdateRectItem(GetCurLineIndex(), true); }

    Engine::Delegate<void()> onInitQelScrollList;      // the list stands
    Engine::Delegate<void()> onFirstInitQelScrollList; // it has shown its cells for the first time
    Engine::Delegate<void(int index, Engine::Node* item)> onItemRender;
    Engine::Delegate<void(int index, Engine::Node* item, UICell* cell)> onCellForRowAtIndexPath;

    // --- Moving

    void BackTop();
    void BackBottom();
    // 0 brings the line of an item to the beginning of the window, 1 to its end.
    void JumpToViewItem(int index, float align = 0);
    // As far down the content as the item is in the list: the first line lies at the beginning, the last ones near the
    // end. The list jumps at once, with `ani` and without; its cells follow within the frame.
    template <std::same_as<bool> B>
    void JumpToViewItem(int index, B ani)
    {
        (void)ani;
        JumpToShareOf(index);
    }
    Engine::Vec2 GetCutContentPosition() const;
    void SetCutContentPosition(Engine::Vec2 position);
    int GetCurLineIndex() const; // the first line that can be seen
    bool IsDragging() const { return mIsDragging; }
    void SetIsDragging(bool isDragging) { mIsDragging = isDragging; }
    SMoveType MoveType() const { return mMoveType; } // the last way; only the owner sets it back
    void SetMoveType(SMoveType type) { mMoveType = type; }

    // --- Arrangement; these build the list anew

    Engine::Node* Item() const { return item; }
    void SetItem(Engine::Node* child);
    void ReSize(Engine::Vec2 nsize); // of the items; (0, 0) only fits them to the window as it is now
    void SetViewPort(Engine::Vec2 port);
    void SetMaxPerLine(int max);
    void ReBuild();

    // These count from the next building on.
    void SetArrangement(Arrangement value) { arrangement = value; }
    void SetHorizontal(HorizontalAlign value) { horizontalAlign = value; }
    void SetVerticle(VerticalAlign value) { verticalAlign = value; }
    void SetIsAutoLayout(bool isOn) { mIsAutoLayout = isOn; }
    void SetForceRender(bool isOn) { mForceRender = isOn; }
    void SetHorizontalCenter(bool isOn) { mHorizontalCenter = isOn; }
    void SetIsSort(bool isOn) { mIsSort = isOn; }

    bool IsAutoLayout() const { return mIsAutoLayout; }
    bool ForceRender() const { return mForceRender; }
    bool HorizontalCenter() const { return mHorizontalCenter; }
    bool IsSort() const { return mIsSort; }
    bool IsFirstInit() const { return mIsFirstInit; }
    void SetIsFirstInit(bool isFirst) { mIsFirstInit = isFirst; } // to be told once more
    int MaxPerLine() const { return maxPerLine; }
    Engine::Vec2 ViewPort() const { return viewPort; }
    Engine::Vec2 ContentSize() const;
    Engine::Vec2 ItemSize() const { return mItemSize; }
    Engine::ScrollView* ScrollView() const { return mScrollView; }
    std::vector<UICell*> ListCells() const;

    void OnCreated() override;
    void OnStarted() override;
    void OnBeginDrag(const Engine::PointerEvent& e) override;
    void OnDrag(const Engine::PointerEvent& e) override;
    void OnEndDrag(const Engine::PointerEvent& e) override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Stored("item", &QelScrollList::item);
        d.Stored("arrangement", &QelScrollList::arrangement);
        d.Stored("maxPerLine", &QelScrollList::maxPerLine);
        d.Stored("rowSpace", &QelScrollList::rowSpace);
        d.Stored("columuSpace", &QelScrollList::columuSpace);
        d.Stored("horizontalAlign", &QelScrollList::horizontalAlign);
        d.Stored("verticalAlign", &QelScrollList::verticalAlign);
        d.Stored("marginTop", &QelScrollList::marginTop);
        d.Stored("marginBottom", &QelScrollList::marginBottom);
        d.Stored("marginLeft", &QelScrollList::marginLeft);
        d.Stored("marginRight", &QelScrollList::marginRight);
        d.Stored("addContentY", &QelScrollList::AddContentY);
        d.Stored("autoLayout", &QelScrollList::mIsAutoLayout);
        d.Stored("forceRender", &QelScrollList::mForceRender);
        d.Stored("horizontalCenter", &QelScrollList::mHorizontalCenter);
        d.Stored("sort", &QelScrollList::mIsSort);
    }

protected:
    virtual void InitData() {}
    Engine::Vec2 PositionOf(int index) const;

    Engine::Ref<Engine::ScrollView> mScrollView;
    Engine::Ref<Engine::Node> mContent;
    Engine::Ref<Engine::Node> item;

    Arrangement arrangement = Arrangement::Vertical;
    HorizontalAlign horizontalAlign = HorizontalAlign::Left;
    VerticalAlign verticalAlign = VerticalAlign::Top;
    float rowSpace = 0, columuSpace = 0; // auto layout changes the one that runs along a line
    float marginTop = 0, marginBottom = 0, marginLeft = 0, marginRight = 0;
    int maxPerLine = 1;
    int AddContentY = 0;       // further length below the last line
    bool mIsAutoLayout = true; // fits the cells of a line to the window
    bool mForceRender = false; // fills a cell again that was hidden meanwhile
    bool mHorizontalCenter = false;
    bool mIsSort = false; // later items lie above earlier ones

private:
    // One of the cells that go round.
    struct Slot
    {
        Engine::Node* node;
        UICell* cell;
        int index; // what it shows, or showed last
        bool wasHidden;
    };

    bool IsVertical() const { return arrangement == Arrangement::Vertical; }
    Engine::Vec2 Pitch() const { return {mItemSize.x + columuSpace, mItemSize.y + rowSpace}; }
    float LinePitch() const { return IsVertical() ? Pitch().y : Pitch().x; }
    int LineCount() const { return (childCount + maxPerLine - 1) / maxPerLine; }
    Engine::Vec2 StartPosition() const;
    Engine::Vec2 EndOffset() const;
    void FitItems();
    void LayOut(int count, bool forceRender);
    void FitContent();
    void Center();
    void ReadViewPort();

    void ResetChildren();
    void CreateItem();
    void OnValueChanged(Engine::Vec2 position);
    void UpdateRectItem(int curLineIndex, bool forceRender);
    void SortOut();
    void Show(int index, bool forceRender);
    void Bind(Slot& slot, int index);
    void Render(Slot& slot);
    void FinishRefresh();
    void MoveTo(Engine::Vec2 offset);
    void JumpToShareOf(int index);

    Engine::Vec2 viewPort, mItemSize, mStartPos;
    Engine::Vec2 mWindow;                   // the size of the viewport that the list was built for
    Engine::Vec2 mSizeAsMade, mSpaceAsMade; // of the items, before they were fitted to it
    std::vector<Slot> mItems;
    std::vector<int> mContains;      // which slot shows an index, from mStartIndex on; -1 for none
    std::vector<int> mOutOfContains; // the free slots, the last one to be taken first
    int childCount = 0, mTotalCount = 0;
    int mStartIndex = 0, mEndIndex = 0, mScrollLineIndex = 0;
    bool mIsFirstInit = true;

    bool mIsRefreshing = false, mIsScrollingBack = false, mIsRebuildDue = false;
    int mCountDue = -1; // what a cell asked for while it was being filled

    bool mIsDragging = false;
    SMoveType mMoveType = SMoveType::None;
    Engine::Vec2 mBeginPos;
};

ENUM_NAMES(QelScrollList::Arrangement, Horizontal, Vertical)
ENUM_NAMES(QelScrollList::HorizontalAlign, Left, Middle, Right)
ENUM_NAMES(QelScrollList::VerticalAlign, Top, Middle, Bottom)

}
