#pragma once

#include <string>
#include <vector>

namespace Qel {

// Files and folders of the game's own: what it writes lies below the folder of the player's data.
class QelFileUtils
{
public:
    // A folder, made when it is missing, with "/" at its end.
    static std::string GetReadWritePath(const std::string& path);
    static std::string GetCustomPath(const std::string& path) { return GetReadWritePath(path); }
    static std::string GetFileInReadWritePath(const std::string& fileName);

    // The names of all files in a folder of the game's assets ("CResources/Sounds") and in the folders below it.
    static std::vector<std::string> GetFiles(const std::string& path);

    static bool IsExists(const std::string& fileName);
    static void IsNotExistsToCreateDirectory(const std::string& filePath);
    static void CreateFile(const std::string& path, const std::string& contents);
    // With all that is in it. Nothing happens for a missing folder; an empty name, or one that leads out, throws.
    static void DeleteDirectory(const std::string& path, bool isReadWritePath);
    // Deletes the files below a folder, but for ".gitkeep", and then the folders that are left empty.
    static void RemoveEmptyDirectory(const std::string& sourcePath);
    static std::string GetPlatformPath(); // the name of this platform's folder
};

}
