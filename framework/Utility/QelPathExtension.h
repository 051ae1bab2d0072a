#pragma once

#include <initializer_list>
#include <string>

namespace Qel {

// Joins pieces of paths.
class QelPathExtension
{
public:
    static constexpr char DirectorySeparatorChar = '/';
    static constexpr char ObsoleteDirectorySeparatorChar = '\\';

    // With one slash where at least one side of a seam has one, or none has.
    static std::string Combine(std::initializer_list<std::string_view> paths);
};

}
