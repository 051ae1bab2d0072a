#pragma once

#include "game/Modules/UI/Game/Base/QelBaseShelve.h"

namespace Lumara {

// The shelf of most levels. It stands still, travels in its column, or drops away once it is empty.
class QelCommonShelve : public QelBaseShelve
{
protected:
    Engine::Vec2 LandingPlaceOf(int positionId) const override { return {HomeOf(positionId).x, 12}; }
};

// A shelf that travels sideways.
class QelLineShelve : public QelBaseShelve
{
protected:
    Engine::Vec2 HomeOf(int positionId) const override { return {100 * float(positionId) - 100, 35}; }
};

}
