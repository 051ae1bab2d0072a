#pragma once

#include "game/Modules/UI/Home/View/MainPage.h"
#include "game/Modules/UI/Shop/Data/ShopMenubar.h"
#include "game/Modules/UI/Shop/Service/ShopScreen.h"

#include <array>

namespace Lumara {

// The shop's screen, with the shelves on one tab and the wheel on the other. Whoever leads here may name the tab.
//
//     QelMainService::Instance().JumpForm(UIFormId::ShopForm, ShopMenubar::Wheel);
class QelShopForm : public MainPage, public ShopScreen
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;
    void ShowForm(MainFormData* data) override;
    bool IsShelfShown() const override;

    ShopMenubar GetCurrShopMenubar() const { return mShopMenubar; }

    ShopMenubar mShopMenubar = ShopMenubar::Shop;

private:
    static ShopMenubar TabOf(const Engine::Value& wish);
    void OnClick_Shop() { ChooseTab(ShopMenubar::Shop); }
    void OnClick_Wheel() { ChooseTab(ShopMenubar::Wheel); }
    void ChooseTab(ShopMenubar tab);
    void ShowView();
    float MarkPlace() const;

    Engine::Node* mImg_Menubar = nullptr; // lies under the chosen tab
    std::array<Engine::Node*, 2> mTabs{};
};

}
