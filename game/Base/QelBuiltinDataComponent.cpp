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
std::optional<T> ReadRecord(const std::string& path)
{
    std::optional<T> record;
    Engine::Guarded(path, [&] { record = Engine::FromJson<T>(ReadAsset(path)); });
    return record;
}

}

void QelBuiltinDataComponent::InitBuildInfo()
{
    m_BuildInfo = ReadRecord<Qel::BuildInfo>(m_BuildInfoTextAsset);
    mVersionInfo = ReadRecord<Qel::QelVersionInfo>(mAndroidBuildInfoTextAsset);
    if (!m_BuildInfo || !mVersionInfo)
        QelDebug::LogWarning0("Parse build info failure.");
}

void QelBuiltinDataComponent::InitDefaultDictionary()
{
    const std::string dictionary = ReadAsset(m_DefaultDictionaryTextAsset);
    if (dictionary.empty())
        QelDebug::Info0("Default dictionary can not be found or empty.");
    else if (!Qel::QelGameEntryBase::Localization->Parse(dictionary))
        QelDebug::LogWarning0("Parse default dictionary failure.");
}

}
