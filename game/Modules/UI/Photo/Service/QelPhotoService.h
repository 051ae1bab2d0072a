#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Photo/Data/QelVideoDownloadData.h"

namespace Lumara {

class QelPhotoData;

// All photographs of the game, and those that the player has collected.
class QelPhotoService : public Qel::QelInstance<QelPhotoService>
{
public:
    // The first level of all.
    QelPhotoData* GetGuidePhoto() { return nullptr; }
    // Chooses anew what the home page shows.
    void CheckHomeShowData() {}
    void OnInit() {}
    QelVideoDownloadData VideoDownloadData;

    // After a change of the player's level.
    void RefreshAllData();
};

}
