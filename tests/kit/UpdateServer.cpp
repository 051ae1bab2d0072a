/*
 * Stands in for the studio, its web server and the start of the game in tests of downloads by
 * group. Write puts files into a studio folder, and Publish turns them into a served version,
 * sorts them into groups by series and hands out a WebResources that has the list but none of the
 * files. CompareWithNewest is the path from version file to list to comparison, and works with
 * whatever way of running frames the caller gives it.
 */
#include "tests/kit/UpdateServer.h"

#include "engine/base/Crypto.h"
#include "engine/base/Files.h"
#include "engine/base/Gzip.h"
#include "engine/base/Json.h"
#include "engine/web/HttpClient.h"
#include "kit/Frame.h"
#include "tools/pack/Publisher.h"

using Engine::Files;

namespace {

constexpr const char* Folder = "Assets/GameMain/Newer";

}

std::optional<Kit::ResourceCheck> CompareWithNewest(Kit::WebResources& resources, const std::filesystem::path& served,
                                                    const std::function<bool(const std::function<bool()>&)>& runUntil)
{
    // The callbacks below write into locals of this function, so they are tied to a scope that
    // ends with it.
    Engine::Scope owner;
    // Taken straight from the folder, so the server sees no request for it.
    const auto version = Engine::FromJson<Qel::QelVersionInfo>(Files::Read(served / "version_1_0_0/version.json"));
    const std::string number = std::to_string(version.InternalResourceVersion);
    resources.address = version.GameUpdateUrl + "/1_0_0_" + number + "/Android";
    if (!resources.IsVersionListCurrent(version.InternalResourceVersion)) {
        // Stays empty until an answer comes. An answer with an empty text means success.
        std::optional<std::string> error;
        resources.UpdateVersionList({version.VersionListLength, version.VersionListHashCode,
                                     version.VersionListZipLength, version.VersionListZipHashCode},
                                    {&owner, [&](const std::string& problem) { error = problem; }});
        if (!runUntil([&] { return error.has_value(); }) || !error->empty())
            return std::nullopt;
    }
    std::optional<Kit::ResourceCheck> check;
    resources.CheckResources({&owner, [&](const Kit::ResourceCheck& found) { check = found; }});
    runUntil([&] { return check.has_value(); });
    return check;
}

std::string UpdateServer::PathOf(const std::string& series)
{
    return std::string(Folder) + "/Modules/Lumaras/" + series + "/note.txt";
}

void UpdateServer::Write(const std::string& series, const std::string& content)
{
    Files::Write(mStudio.Path() / PathOf(series), content);
}

std::string UpdateServer::AddressOf(const std::string& series) const
{
    Kit::ResourceList::File file;
    // The address follows from the content, so it changes with each Write of something new and has
    // to be asked for after the last one.
    file.Hash = Engine::Sha256(Files::Read(mStudio.Path() / PathOf(series)));
    return "/" + file.Address();
}

// The publisher knows one group only, as the game asks for no other.
void UpdateServer::GroupBySeries() const
{
    const auto versionFile = mServed.Path() / "version_1_0_0/version.json";
    // The number is fixed: the first Publish after a delivered version 1 makes version 2.
    const auto listFile = mServed.Path() / "1_0_0_2/Android" / Kit::ResourceList::FileName;
    auto list = Kit::ResourceList::Read(Engine::Decompress(Files::Read(listFile)));
    for (Kit::ResourceList::File& file : list.Files)
        file.Group = std::filesystem::path(file.Name).parent_path().filename();
    const std::string json = Engine::ToJson(list), packed = Engine::Compress(json);
    Files::Write(listFile, packed);
    auto version = Engine::FromJson<Qel::QelVersionInfo>(Files::Read(versionFile));
    // The version file vouches for the list by length and checksum, both plain and packed. All
    // four must follow the rewritten list, or the game would refuse it.
    version.VersionListLength = int(json.size());
    version.VersionListHashCode = int(Engine::Crc32(json));
    version.VersionListZipLength = int(packed.size());
    version.VersionListZipHashCode = int(Engine::Crc32(packed));
    Files::Write(versionFile, Engine::ToJson(version));
}

std::unique_ptr<Kit::WebResources> UpdateServer::Publish(const std::filesystem::path& player)
{
    constexpr int Delivered = 1;
    Publisher(mServed.Path(), server.Address()).Publish({mStudio.Path()}, Folder, "1.0.0", Delivered);
    // Must come before the comparison, which takes in the list with its groups.
    GroupBySeries();
    auto resources = std::make_unique<Kit::WebResources>(player, Delivered);
    CompareWithNewest(*resources, mServed.Path(), &UpdateServer::RunUntil);
    // Forgets the request for the list, so that a test sees only those it causes itself.
    server.TakeAsked();
    return resources;
}

bool UpdateServer::RunUntil(const std::function<bool()>& isSo)
{
    // At most 1000 frames of 0.1 seconds. The condition is asked once more at the end, so that
    // what the last frame brought still counts.
    for (int i = 0; i < 1000 && !isSo(); ++i) {
        Engine::HttpClient::Finish();
        Kit::Frame::Run(0.1f);
    }
    return isSo();
}
