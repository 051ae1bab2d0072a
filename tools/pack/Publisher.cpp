/*
 * Turns the game's resource folders into a list of files with checksums, stores what isn't there
 * yet, and gives the list a new version if it differs from the last one. Publish leads: ReadLast
 * brings back what the last run noted, Collect and Add build the list and store files, and
 * WriteList notes the new list's version, lengths and checksums for the next run to compare with.
 * The order matters, as files have to be in place before the list that names them, and the list
 * before version.json.
 */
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

std::string Underscored(const std::string& version)
{
    return Engine::Replace(version, ".", "_");
}

}

Publisher::Publisher(std::filesystem::path output, std::string address)
    : mOutput(std::move(output)), mAddress(std::move(address))
{
    // WriteDocument puts its own slash behind the address, so one left here would be doubled.
    while (mAddress.ends_with('/'))
        mAddress.pop_back();
}

Publisher::Outcome Publisher::Publish(const std::vector<std::filesystem::path>& roots, const std::string& folder,
                                      const std::string& gameVersion, int deliveredVersion)
{
    // Add counts into this, so a second call must start from zero.
    mOutcome = {};
    const std::filesystem::path place = mOutput / ("version_" + Underscored(gameVersion));
    Qel::QelVersionInfo version = ReadLast(place);
    Kit::ResourceList list = Collect(roots, folder);
    // The version is part of the list's text. With the old number in it, an unchanged list gives
    // the very text whose length and checksum were noted last time.
    list.Version = version.InternalResourceVersion;
    const std::string json = Engine::ToJson(list);
    const bool isSame =
        int(Engine::Crc32(json)) == version.VersionListHashCode && int(json.size()) == version.VersionListLength;
    if (!isSame) {
        // Goes above both numbers: with 7 published and 9 delivered, the next is 10.
        list.Version = std::max(version.InternalResourceVersion, deliveredVersion) + 1;
        WriteList(list, gameVersion, version);
    }
    // What names the list comes last: whoever asks meanwhile gets the old version.
    version.LatestGameVersion = gameVersion;
    // Written even when the list is the same, so that a new address still gets through.
    version.GameUpdateUrl = version.GameUpdateTestUrl = mAddress;
    Files::Write(place / "version.json", Engine::ToJson(version));
    WriteDocument(place, gameVersion);
    mOutcome.version = list.Version;
    return mOutcome;
}

Kit::ResourceList Publisher::Collect(const std::vector<std::filesystem::path>& roots, const std::string& folder)
{
    // A set, so that a file found in two roots is listed once, and in sorted order. Without a
    // steady order, the comparison in Publish would see changes where there are none.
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
                // Leaving at the first hit is what gives earlier roots precedence.
                break;
            }
        }
    }
    return list;
}

void Publisher::Add(const std::string& name, const std::filesystem::path& source, Kit::ResourceList& list)
{
    const std::string bytes = Files::Read(source);
    Kit::ResourceList::File file{name, Kit::ResourceList::BaseGroup, Engine::Sha256(bytes), std::int64_t(bytes.size()),
                                 0};
    const std::filesystem::path target = mOutput / file.Address();
    // What an earlier run has stored is neither packed again nor counted as new.
    if (!Files::Exists(target)) {
        const std::string packed = Engine::Compress(bytes);
        // Packing has to save more than a tenth: of 1000 bytes, 899 packed ones are sent, but at
        // 900 the plain ones are.
        const std::string& sent = packed.size() < bytes.size() * 9 / 10 ? packed : bytes;
        Files::WriteSoon(target, sent);
        ++mOutcome.newFiles;
        mOutcome.newBytes += std::int64_t(sent.size());
    }
    // Read from the disk, as a file from an earlier run was not packed here and its length is not
    // at hand. A new one must therefore be in place by now.
    file.SentLength = std::int64_t(std::filesystem::file_size(target));
    list.Files.push_back(std::move(file));
}

Qel::QelVersionInfo Publisher::ReadLast(const std::filesystem::path& folder) const
{
    const std::filesystem::path file = folder / "version.json";
    return Files::Exists(file) ? Engine::FromJson<Qel::QelVersionInfo>(Files::Read(file)) : Qel::QelVersionInfo();
}

void Publisher::WriteList(const Kit::ResourceList& list, const std::string& gameVersion, Qel::QelVersionInfo& version)
{
    const std::string name = Underscored(gameVersion) + "_" + std::to_string(list.Version);
    const std::string json = Engine::ToJson(list), packed = Engine::Compress(json);
    Files::Write(mOutput / name / Platform / Kit::ResourceList::FileName, packed);
    // Publish compares the plain length and checksum next time, so they must come from the same
    // text that was packed.
    version.InternalResourceVersion = list.Version;
    version.VersionListLength = int(json.size());
    version.VersionListHashCode = int(Engine::Crc32(json));
    version.VersionListZipLength = int(packed.size());
    version.VersionListZipHashCode = int(Engine::Crc32(packed));
}

// The studio may have added more to it, such as the store's page.
void Publisher::WriteDocument(const std::filesystem::path& place, const std::string& gameVersion) const
{
    const std::filesystem::path file = place / "app_version_info.txt";
    Engine::ValueMap document;
    // The file is JSON wrapped in Base64. It is read back first so that entries other than the two
    // set below survive.
    if (Files::Exists(file))
        document = Engine::ParseJson(Engine::FromBase64(Files::Read(file)).value()).As<Engine::ValueMap>();
    for (const char* section : {"release", "debug"}) {
        const auto* before = document[section].Find<Engine::ValueMap>();
        // A copy, since the section it comes from is overwritten at the end of the turn.
        Engine::ValueMap build = before ? *before : Engine::ValueMap();
        build["GameVersion"] = gameVersion;
        build["CheckVersionUrl"] = mAddress + "/" + place.filename().string() + "/version.json";
        document[section] = build;
    }
    Files::Write(file, Engine::ToBase64(Engine::ToJson(Engine::Value(document))));
}
