#pragma once

#include <stdexcept>
#include <string>

// A fault in an art source, told as "file:line: message" so that editors can jump to it.
class SourceError : public std::runtime_error
{
public:
    SourceError(const std::string& file, int line, const std::string& message)
        : std::runtime_error(file + ":" + std::to_string(line) + ": " + message)
    {
    }
};
