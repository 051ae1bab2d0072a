/*
 * Puts the timed offers of several services into one table, so that tests can treat them alike.
 * Each entry has a name, the longest time it may run, and a function that brings its service up to
 * date before it reads the end. Asking for the end can therefore change a service's state, and
 * even begin an offer.
 */
#include "tests/game/Modules/UI/Shop/ShownOffers.h"

#include "framework/Util/QelTimeUtils.h"
#include "game/Modules/UI/AdActivity/Service/QelAdActivityService.h"
#include "game/Modules/UI/Gift/Service/QelBeginnerService.h"
#include "game/Modules/UI/Gift/Service/QelContPurService.h"
#include "game/Modules/UI/Gift/Service/QelGoldGiftService.h"
#include "game/Modules/UI/IndDay/Service/QelIndDayGiftService.h"
#include "game/Modules/UI/Infinite/Service/QelInfiniteGiftService.h"
#include "game/Modules/UI/WorldCupGift/Service/QelWorldCupGiftService.h"

using namespace Lumara;

// Ask end() first: while there is no offer it gives 0, and this comes out far below zero. An end
// 90 minutes away gives 1.5.
double ShownOffer::HoursLeft() const
{
    return double(end() - Qel::QelTimeUtils::CurrentTimeMillis()) / double(Qel::QelTimeUtils::HourMillis);
}

std::span<const ShownOffer> ShownOffer::All()
{
    // Static, because the returned span only points at the table. The lambdas capture nothing,
    // which lets them turn into plain function pointers.
    static constexpr ShownOffer offers[] = {
        {"gold", 2,
         [] {
             QelGoldGiftService& gold = QelGoldGiftService::Instance();
             // Comes before IsRunning, which would otherwise tell of the state before this check.
             gold.CheckPopUpForm(false, true);
             return gold.IsRunning() ? gold.GoldGiftData().EndTime : 0;
         }},
        {"beginner", 72,
         [] {
             QelBeginnerService& packs = QelBeginnerService::Instance();
             packs.UpdataTimes();
             return packs.Pack() ? packs.GetBeginnerData()->mShowEndTime : 0;
         }},
        {"three days", 72,
         [] {
             QelContPurService& packs = QelContPurService::Instance();
             return packs.IsActivityOpen() ? packs.EndTime() : 0;
         }},
        {"ladder", 48,
         [] {
             QelAdActivityService& ladder = QelAdActivityService::Instance();
             return ladder.IsOpen() ? ladder.AdActivityStorageData().ActivityEndTimer : 0;
         }},
        {"single series", 48,
         [] {
             QelWorldCupGiftService::Instance().CheckUnlock();
             // Passed on without asking whether the offer runs, so the stored end itself has to be
             // 0 while there is none.
             return QelWorldCupGiftService::Instance().WorldCupGiftData().EndTimes;
         }},
        {"carousel", 72,
         [] {
             QelIndDayGiftService& series = QelIndDayGiftService::Instance();
             series.EndTimesStr(); // the first look may begin the next round
             // Asked again after the first look, so the end belongs to the round that is running
             // now; an empty text counts as no offer.
             return series.EndTimesStr().empty() ? 0 : series.IndDayGiftData().EndTimes;
         }},
        {"chain", 72,
         [] {
             QelInfiniteGiftService::Instance().CheckGiftEndTime();
             return QelInfiniteGiftService::Instance().InfiniteGiftStorage().mGiftTimesEnd;
         }},
    };
    return offers;
}
