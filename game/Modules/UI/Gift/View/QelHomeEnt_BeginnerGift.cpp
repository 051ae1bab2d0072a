#include "game/Modules/UI/Gift/View/QelHomeEnt_BeginnerGift.h"

#include "engine/scene/Node.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Gift/Service/QelBeginnerService.h"
#include "game/Modules/UI/IndDay/Service/QelIndDayGiftService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/WorldCupGift/Service/QelWorldCupGiftService.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<QelHomeEnt_BeginnerGift> sRegistered("QelHomeEnt_BeginnerGift");

void QelHomeEnt_BeginnerGift::OnCreated()
{
    QelCommonEntBase::OnCreated();
    mTimeStyle = TimeStyle::Hours;
    Listen(ShelvesChanged, &QelHomeEnt_BeginnerGift::ShowBtn);
    Listen(SingleSeriesChanged, &QelHomeEnt_BeginnerGift::ShowBtn);
    Listen(CarouselChanged, &QelHomeEnt_BeginnerGift::ShowBtn);
}

bool QelHomeEnt_BeginnerGift::IsUnlock()
{
    return QelBeginnerService::Instance().Pack() && !IsSeriesForSale();
}

bool QelHomeEnt_BeginnerGift::IsSeriesForSale() const
{
    const auto others = GetNode()->Parent()->GetAllInChildren<QelCommonEntBase>(true);
    return std::ranges::any_of(others, [](QelCommonEntBase* other) {
        const bool isSeries =
            other->uIFormId == UIFormId::WorldCupGiftForm || other->uIFormId == UIFormId::IndDayGiftForm;
        return isSeries && other->IsUnlock();
    });
}

std::int64_t QelHomeEnt_BeginnerGift::EndTime()
{
    const BeginnerData* data = QelBeginnerService::Instance().GetBeginnerData();
    return data ? data->mShowEndTime : 0;
}

void QelHomeEnt_BeginnerGift::OnTimeOver()
{
    QelBeginnerService::Instance().UpdataTimes();
    ShowBtn();
}

void QelHomeEnt_BeginnerGift::OnClick_OpenForm()
{
    constexpr int ClickRow = 7; // of MainEventInfo
    SoundExtension::PlayClick();
    if (QelBeginnerService::Instance().Pack())
        UIExtension::OpenUIForm(uIFormId);
    else
        UIExtension::ShowTip("NoviceGift_Preview_Tips");
    QelCommonService::Instance().Click_Event(ClickRow);
}

}
