#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A kind of entity. No part of the game uses them yet.
class QelEntityInfo : public Qel::QelModelBase
{
public:
    std::string AssetName;
    MEMBERS(QelEntityInfo, AssetName)
};

}
