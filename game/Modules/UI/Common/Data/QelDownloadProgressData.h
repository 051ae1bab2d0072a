#pragma once

#include <cstdint>
#include <string>

namespace Lumara {

// How far a group of resources has come, in bytes.
struct QelDownloadProgressData
{
    std::string ResGroup;
    std::int64_t CurProgress = 0, AllProgress = 0;
};

}
