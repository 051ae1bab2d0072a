#pragma once

#include "engine/base/Delegate.h"
#include "framework/Procedure/QelProcedureBase.h"

namespace Lumara {

// The base of the game's procedures: launch, splash, version check, resource update, preload, main.
class ProcedureBase : public Qel::QelProcedureBase
{
public:
    bool UseNativeDialog() const override { return false; }

protected:
    // The game can't go on without some file. Where that came with a newer version, the game begins anew with its own
    // files; otherwise the player is asked.
    static void OnDamagedFiles(Engine::Action tryAgain);
};

}
