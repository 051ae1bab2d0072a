#pragma once

#include "engine/base/Delegate.h"
#include "engine/input/PointerEvent.h"

#include <vector>

namespace Engine {
class ScrollView;
}

namespace Qel {

// What views have in common that make the ScrollView on their node rest at whole pages, the children of its content.
// How they glide there is their own.
class PagesInScrollView : public Engine::Component, public Engine::DragHandler
{
public:
    Engine::Delegate<void(int page)> OnPageChanged;

    // How much further than the finger went a swipe counts: with 1, a quarter of a page turns to the next one. It turns
    // to no more than that, unless the finger itself went further.
    float sensitivity = 0;

    int GetPageCount() const { return int(posList.size()); }
    int CurrentPage() const { return currentPageIndex; } // -1 until there was one
    int GetIndex() const;                                // the one that the drag under way aims at

    void OnBeginDrag(const Engine::PointerEvent& event) override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("sensitivity", &PagesInScrollView::sensitivity);
    }

protected:
    // Finds the pages and where each of them is in the middle. Where nothing can scroll, all are where the first is.
    void ReadPages();
    Engine::Node* PageNode(int page) const; // none outside

    // Positions are those of the scroll view, from 0 at the first page to 1 at the last.
    float Position() const;
    void MoveTo(float position);
    float PositionOf(int page) const { return posList[std::size_t(page)]; }
    int NearestTo(float position) const; // of two as near the first one
    float SwipeSpeed() const;            // at which the finger has let go, in positions a second

    int currentPageIndex = -1;
    bool isDrag = false;

private:
    Engine::Ref<Engine::ScrollView> rect;
    std::vector<float> posList;
    float mHidden = 0; // how much longer the content is than the window on it
    float startDragHorizontal = 0;
};

}
