/*
 * Appends to, reads and removes text files. Each call opens its own file and none stays open in
 * between.
 */
#include "framework/Toolbox/Util/QelFilesDataManager.h"

#include "engine/base/Files.h"
#include "framework/Util/QelDebug.h"

#include <fstream>

namespace Qel {

void QelFilesDataManager::CreateFile(const std::string& name, const std::string& info)
{
    CreateFile(Engine::Folders::Persistent().string(), name, info);
}

void QelFilesDataManager::CreateFile(const std::string& path, const std::string& name, const std::string& info)
{
    QelDebug::LogD(path);
    std::ofstream file(path + "/" + name, std::ios::app);
    // Writing to a stream that didn't open fails too, so this one test also catches a missing
    // folder, which ofstream doesn't create.
    if (!(file << info << '\n'))
        throw std::runtime_error("can't write " + path + "/" + name);
}

std::optional<std::vector<std::string>> QelFilesDataManager::LoadFile(const std::string& path, const std::string& name)
{
    std::ifstream file(path + "/" + name);
    // A file that can't be opened gives no value, whereas an empty one gives an empty vector.
    if (!file)
        return {};
    std::vector<std::string> lines;
    for (std::string line; std::getline(file, line);)
        lines.push_back(line);
    return lines;
}

void QelFilesDataManager::DeleteFile(const std::string& path, const std::string& name)
{
    Engine::Files::Remove(path + "/" + name);
}

}
