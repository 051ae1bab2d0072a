/*
 * Shows a long list with a small pool of cells that are moved and refilled as the content scrolls.
 * SetItem measures the template and leads to ReBuild, which works out how many lines the window
 * needs; LayOut then makes cells, sizes the content and calls UpdateRectItem, which keeps the
 * cells still in view and binds free ones to the other indices. Scrolling arrives in
 * OnValueChanged. Callbacks run in the middle of a refresh, so a count or rebuild asked for there
 * waits until FinishRefresh.
 */
#include "framework/UI/QelScrollList.h"

#include "engine/base/Log.h"
#include "engine/input/ScrollView.h"
#include "framework/Util/QelDebug.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace Qel {

using Engine::Node;
using Engine::Vec2;

static const Engine::RegisteredComponent<QelScrollList> sRegistered("QelScrollList");

constexpr Vec2 TopLeft{0, 1};

namespace {

// With anchor and pivot both in the top left corner, an anchored position is the way from the
// content's corner to the cell's: x grows to the right, and y falls below zero going down.
void HangOnTopLeft(Node* node)
{
    node->SetAnchors(TopLeft, TopLeft);
    node->SetPivot(TopLeft);
}

// Where a row of cells begins in a window: 0 at its beginning, 1 in the middle, 2 at its end.
float Aligned(int align, float window, float length, float before, float after)
{
    // A row of 80 in a window of 100 begins at 10 in the middle, where the margins don't count,
    // and at 15 for the end with a margin of 5 after it.
    switch (align) {
    case 0:
        return before;
    case 1:
        return (window - length) / 2;
    default:
        return window - after - length;
    }
}

}

// --- Life

void QelScrollList::OnCreated()
{
    mScrollView = GetNode()->Get<Engine::ScrollView>();
    mContent = mScrollView ? mScrollView->Content() : nullptr;
    if (mContent) {
        HangOnTopLeft(mContent);
        if (!item)
            item = mContent->ChildAt(0);
        ResetChildren(); // or a finger finds a cell that nobody has filled yet
    }
    if (mScrollView && !IsVertical()) {
        mScrollView->SetIsHorizontal(true);
        mScrollView->SetIsVertical(false);
    }
    InitData();
}

void QelScrollList::OnStarted()
{
    if (!mContent)
        return QelDebug::LogD("ScrollView {0} Has No Content, Please Check And Retry.", GetNode()->Name());
    ReadViewPort();
    SetItem(item);
    onInitQelScrollList();
}

void QelScrollList::ReadViewPort()
{
    mWindow = mScrollView->Viewport()->Size();
    // mWindow keeps the size as it was read, so that OnValueChanged notices a change even where
    // viewPort falls back on the node's size.
    viewPort = mWindow.x > 0 ? mWindow : GetNode()->Size();
}

// --- Arrangement

void QelScrollList::SetItem(Node* child)
{
    if (!child)
        return;
    item = child;
    HangOnTopLeft(child);
    child->SetAnchoredPosition({});
    // FitItems changes the size and the spaces, so both are kept as they were for a later fitting.
    mItemSize = mSizeAsMade = child->Size();
    mSpaceAsMade = {columuSpace, rowSpace};
    // At least 1, as it divides the index in PositionOf.
    maxPerLine = std::max(maxPerLine, 1);
    FitItems();
    ReBuild();
}

// One cell a line is never larger than the window. Several are made to fill it: large ones shrink, small ones move
// apart.
void QelScrollList::FitItems()
{
    float& across = IsVertical() ? mItemSize.x : mItemSize.y;
    float& along = IsVertical() ? mItemSize.y : mItemSize.x;
    float& space = IsVertical() ? columuSpace : rowSpace;
    const float count = float(maxPerLine);
    const float window = IsVertical() ? viewPort.x - marginLeft - marginRight : viewPort.y - marginTop - marginBottom;
    // Three cells in a window of 320 with spaces of 10 get 100 each. With auto layout, cells of 80
    // then move apart to spaces of 40.
    const float slot = (window - space * (count - 1)) / count;
    if (slot <= 0)
        return; // a window that isn't laid out yet
    if (maxPerLine < 2) {
        across = std::min(across, slot);
    } else if (mIsAutoLayout && across > slot) {
        // The length shrinks by the same ratio, and has to do so before the old width is
        // overwritten.
        along *= slot / across;
        across = slot;
    } else if (mIsAutoLayout && across < slot) {
        space = (window - across * count) / (count - 1);
    }
}

