#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A level of the player in rankings.
class QelRankingLevelInfo : public Qel::QelModelBase
{
public:
    double Exp = 0; // score of a lifetime that it takes
    std::string Icon;
    MEMBERS(QelRankingLevelInfo, Exp, Icon)
};

}
