#pragma once

#include "framework/Procedure/QelProcedureBase.h"

namespace Lumara {

// The base of the game's procedures: launch, splash, version check, resource update, preload, main.
class ProcedureBase : public Qel::QelProcedureBase
{
public:
    bool UseNativeDialog() const override { return false; }
};

}
