/*
 * Switches the shop's screen between its two tabs, with mShopMenubar as the one record of which is
 * shown. OnOpen takes the tab from the data it gets, ChooseTab from a press; both set mShopMenubar
 * before they call ShowView and MarkPlace, which read it. ShowForm ends in OnOpen, so a page shown
 * again also chooses its tab anew.
 */
#include "game/Modules/UI/Shop/View/QelShopForm.h"

#include "engine/base/Numbers.h"
#include "engine/motion/NodeTweens.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/View/QelCommonTopCurrency.h"
#include "game/Modules/UI/Home/Data/MainFormData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Shop/View/ShopTab.h"

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelShopForm> sRegistered("QelShopForm");

constexpr float TabDistance = 142.5f; // from the middle of the bar

}

void QelShopForm::OnInit(const Engine::Value& userData)
{
    MainPage::OnInit(userData);
    Child<QelCommonTopCurrency>("CommonTopCurrency")->SetTypeList({PropEnumType::Gold, PropEnumType::Diamond}, this);
    mImg_Menubar = Child("mImg_MenubarBg/mImg_Menubar");
    // Indexed by the number of ShopMenubar, so the order here must follow that enum.
    mTabs = {Child("ScrollView"), Child("WheelScrollView")};
    OnClick("mImg_MenubarBg/mBtn_Shop", &QelShopForm::OnClick_Shop);
    OnClick("mImg_MenubarBg/mBtn_Wheel", &QelShopForm::OnClick_Wheel);
}

void QelShopForm::OnOpen(const Engine::Value& userData)
{
    MainPage::OnOpen(userData);
    // Leaves before ShowView, so a page nobody asked for fills no list and doesn't count as seen.
    if (!IsAsked(userData))
        return HideForm();
    MainFormData* const* data = userData.Find<MainFormData*>();
    mShopMenubar = data ? TabOf((*data)->userData) : ShopMenubar::Shop;
    ShowView();
    // The mark is put in place at once here; only a press lets it slide.
    mImg_Menubar->SetAnchoredPosition({MarkPlace(), mImg_Menubar->AnchoredPosition().y});
}

void QelShopForm::ShowForm(MainFormData* data)
{
    GetNode()->SetActive(true);
    OnOpen(data ? Engine::Value(data) : Engine::Value());
}

bool QelShopForm::IsShelfShown() const
{
    // A hidden parent counts as hidden too, even if the tab is still set to the shelves.
    return GetNode()->IsActiveInTree() && mShopMenubar == ShopMenubar::Shop;
}

// Tables write the tab as a number; others may have come here with something else in their hands.
ShopMenubar QelShopForm::TabOf(const Engine::Value& wish)
{
    const std::string* text = wish.Find<std::string>();
    // Text that isn't a number becomes 0, as does a value of another type. A ShopMenubar is
    // handled in the next line, and whatever doesn't name the wheel leads to the shelves.
    const int number = text ? Engine::ParseInt(*text).value_or(0) : wish.Is<int>() ? wish.ToInt() : 0;
    const bool isWheel = number == int(ShopMenubar::Wheel) || (wish.Is<ShopMenubar>() && wish.ToInt() != 0);
    return isWheel ? ShopMenubar::Wheel : ShopMenubar::Shop;
}

void QelShopForm::ChooseTab(ShopMenubar tab)
{
    constexpr float Pause = 0.5f, SlideTime = 0.2f;
    // A press on the tab already shown ends here, without sound or report, and without asking
    // IsTouchEndSimple.
    if (tab == mShopMenubar || !QelCommonService::Instance().IsTouchEndSimple(Pause))
        return;
    SoundExtension::PlayClick();
    mShopMenubar = tab;
    // Reports only a change of tab within the shop; the entrance on the home page sends its own
    // report.
    if (tab == ShopMenubar::Wheel)
        QelAnalyticsService::Instance().SendWheelEnter("shop");
    ShowView();
    Play(AnchoredMoveXTo(mImg_Menubar, MarkPlace(), SlideTime));
}

void QelShopForm::ShowView()
{
    for (std::size_t i = 0; i < mTabs.size(); ++i)
        mTabs[i]->SetActive(i == std::size_t(mShopMenubar));
    // Done after the tab was made active, and only where its node carries a ShopTab.
    if (auto* list = mTabs[std::size_t(mShopMenubar)]->Get<ShopTab>())
        list->RefreshScrollData(this);
    if (mShopMenubar == ShopMenubar::Shop)
        QelShopService::Instance().PageSeen();
}

float QelShopForm::MarkPlace() const
{
    return mShopMenubar == ShopMenubar::Wheel ? TabDistance : -TabDistance;
}

}
