#pragma once

#include "framework/UI/QelScrollList.h"

namespace Qel {

// A QelScrollList for owners that think in plain numbers: the size of a cell, how many stand side by side, and a method
// that fills one. The pattern for all cells lies beside the content, or in it.
//
//     <QelGraphicRect name="Goods" with="ScrollView QelUIVertical" viewport="Viewport" content="Viewport/Content">
//       <Node name="Viewport" anchor="Fill" with="RectMask">
//         <Node name="Content"/>
//         <Image name="item" sprite="Common/cell"/>
//       </Node>
//     </QelGraphicRect>
//
//     mGoods->Init(180, 180, 5, 4);
//     mGoods->InitList(count, {this, &GoodsForm::ShowGood});
class QelUIGrid : public QelScrollList
{
public:
    using UpdateListItemEvent = Engine::Delegate<void(Engine::Node* item, int index)>;

    // So many columns and rows can be seen at once. More lines are there only as they come into view.
    void Init(int width, int heigh, int column, int row);
    void SetOffset(int x, int y); // gaps between the cells; call it before the list is filled

    void InitList(int count, UpdateListItemEvent updateItem); // from the beginning
    void Refresh(int count, UpdateListItemEvent updateItem);  // where it stands

    Engine::Node* GetItem(int index) const; // the cell that shows it; none while it is out of sight
    Engine::Vec2 GetPos(int index) const { return PositionOf(index); }
    // With which index the cells begin when the content stands there. They reach a little beyond what can be seen.
    int GetStartIndex(Engine::Vec2 contentPosition) const;
    // Shows so many children of a node and hides the others, unless it has fewer.
    static void ShowListCount(const Engine::Node* parent, int count);

protected:
    void InitData() override;

private:
    void Fill(int count, UpdateListItemEvent updateItem);

    UpdateListItemEvent m_updateItem;
};

// Rows that scroll up and down.
class QelUIVertical : public QelUIGrid
{
};

// Columns that scroll sideways, filled from the top.
class QelUIHorizontal : public QelUIGrid
{
public:
    QelUIHorizontal() { SetArrangement(Arrangement::Horizontal); }
};

}
