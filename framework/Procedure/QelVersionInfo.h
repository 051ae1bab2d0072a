#pragma once

#include "engine/base/Type.h"

namespace Qel {

// What the version file on the web says: whether this game is too old, and where newer resources lie.
struct QelVersionInfo
{
    bool ForceGameUpdate = false;
    std::string LatestGameVersion;
    std::string InternalGameVersion;
    int InternalResourceVersion = 0;
    std::string GameUpdateUrl, GameUpdateTestUrl;
    int VersionListLength = 0, VersionListHashCode = 0; // of the list of resources
    int VersionListZipLength = 0, VersionListZipHashCode = 0;
    MEMBERS(QelVersionInfo, ForceGameUpdate, LatestGameVersion, InternalGameVersion, InternalResourceVersion,
            GameUpdateUrl, GameUpdateTestUrl, VersionListLength, VersionListHashCode, VersionListZipLength,
            VersionListZipHashCode)
};

}
