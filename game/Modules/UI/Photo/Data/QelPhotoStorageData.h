#pragma once

#include "engine/base/Type.h"
#include "game/Modules/UI/Photo/Data/QelPhotoModules.h"

namespace Lumara {

// A photograph in the player's album.
struct QelPhotoStorageData
{
    int Id = 0;
    std::int64_t CollectTime = 0;
    bool IsLike = false;
    QelPhotoModules PhotoType = QelPhotoModules::None;
    int DownloadPhotoImageCount = 0; // how often it was saved to the phone's gallery
    int DownloadPhotoVideoCount = 0;
    bool IsShowUnlock = false; // the player has seen it being revealed

    MEMBERS(QelPhotoStorageData, Id, CollectTime, IsLike, PhotoType, DownloadPhotoImageCount, DownloadPhotoVideoCount,
            IsShowUnlock)
};

}
