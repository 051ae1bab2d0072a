#pragma once

#include "engine/base/Delegate.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Extension/UIFormId.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"

#include <string>

namespace Lumara {

class QelShopData;
struct SellerSign;
struct ShopOrder;

// An item was delivered, once a delivery; it was delivered or costs something else now.
inline constexpr Qel::News<QelShopData*> ItemSold{Shop_EventId, "AppShop_Sold"};
inline constexpr Qel::News<QelShopData*> ItemChanged{Shop_EventId, "AppShop_RefreshData"};

// Hands out what was bought: each delivery is counted, pays the item's rewards and the tickets that come with it, and
// shows them.
class ShopDeliveries
{
public:
    using CallBack = Engine::Delegate<void(QelShopData* bought)>;

    // Pays the item's rewards and shows them; tells of the delivery for isPush. Sellers have given theirs before.
    void ShowRewardForm(QelShopData* shopData, UIFormId formId, bool isPush);
    // For one who has watched his video, or needn't. False when nothing was delivered.
    bool VideoSuccess(QelShopData* shopData, UIFormId source, const CallBack& callBack);

protected:
    explicit ShopDeliveries(Engine::Object* shop) : mShop(shop) {}

    // With all that the item brings at this moment; `promise` is what its seller gives beside that.
    static ShopOrder Order(const QelShopData& item, UIFormId source);
    static ShopOrder Order(const QelShopData& item, const SellerSign& seller, const std::string& promise);

    // How far a purchase has come, as statistics number it.
    enum class PayStep
    {
        Initiate = 0,
        Callback = 1,
        Success = 2,
        Reward = 3,
        Failure = 9
    };
    static void Count(PayStep step, const std::string& name, const std::string& order = {});

    // False when nothing was delivered. There may be no such item any more.
    bool Deliver(QelShopData* shopData, const ShopOrder& order, const CallBack& callBack);
    bool VideoSuccess(QelShopData* shopData, const ShopOrder& order, const CallBack& callBack);

private:
    // Whoever sells it gives what is his. False when he couldn't: then nothing was delivered.
    static bool HandOver(QelShopData* shopData, const ShopOrder& order);
    void ShowRewardForm(QelShopData* shopData, const ShopOrder& order, bool isPush);
    static QelRewardDataList Grant(const ShopOrder& order);

    Engine::Object* mShop; // in whose name it tells of them
};

}
