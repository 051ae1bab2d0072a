#pragma once

#include "game/Modules/UI/Common/View/QelBgResAdaptation.h"

namespace Lumara {

// A picture behind the board in place of the photograph: covers the screen, three wide to four high.
class QelGameResAdaptation : public QelBgResAdaptation
{
public:
    QelGameResAdaptation();

    void OnStarted() override { Adapt(GetNode()->Ancestor(2)); }
};

}
