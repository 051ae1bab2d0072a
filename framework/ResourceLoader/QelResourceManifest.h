#pragma once

#include "engine/base/Type.h"

namespace Qel {

// The list of all files on the resource server. It lies beside them under this name.
struct QelResourceManifest
{
    static constexpr const char* FileName = "ResoucesConfig.json";

    struct File
    {
        std::string Name; // its path below the manifest's folder
        std::string MD5;  // of the encrypted file
        MEMBERS(File, Name, MD5)
    };

    std::string ResourceVersion;
    std::vector<File> ResourcesList;
    MEMBERS(QelResourceManifest, ResourceVersion, ResourcesList)
};

}
