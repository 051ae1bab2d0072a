#pragma once

#include "framework/Factory/QelInstance.h"

#include <optional>
#include <string>
#include <vector>

namespace Qel {

// Keeps lines of text in files.
class QelFilesDataManager : public QelInstance<QelFilesDataManager>
{
public:
    // Adds a line at the end of a file, which is made when it is missing; without a path beside the player's data.
    void CreateFile(const std::string& name, const std::string& info);
    void CreateFile(const std::string& path, const std::string& name, const std::string& info);
    // All lines; none when there is no such file.
    std::optional<std::vector<std::string>> LoadFile(const std::string& path, const std::string& name);
    void DeleteFile(const std::string& path, const std::string& name);
};

}
