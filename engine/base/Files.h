#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace Engine {

// Whole files. Failures are thrown with the path and the reason.
class Files
{
public:
    static std::string Read(const std::filesystem::path& path);
    // Written beside the old file, flushed to the disk and moved into its place: a crash leaves one of the two whole.
    static void Write(const std::filesystem::path& path, std::string_view bytes);
    // The same without waiting for the disk: outlives a crash of the program, but a power cut may leave a damaged file
    // until Flush has run, on a worker.
    static void WriteSoon(const std::filesystem::path& path, std::string_view bytes);
    static void Flush(const std::filesystem::path& path);
    static bool Exists(const std::filesystem::path& path);
    static void Remove(const std::filesystem::path& path);
    // For copies that can be had again: when the files in a folder and below take more room than this, those that were
    // written or touched longest ago leave.
    static void KeepNewest(const std::filesystem::path& folder, std::uintmax_t mostBytes);
    static void Touch(const std::filesystem::path& path);
    // Names of the files in a folder, sorted; none for a missing folder.
    static std::vector<std::string> List(const std::filesystem::path& folder);
};

// Where the program may keep things.
class Folders
{
public:
    static const std::filesystem::path& Persistent(); // the player's own data
    static std::filesystem::path Temporary();
    static std::filesystem::path ReadOnly(); // what the game was delivered with: the first of the asset roots
    static const std::filesystem::path& ReadWrite() { return Persistent(); } // what was downloaded since
    static void SetPersistent(std::filesystem::path folder);
};

// The game names its content by logical paths ("Assets/GameMain/CResources/Sounds/pop.ogg"), which are looked up below
// several folders: what is committed, what was baked.
class AssetRoots
{
public:
    static void Add(std::filesystem::path root);
    static std::optional<std::filesystem::path> Find(std::string_view path); // never outside the roots

    // Newer files that were downloaded: from now on they are found in place of those that the game came with.
    using Newer = std::unordered_map<std::string, std::filesystem::path>;
    static void SetNewer(Newer files);
    static std::optional<std::filesystem::path> FindDelivered(std::string_view path);
};

}
