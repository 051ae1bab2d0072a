/*
 * Shows one lucky wheel with its two buttons and keeps them in step with what a turn costs.
 * OnCreated finds the nodes and notes where the layout has the buttons. SetData binds a wheel,
 * picks the layout for its kind, gives the buttons their shop items and ends in RefreshView. That
 * runs again when an item changes or the countdown is over, and leaves the free wheel to
 * ShowFreeDraws. The click handlers set here just report the turn to analytics.
 */
#include "game/Modules/UI/Shop/View/QelWheelCell.h"

#include "engine/base/Format.h"
#include "engine/draw/Image.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Base/UGuiForm.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Model/DataTable/QelWheelTurnInfo.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/View/Countdown.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopData.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Shop/Data/WheelKind.h"
#include "game/Modules/UI/Shop/Data/WheelSector.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Shop/Service/QelWheelService.h"
#include "game/Modules/UI/Shop/View/QelShopBtn.h"
#include "game/Modules/UI/Shop/View/WheelDisc.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<QelWheelCell> sRegistered("QelWheelCell");

void QelWheelCell::OnCreated()
{
    mTxt_Name = Child<Qel::QelUILocalization>("mTxt_Name");
    mRedPoint = Child("RedPoint");
    mFreeLayout = Child("FreeLayout");
    mDiamondLayout = Child("DiamondLayout");
    mCultivateLayout = Child("CultivateLayout");
    mTxt_Families = Child<Qel::QelUILocalization>("CultivateLayout/Text");
    for (std::size_t i = 0; i < mElementDevelopIcon.size(); ++i)
        mElementDevelopIcon[i] =
            Child<Engine::Image>(Engine::Format("CultivateLayout/ElementDevelop/Icon{0}/Image", i));
    mImg_Gift = Child<Engine::Image>("mImg_Gift");
    mDisc = Child<WheelDisc>("Wheel/Disc");
    mMany = FindOffer("Many");
    mOnce = FindOffer("Once");
    // These are read before ShowFreeDraws can move the buttons; RefreshView needs them to put the
    // buttons back for other wheels.
    mManyX = mMany.button->GetNode()->AnchoredPosition().x;
    mOnceX = mOnce.button->GetNode()->AnchoredPosition().x;
    mNextDay = Child<Countdown>("mTxt_DrawsOnce");
    // The handler reads mInfo at the time of the click, so the count belongs to the wheel that was
    // set last.
    OnClick("ManyShopBuyBtn/mBtn", [this] { CountClick(mMany, mInfo->MaxCount); });
    OnClick("OnceShopBuyBtn/mBtn", [this] { CountClick(mOnce, mInfo->MinCount); });
    Listen(ItemChanged, &QelWheelCell::RefreshView);
}

QelWheelCell::Offer QelWheelCell::FindOffer(const std::string& name)
{
    return {Child<QelShopBtn>(name + "ShopBuyBtn"), Child(name + "ShopBuyBtn/mBtn/FreeImage"),
            Child<Qel::QelUILocalization>("mTxt_Draws" + name)};
}

void QelWheelCell::SetData(const QelWheelTurnInfo& wheel, UGuiForm* form)
{
    // Just the address is kept, so the table row has to outlive its use here.
    mInfo = &wheel;
    mForm = form;
    mTxt_Name->SetKey(wheel.TitleName);
    mDisc->Show(wheel);
    const auto kind = WheelKind(wheel.UI);
    mFreeLayout->SetActive(kind == WheelKind::Free);
    mDiamondLayout->SetActive(kind == WheelKind::Diamond);
    mCultivateLayout->SetActive(kind == WheelKind::Family);

    // Members watch no videos for the free wheel.
    const auto privilege = kind == WheelKind::Free ? VipPrivilegeType::VipPrivilegeType_Chests_ADFree
                                                   : VipPrivilegeType::VipPrivilegeType_NULL;
    const QelShopService& shop = QelShopService::Instance();
    // The privilege goes to this button alone; the one for a single turn is set up without it.
    mMany.button->SetShopDataVipPrivilege(shop.GetShopData(wheel.ManyShopId), UIFormId::ShopForm,
                                          ButtonType::ButtonType_Normal, privilege);
    mOnce.button->SetShopData(shop.GetShopData(wheel.OnceShopId), UIFormId::ShopForm, ButtonType::ButtonType_Normal);
    if (const QelShopData* item = mMany.button->ShopData())
        Qel::UIUtils::ReplaceImageSpriteAsset(form, mImg_Gift, item->Info().Module, item->Info().AppIcon, true);
    if (kind == WheelKind::Family)
        ShowFamilies();
    // This comes last, because it reads mInfo and the items that the buttons have just received.
    RefreshView();
}

