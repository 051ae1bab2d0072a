/*
 * Gives tests a game with an open shop and writes down what its sales tell. SetUp and RestartShop
 * both end in Open, which listens anew, loads the shop's data and then delivers purchases left
 * from before. Deliveries and the buyer's callback add to the same string, so its order shows who
 * was told first.
 */
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

#include "engine/scene/Node.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"
#include "kit/Frame.h"

using namespace Lumara;

void PlayedShop::SetUp()
{
    PlayedGame::SetUp();
    Open();
}

void PlayedShop::RestartShop()
{
    Restart();
    GameEntry::Platform->InitSdk(0);
    Kit::Frame::Run(0.01f); // it tells before there is a shop
    Open();
}

void PlayedShop::Open()
{
    // Listening has to begin before DeliverLatePurchases below, or late deliveries would go
    // unheard.
    mListener = std::make_unique<Engine::Scope>();
    ItemSold.Add({mListener.get(), [this](QelShopData* item) {
                      mHeard += "told " + std::to_string(item->InfoId()) + " ";
                      OnDelivery(*item);
                  }});
    Engine::Node::Create("Clock")->Add<QelCommonTimeManager>();
    Shop().OnInitData();
    Shop().DeliverLatePurchases();
}

void PlayedShop::Buy(int id, ButtonType type)
{
    Shop().ToPay(&Item(id), UIFormId::ShopForm, type,
                 {&buyer, [this](QelShopData* item) { mHeard += "bought " + std::to_string(item->InfoId()) + " "; }});
}

void PlayedShop::Own(int gold, int diamonds)
{
    Player().SetProp(PropEnumType::Gold, float(gold));
    Player().SetProp(PropEnumType::Diamond, diamonds);
}

void PlayedShop::RewriteOrders(const std::string& from, const std::string& to)
{
    std::string book = GameEntry::Setting->GetString("QelPurchasesKey");
    // Goes on behind the inserted text, so the loop also ends when the new text contains the old
    // one.
    for (std::size_t place = 0; (place = book.find(from, place)) != std::string::npos; place += to.size())
        book.replace(place, from.size(), to);
    GameEntry::Setting->SetString("QelPurchasesKey", book);
}

std::string PlayedShop::Purse()
{
    return std::to_string(int(Player().GetGold())) + " gold " +
           std::to_string(Player().GetProp(PropEnumType::Diamond)) + " diamonds";
}
