#pragma once

#include "engine/time/Task.h"
#include "game/Extension/UIFormId.h"

#include <vector>

namespace Lumara {

// Reads the layouts of forms that may be next, one a frame, rather than in the very frame in which they open.
//
//     StartRoutine(ReadLayoutsAhead({UIFormId::MainForm, UIFormId::HomeForm}));
Engine::Task<> ReadLayoutsAhead(std::vector<UIFormId> forms);

}
