#pragma once

#include "framework/Platform/QelPlatformInterface.h"

namespace Qel {

// The phone's side where the game runs in a browser: there is none.
class QelWebComponet : public QelPlatformInterface
{
};

}
