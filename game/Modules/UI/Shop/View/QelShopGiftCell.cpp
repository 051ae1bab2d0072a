/*
 * Shows a pack as a card with its name, rewards and a picture. The InitData of the base calls
 * RefreshData from within, before name, card and gift image are set here. RefreshData runs again
 * whenever the cell renews itself, while the parts taken from the table row are set only when an
 * item is given.
 */
#include "game/Modules/UI/Shop/View/QelShopGiftCell.h"

#include "engine/draw/Image.h"
#include "engine/layout/LineGroup.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/Control/QelImageList.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Model/DataTable/QelElementDevelopSeriesInfo.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/View/QelCommonPropAndAmount.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopData.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Data/ShopCellType.h"

#include <algorithm>

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelShopGiftCell> sRegistered("QelShopGiftCell");

// Positions in the image list on the cell's own node, whose order must agree.
constexpr int PackCard = 0, BeginnerCard = 1;

}

void QelShopGiftCell::OnCreated()
{
    QelShopBaseCell::OnCreated();
    mRewards = RewardRow(Child("Rewards"));
    mImg_BackList = GetNode()->Get<Qel::QelImageList>();
    mTxt_Name = Child<Qel::QelUILocalization>("mTxt_Name");
    mImg_Gift = Child("mImg_Gift");
    mFamily = Child("Family");
}

void QelShopGiftCell::InitData(QelShopData* shopData, UGuiForm* form)
{
    QelShopBaseCell::InitData(shopData, form);
    if (!shopData)
        return;
    const QelShopInfo& row = shopData->Info();
    mTxt_Name->SetKey(row.TitleName);
    // Every cell type but Beginner gets the common card.
    mImg_BackList->SetIndex(ShopCellType(row.CellType) == ShopCellType::Beginner ? BeginnerCard : PackCard);
    // Without an icon in the row the image stays as it is.
    if (!row.AppIcon.empty())
        Qel::UIUtils::ReplaceImageSpriteAsset(Owner(), mImg_Gift->Get<Engine::Image>(), row.Module, row.AppIcon, false);
}

void QelShopGiftCell::RefreshData()
{
    mRewards.ShowPack(mShopData->Info().Reward, Owner());
    // Must follow ShowPack, because it counts the rewards that are active by then.
    AlignRewards();
    ShowPicture();
}

// Two small ones stand right below the two large ones.
void QelShopGiftCell::AlignRewards()
{
    constexpr float Close = 2, Apart = 108;
    auto* more = Child<Engine::HorizontalGroup>("Rewards/More");
    const auto shown = std::ranges::count_if(more->GetNode()->Children(), &Engine::Node::IsActive);
    // The spacing depends on the active children alone: 2 of them get 108, while 1 or 3 get 2.
    more->SetSpacing(shown == 2 ? Apart : Close);
}

void QelShopGiftCell::ShowPicture()
{
    const QelElementDevelopData* family = mShopData->CreatOtherRewardData();
    // Gift image and family share the place, so exactly one of them is active. Both are set each
    // time, since the next item may be of the other kind.
    mImg_Gift->SetActive(!family);
    mFamily->SetActive(family != nullptr);
    const QelPropInfo* prop = QelCommonService::Instance().GetPropInfoByType(PropEnumType::DevelopingProps);
    if (!family || !prop)
        return;
    // One piece with the family's id as its third value, the same form in which WheelPool hands
    // out a family.
    const QelRewardData reward(prop->Id(), 1, family->Info->Id());
    Child<QelCommonPropAndAmount>("Family/PropAndAmount")->SetRewardObj(&reward, Owner(), "x", 1, false, true);
}

}
