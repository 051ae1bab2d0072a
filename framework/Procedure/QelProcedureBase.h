#pragma once

#include "kit/Procedures.h"

namespace Qel {

// The base of the procedures that every game of the studio has.
class QelProcedureBase : public Kit::Procedure
{
public:
    virtual bool UseNativeDialog() const = 0;
};

}
