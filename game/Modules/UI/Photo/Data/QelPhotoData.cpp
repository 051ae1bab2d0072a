/*
 * Answers for one photograph by joining its table columns, the chapter it is linked to and the
 * album kept by QelPhotoService. Ownership isn't held here: IsCollect asks the album each time,
 * and the time and the like are read from the record it returns. A win enters through
 * RequestCollect, which writes the album, sends statistics and then updates the chapter. Likes and
 * downloads are passed on to the service.
 */
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"

#include "engine/base/Format.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelDownloadResourceService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

#include <algorithm>

using Engine::Format;
using Qel::ResType;

namespace Lumara {

namespace {

std::string ResourceUrl()
{
    return Qel::QelGameEntryBase::QelConfig->NetConfigs().Get("ResourceUrl");
}

}

// --- Where it belongs

int QelPhotoData::CheckSeriesId() const
{
    // Used when the row itself has no SeriesId above 0.
    return mPhotoMainData ? mPhotoMainData->Info->Series : 0;
}

const QelPhotoSeriesInfo* QelPhotoData::GetPhotoSeriesInfo() const
{
    return QelPhotoService::Instance().GetSeriesInfo(SeriesId());
}

bool QelPhotoData::GetAB() const
{
    // Photographs outside the main table count as belonging to the second set; one of the main
    // table without a chapter does not.
    return !IsMain() || (mPhotoMainData && mPhotoMainData->GetAb(mId));
}

bool QelPhotoData::IsForPlayer() const
{
    if (!IsMain())
        return true;
    // Without a chapter there is no list to look in, so the photograph goes to players of the
    // first set.
    if (!mPhotoMainData)
        return !QelPlayerService::Instance().IsB();
    // Compares addresses, which works because the chapter's lists point to the service's own
    // objects.
    return std::ranges::count(mPhotoMainData->GetPhotoDataList(), this) > 0;
}

// --- Its files

std::string QelPhotoData::GetImageUrl(bool) const
{
    return IsLocal() ? Format("Lumaras/{0}/L/{1}.jpg", FilePath(), ImageName())
                     : Format("{0}{1}/L/{2}.jpg", ResourceUrl(), FilePath(), ImageName());
}

std::string QelPhotoData::GetVideoUrl(bool isLoop) const
{
    const std::string& name = isLoop ? LoopVideoName() : CompleteVideoName();
    return IsLocal() ? Format("Lumaras/{0}/V/{1}.bytes", FilePath(), name)
                     : Format("{0}{1}/V/{2}.mp4", ResourceUrl(), FilePath(), name);
}

bool QelPhotoData::IsResExistImage(bool isBig) const
{
    // The address doubles as the key of the search, so a changed path format also changes which
    // files count as present.
    return QelDownloadResourceService::Instance().IsResExist(GetImageUrl(isBig), ResType::Image, IsLocal());
}

bool QelPhotoData::IsResExistVideo(bool isLoop) const
{
    return QelDownloadResourceService::Instance().IsResExist(GetVideoUrl(isLoop), ResType::Video, IsLocal());
}

// --- In the album

QelPhotoStorageData* QelPhotoData::IsCollect() const
{
    return QelPhotoService::Instance().GetPhotoAlbumStorageData(mId);
}

std::int64_t QelPhotoData::GetCollectTime() const
{
    const QelPhotoStorageData* record = IsCollect();
    return record ? record->CollectTime : 0;
}

bool QelPhotoData::IsLike() const
{
    const QelPhotoStorageData* record = IsCollect();
    return record && record->IsLike;
}

void QelPhotoData::RequestCollect()
{
    const Qel::QelSettingHelper::Step step(*Qel::QelGameEntryBase::Setting); // album and chapter must never disagree
    QelPhotoService::Instance().RequestCollect(PhotoType, mId, SortRank());
    // Must come before the chapter's RequestCollect: once the id is recorded there, SendCollected
    // takes the photograph for an old one and stays silent.
    SendCollected();
    if (mPhotoMainData) {
        mPhotoMainData->RequestCollect(mId);
        // Counts by what the album holds, so the album entry above has to exist already.
        mPhotoMainData->HandleLevelData();
    }
}

// Of photographs that come at the same moment, those of the first chapter lead, then those of the player's region.
int QelPhotoData::SortRank() const
{
    // The first test matters: without it, a photograph without a chapter would equal an unset
    // mGuideData and get rank 2.
    if (mPhotoMainData && mPhotoMainData == QelPhotoService::Instance().mGuideData)
        return 2;
    const QelPhotoSeriesInfo* series = GetPhotoSeriesInfo();
    // The comparison becomes the rank: 1 for the player's region, 0 for another or for no series.
    return series && series->SystemLanguagePic == int(QelCommonService::InitLanguagePicTag());
}

// Each photograph of the album counts once, and only for players who see it.
void QelPhotoData::SendCollected() const
{
    // Photographs outside the main table pass straight through; only those of the main table are
    // checked for the player's set and for an earlier record.
    if (IsMain() && (!IsForPlayer() || (mPhotoMainData && mPhotoMainData->IsRecorded(mId))))
        return;
    QelAnalyticsService::Instance().SendVidCollect(EventName());
    QelAnalyticsService::Instance().SendPhotoAct(EventName(), "collect", "");
}

void QelPhotoData::ExtraCollectHand() const
{
    QelPhotoService::Instance().ExtraCollect(SeriesId());
}

void QelPhotoData::AllCollectEnd() const
{
    QelPhotoService::Instance().AllCollectEnd(SeriesId());
}

void QelPhotoData::RequestLike() const
{
    QelPhotoService::Instance().RequestLike(PhotoType, mId, EventName());
}

void QelPhotoData::RequestDownload(Engine::Image* image) const
{
    QelPhotoService::Instance().RequestDownload(mId, image);
}

void QelPhotoData::RequestDownload(Engine::Component* videoPlayer) const
{
    QelPhotoService::Instance().RequestDownload(mId, videoPlayer);
}

}
