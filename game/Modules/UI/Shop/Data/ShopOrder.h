#pragma once

#include "engine/base/Json.h"
#include "game/Extension/UIFormId.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"

namespace Lumara {

// What somebody has tapped on. It is written down before he pays and comes back with the answer, be that days later and
// after other tables have come: what was on the button then is what he gets. So it says everything, and whoever
// delivers asks no table what it was for. What older games have written, OlderOrders reads.
struct ShopOrder
{
    int shopId = 0;        // the item, which the store may know by another one's name
    UIFormId source{};     // the form in which it was tapped
    std::string soldBy{};  // the name of whoever gives more than its rewards; empty for most
    std::string promise{}; // what he gives, in his own words; see Seller
    // Of the item itself. The oldest games didn't write them down: their orders bring what the item brings today.
    std::optional<QelRewardDataList> rewards{};
    std::vector<int> families{}; // of goods: on top of the rewards the first that the player doesn't have by then
    QelRewardDataList tickets{}; // that come with it

    template <class T>
    T Promised() const
    {
        return promise.empty() ? T() : Engine::FromJson<T>(promise);
    }

    MEMBERS(ShopOrder, shopId, source, soldBy, promise, rewards, families, tickets)
};

}
