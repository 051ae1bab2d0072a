#pragma once

#include "framework/Platform/QelPlatformInterface.h"

namespace Qel {

// The phone's side on an iPhone, as long as it has no application of its own there.
class QelIOSComponet : public QelPlatformInterface
{
};

}
