/*
 * Turns an owner's plain numbers into the settings of a QelScrollList. InitData() finds the
 * pattern, Init() gives it a size and sets how many cells make a line, then InitList() or
 * Refresh() hands over the count through Fill().
 */
#include "framework/Toolbox/UI/QelUIGrid.h"

#include "engine/base/Log.h"
#include "engine/input/ScrollView.h"

#include <cmath>

namespace Qel {

static const Engine::RegisteredComponent<QelUIVertical> sVertical("QelUIVertical");
static const Engine::RegisteredComponent<QelUIHorizontal> sHorizontal("QelUIHorizontal");

void QelUIGrid::InitData()
{
    SetIsAutoLayout(false); // the owner's numbers count
    Engine::Node* pattern = GetNode()->Find("Viewport/item");
    if (!pattern)
        return;
    pattern->SetActive(false);
    item = pattern;
}

void QelUIGrid::Init(int width, int heigh, int column, int row)
{
    if (column <= 0 || row <= 0)
        return Engine::LogError("横纵不能为0！");
    // Only the number across the scrolling counts: Init(180, 180, 5, 4) puts 5 in a line of a
    // vertical list, 4 in a line of a horizontal one.
    maxPerLine = arrangement == Arrangement::Vertical ? column : row;
    if (!item)
        return;
    item->SetSize({float(width), float(heigh)});
    if (ViewPort() != Engine::Vec2()) // until then it is built by the first frame
        SetItem(item);
}

void QelUIGrid::SetOffset(int x, int y)
{
    columuSpace = float(x);
    rowSpace = float(y);
    ReBuild();
}

void QelUIGrid::InitList(int count, UpdateListItemEvent updateItem)
{
    // A scroll still running would carry the content away from the start again.
    if (ScrollView())
        ScrollView()->StopMovement();
    SetCutContentPosition({});
    Fill(count, std::move(updateItem));
}

void QelUIGrid::Refresh(int count, UpdateListItemEvent updateItem)
{
    Fill(count, std::move(updateItem));
}

Engine::Node* QelUIGrid::GetItem(int index) const
{
    // Cells are found by their index as name; a hidden one counts as none.
    Engine::Node* cell = mContent ? mContent->Find(std::to_string(index)) : nullptr;
    return cell && cell->IsActive() ? cell : nullptr;
}

int QelUIGrid::GetStartIndex(Engine::Vec2 contentPosition) const
{
    const bool isVertical = arrangement == Arrangement::Vertical;
    const float way = isVertical ? contentPosition.y : -contentPosition.x;
    const float length = isVertical ? ItemSize().y : ItemSize().x;
    const float pitch = length + (isVertical ? rowSpace : columuSpace);
    if (!mContent || way <= length || pitch <= 0)
        return 0;
    const Engine::Vec2 hidden = ContentSize() - ViewPort();
    if (way >= (isVertical ? hidden.y : hidden.x))
        return std::max(ChildCount() - mContent->ChildCount(), 0);
    return (int(std::ceil(way / pitch)) - 1) * maxPerLine;
}

void QelUIGrid::ShowListCount(const Engine::Node* parent, int count)
{
    if (parent->ChildCount() < count)
        return;
    for (int i = 0; i < parent->ChildCount(); ++i)
        parent->ChildAt(i)->SetActive(i < count);
}

void QelUIGrid::Fill(int count, UpdateListItemEvent updateItem)
{
    m_updateItem = std::move(updateItem);
    // Set before SetChildCount(), so that cells filled from there on use the new method. The two
    // arguments change places on the way.
    onItemRender = {this, [this](int index, Engine::Node* cell) { m_updateItem(cell, index); }};
    SetChildCount(count);
}

}
