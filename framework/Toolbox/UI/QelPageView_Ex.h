#pragma once

#include "framework/UI/PagesInScrollView.h"

#include <climits>

namespace Qel {

// Makes a ScrollView rest at the nearest page, in a quarter of a second. Call Init() once the pages are there, also
// after the view was hidden.
//
//     <QelGraphicRect name="Pages" with="ScrollView QelPageView_Ex" horizontal="true" vertical="false" sensitivity="1"
//                     viewport="Viewport" content="Viewport/Content"> … </QelGraphicRect>
class QelPageView_Ex : public PagesInScrollView
{
public:
    float smooting = 4;        // glides a second
    int mChildCount = INT_MAX; // pages that a finger may turn to; from any other it comes back

    void Init();
    void pageTo(int index);       // at once
    void SetPageIndex(int index); // only tells that it is another one

    void OnEndDrag(const Engine::PointerEvent& event) override;
    void OnFrame() override;
    void OnDisabled() override { mInit = false; }

    static void Describe(auto& d)
    {
        d.template Base<PagesInScrollView>();
        d.Field("smooting", &QelPageView_Ex::smooting);
        d.Field("childCount", &QelPageView_Ex::mChildCount);
    }

private:
    float targethorizontal = 0, startTime = 0;
    bool mInit = false, stopMove = true;
};

}
