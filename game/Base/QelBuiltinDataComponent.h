#pragma once

#include "engine/scene/Component.h"
#include "framework/Procedure/BuildInfo.h"
#include "framework/Procedure/QelVersionInfo.h"

#include <optional>
#include <string>

namespace Lumara {

// What the game knows before it has loaded anything: which build it is, which resources came with it, and the texts of
// the start-up. Each is a file that the scene names.
class QelBuiltinDataComponent : public Engine::Component
{
public:
    // Reads the two records; a file that is missing or can't be read leaves none.
    void InitBuildInfo();
    // Adds the texts of the current language.
    void InitDefaultDictionary();

    const std::optional<Qel::BuildInfo>& BuildInfo() const { return m_BuildInfo; }
    const std::optional<Qel::QelVersionInfo>& VersionInfo() const { return mVersionInfo; }

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Stored("build", &QelBuiltinDataComponent::m_BuildInfoTextAsset);
        d.Stored("version", &QelBuiltinDataComponent::mAndroidBuildInfoTextAsset);
        d.Stored("dictionary", &QelBuiltinDataComponent::m_DefaultDictionaryTextAsset);
    }

private:
    std::string m_BuildInfoTextAsset, mAndroidBuildInfoTextAsset, m_DefaultDictionaryTextAsset;
    std::optional<Qel::BuildInfo> m_BuildInfo;
    std::optional<Qel::QelVersionInfo> mVersionInfo;
};

}
