#include "kit/ResourceList.h"

#include "engine/base/Json.h"
#include "engine/base/Strings.h"

#include <algorithm>
#include <stdexcept>
#include <unordered_set>

namespace Kit {

namespace {

constexpr std::size_t MostFiles = 100'000;
constexpr std::int64_t LongestFile = 64 << 20;
constexpr std::int64_t LongestGame = 2LL << 30;

bool IsSafeName(const std::string& name)
{
    const std::vector<std::string> folders = Engine::Split(name, '/');
    const bool isPlain = std::ranges::none_of(folders, [](const std::string& folder) {
        return folder.empty() || folder == "." || folder == ".." || folder.size() > 200;
    });
    const bool isReadable = std::ranges::all_of(name, [](char c) { return c >= ' ' && c != '\\' && c != ':'; });
    return folders.size() > 1 && folders[0] == "Assets" && isPlain && isReadable;
}

bool IsHash(const std::string& text)
{
    return text.size() == 64 && text.find_first_not_of("0123456789abcdef") == std::string::npos;
}

void Check(const ResourceList::File& file)
{
    if (!IsSafeName(file.Name))
        throw std::runtime_error("the list of resources names " + file.Name);
    if (!IsHash(file.Hash))
        throw std::runtime_error("the list of resources has no check sum for " + file.Name);
    if (file.Length < 0 || file.Length > LongestFile || file.SentLength < 0 || file.SentLength > file.Length)
        throw std::runtime_error("the list of resources gives an impossible length for " + file.Name);
}

}

ResourceList ResourceList::Read(std::string_view json)
{
    const ResourceList list = Engine::FromJson<ResourceList>(json);
    if (list.Files.empty() || list.Files.size() > MostFiles)
        throw std::runtime_error("the list of resources has " + std::to_string(list.Files.size()) + " files");
    std::unordered_set<std::string_view> names;
    std::int64_t length = 0;
    for (const File& file : list.Files) {
        Check(file);
        length += file.Length;
        if (!names.insert(file.Name).second)
            throw std::runtime_error("the list of resources names " + file.Name + " twice");
    }
    if (length > LongestGame)
        throw std::runtime_error("the list of resources is too large for a phone");
    return list;
}

}
