#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A place in the game where an advertisement may show.
class QelAdInfo : public Qel::QelModelBase
{
public:
    std::string SceneId; // what the phone's side calls it
    MEMBERS(QelAdInfo, SceneId)
};

}
