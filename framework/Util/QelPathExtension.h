#pragma once

#include <initializer_list>
#include <string>

namespace Qel {

// Joins pieces of paths, and leads from "Assets/…" to the file system and back.
class QelPathExtension
{
public:
    static constexpr char DirectorySeparatorChar = '/';
    static constexpr char ObsoleteDirectorySeparatorChar = '\\';
    static constexpr const char* mAssetsFloderName = "Assets";

    // With one slash where at least one side of a seam has one, or none has.
    static std::string Combine(std::initializer_list<std::string_view> paths);

    static std::string Assets2SystemPath(std::string_view assetPath);
    static std::string System2AssetsPath(std::string_view systemPath); // of a file below the assets
};

}
