#pragma once

#include "framework/UI/PagesInScrollView.h"

#include <algorithm>

namespace Lumara {

// A page that changes its looks on its way into the middle of a QuorlPageScale and out of it.
class QuorlPageCell : public Engine::Component
{
public:
    // `small`: it is being left, otherwise it is the one that comes. `percent` is the part of the way that is done.
    virtual void RefreshCellProperty(int index, bool small, float percent) { (void)index, (void)small, (void)percent; }
};

// Makes a ScrollView rest at the nearest page, drawn there by a spring, and tells the pages how far they are, so that
// they can grow or fade. The pages lie in the content when it is switched on.
class QuorlPageScale : public Qel::PagesInScrollView
{
public:
    float changeTime = 0.3f; // how long the pages take to change when a button turns them
    float smoothTime = 0.3f; // of the spring: after about three times as long it is there

    // These glide.
    void pageTo(int index);
    void PageFront() { Turn(-1); } // to the one before
    void PageBack() { Turn(1); }   // to the next one
    void SetPageIndex(int index);  // only tells

    void OnEnabled() override;
    void OnBeginDrag(const Engine::PointerEvent& event) override;
    void OnDrag(const Engine::PointerEvent& event) override;
    void OnEndDrag(const Engine::PointerEvent& event) override;
    void OnFrame() override;

    static void Describe(auto& d)
    {
        d.template Base<PagesInScrollView>();
        d.Field("changeTime", &QuorlPageScale::changeTime);
        d.Field("smoothTime", &QuorlPageScale::smoothTime);
    }

private:
    float SpringRate() const { return 2 / std::max(smoothTime, 0.01f); }
    void GlideTo(int page);
    void Turn(int direction);
    void ShowWay() const;
    void ShowChange(int from, int direction, float percent) const;
    void RefreshCell(int page, bool small, float percent) const;

    bool isAutoMove = false; // gliding
    float targethorizontal = 0, xVelocity = 0, startTime = 0;
    int mTurn = 0, mStartIndex = 0; // which way a button turns, and from where
};

}
