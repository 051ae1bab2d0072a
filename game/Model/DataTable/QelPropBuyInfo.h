#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// How a board prop is sold during a level. Its id is the kind of the prop.
class QelPropBuyInfo : public Qel::QelModelBase
{
public:
    int ShopID = 0;
    std::string Name, DescId;
    MEMBERS(QelPropBuyInfo, ShopID, Name, DescId)
};

}
