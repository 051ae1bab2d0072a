/*
 * Creates, lists and deletes files and folders, partly below the player's data folder and partly
 * at paths taken as given. Paths in the data folder all come from GetFileInReadWritePath, and
 * GetReadWritePath also creates the folder. Failures to create or delete a folder throw, while a
 * missing folder is passed over when listing or deleting.
 */
#include "framework/Util/QelFileUtils.h"

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelPathExtension.h"

#include <algorithm>
#include <stdexcept>

namespace Qel {

namespace fs = std::filesystem;

namespace {

// False when something is left in the folder.
bool RemoveFiles(const fs::path& folder)
{
    // Works from the deepest folder upwards: a folder goes only after each folder in it has
    // reported itself empty, so one kept file keeps all folders above it, up to the starting one.
    bool isEmpty = true;
    // The entries are collected first, because removing files during the iteration leaves open
    // what the iterator still returns.
    for (const fs::path& path : std::vector<fs::path>(fs::directory_iterator(folder), {})) {
        // Asks about the link itself, not its target: a link to a folder is removed as a file and
        // the files behind it stay.
        const bool isFolder = fs::is_directory(fs::symlink_status(path));
        if (isFolder ? !RemoveFiles(path) : path.string().find(".gitkeep") != std::string::npos)
            isEmpty = false;
        else if (!isFolder)
            fs::remove(path);
    }
    if (isEmpty)
        fs::remove(folder);
    return isEmpty;
}

}

std::string QelFileUtils::GetReadWritePath(const std::string& path)
{
    const std::string folder = GetFileInReadWritePath(path + "/");
    IsNotExistsToCreateDirectory(folder);
    return folder;
}

std::string QelFileUtils::GetFileInReadWritePath(const std::string& fileName)
{
    return QelPathExtension::Combine({Engine::Folders::Persistent().string(), fileName});
}

std::vector<std::string> QelFileUtils::GetFiles(const std::string& path)
{
    std::vector<std::string> names;
    std::error_code missing;
    const std::string folder = QelPathExtension::Assets2SystemPath("Assets/GameMain/" + path);
    // With the error code, a folder that can't be opened gives an empty list instead of an
    // exception.
    for (const auto& entry : fs::recursive_directory_iterator(folder, missing)) {
        if (entry.is_regular_file() && entry.path().extension() != ".meta")
            names.push_back(entry.path().filename().string());
    }
    // The order of a directory iteration is unspecified; sorting makes the result repeatable.
    // Equal names from different folders all stay in the list.
    std::sort(names.begin(), names.end());
    Engine::LogInfo(std::to_string(names.size()) + " files in " + folder);
    return names;
}

bool QelFileUtils::IsExists(const std::string& fileName)
{
    return Engine::Files::Exists(fileName);
}

void QelFileUtils::IsNotExistsToCreateDirectory(const std::string& filePath)
{
    std::error_code error;
    // The return value is also false for a folder that exists already, so only the error code
    // tells a failure.
    fs::create_directories(filePath, error);
    if (error)
        throw std::runtime_error("Failed to create target directory:" + filePath + ": " + error.message());
}

void QelFileUtils::CreateFile(const std::string& path, const std::string& contents)
{
    Engine::Files::Write(path, contents);
    // Without arguments the text isn't treated as a pattern, so braces in a path do no harm.
    QelDebug::LogD("Create" + path);
}

void QelFileUtils::DeleteDirectory(const std::string& path, bool isReadWritePath)
{
    // Dropping the root and normalizing leaves nothing of "/" and "." of "./", both refused. The
    // search for ".." uses the name as given, since normalizing would hide it: "a/../b" becomes
    // "b".
    const fs::path name(path), folderInside = name.lexically_normal().relative_path();
    if (folderInside.empty() || folderInside == "." || std::find(name.begin(), name.end(), "..") != name.end())
        throw std::invalid_argument("\"" + path + "\" is no folder to delete");
    const std::string folder = isReadWritePath ? GetFileInReadWritePath(path + "/") : path;
    // The count of removed entries is 0 for a missing folder, which then isn't logged.
    if (fs::remove_all(folder))
        QelDebug::LogD("Remove:" + folder);
}

void QelFileUtils::RemoveEmptyDirectory(const std::string& sourcePath)
{
    if (!fs::is_directory(sourcePath))
        return;
    RemoveFiles(sourcePath);
    QelDebug::LogD("Remove:" + sourcePath);
}

std::string QelFileUtils::GetPlatformPath()
{
#if defined(__ANDROID__)
    return "Android";
#elif defined(__APPLE__)
    return "IOS";
#else
    return "Windows64";
#endif
}

}
