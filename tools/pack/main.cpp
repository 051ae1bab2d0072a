/*
 * Offers two jobs on the command line: encrypting a folder of photographs and videos, or
 * publishing the game's newest resources. The first word decides which, and both take settings
 * from the scene's texts. Errors thrown by either are printed and give exit code 1, a wrong number
 * of words gives 2.
 */
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "framework/Definition/QelSceneText.h"
#include "framework/ResourceLoader/QelFileCipher.h"
#include "tools/pack/Packer.h"
#include "tools/pack/Publisher.h"

#include <cstdio>
#include <exception>
#include <vector>

namespace {

constexpr const char* Usage = "pack FOLDER OUTPUT [VERSION]            photographs and videos for a resource server\n"
                              "pack --game OUTPUT ADDRESS [CHECKOUT]   the game's newest resources, for players who "
                              "have it; those of another checkout where one is named\n";

// The key is that of the scene's settings.
void PackPhotographs(const std::string& folder, const std::string& output, const std::string& version)
{
    const Qel::QelSceneText salt("Config.CustomDic.CustomResourceEncSalt");
    const Qel::QelSceneText password("Config.CustomDic.CustomResourceEncPW");
    const int files = Packer::Pack(folder, output, Qel::QelFileCipher(salt, password), version);
    std::printf("%d files packed into %s\n", files, output.c_str());
}

void PublishGame(const std::string& output, const std::string& address, const std::filesystem::path& project)
{
    const Qel::QelSceneText version("Config.VersionName");
    // Its resource version is the one that players already have with the game; Publish numbers new
    // lists above it.
    const auto delivered = Engine::FromJson<Qel::QelVersionInfo>(
        Engine::Files::Read(project / "Assets/GameMain/Configs/VersionInfo.json"));
    // The names are bound by position to the outcome's fields, so their order must match. The
    // project comes before its build folder and wins where both have a file.
    const auto [number, files, bytes] = Publisher(output, address)
                                            .Publish({project, project / "build/content"}, "Assets/GameMain/CResources",
                                                     version, delivered.InternalResourceVersion);
    std::printf("Version %d of the resources lies in %s: %d new files, %.1f MB\n", number, output.c_str(), files,
                double(bytes) / 1e6);
}

}

int main(int count, char** words)
{
    const std::vector<std::string> arguments(words + 1, words + count);
    const bool isGame = !arguments.empty() && arguments[0] == "--game";
    // The word --game counts too: that job takes three or four words, the other two or three.
    // "--game OUTPUT" alone is two and ends in the usage text.
    if (arguments.size() < (isGame ? 3 : 2) || arguments.size() > (isGame ? 4 : 3)) {
        std::fputs(Usage, stderr);
        return 2;
    }
    try {
        const std::string project = isGame && arguments.size() > 3 ? arguments[3] : PROJECT_FOLDER;
        // Comes before both jobs, so that the scene's texts are looked up with this project among
        // the roots.
        Engine::AssetRoots::Add(project);
        if (isGame)
            PublishGame(arguments[1], arguments[2], project);
        else
            PackPhotographs(arguments[0], arguments[1], arguments.size() > 2 ? arguments[2] : "1.0.0");
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
