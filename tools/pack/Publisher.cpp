#include "tools/pack/Publisher.h"

#include "engine/base/Crypto.h"
#include "engine/base/Files.h"
#include "engine/base/Gzip.h"
#include "engine/base/Json.h"
#include "engine/base/Strings.h"
#include "engine/base/Value.h"

#include <set>

using Engine::Files;

namespace {

constexpr const char* Platform = "Android";

// Photographs of a series that the player doesn't have yet are fetched together, when he comes to it.
std::string GroupOf(const std::string& name)
{
    constexpr std::string_view photographs = "/Modules/Lumaras/";
    const std::size_t place = name.find(photographs);
    if (place == std::string::npos)
        return Kit::ResourceList::BaseGroup;
    const std::size_t begin = place + photographs.size();
    return name.substr(begin, name.find('/', begin) - begin);
}

std::string Underscored(const std::string& version)
{
    return Engine::Replace(version, ".", "_");
}

}

Publisher::Publisher(std::filesystem::path output, std::string address)
    : mOutput(std::move(output)), mAddress(std::move(address))
{
    while (mAddress.ends_with('/'))
        mAddress.pop_back();
}

Publisher::Outcome Publisher::Publish(const std::vector<std::filesystem::path>& roots, const std::string& folder,
                                      const std::string& gameVersion, int deliveredVersion)
{
    mOutcome = {};
    const std::string name = Underscored(gameVersion);
    const Qel::QelVersionInfo last = ReadLast(mOutput / ("version_" + name));
    Kit::ResourceList list = Collect(roots, folder);
    list.Version = last.InternalResourceVersion;
    const std::string json = Engine::ToJson(list);
    const bool isSame =
        int(Engine::Crc32(json)) == last.VersionListHashCode && int(json.size()) == last.VersionListLength;
    if (!isSame) {
        list.Version = std::max(last.InternalResourceVersion, deliveredVersion) + 1;
        WriteVersion(list, gameVersion);
    }
    mOutcome.version = list.Version;
    return mOutcome;
}

Kit::ResourceList Publisher::Collect(const std::vector<std::filesystem::path>& roots, const std::string& folder)
{
    std::set<std::string> names;
    for (const std::filesystem::path& root : roots) {
        if (!std::filesystem::exists(root / folder))
            continue;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(root / folder)) {
            if (entry.is_regular_file())
                names.insert(entry.path().lexically_relative(root).generic_string());
        }
    }
    Kit::ResourceList list;
    for (const std::string& name : names) {
        for (const std::filesystem::path& root : roots) {
            if (Files::Exists(root / name)) {
                Add(name, root / name, list);
                break;
            }
        }
    }
    return list;
}

void Publisher::Add(const std::string& name, const std::filesystem::path& source, Kit::ResourceList& list)
{
    const std::string bytes = Files::Read(source);
    Kit::ResourceList::File file{name, GroupOf(name), Engine::Sha256(bytes), std::int64_t(bytes.size()), 0};
    const std::filesystem::path target = mOutput / file.Address();
    if (!Files::Exists(target)) {
        const std::string packed = Engine::Compress(bytes);
        const std::string& sent = packed.size() < bytes.size() * 9 / 10 ? packed : bytes;
        Files::WriteSoon(target, sent);
        ++mOutcome.newFiles;
        mOutcome.newBytes += std::int64_t(sent.size());
    }
    file.SentLength = std::int64_t(std::filesystem::file_size(target));
    list.Files.push_back(std::move(file));
}

Qel::QelVersionInfo Publisher::ReadLast(const std::filesystem::path& folder) const
{
    const std::filesystem::path file = folder / "version.json";
    return Files::Exists(file) ? Engine::FromJson<Qel::QelVersionInfo>(Files::Read(file)) : Qel::QelVersionInfo();
}

// The list first and what names it last: whoever asks meanwhile gets the old version.
void Publisher::WriteVersion(const Kit::ResourceList& list, const std::string& gameVersion)
{
    const std::string name = Underscored(gameVersion), number = std::to_string(list.Version);
    const std::string json = Engine::ToJson(list), packed = Engine::Compress(json);
    Files::Write(mOutput / (name + "_" + number) / Platform / Kit::ResourceList::FileName, packed);

    Qel::QelVersionInfo version;
    version.LatestGameVersion = gameVersion;
    version.InternalResourceVersion = list.Version;
    version.GameUpdateUrl = version.GameUpdateTestUrl = mAddress;
    version.VersionListLength = int(json.size());
    version.VersionListHashCode = int(Engine::Crc32(json));
    version.VersionListZipLength = int(packed.size());
    version.VersionListZipHashCode = int(Engine::Crc32(packed));
    const std::string folder = "version_" + name;
    Files::Write(mOutput / folder / "version.json", Engine::ToJson(version));

    const Engine::Value build =
        Engine::ValueMap{{"GameVersion", gameVersion}, {"CheckVersionUrl", mAddress + "/" + folder + "/version.json"}};
    const Engine::Value document = Engine::ValueMap{{"release", build}, {"debug", build}};
    Files::Write(mOutput / folder / "app_version_info.txt", Engine::ToBase64(Engine::ToJson(document)));
}
