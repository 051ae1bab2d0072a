#pragma once

#include "engine/base/Delegate.h"

#include <string>

namespace Qel {

class PlatformComponentBase;

// The letter that a player writes to the makers, with what they need to know about the phone.
struct QelFeedbackMail
{
    std::string title, content;
    std::string customTags; // lines of the caller's own
    std::string playerEmail;

    using Done = Engine::Delegate<void(bool isSent)>;

    // Goes out in the background, from and to an account that the phone's side knows. Where it knows none, nothing is
    // sent, and `done` hears so at once.
    static void Send(PlatformComponentBase& platform, const QelFeedbackMail& mail, Done done);
    // Which takes the mails of an account, by its domain; a usual one where the settings don't know that.
    static std::string ServerOf(const std::string& account);

    std::string Text(PlatformComponentBase& platform) const;
};

}
