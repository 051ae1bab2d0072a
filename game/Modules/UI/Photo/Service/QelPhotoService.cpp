/*
 * Joins catalogue, records, home page and downloads into one service and handles what happens to
 * photographs. InitData loads the records and the catalogue, corrects the level, refreshes the
 * unlocks and only then listens for news. A win arrives through PhotoWon: it is remembered for
 * TakeWon, the series' unlocks are refreshed and the next chapters are fetched ahead. Likes change
 * the stored record directly, while downloads are passed to PhotoSaver.
 */
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

#include "engine/draw/Image.h"
#include "game/Component/PlatformComponent.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/PhotoSaver.h"

#include <algorithm>

namespace Lumara {

namespace {

const RegisteredFeature sFeature({.form = UIFormId::PhotoForm,
                                  .onLevelUp = [] { QelPhotoService::Instance().RefreshAllData(); }});

const RegisteredFigures sFigures({
    {"Video_download_count", [] { return QelPhotoService::Instance().VideoDownloadData.VideoDownloadCount; }},
});

}

// HomePhotos receives the catalogue part of this same object. That part is already constructed,
// because PhotoCatalogue stands before HomePhotos in the list of bases.
QelPhotoService::QelPhotoService()
    : HomePhotos(static_cast<const PhotoCatalogue&>(*this)), mSaver(std::make_unique<PhotoSaver>())
{
}

// Defined here because the header only declares PhotoSaver, and unique_ptr needs the complete type
// to delete it.
QelPhotoService::~QelPhotoService() = default;

void QelPhotoService::InitData()
{
    InitRecords();
    InitCatalogue();
    // Needs the catalogue's chapters, and comes before the refresh so that unlocks are worked out
    // with the corrected level.
    RestoreLevel();
    RefreshAllData();
    PhotoWon.Add({this, &QelPhotoService::OnWon});
    PlayerGroupChanged.Add({this, [this] { CheckHomeShowData(); }});
}

// Each chapter that is done has brought a level. After the player's record was damaged, all places that are open at the
// level it tells may be done, and there would be nothing left to play.
void QelPhotoService::RestoreLevel()
{
    const auto isDone = [](const auto& chapter) {
        // A chapter without photographs never counts as done, whatever IsAllCollect says about it.
        return !chapter->GetPhotoDataList().empty() && chapter->IsAllCollect();
    };
    // Levels start at 1, so three finished chapters ask for level 4.
    QelPlayerService::Instance().ReachLevel(1 + int(std::ranges::count_if(AllChapters(), isDone)));
}

void QelPhotoService::OnInit()
{
    CheckHomeShowData();
}

void QelPhotoService::RefreshAllData()
{
    // A player who came to the second set of contents late keeps the chapters that were done before.
    for (const auto& chapter : AllChapters()) {
        if (chapter->IsLastCollect() && !chapter->GetPhotoDataList().empty())
            chapter->RequestCollect(chapter->GetPhotoDataList().front()->PhotoInfoId());
    }
    // A second pass, so that each unlock is worked out after all the collecting above is finished.
    for (const auto& chapter : AllChapters())
        chapter->RefreshUnlock();
}

void QelPhotoService::OnWon(QelPhotoData* photo)
{
    if (!photo)
        return;
    const QelPhotoMainData* chapter = photo->GetPhotoMainData();
    const Photos owned = chapter ? chapter->GetCollectPhotoList() : Photos();
    // Takes the last entry of the chapter's collected photographs, or the reported one if there is
    // no chapter or nothing in it is collected. A further win before TakeWon replaces it.
    mWon = owned.empty() ? photo : owned.back();
    PhotoCollectRefreshData(*photo);
    // Comes after the refresh, as the choice of chapters depends on what is unlocked.
    PreLoad();
}

void QelPhotoService::PhotoCollectRefreshData(const QelPhotoData& data)
{
    for (QelPhotoMainData* chapter : GetPhotoMainDataBySeriesId(data.SeriesId()))
        chapter->RefreshUnlock();
}

void QelPhotoService::ExtraCollect(int seriesId)
{
    for (QelPhotoData* photo : GetPhotoSeriesMap(seriesId)) {
        if (photo->ExtraCollect() > 0 && !photo->IsCollect())
            photo->RequestCollect();
    }
}

void QelPhotoService::AllCollectEnd(int seriesId)
{
    // A copy, so that removing the owned ones leaves the catalogue's list alone.
    Photos missing = GetPhotoSeriesMap(seriesId);
    std::erase_if(missing, [](const QelPhotoData* photo) { return photo->IsCollect(); });
    // All or nothing: if one missing photograph has AllCollect 1 and another 0, neither is given.
    // Once the second is owned, the next call gives the first.
    if (std::ranges::any_of(missing, [](const QelPhotoData* photo) { return photo->AllCollect() <= 0; }))
        return;
    for (QelPhotoData* photo : missing)
        photo->RequestCollect();
}

void QelPhotoService::ShowSpecialPhotoUnlock(const QelPhotoData& photo)
{
    // IsCollect returns the album record itself, or null while the photograph isn't owned.
    if (QelPhotoStorageData* record = photo.IsCollect()) {
        record->IsShowUnlock = true;
        SaveData();
    }
}

void QelPhotoService::RequestLike(QelPhotoModules, int photoInfoId, const std::string& eventName)
{
    QelPhotoStorageData* record = GetPhotoAlbumStorageData(photoInfoId);
    if (!record)
        return;
    record->IsLike = !record->IsLike;
    // Only a new like is reported to analytics; taking one back is just announced and saved.
    if (record->IsLike) {
        QelAnalyticsService::Instance().SendVidLike(eventName);
        QelAnalyticsService::Instance().SendPhotoAct(eventName, "like", "");
    }
    LikesChanged.Push(this);
    SaveData();
}

void QelPhotoService::RequestDownload(int photoInfoId, Engine::Image* image)
{
    // Unowned photographs have no record, so the request ends here. The sprite is taken now,
    // before the saver starts waiting, so a later change of the image doesn't matter.
    if (QelPhotoStorageData* record = GetPhotoAlbumStorageData(photoInfoId))
        mSaver->DownloadImage(*record, image->GetSprite());
}

void QelPhotoService::RequestDownload(int photoInfoId, Engine::Component* videoPlayer)
{
    if (QelPhotoStorageData* record = GetPhotoAlbumStorageData(photoInfoId))
        mSaver->DownloadVideo(*record, videoPlayer);
}

}
