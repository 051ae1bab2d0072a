#pragma once

#include "engine/base/Value.h"
#include "framework/UI/WithChildren.h"
#include "game/Extension/UIFormId.h"
#include "game/Modules/UI/Shop/Data/ButtonType.h"
#include "game/Modules/UI/VIP/Data/VipPrivilegeType.h"

namespace Engine {
class Text;
}
namespace Qel {
class QelImageList;
class QelUILocalization;
}

namespace Lumara {

class QelRankScoreCell;
class QelShopData;

// The button with which anything is bought: shows the price, is grey while the player can't pay it, and buys. The tag at
// its lower edge shows the tickets that come with the purchase.
//
//     mBtn_Buy = Child<QelShopBtn>("CommonDialog/Content/BtnGold");
//     mBtn_Buy->SetShopData(item, UIFormId::GameBuyPropForm, ButtonType::ButtonType_Normal);
class QelShopBtn : public Qel::WithChildren<Engine::Component>
{
public:
    void SetShopData(QelShopData* shopData, UIFormId formId, ButtonType buttonType);
    // For buttons that members with this privilege press without watching a video.
    void SetShopDataVipPrivilege(QelShopData* shopData, UIFormId formId, ButtonType buttonType,
                                 VipPrivilegeType privilege);
    QelShopData* ShopData() const { return mShopData; }

    void ShowView(VipPrivilegeType privilege);

    void OnCreated() override;
    void OnEnabled() override;

protected:
    virtual void OnClick_Buy();
    virtual bool IsHeldBack() const { return false; } // grey for another reason than its price
    void SetGray(bool isGray);

    Engine::Button* mBtn_Buy = nullptr;
    UIFormId mFormid{};
    QelShopData* mShopData = nullptr;
    ButtonType mButtonType = ButtonType::ButtonType_Normal;
    VipPrivilegeType mPrivilege = VipPrivilegeType::VipPrivilegeType_NULL;

private:
    void ShowPrice();
    void ShowGoldOrVideo();
    void RefreshDiscount();
    void FitPrice();
    void ShowCost(const std::string& key, const Engine::Value& price = {}); // a word, or without a key the price
    void ShowIcon(int index);
    void ShowWaiting();
    void OnItemChanged(const QelShopData* item);

    bool mIsGray = false;            // it can't be bought now
    bool mIsWaiting = false;         // the store is at work
    Engine::Node* HLayout = nullptr; // the price and its icon
    Qel::QelImageList* mImage_Icon = nullptr;
    Engine::Text* mText_originallyPrice = nullptr; // these two may be missing
    Qel::QelUILocalization* mText_Cost = nullptr;
    QelRankScoreCell* mTickets = nullptr;
};

}
