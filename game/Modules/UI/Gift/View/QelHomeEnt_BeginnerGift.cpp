/*
 * Shows the home page's entry to the beginner pack while the service has a pack and no entry
 * beside it sells a series. Time and pack both come from the service, which is asked anew at each
 * call, so the entry keeps no state of its own about the offer.
 */
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/View/EntryTo.h"
#include "game/Modules/UI/Gift/Service/QelBeginnerService.h"
#include "game/Modules/UI/IndDay/Service/QelIndDayGiftService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/WorldCupGift/Service/QelWorldCupGiftService.h"

#include <algorithm>

namespace Lumara {

// The way back to the pack for new players. Whoever is offered series of photographs beside it isn't new any more.
class QelHomeEnt_BeginnerGift : public EntryTo<QelBeginnerService, ShelvesChanged, SingleSeriesChanged, CarouselChanged>
{
public:
    QelHomeEnt_BeginnerGift() { mTimeStyle = TimeStyle::Hours; }

    bool IsUnlock() override { return Asked().Pack() && !IsSeriesForSale(); }
    std::int64_t EndTime() override
    {
        // Without data the end time is 0.
        const BeginnerData* data = Asked().GetBeginnerData();
        return data ? data->mShowEndTime : 0;
    }

protected:
    void OnTimeOver() override { Asked().UpdataTimes(); }

    void OnClick_OpenForm() override
    {
        constexpr int ClickRow = 7; // of MainEventInfo
        SoundExtension::PlayClick();
        // The pack can be gone by the time of the tap, as the entry may have been drawn earlier.
        // Then a tip takes the place of the form, and the click is reported either way.
        if (Asked().Pack())
            UIExtension::OpenUIForm(uIFormId);
        else
            UIExtension::ShowTip("NoviceGift_Preview_Tips");
        QelCommonService::Instance().Click_Event(ClickRow);
    }

private:
    bool IsSeriesForSale() const
    {
        const auto others = GetNode()->Parent()->GetAllInChildren<QelCommonEntBase>(true);
        return std::ranges::any_of(others, [](QelCommonEntBase* other) {
            const bool isSeries =
                other->uIFormId == UIFormId::WorldCupGiftForm || other->uIFormId == UIFormId::IndDayGiftForm;
            // The form id is tested first. This entry lies under the same parent, and asking it
            // for IsUnlock would lead back here without end.
            return isSeries && other->IsUnlock();
        });
    }
};

static const Engine::RegisteredComponent<QelHomeEnt_BeginnerGift> sRegistered("QelHomeEnt_BeginnerGift");

}
