#include "kit/ResourceStore.h"

#include "engine/base/Crypto.h"
#include "engine/base/Files.h"
#include "engine/base/Gzip.h"
#include "engine/base/Json.h"
#include "engine/base/KeptContent.h"
#include "engine/base/Log.h"
#include "engine/base/Workers.h"

#include <algorithm>
#include <set>

namespace Kit {

using namespace Engine;

namespace {

constexpr const char* PlayedName = "Played.json";
constexpr const char* NextName = "Next.json";

// What the played version is made of, beside the game that it belongs to: another game has other files of its own.
struct Played
{
    int Delivered = 0;
    ResourceList List;
    MEMBERS(Played, Delivered, List)
};

const std::vector<ResourceList::File>& FilesOf(const ResourceStore::List& list)
{
    static const std::vector<ResourceList::File> none;
    return list ? list->Files : none;
}

bool IsDelivered(const ResourceList::File& file)
{
    const auto delivered = AssetRoots::FindDelivered(file.Name);
    std::error_code error;
    return delivered && std::int64_t(std::filesystem::file_size(*delivered, error)) == file.Length && !error &&
           Sha256(Files::Read(*delivered)) == file.Hash;
}

}

ResourceStore::ResourceStore(std::filesystem::path folder, int deliveredVersion)
    : mFolder(std::move(folder)), mDelivered(deliveredVersion)
{
    bool isOfAnotherGame = false;
    Guarded("the downloaded version", [&] {
        if (!Files::Exists(mFolder / PlayedName))
            return;
        const auto played = FromJson<Played>(Files::Read(mFolder / PlayedName));
        isOfAnotherGame = played.Delivered != mDelivered;
        if (isOfAnotherGame)
            return;
        const auto damaged = std::ranges::count_if(played.List.Files, [this](const ResourceList::File& file) {
            return file.Group == ResourceList::BaseGroup && !IsIntact(file);
        });
        if (played.List.Version > mDelivered && damaged == 0)
            mPlayed = std::make_shared<const ResourceList>(played.List);
    });
    Guarded("the next version", [this] {
        if (!Files::Exists(mFolder / NextName))
            return;
        auto next = ResourceList::Read(Files::Read(mFolder / NextName));
        if (next.Version > mDelivered && next.Version != PlayedVersion())
            mNext = std::make_shared<const ResourceList>(std::move(next));
    });
    Apply();
    if (isOfAnotherGame) {
        Files::Remove(mFolder / PlayedName);
        Tidy();
    }
}

int ResourceStore::PlayedVersion() const
{
    return mPlayed ? mPlayed->Version : mDelivered;
}

void ResourceStore::Begin(std::string_view json)
{
    auto next = std::make_shared<const ResourceList>(ResourceList::Read(json));
    if (next->Version <= mDelivered)
        throw std::runtime_error("the game is newer than the list of resources");
    Files::Write(mFolder / NextName, json);
    mNext = std::move(next);
}

void ResourceStore::Finish(const ResourceList& different)
{
    Files::Write(mFolder / PlayedName, ToJson(Played{mDelivered, different}));
    mPlayed = std::make_shared<const ResourceList>(different);
    mNext.reset();
    Files::Remove(mFolder / NextName);
    Apply();
    KeptContent::Forget();
    Workers::Run([store = *this] { store.Tidy(); }, {});
}

bool ResourceStore::Refuse()
{
    if (FilesOf(mPlayed).empty())
        return false;
    Finish({mPlayed->Version, {}});
    return true;
}

ResourceList ResourceStore::FindDifferent() const
{
    std::unordered_set<std::string_view> newer;
    for (const ResourceList::File& file : FilesOf(mPlayed)) {
        if (!mMissing.contains(file.Name))
            newer.insert(file.Name);
    }
    std::unordered_set<std::string> owned;
    for (const ResourceList::File& file : mNext->Files) {
        if (AssetRoots::FindDelivered(file.Name) || newer.contains(file.Name))
            owned.insert(file.Group);
    }
    ResourceList different{mNext->Version, {}};
    for (ResourceList::File file : mNext->Files) {
        if (IsDelivered(file))
            continue;
        if (owned.contains(file.Group))
            file.Group = ResourceList::BaseGroup;
        different.Files.push_back(std::move(file));
    }
    return different;
}

// --- Groups

std::vector<ResourceList::File> ResourceStore::MissingOf(const std::string& group) const
{
    std::vector<ResourceList::File> missing;
    std::ranges::copy_if(FilesOf(mPlayed), std::back_inserter(missing),
                         [&](const ResourceList::File& file) { return file.Group == group && !IsHere(file); });
    return missing;
}

bool ResourceStore::HasGroup(const std::string& group) const
{
    return group == ResourceList::BaseGroup ||
           std::ranges::count(FilesOf(mPlayed), group, &ResourceList::File::Group) > 0;
}

void ResourceStore::Apply()
{
    std::set<std::string> broken;
    for (const ResourceList::File& file : FilesOf(mPlayed)) {
        if (!IsHere(file))
            broken.insert(file.Group);
    }
    AssetRoots::Newer newer;
    mMissing.clear();
    for (const ResourceList::File& file : FilesOf(mPlayed)) {
        if (broken.contains(file.Group))
            mMissing.insert(file.Name);
        else
            newer[file.Name] = PathOf(file);
    }
    AssetRoots::SetNewer(std::move(newer));
}

// --- Files

std::filesystem::path ResourceStore::PathOf(const ResourceList::File& file) const
{
    // Readers tell kinds of files apart by their names.
    return mFolder / "Files" / file.Hash / std::filesystem::path(file.Name).filename();
}

bool ResourceStore::IsHere(const ResourceList::File& file) const
{
    std::error_code error;
    return std::int64_t(std::filesystem::file_size(PathOf(file), error)) == file.Length && !error;
}

// Tables, texts and layouts are small, and without them no game starts. The rest would take too long to read.
bool ResourceStore::IsIntact(const ResourceList::File& file) const
{
    constexpr std::int64_t Small = 128 << 10;
    if (!IsHere(file))
        return false;
    if (file.Length > Small || Sha256(Files::Read(PathOf(file))) == file.Hash)
        return true;
    Files::Remove(PathOf(file)); // so that the next update loads it anew
    return false;
}

void ResourceStore::Keep(const ResourceList::File& file, const std::filesystem::path& arrived) const
{
    std::string bytes = Files::Read(arrived);
    Files::Remove(arrived);
    if (file.SentLength < file.Length)
        bytes = Decompress(bytes, std::size_t(file.Length));
    if (std::int64_t(bytes.size()) != file.Length || Sha256(bytes) != file.Hash)
        throw std::runtime_error(file.Name + " isn't what the list promises");
    Files::Write(PathOf(file), bytes);
}

void ResourceStore::Tidy() const
{
    std::unordered_set<std::string> wanted;
    for (const List& list : {mPlayed, mNext}) {
        for (const ResourceList::File& file : FilesOf(list))
            wanted.insert(file.Hash);
    }
    std::error_code error;
    std::vector<std::filesystem::path> left;
    for (const auto& entry : std::filesystem::directory_iterator(mFolder / "Files", error)) {
        if (!wanted.contains(entry.path().filename().string()))
            left.push_back(entry.path());
    }
    for (const std::filesystem::path& path : left)
        std::filesystem::remove_all(path, error);
}

}
