#pragma once

#include "framework/Factory/QelInstance.h"

namespace Lumara {

class QelPhotoData;

// The level that is being played, from its beginning to what it pays.
class QelGameService : public Qel::QelInstance<QelGameService>
{
public:
    struct GameData
    {
        bool mIsGuide = false; // the next level is the first of all
    };
    GameData mGameData;
    QelPhotoData* mPhotoData = nullptr;

    void StartGame(QelPhotoData* photo) { mPhotoData = photo; }
};

}
