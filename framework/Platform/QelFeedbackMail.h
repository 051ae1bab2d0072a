#pragma once

#include <string>

namespace Qel {

class PlatformComponentBase;

// The letter that a player writes to the makers, with what they need to know about the phone.
struct QelFeedbackMail
{
    std::string title, content;
    std::string customTags; // lines of the caller's own
    std::string playerEmail;

    // Goes out in the background, from and to an account that the phone's side knows; false when it knows none. How it
    // went is only logged.
    static bool Send(PlatformComponentBase& platform, const QelFeedbackMail& mail);

    std::string Text(PlatformComponentBase& platform) const;
};

}
