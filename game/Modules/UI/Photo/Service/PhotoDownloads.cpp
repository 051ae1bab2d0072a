/*
 * Builds lists of the image and video files that photographs still lack and hands them to
 * QelDownloadResourceService. PreLoadChapters picks at most one chapter from each series and lists
 * its photographs, while PreLoadPhoto does the same for one photograph. Both end in the
 * AddDownloads overload for a single photograph, which decides file by file what to request. The
 * list comes from a shared pool and must go back to it once the service has been given its
 * contents.
 */
#include "game/Modules/UI/Photo/Service/PhotoDownloads.h"

#include "framework/Factory/QelListPool.h"
#include "game/Modules/UI/Common/Service/QelDownloadResourceService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"

#include <algorithm>

namespace Lumara {

namespace {

constexpr int OpenChapterPriority = 10, NewChapterPriority = 0;

bool IsNew(ChallengeMode mode)
{
    return mode == ChallengeMode::NewFollow || mode == ChallengeMode::NewChapter;
}

}

void PhotoDownloads::PreLoadChapters(const PhotoCatalogue::ChapterMap& chaptersBySeries)
{
    PhotoCatalogue::Chapters open, coming;
    for (const auto& [seriesId, chapters] : chaptersBySeries) {
        for (QelPhotoMainData* chapter : chapters) {
            const bool isNew = IsNew(chapter->GetChallengeMode());
            // The first chapter that fits ends the search in its series. With a finished chapter,
            // an unlocked unfinished one and a new one in that order, only the second is listed. A
            // chapter in a new mode counts as coming even if it is unlocked.
            if (isNew || (chapter->IsUnlock() && !chapter->IsAllCollect())) {
                (isNew ? coming : open).push_back(chapter);
                break;
            }
        }
    }
    Downloads list = Qel::QelListPool<QelDownloadResData>::Spawn();
    AddDownloads(open, OpenChapterPriority, list);
    AddDownloads(coming, NewChapterPriority, list);
    QelDownloadResourceService::Instance().AddPreLoadRes(list);
    Qel::QelListPool<QelDownloadResData>::Despawn(std::move(list));
}

void PhotoDownloads::AddDownloads(const PhotoCatalogue::Chapters& chapters, int priority, Downloads& list)
{
    for (const QelPhotoMainData* chapter : chapters) {
        for (const QelPhotoData* photo : chapter->GetPhotoDataList())
            AddDownloads(*photo, priority, list);
    }
}

void PhotoDownloads::PreLoadPhoto(const QelPhotoData* data, int priority)
{
    if (!data || !data->IsForPlayer())
        return;
    Downloads list = Qel::QelListPool<QelDownloadResData>::Spawn();
    AddDownloads(*data, priority, list);
    // AddDownloads appends image, loop video, complete video; reversed, the complete video leads
    // and the image comes last.
    std::ranges::reverse(list);
    QelDownloadResourceService::Instance().AddPreLoadRes(list);
    Qel::QelListPool<QelDownloadResData>::Despawn(std::move(list));
}

void PhotoDownloads::AddDownloads(const QelPhotoData& photo, int priority, Downloads& list)
{
    const auto add = [&](Qel::ResType type, const std::string& name, const std::string& url) {
        list.push_back(QelDownloadResourceService::CreatDownloadResData(type, photo.PhotoInfoId(), name, url,
                                                                        photo.GetAB(), photo.IsLocal(), priority));
    };
    // Each file is checked by itself, so a photograph with only its image present yields two
    // entries, and a complete one yields none.
    if (!photo.IsResExistImage())
        add(Qel::ResType::Image, photo.ImageName(), photo.GetImageUrl());
    if (!photo.IsResExistVideo(true))
        add(Qel::ResType::Video, photo.LoopVideoName(), photo.GetVideoUrl(true));
    if (!photo.IsResExistVideo(false))
        add(Qel::ResType::Video, photo.CompleteVideoName(), photo.GetVideoUrl(false));
}

}
