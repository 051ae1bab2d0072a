#pragma once

#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "tests/game/PlayedGame.h"

// A game whose shop is open, with somebody who buys and somebody who hears of deliveries.
class PlayedShop : public PlayedGame
{
protected:
    void SetUp() override;
    void RestartShop(); // the phone tells what it still has to tell

    static Lumara::QelShopService& Shop() { return Lumara::QelShopService::Instance(); }
    static Lumara::QelShopData& Item(int id) { return *Shop().GetShopData(id); }
    void Buy(int id, Lumara::ButtonType type = Lumara::ButtonType::ButtonType_Normal);
    void Own(int gold, int diamonds);
    std::string Purse(); // "100 gold 5 diamonds"

    // As if another version of the game had written down what was ordered.
    static void RewriteOrders(const std::string& from, const std::string& to);

    // What was heard since the last time: "told 201 " for a delivery, "bought 201 " for the buyer.
    std::string Heard() { return std::exchange(mHeard, {}); }
    virtual void OnDelivery(const Lumara::QelShopData&) {}

    Engine::Scope buyer;

private:
    void Open();

    std::string mHeard;
    std::unique_ptr<Engine::Scope> mListener;
};
