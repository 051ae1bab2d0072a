#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A scene and its music. The game has only one scene, so nobody reads this yet.
class QelSceneInfo : public Qel::QelModelBase
{
public:
    std::string AssetName;
    int BackgroundMusicId = 0;
    MEMBERS(QelSceneInfo, AssetName, BackgroundMusicId)
};

}
