#pragma once

#include "game/Extension/UIFormId.h"

namespace Lumara {

// What all offers of photograph series have in common, whoever sells one.
class SoldSeries
{
public:
    // It is part of the player's album, also when another offer brought it: nobody pays twice for the same photographs.
    static bool IsOwned(int seriesId, UIFormId asking);
    // After each purchase: the album has its first photograph from now on, and the home page leads there.
    static void Open();
    // Shows him what he has bought.
    static void Celebrate(int seriesId);
};

}
