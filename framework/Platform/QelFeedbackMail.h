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

    // Goes out in the background, from and to an account that the phone's side knows. Where it knows none, it may take
    // the letter itself, and `done` hears at once whether it did.
    static void Send(PlatformComponentBase& platform, const QelFeedbackMail& mail, Done done);
    // Which takes the mails of an account, by its domain; a usual one where the settings don't know that.
    static std::string ServerOf(const std::string& account);

    std::string Text(PlatformComponentBase& platform) const;

    // Asks the phone's side to see to a letter, which comes with it; it answers 1 if it will.
    static constexpr const char* TakeLetter = "TakeLetter";
};

}
