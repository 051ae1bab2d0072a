#pragma once

#include "framework/Definition/Enums.h"

#include <string>

namespace Lumara {

// A file that is wanted before somebody shows it.
struct QelDownloadResData
{
    int DownLoadCount = 0; // attempts that failed
    std::string ResName;
    Qel::ResType DownLoadType = Qel::ResType::None;
    std::string FilePath; // on the server, or below the game's modules
    int Priority = 0;
    int PhotoId = -1;     // -1 for files of no photograph
    bool IsLocal = false; // came with the game
    bool IsAB = false;    // belongs to the second set of contents
    bool IsLoading = false;
};

}
