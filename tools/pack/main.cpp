#include "engine/base/Files.h"
#include "framework/Definition/QelSceneText.h"
#include "framework/ResourceLoader/QelFileCipher.h"
#include "tools/pack/Packer.h"

#include <cstdio>
#include <exception>

// pack FOLDER OUTPUT [VERSION]: what a resource server has to serve. The key is that of the scene's settings.
int main(int count, char** arguments)
{
    if (count < 3 || count > 4) {
        std::fprintf(stderr, "usage: %s FOLDER OUTPUT [VERSION]\n", arguments[0]);
        return 2;
    }
    try {
        Engine::AssetRoots::Add(PROJECT_FOLDER);
        const Qel::QelSceneText salt("Config.CustomDic.CustomResourceEncSalt");
        const Qel::QelSceneText password("Config.CustomDic.CustomResourceEncPW");
        const Qel::QelFileCipher cipher(salt, password);
        const int files = Packer::Pack(arguments[1], arguments[2], cipher, count > 3 ? arguments[3] : "1.0.0");
        std::printf("%d files packed into %s\n", files, arguments[2]);
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
