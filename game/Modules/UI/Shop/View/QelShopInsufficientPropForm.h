#pragma once

#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/Shop/Data/ShopInsufficientPropData.h"

namespace Lumara {

class QelInsufficientPropInfo;
class QelShopBaseCell;
class QelShopData;

// For a purse that is too light: says how much is missing, offers it, and leads to all the rest in the shop. Whoever
// asked hears once whether the player may go on.
class QelShopInsufficientPropForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void ShowView(const QelInsufficientPropInfo& info);
    void Offer(const std::vector<QelShopData*>& items);
    static std::vector<QelShopData*> OffersOf(const QelInsufficientPropInfo& info);
    int Missing() const;

    void OnFormClosed(UGuiForm* form);
    void OnClick_GoTo();
    void Leave(bool mayGoOn);

    Engine::Node* mBottom = nullptr; // the offers
    QelShopBaseCell *mCoinCell = nullptr, *mGiftCell = nullptr;
    ShopInsufficientPropData mRequest;
};

}