void QelScrollList::ReSize(Vec2 nsize)
{
    columuSpace = 0;
    if (mScrollView && mScrollView->Viewport()->Size().x != 0)
        viewPort = mScrollView->Viewport()->Size();
    if (!item)
        return;
    // A size of zero stands for the one the item already has.
    if (nsize != Vec2())
        item->SetSize(nsize);
    SetItem(item);
}

void QelScrollList::SetViewPort(Vec2 port)
{
    // A rebuild goes back to the beginning and fills the cells again, so a difference from mere
    // rounding is passed over.
    if (Length(port - viewPort) < 1e-5f)
        return;
    viewPort = port;
    ReBuild();
}

void QelScrollList::SetMaxPerLine(int max)
{
    maxPerLine = std::max(max, 1);
    ReBuild();
}

void QelScrollList::ReBuild()
{
    if (!mScrollView || !mContent || !item)
        return;
    // A rebuild out of a cell's callback would clear mItems while Render still holds a slot of it,
    // so it is only noted here.
    mIsRebuildDue = mIsRefreshing;
    if (mIsRebuildDue)
        return;
    ResetChildren();
    const float window = IsVertical() ? viewPort.y : viewPort.x;
    const float length = IsVertical() ? mItemSize.y : mItemSize.x;
    // Enough lines for a window that cuts one off at each edge: a window of 100, cells of 40 and a
    // pitch of 50 give 2 + 1. With 0 nothing can be laid out yet, and LayOut and UpdateRectItem
    // stop there.
    mTotalCount = LinePitch() > 0 && length > 0 ? int((window + length) / LinePitch()) + 1 : 0;
    const std::size_t most = std::size_t(std::max(mTotalCount, 0)) * std::size_t(maxPerLine);
    mItems.reserve(most);
    mContains.reserve(most);
    mOutOfContains.reserve(most);
    mStartPos = StartPosition();
    // Comes before the layout, which reads the first line from the offset.
    MoveTo({});
    SetChildCount(childCount);
    const Engine::Delegate<void(Vec2)> onChange(this, &QelScrollList::OnValueChanged);
    // ReBuild runs many times, but the listener may be added only once.
    if (!mScrollView->onChange.Has(onChange))
        mScrollView->onChange.Add(onChange);
}

Vec2 QelScrollList::StartPosition() const
{
    const float count = float(maxPerLine);
    if (IsVertical()) {
        // The last cell has no space behind it: three with a pitch of 110 and a space of 10 are
        // 320 wide.
        const float width = count * Pitch().x - columuSpace;
        return {Aligned(int(horizontalAlign), viewPort.x, width, marginLeft, marginRight), -marginTop};
    }
    const float height = count * Pitch().y - rowSpace;
    Vec2 start{marginLeft, -Aligned(int(verticalAlign), viewPort.y, height, marginTop, marginBottom)};
    const int fitting = int((viewPort.x + mItemSize.x) / std::max(Pitch().x, 1.0f));
    // Cells too few to fill the window are centred along it as well. This makes the start depend
    // on the count, which is why LayOut calls Center.
    if (verticalAlign == VerticalAlign::Middle && mHorizontalCenter && childCount < fitting)
        start.x = (viewPort.x - (float(childCount) * Pitch().x - columuSpace)) / 2;
    return start;
}

Vec2 QelScrollList::PositionOf(int index) const
{
    const float line = float(index / maxPerLine), place = float(index % maxPerLine);
    const Vec2 cells = IsVertical() ? Vec2{place, -line} : Vec2{line, -place};
    return mStartPos + cells * Pitch();
}

// --- The count

