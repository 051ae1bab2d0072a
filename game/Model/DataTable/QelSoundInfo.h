#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A piece of music or a sound.
class QelSoundInfo : public Qel::QelModelBase
{
public:
    std::string AssetName;
    float Volume = 0;
    int Type = 0; // 1 music, 2 sound
    int Priority = 0;
    bool Loop = false;
    MEMBERS(QelSoundInfo, AssetName, Volume, Type, Priority, Loop)
};

}
