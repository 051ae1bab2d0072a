#include "framework/Toolbox/UI/QelUIGrid.h"

#include "engine/base/Log.h"
#include "engine/input/ScrollView.h"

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
    if (ScrollView())
        ScrollView()->StopMovement();
    SetCutContentPosition({});
    Fill(count, std::move(updateItem));
}

void QelUIGrid::Refresh(int count, UpdateListItemEvent updateItem)
{
    Fill(count, std::move(updateItem));
}

void QelUIGrid::Fill(int count, UpdateListItemEvent updateItem)
{
    m_updateItem = std::move(updateItem);
    onItemRender = {this, [this](int index, Engine::Node* cell) { m_updateItem(cell, index); }};
    SetChildCount(count);
}

}
