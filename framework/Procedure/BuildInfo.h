#pragma once

#include "engine/base/Type.h"

namespace Qel {

// What a build of the game knows of its versions and addresses. One is delivered with it; a newer one comes from the
// web.
struct BuildInfo
{
    std::string GameVersion;
    int InternalGameVersion = 0;
    std::string NewVersion;
    std::string ResourceVersionName;
    std::string CheckVersionUrl; // of the version file; those for other phones follow
    std::string CheckVersionIosUrl, CheckVersionAndroidUrl, CheckVersionMacOSUrl, CheckVersionWindowsUrl;
    std::string StandaloneAppUrl; // where the game can be had
    std::string IosAppUrl, MacOSAppUrl, WindowsAppUrl;
    int Stronger = 0;
    std::string AndroidAppUrl;
    std::string ResourceUrl; // of the photographs and videos
    MEMBERS(BuildInfo, GameVersion, InternalGameVersion, NewVersion, ResourceVersionName, CheckVersionUrl,
            CheckVersionIosUrl, CheckVersionAndroidUrl, CheckVersionMacOSUrl, CheckVersionWindowsUrl, StandaloneAppUrl,
            IosAppUrl, MacOSAppUrl, WindowsAppUrl, Stronger, AndroidAppUrl, ResourceUrl)
};

}
