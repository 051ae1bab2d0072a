/*
 * Builds the names of config and resource versions from the game's version and the version record,
 * and picks platform and phone entries for the procedure.
 */
#include "framework/Procedure/QelCheckVersionBase.h"

#include "engine/base/Device.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Component/QelConfigDocument.h"

namespace Qel {

void QelCheckVersionBase::ParseConfig(const Engine::Value& config)
{
    QelConfigDocument::ApplyConfig(config);
}

const std::string& QelCheckVersionBase::GetConfigVersionName()
{
    // An empty name isn't kept, so the config is asked again at each call until it has one.
    if (mCurConfigVersion.empty())
        mCurConfigVersion = QelGameEntryBase::QelConfig->GetDownslopeVersionName();
    return mCurConfigVersion;
}

std::string QelCheckVersionBase::GetResourceVersionName()
{
    // While the record still holds its default 0, the name ends in "_0".
    return GetConfigVersionName() + "_" + std::to_string(m_VersionInfo.InternalResourceVersion);
}

std::string QelCheckVersionBase::GetPlatformPath()
{
    const std::string platform = Engine::Device::Platform();
    // Whatever is neither Mac nor iOS counts as Android.
    return platform == "Mac OS X" ? "MacOS" : platform == "iOS" ? "IOS" : "Android";
}

Engine::Value QelCheckVersionBase::ContainsGaid(const Engine::Value& jsonData, const std::string& targetGaid)
{
    const std::vector<Engine::Value> entries = QelConfigDocument::EntriesFor(jsonData, targetGaid);
    return entries.empty() ? Engine::Value() : entries.back();
}

}
