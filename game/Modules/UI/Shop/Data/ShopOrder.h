#pragma once

#include "engine/base/Json.h"
#include "game/Extension/UIFormId.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"

namespace Lumara {

// What somebody has tapped on. It is written down before he pays and comes back with the answer, be that days later:
// what was on the button then is what he gets.
struct ShopOrder
{
    int shopId = 0;            // the item, which the store may know by another one's name
    UIFormId source{};         // the form that sells it
    QelRewardDataList tickets; // that come with it
    std::string promise;       // whatever else its seller has promised, in his own words; see Seller

    template <class T>
    T Promised() const
    {
        return promise.empty() ? T() : Engine::FromJson<T>(promise);
    }

    MEMBERS(ShopOrder, shopId, source, tickets, promise)
};

}