// Those that can be won here, the ones that the player has in grey; and once he has them all, what else there is.
void QelWheelCell::ShowFamilies()
{
    const std::vector<int> left = QelWheelService::Instance().FamiliesLeft(*mInfo);
    mTxt_Families->SetKey(left.empty() ? "Wheel_Family_Won" : "Wheel_Family_Dec");
    std::size_t count = 0;
    const auto show = [&](const std::string& atlas, const std::string& picture, bool isGray) {
        // Pictures beyond the icons of the layout are dropped: of seven families the first five
        // are shown.
        if (count == mElementDevelopIcon.size())
            return;
        Engine::Image* icon = mElementDevelopIcon[count++];
        icon->GetNode()->Parent()->SetActive(true);
        Qel::UIUtils::ReplaceImageSpriteAsset(mForm, icon, atlas, picture);
        Qel::UIUtils::SetGray(icon, isGray);
    };
    for (const WheelSector& sector : WheelSector::Of(*mInfo)) {
        const QelPropInfo* prop = QelCommonService::Instance().GetPropInfoByType(sector.kind);
        // Other prizes get a picture only when no family is left to win.
        if (left.empty() && !sector.IsFamily() && prop)
            show(prop->Module, prop->Icon, false);
        // The end isn't part of the range: first 3 and end 6 show the families 3, 4 and 5. The
        // condition also ends the loop at once for other sectors, or when all families are won.
        for (int id = sector.first; !left.empty() && sector.IsFamily() && id < sector.end; ++id) {
            // An id that is no longer in the list of those left has been won, so its picture turns
            // grey.
            if (QelElementDevelopData* family = QelElementDevelopService::Instance().GetElementDevelopData(id))
                show("Common_Icon", family->GetName(0, 0), std::ranges::count(left, id) == 0);
        }
    }
    // Icons from an earlier wheel would stay otherwise. After three pictures this hides the fourth
    // and fifth, together with their parent nodes.
    while (count < mElementDevelopIcon.size())
        mElementDevelopIcon[count++]->GetNode()->Parent()->SetActive(false);
}

// --- What a turn costs now

void QelWheelCell::RefreshView()
{
    // ItemChanged is listened to from OnCreated on, so it can come before SetData has set a wheel.
    if (!mInfo)
        return;
    const bool isFree = WheelKind(mInfo->UI) == WheelKind::Free;
    mRedPoint->SetActive(isFree && QelWheelService::Instance().CheckWheelFree());
    mMany.freeMark->SetActive(isFree);
    mOnce.freeMark->SetActive(isFree);
    mMany.caption->GetNode()->SetActive(!isFree);
    // A countdown from an earlier state must not run on; ShowFreeDraws starts it again if the
    // draws are still used up.
    mNextDay->Stop();
    if (isFree)
        return ShowFreeDraws();
    // From here on, what ShowFreeDraws may have done to this cell is undone: both buttons are
    // visible again and back in their own places.
    mMany.button->GetNode()->SetActive(true);
    mOnce.button->GetNode()->SetActive(true);
    Place(mMany, mManyX);
    Place(mOnce, mOnceX);
    mMany.caption->SetKey("Wheel_Draws", mInfo->MaxCount);
    mOnce.caption->SetKey("Wheel_Draws", mInfo->MinCount);
}

void QelWheelCell::ShowFreeDraws()
{
    const QelShopData *once = mOnce.button->ShopData(), *many = mMany.button->ShopData();
    if (!once || !many)
        return;
    const int usedOnce = once->ShopStorageData().ReceiveCount();
    // With limits of 1 and 4, the single draw used and two of the others, used is 3 and limit is
    // 5, so the caption reads 3/5.
    const int used = usedOnce + many->ShopStorageData().ReceiveCount();
    const int limit = once->Info().LimitCount + many->Info().LimitCount;
    // The first draw decides which button is seen: this one until it is used, the other one from
    // then on.
    mOnce.button->GetNode()->SetActive(usedOnce <= 0);
    mMany.button->GetNode()->SetActive(usedOnce > 0);
    // Both go to the middle, so the change of button causes no jump: places at -200 and 200 give
    // 0. The captions move along, as the one of mOnce serves both buttons here.
    for (const Offer& offer : {mOnce, mMany}) // only one of them is seen
        Place(offer, (mOnceX + mManyX) / 2);
    mOnce.caption->SetKey("", Engine::Format("{0}/{1}", used, limit));
    // With all draws used the countdown runs to one day after Days::Midnight() and then calls
    // RefreshView, which looks at the counts again.
    if (used >= limit)
        mNextDay->Run(Days::Midnight() + Days::Day, {this, &QelWheelCell::RefreshView}, TimeStyle::Hours);
}

void QelWheelCell::Place(const Offer& offer, float x)
{
    for (Engine::Node* node : {offer.button->GetNode(), offer.caption->GetNode()})
        node->SetAnchoredPosition({x, node->AnchoredPosition().y});
}

void QelWheelCell::CountClick(const Offer& offer, int draws) const
{
    const QelShopData* item = offer.button->ShopData();
    if (!item)
        return;
    const bool isFree = WheelKind(mInfo->UI) == WheelKind::Free;
    // The source depends on the kind of wheel first: a free one reports Ads for whatever isn't
    // Free, another one Diamond for whatever isn't Gold.
    const char* source = isFree ? (item->CostType() == ShopCostType::Free ? "Free" : "Ads")
                                : (item->CostType() == ShopCostType::Gold ? "Gold" : "Diamond");
    QelAnalyticsService::Instance().SendWheelDrop(std::to_string(mInfo->Id()), source,
                                                  std::to_string(isFree ? 1 : draws));
}

}
