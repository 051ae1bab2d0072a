#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// What is offered to a player who has too little of something.
class QelInsufficientPropInfo : public Qel::QelModelBase
{
public:
    std::string Language, TitleLanguage;
    int PropInfoId = 0, PropEnum = 0;
    std::vector<int> ShopId;      // offered while all of them can be bought
    std::vector<int> SpareShopId; // offered afterwards
    MEMBERS(QelInsufficientPropInfo, Language, TitleLanguage, PropInfoId, PropEnum, ShopId, SpareShopId)
};

}
