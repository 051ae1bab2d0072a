#pragma once

#include "engine/base/Delegate.h"

#include <string>

namespace Engine {

// A plain text mail, sent in the background. The account is only shown to a server that encrypts and proves its name.
struct Mail
{
    std::string server = {};
    int port = 587;
    std::string account = {}, password = {};
    std::string from = {}, to = {}; // bare addresses
    std::string subject = {}, text = {};

    // `done` hears what went wrong; an empty text when the mail was taken.
    void Send(Delegate<void(const std::string& error)> done) const;

    // As it travels: headers, then the text.
    std::string Message() const;
};

}
