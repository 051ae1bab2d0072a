/*
 * Lowers the upper edge of a group by the notch's height once the base class has started, if the
 * UI reports IsBangsHeight.
 */
#include "game/Base/GameGroupHelper.h"

#include "engine/scene/Node.h"
#include "framework/Base/QelGameEntryBase.h"
#include "game/Base/Notch.h"

namespace Lumara {

static const Engine::RegisteredComponent<GameGroupHelper> sRegistered("GameGroupHelper");

void GameGroupHelper::OnStarted()
{
    QelUGuiGroupHelper::OnStarted();
    if (Qel::QelGameEntryBase::UI->IsBangsHeight())
        GetNode()->SetOffsetMax({0, -Notch::Height()});
}

}
