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
#include <optional>

namespace Lumara {

namespace {

const Engine::RegisteredComponent<WheelDisc> sRegistered("WheelDisc");

// One that can still be won; none when all were.
std::optional<int> FamilyToShow(const QelWheelTurnInfo& wheel, const WheelSector& sector)
{
    for (const int family : QelWheelService::Instance().FamiliesLeft(wheel)) {
        if (family >= sector.first && family < sector.end)
            return family;
    }
    return {};
}

std::string AmountOf(const WheelSector& sector)
{
    const int most = std::max(sector.end - 1, sector.first);
    return most == sector.first ? Engine::Format("x{0}", most) : Engine::Format("{0}–{1}", sector.first, most);
}

}

void WheelDisc::OnCreated()
{
    mPrizes = GetNode()->GetAllInChildren<QelCommonPropAndAmount>(true);
}

void WheelDisc::Show(const QelWheelTurnInfo& wheel)
{
    for (const QelCommonPropAndAmount* prize : mPrizes)
        prize->GetNode()->SetActive(false);
    for (const WheelSector& sector : WheelSector::Of(wheel)) {
        const QelPropInfo* prop = QelCommonService::Instance().GetPropInfoByType(sector.kind);
        const std::optional<int> family = sector.IsFamily() ? FamilyToShow(wheel, sector) : 0;
        if (!prop || !family || sector.place >= int(mPrizes.size()))
            continue;
        const QelRewardData most(prop->Id(), sector.end - 1, *family);
        QelCommonPropAndAmount* prize = Prize(sector.place);
        prize->GetNode()->SetScale(1);
        prize->SetRewardObj(&most, GetNode()->Name());
        prize->GetNode()->Find("mTxt_Time")->Get<Engine::Text>()->SetText(sector.IsFamily() ? "" : AmountOf(sector));
    }
}

}
