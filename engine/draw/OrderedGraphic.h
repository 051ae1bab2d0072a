#pragma once

#include "engine/draw/Graphic.h"

namespace Engine {

// A graphic with a place of its own in the drawing order, whatever canvas it lies in: pieces of a board, effects,
// trails.
class OrderedGraphic : public Graphic
{
public:
    int SortingOrder() const { return mSortingOrder; }
    void SetSortingOrder(int order);
    const int* OwnOrder() const override { return &mSortingOrder; }

    static void Describe(auto& d)
    {
        d.template Base<Graphic>();
        d.Property("order", &OrderedGraphic::SortingOrder, &OrderedGraphic::SetSortingOrder);
    }

private:
    int mSortingOrder = 0;
};

}
