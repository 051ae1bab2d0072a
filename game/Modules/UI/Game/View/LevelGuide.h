#pragma once

#include "engine/scene/Component.h"
#include "game/Modules/UI/NewGuide/Data/NGStepsData.h"

namespace Lumara {

class LevelPowerBar;

// What the first level explains: where to drag a good, then what the bar above is good for.
class LevelGuide : public Engine::Component
{
public:
    void Reset();
    bool ShowDrag(); // false while something lies over the shelves
    void OnMerge();  // the first one earns the second step
    void OnPlay();   // the board can be seen again

private:
    NGStepsData Drag() const;
    void ShowBar();
    NGStepsData Bar() const;

    int mStepsShown = 0; // steps that were shown
    bool mIsBarDue = false;
    bool mHasScored = false; // the first merge, so that it is known whether the photograph wakes
};

}