void QelScrollList::SetChildCount(int value)
{
    // During a refresh only the last count asked for is kept, and FinishRefresh lays it out.
    if (mIsRefreshing)
        mCountDue = std::max(value, 0);
    else
        LayOut(std::max(value, 0), true);
}

void QelScrollList::LayOut(int count, bool forceRender)
{
    // The count is stored even when nothing can be laid out yet, and the next ReBuild picks it up.
    childCount = count;
    if (mTotalCount <= 0)
        return;
    if (mHorizontalCenter)
        Center();
    // The pool grows to what the window needs, or to the count if that is less. Cells left over
    // after the count falls stay in it, switched off by SortOut.
    const int wanted = std::min(childCount, mTotalCount * maxPerLine);
    while (int(mItems.size()) < wanted)
        CreateItem();
    FitContent();
    // Follows FitContent, which may pull back the offset that the line is read from.
    UpdateRectItem(GetCurLineIndex(), forceRender);
    // The flag is cleared before the call, so a listener that changes the count doesn't set it off
    // again.
    if (std::exchange(mIsFirstInit, false))
        onFirstInitQelScrollList();
}

void QelScrollList::Center()
{
    const Vec2 start = StartPosition();
    if (std::exchange(mStartPos, start) == start)
        return;
    // Cells get their position only when they are bound, so those that keep their index have to be
    // moved here.
    for (const Slot& slot : mItems) {
        if (slot.index >= 0)
            slot.node->SetAnchoredPosition(PositionOf(slot.index));
    }
}

void QelScrollList::AddChild(int index)
{
    // The index is checked but gives no place: the count changes, and the cells in view are all
    // filled again.
    if (index >= 0)
        SetChildCount(childCount + 1);
}

void QelScrollList::RemoveChild(int index)
{
    if (index >= 0 && index < childCount)
        SetChildCount(childCount - 1);
}

void QelScrollList::FitContent()
{
    const float lines = float(LineCount());
    const Vec2 size =
        IsVertical()
            ? Vec2{viewPort.x, marginTop + marginBottom + lines * Pitch().y - rowSpace + float(AddContentY)}
            : Vec2{marginLeft + marginRight + lines * Pitch().x - columuSpace, viewPort.y + float(AddContentY)};
    if (size == mContent->Size())
        return; // and a finger that pulls the list beyond its end isn't disturbed
    mContent->SetSize(size);
    const Vec2 offset = mScrollView->Offset(), end = EndOffset();
    // A content that has shrunk may leave the offset beyond its new end, so it is brought back
    // there.
    if (IsVertical() ? offset.y > end.y : offset.x < end.x)
        MoveTo(IsVertical() ? Vec2{offset.x, end.y} : Vec2{end.x, offset.y});
}

Vec2 QelScrollList::EndOffset() const
{
    const Vec2 hidden = mContent->Size() - viewPort;
    // Scrolling on raises y in a vertical list and takes x below zero in a horizontal one: a
    // content of 500 in a window of 200 ends at 300 or at -300.
    return IsVertical() ? Vec2{0, std::max(hidden.y, 0.0f)} : Vec2{-std::max(hidden.x, 0.0f), 0};
}

// --- The cells

void QelScrollList::ResetChildren()
{
    // Only the slots are forgotten. The nodes stay below the content, and CreateItem takes them up
    // again before it clones the template.
    mItems.clear();
    for (Node* child : mContent->Children())
        child->SetActive(false);
}

void QelScrollList::CreateItem()
{
    const auto isFree = [this](const Node* child) {
        return std::none_of(mItems.begin(), mItems.end(), [child](const Slot& slot) { return slot.node == child; });
    };
    const auto& children = mContent->Children();
    const auto free = std::find_if(children.begin(), children.end(), isFree);
    Node* node = free != children.end() ? *free : nullptr;
    if (!node) {
        node = item->Clone(mContent);
        node->SetScale(1);
    }
    HangOnTopLeft(node);
    node->SetSize(mItemSize);
    // An index of -1 is never in view, so SortOut counts the new cell among the free ones.
    mItems.push_back({node, node->Get<UICell>(), -1, true});
}

