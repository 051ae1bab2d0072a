/*
 * Reads the assets that the scene names for the start: two JSON records, kept as optionals, and a
 * dictionary, which goes straight to the localization and isn't kept. ReadAsset turns a file that
 * isn't found into an empty string, so the methods test for emptiness and not for a missing file.
 */
#include "game/Base/QelBuiltinDataComponent.h"

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Util/QelDebug.h"
#include "kit/Localization.h"

using Qel::QelDebug;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelBuiltinDataComponent> sRegistered("QelBuiltinDataComponent");

std::string ReadAsset(const std::string& path)
{
    const auto file = Engine::AssetRoots::Find(path);
    return file ? Engine::Files::Read(*file) : std::string();
}

template <class T>
std::optional<T> ParseRecord(const std::string& path, const std::string& text)
{
    std::optional<T> record;
    // The record is assigned only once FromJson has returned, so a parse that throws leaves it
    // empty.
    Engine::Guarded(path, [&] { record = Engine::FromJson<T>(text); });
    return record;
}

}

void QelBuiltinDataComponent::InitBuildInfo()
{
    const std::string build = ReadAsset(m_BuildInfoTextAsset);
    // Without the first text the second file isn't read either, and both records stay as they
    // were.
    if (build.empty())
        return QelDebug::Info0("Build info can not be found or empty.");
    m_BuildInfo = ParseRecord<Qel::BuildInfo>(m_BuildInfoTextAsset, build);
    mVersionInfo = ParseRecord<Qel::QelVersionInfo>(mAndroidBuildInfoTextAsset, ReadAsset(mAndroidBuildInfoTextAsset));
    if (!m_BuildInfo || !mVersionInfo)
        QelDebug::LogW0("Parse build info failure.");
}

void QelBuiltinDataComponent::InitDefaultDictionary()
{
    const std::string dictionary = ReadAsset(m_DefaultDictionaryTextAsset);
    if (dictionary.empty())
        QelDebug::Info0("Default dictionary can not be found or empty.");
    else if (!Qel::QelGameEntryBase::Localization->Parse(dictionary))
        QelDebug::LogW0("Parse default dictionary failure.");
}

}
