#pragma once

#include "engine/base/Value.h"
#include "game/Extension/UIFormId.h"

namespace Host {

// What a form is opened with when scripts and tests only want to look at it. Forms that need nothing aren't in the
// list; whoever writes one that can't do without adds it there.
Engine::Value SampleFor(Lumara::UIFormId form);

}
