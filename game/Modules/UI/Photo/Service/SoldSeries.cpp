/*
 * Answers whether a series with a show condition already belongs to the player, and updates or
 * shows the album after a purchase.
 */
#include "game/Modules/UI/Photo/Service/SoldSeries.h"

#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

namespace Lumara {

bool SoldSeries::IsOwned(int seriesId, UIFormId asking)
{
    const QelPhotoSeriesInfo* series = QelPhotoService::Instance().GetSeriesInfo(seriesId);
    // A series without a condition is never reported as owned, even if it is shown.
    return series && !series->ShowCondtion.empty() && QelPhotoService::IsSeriesShown(series, asking);
}

void SoldSeries::Open()
{
    // Unlocks first, so that the home page chooses from the refreshed chapters.
    QelPhotoService::Instance().RefreshAllData();
    QelPhotoService::Instance().CheckHomeShowData();
}

void SoldSeries::Celebrate(int seriesId)
{
    if (const QelPhotoSeriesInfo* series = QelPhotoService::Instance().GetSeriesInfo(seriesId))
        UIExtension::OpenUIForm(UIFormId::CommonRewardPhotoForm, series->ImageUrl);
}

}
