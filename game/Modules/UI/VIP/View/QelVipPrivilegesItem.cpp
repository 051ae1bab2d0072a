/*
 * Shows one privilege: InitData binds the table row with its icon and text, then RefreshData marks
 * it for the tier that is looked at.
 */
#include "game/Modules/UI/VIP/View/QelVipPrivilegesItem.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/Control/QelImageList.h"
#include "game/Model/DataTable/QelPrivilegeInfo.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelVipPrivilegesItem> sRegistered("QelVipPrivilegesItem");

void QelVipPrivilegesItem::OnCreated()
{
    mCG_Group = Child<Engine::CanvasGroup>("Group");
    mImage_Activate = Child<Qel::QelImageList>("Image_Activate");
}

void QelVipPrivilegesItem::InitData(const QelPrivilegeInfo& data)
{
    // Only the address is kept, so the row must outlive this item.
    mVipPrivilegeInfo = &data;
    Child<Engine::Image>("Group/Icon")->SetSpriteName("Common/" + data.Icon);
    Child<Qel::QelUILocalization>("Group/Text")->SetKey(data.DescId);
}

bool QelVipPrivilegesItem::RefreshData(int tier)
{
    constexpr float Missing = 0.62f; // to be read all the same
    // Tiers count from 1 but the row from 0, so tier 3 reads index 2. Without a row the privilege
    // counts as missing.
    const bool hasIt = mVipPrivilegeInfo && mVipPrivilegeInfo->GetPrivilegeAt(tier - 1) == 1;
    mCG_Group->SetAlpha(hasIt ? 1 : Missing);
    mImage_Activate->SetIndex(hasIt ? 1 : 0);
    return hasIt;
}

}
