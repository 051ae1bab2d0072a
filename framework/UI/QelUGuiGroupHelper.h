#pragma once

#include "kit/Forms.h"

namespace Qel {

// Gives each group of forms its stretch of the drawing order, and keeps it clear of the phone's notch.
class QelUGuiGroupHelper : public Kit::FormGroupHelper
{
public:
    static constexpr int DepthFactor = 10000; // between one group and the next

    void OnCreated() override;
    void SetDepth(int depth) override;
    void OnStarted() override { Place(); }

    // What the phone's notch takes from the top of the screen; 0 without one. Some phones tell only that there is one.
    static float NotchHeight();

private:
    void Place();

    int m_Depth = 0;
};

}
