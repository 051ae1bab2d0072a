#pragma once

#include <string>

namespace Qel {

// Makes texts fit for addresses and back.
class QelWebUtility
{
public:
    static std::string EscapeString(std::string_view text); // all but letters, digits and -._~ as %XX
    static std::string UnescapeString(std::string_view text);
};

}
