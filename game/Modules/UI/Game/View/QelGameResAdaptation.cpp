/*
 * Gives the inherited adaptation its proportions, four high to three wide.
 */
#include "game/Modules/UI/Game/View/QelGameResAdaptation.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelGameResAdaptation> sRegistered("QelGameResAdaptation");

QelGameResAdaptation::QelGameResAdaptation()
{
    HeightRatio = 4;
    WidthRatio = 3;
}

}
