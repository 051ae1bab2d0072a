#pragma once

#include "engine/base/Delegate.h"

#include <string>

namespace Qel {

// Listens to everything that is logged: errors go to the phone's crash report, and all of it into a file where that is
// wanted.
class QelLogHelper
{
public:
    using Report = Engine::Delegate<void(const std::string& name, const std::string& reason, const std::string& stack)>;

    // Starts listening; called again, it only changes who reports. Reports come on the main thread, and what is logged
    // while one is made isn't reported again. The file lies with the player's data; a failure to write it harms nobody.
    static void LogMessageReceived(Report report, bool writesFile);
};

}
