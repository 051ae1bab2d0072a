#pragma once

#include "game/Procedure/ProcedureBase.h"

namespace Lumara {

// Decides whether there are versions to check.
class ProcedureSplash : public ProcedureBase
{
public:
    void OnEnter() override;
    void OnUpdate(float seconds, float realSeconds) override;
};

}