void QelScrollList::OnValueChanged(Vec2)
{
    if (mScrollView->Viewport()->Size() != mWindow) {
        const int first = mStartIndex;
        ReadViewPort();
        // The template may itself be a pooled cell that CreateItem has resized, so its size as
        // made is put back, with the spaces, before it is fitted anew.
        item->SetSize(mSizeAsMade);
        columuSpace = mSpaceAsMade.x;
        rowSpace = mSpaceAsMade.y;
        SetItem(item); // which goes back to the beginning
        if (first > 0)
            JumpToViewItem(first);
        return;
    }
    const int line = GetCurLineIndex();
    // Within the same line the cells in place still cover the window, and moving the content is
    // enough.
    if (line != mScrollLineIndex)
        UpdateRectItem(line, false);
}

int QelScrollList::GetCurLineIndex() const
{
    if (!mScrollView || LinePitch() <= 0)
        return 0;
    const Vec2 offset = mScrollView->Offset();
    const float way = IsVertical() ? offset.y - marginTop + rowSpace : -offset.x - marginLeft + columuSpace;
    return std::max(int(std::floor(way / LinePitch())), 0);
}

void QelScrollList::UpdateRectItem(int curLineIndex, bool forceRender)
{
    // Turns away a refresh that a callback sets off, as it would change the range and the lists
    // that the loop below is using.
    if (mIsRefreshing || mTotalCount <= 0)
        return;
    mIsRefreshing = true;
    mStartIndex = curLineIndex * maxPerLine;
    mEndIndex = std::min((curLineIndex + mTotalCount) * maxPerLine, childCount);
    // Compared before the old line is overwritten; Render orders the siblings by it.
    mIsScrollingBack = curLineIndex < mScrollLineIndex;
    mScrollLineIndex = curLineIndex;
    SortOut();
    for (int index = mStartIndex; index < mEndIndex; ++index)
        Show(index, forceRender);
    mIsRefreshing = false;
    FinishRefresh();
}

// Finds the cells that stay, and takes away the others.
void QelScrollList::SortOut()
{
    // Holds for each index in view the number of the slot that shows it, or -1.
    mContains.assign(std::size_t(std::max(mEndIndex - mStartIndex, 0)), -1);
    mOutOfContains.clear();
    // Runs backwards, so that Show, which takes free cells from the end, hands out the first slots
    // first.
    for (int i = int(mItems.size()) - 1; i >= 0; --i) {
        Slot& slot = mItems[std::size_t(i)];
        if (slot.index >= mStartIndex && slot.index < mEndIndex) {
            mContains[std::size_t(slot.index - mStartIndex)] = i;
            // Read before the node is switched on, or Show couldn't tell that the cell had been
            // hidden.
            slot.wasHidden = !slot.node->IsActive();
            slot.node->SetActive(true);
        } else {
            mOutOfContains.push_back(i);
            slot.node->SetActive(false);
        }
    }
}

void QelScrollList::Show(int index, bool forceRender)
{
    const int shownBy = mContains[std::size_t(index - mStartIndex)];
    if (shownBy >= 0) {
        Slot& slot = mItems[std::size_t(shownBy)];
        // A cell that already shows this index keeps its contents unless it is forced, or was
        // hidden while mForceRender is set.
        if (forceRender || (mForceRender && slot.wasHidden))
            Render(slot);
    } else if (!mOutOfContains.empty()) {
        Slot& slot = mItems[std::size_t(mOutOfContains.back())];
        mOutOfContains.pop_back();
        Bind(slot, index);
        Render(slot);
    }
}

void QelScrollList::Bind(Slot& slot, int index)
{
    // Room for the ten digits and the sign of a 32-bit number.
    char digits[12];
    slot.index = index;
    slot.node->SetName(std::string(digits, std::to_chars(digits, std::end(digits), index).ptr));
    slot.node->SetAnchoredPosition(PositionOf(index));
    slot.node->SetActive(true);
}

