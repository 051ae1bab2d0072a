#pragma once

#include "kit/Module.h"

namespace Kit {

// Whether somebody looks for faults in this run. A phone in its debug mode switches it on, and whoever logs or shows
// more then asks here.
class Debugger : public Module
{
public:
    bool IsActiveWindow() const { return mIsActiveWindow; }
    void SetIsActiveWindow(bool isActive) { mIsActiveWindow = isActive; }

private:
    bool mIsActiveWindow = false;
};

}
