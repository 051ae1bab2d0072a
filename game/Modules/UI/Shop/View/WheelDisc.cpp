/*
 * Fills the prize views on a wheel from the sectors of its table row. OnCreated gathers the views
 * once, and Show hides them all before it fills those whose sector has a known prop. The place of
 * a sector is the index of its view, so the order in the layout has to follow the table.
 */
#include "game/Modules/UI/Shop/View/WheelDisc.h"

#include "engine/base/Format.h"
#include "engine/text/Text.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Model/DataTable/QelWheelTurnInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/View/QelCommonPropAndAmount.h"
#include "game/Modules/UI/Shop/Data/WheelSector.h"
#include "game/Modules/UI/Shop/Service/QelWheelService.h"

#include <algorithm>

namespace Lumara {

namespace {

const Engine::RegisteredComponent<WheelDisc> sRegistered("WheelDisc");

// One that is about to be won, or still can be; 0 when the player has them all.
int FamilyToShow(const QelWheelTurnInfo& wheel, const WheelSector& sector, const QelRewardDataList& next)
{
    // What is about to be given comes first, so a family just drawn is found even when
    // FamiliesLeft no longer lists it.
    std::vector<int> families;
    for (const QelRewardData& reward : next)
        families.push_back(reward.id);
    const std::vector<int> left = QelWheelService::Instance().FamiliesLeft(wheel);
    families.insert(families.end(), left.begin(), left.end());
    const auto family = std::ranges::find_if(families, [&](int id) { return id >= sector.first && id < sector.end; });
    return family == families.end() ? 0 : *family;
}

std::string AmountOf(const WheelSector& sector)
{
    // The end is exclusive: 5 and 6 give "x5", 5 and 11 give "5–10".
    const int most = std::max(sector.end - 1, sector.first);
    return most == sector.first ? Engine::Format("x{0}", most) : Engine::Format("{0}–{1}", sector.first, most);
}

}

void WheelDisc::OnCreated()
{
    mPrizes = GetNode()->GetAllInChildren<QelCommonPropAndAmount>(true);
}

void WheelDisc::Show(const QelWheelTurnInfo& wheel, const QelRewardDataList& next)
{
    for (const QelCommonPropAndAmount* prize : mPrizes)
        prize->GetNode()->SetActive(false);
    const std::vector<WheelSector> sectors = WheelSector::Of(wheel);
    const auto usual = std::ranges::find_if_not(sectors, &WheelSector::IsFamily);
    for (WheelSector sector : sectors) {
        // The place is read before the sector may be replaced below, so the borrowed prize still
        // appears in the family's place.
        const int place = sector.place, family = sector.IsFamily() ? FamilyToShow(wheel, sector, next) : 0;
        if (sector.IsFamily() && family == 0 && usual != sectors.end())
            sector = *usual; // nobody wins a family twice
        const QelPropInfo* prop = QelCommonService::Instance().GetPropInfoByType(sector.kind);
        if (!prop || place >= int(mPrizes.size()))
            continue;
        const QelRewardData most(prop->Id(), sector.end - 1, family);
        QelCommonPropAndAmount* prize = Prize(place);
        // WheelSpin::TakeOff shrinks prizes to nothing, and the same views serve the next wheel.
        prize->GetNode()->SetScale(1);
        prize->SetRewardObj(&most, GetNode()->Name());
        prize->GetNode()->Find("mTxt_Time")->Get<Engine::Text>()->SetText(sector.IsFamily() ? "" : AmountOf(sector));
    }
}

}