void QelScrollList::Render(Slot& slot)
{
    // Scrolling on, each filled cell goes behind the others; scrolling back, it takes its rank
    // within the view.
    if (mIsSort)
        slot.node->SetSiblingIndex(mIsScrollingBack ? slot.index - mStartIndex : INT32_MAX);
    if (slot.cell)
        slot.cell->BeginBinding();
    Engine::Guarded(GetNode()->Name(), [&] {
        onItemRender(slot.index, slot.node);
        onCellForRowAtIndexPath(slot.index, slot.node, slot.cell);
    });
}

// What cells have asked for while they were being filled. Those that stand aren't filled again for it, or they would
// ask for ever.
void QelScrollList::FinishRefresh()
{
    // Both requests are taken out before they are acted on, as the new layout refreshes in turn
    // and comes back here.
    const int count = std::exchange(mCountDue, -1);
    if (std::exchange(mIsRebuildDue, false)) {
        // The rebuild takes the new count along, so that one layout serves both requests.
        childCount = count >= 0 ? count : childCount;
        ReBuild();
    } else if (count >= 0 && count != childCount) {
        LayOut(count, false);
    }
}

std::vector<UICell*> QelScrollList::ListCells() const
{
    std::vector<UICell*> cells;
    for (const Slot& slot : mItems) {
        if (slot.cell)
            cells.push_back(slot.cell);
    }
    return cells;
}

// --- Moving

void QelScrollList::MoveTo(Vec2 offset)
{
    mScrollView->StopMovement();
    mScrollView->SetOffset(offset);
}

void QelScrollList::BackTop()
{
    if (!mContent)
        return;
    MoveTo({});
    // Forced, as the cells may already stand at the first line and would otherwise keep their
    // contents.
    UpdateRectItem(0, true);
}

void QelScrollList::BackBottom()
{
    if (!mContent)
        return;
    MoveTo(EndOffset());
    RefreshViewItem();
}

void QelScrollList::JumpToViewItem(int index, float align)
{
    if (mTotalCount <= 0 || childCount == 0)
        return;
    const float window = IsVertical() ? viewPort.y : viewPort.x;
    const float way = LinePitch() * float(index / maxPerLine) + std::clamp(align, 0.0f, 1.0f) * (LinePitch() - window) +
                      (IsVertical() ? marginTop : marginLeft);
    const Vec2 end = EndOffset();
    MoveTo(IsVertical() ? Vec2{0, std::clamp(way, 0.0f, end.y)} : Vec2{-std::clamp(way, 0.0f, -end.x), 0});
    RefreshViewItem();
}

void QelScrollList::JumpToShareOf(int index)
{
    // An empty list has no lines to divide by below.
    if (mTotalCount <= 0 || childCount == 0)
        return;
    const float share = float(index / maxPerLine) / float(LineCount());
    mScrollView->StopMovement();
    if (IsVertical())
        mScrollView->SetVerticalPosition(1 - share);
    else
        mScrollView->SetHorizontalPosition(share);
}

Vec2 QelScrollList::GetCutContentPosition() const
{
    return mScrollView ? mScrollView->Offset() : Vec2();
}

void QelScrollList::SetCutContentPosition(Vec2 position)
{
    // Unlike MoveTo, this doesn't stop a movement that is under way.
    if (mScrollView)
        mScrollView->SetOffset(position);
}

Vec2 QelScrollList::ContentSize() const
{
    return mContent ? mContent->Size() : Vec2();
}

void QelScrollList::OnBeginDrag(const Engine::PointerEvent& e)
{
    mIsDragging = true;
    mBeginPos = e.position;
}

void QelScrollList::OnDrag(const Engine::PointerEvent& e)
{
    // Measured from where the drag began, not from the last event; back at that height the earlier
    // direction stays.
    if (IsVertical() && e.position.y != mBeginPos.y)
        mMoveType = e.position.y > mBeginPos.y ? SMoveType::Up : SMoveType::Down;
}

void QelScrollList::OnEndDrag(const Engine::PointerEvent&)
{
    mIsDragging = false;
}

}
