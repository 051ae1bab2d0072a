#include "host/OnlyGame.h"

#include "engine/base/Files.h"
#include "framework/Util/QelAssetUtility.h"
#include "framework/Util/QelLocalizationJsonHelper.h"
#include "game/Procedure/ProcedureLaunch.h"
#include "kit/Localization.h"

#include <cerrno>
#include <fcntl.h>
#include <stdexcept>
#include <sys/file.h>
#include <unistd.h>

namespace Host {

using namespace Engine;

namespace {

// No part of the game runs yet that could be asked for a text.
std::string AlreadyOpen()
{
    Kit::Localization texts;
    texts.SetLanguage(Lumara::ProcedureLaunch::OrEnglish(Kit::Localization::SystemLanguage()));
    const std::string dictionary =
        Qel::QelAssetUtility::GetDictionaryAsset("Default", Qel::QelLoadType::Json, texts.Language());
    if (const auto file = AssetRoots::Find(dictionary))
        Qel::QelLocalizationJsonHelper::ParseData(texts, Files::Read(*file), {});
    return texts.GetString("Start_AlreadyOpen");
}

}

OnlyGame::OnlyGame(const std::filesystem::path& folder)
{
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    mFolder = ::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (mFolder < 0 || ::flock(mFolder, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK)
        return; // some disks know no locks
    ::close(mFolder);
    throw std::runtime_error(AlreadyOpen());
}

OnlyGame::~OnlyGame()
{
    if (mFolder >= 0)
        ::close(mFolder);
}

}
