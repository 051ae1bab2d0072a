/*
 * Loads a level's JSON as a text asset and turns it into a LevelConfig without blocking the
 * caller. ReadLevelFile starts the load and suspends until the callback fills the completion; then
 * Read takes the text, which TextOf checks and releases, and parses it. A failure on the way is
 * logged and leaves the coroutine as an exception.
 */
#include "game/Modules/UI/Game/Data/LevelFile.h"

#include "engine/base/Delegate.h"
#include "engine/base/Format.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Util/QelAssetUtility.h"
#include "framework/Util/QelDebug.h"
#include "kit/Resources.h"

#include <stdexcept>

namespace Lumara {

using Qel::QelDebug;
using Qel::QelGameEntryBase;

namespace {

std::string TextOf(const Kit::LoadedAsset& file)
{
    if (!file.IsOk()) {
        // The status is the index, so these names must stand in the order of its enumerators.
        constexpr const char* States[] = {"Missing", "NotReady", "Present"};
        QelDebug::Error("Cannot load asset '" + file.path + "' with error message: " + file.message);
        throw std::runtime_error(Engine::Format("Failed to load asset: {0}, Status: {1}, Error: {2}", file.path,
                                                States[int(file.status)], file.message));
    }
    QelGameEntryBase::Resource->Unload(file.path, file.type);
    return file.asset.As<std::string>();
}

LevelConfig Read(const Kit::LoadedAsset& file)
{
    // TextOf runs inside the try, so a missing file is logged here as well as bad JSON. The
    // exception goes on, because there is no level to return.
    try {
        LevelConfig level = LevelConfig::Read(TextOf(file), file.path);
        QelDebug::LogD("Level configuration loaded successfully. There are {0} Shelve in total.",
                       level.BoxDatas.size());
        return level;
    } catch (const std::exception& e) {
        QelDebug::Error(std::string("Level configuration failed to load: ") + e.what());
        throw;
    }
}

}

Engine::Task<LevelConfig> ReadLevelFile(int level)
{
    Engine::Scope waiting; // ends with whoever waits for the level
    Engine::Completion<Kit::LoadedAsset> answer;
    const auto done = [answer](const Kit::LoadedAsset& file) mutable { answer.SetResult(file); };
    QelGameEntryBase::Resource->Load(
        Qel::QelAssetUtility::GetModuleFullPathAsset(Engine::Format("Game/Config/Level_{0}.json", level)),
        Kit::AssetType::Text, Kit::Resources::Done(&waiting, done));
    const Kit::LoadedAsset file = co_await answer;
    co_return Read(file);
}

}
