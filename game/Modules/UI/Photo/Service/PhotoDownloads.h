#pragma once

#include "game/Modules/UI/Photo/Service/PhotoCatalogue.h"

namespace Lumara {

struct QelDownloadResData;

// Fetches photographs before somebody looks. Higher priorities come first: 100 for a photograph that is about to be
// played for, 0 for those that have time.
class PhotoDownloads
{
public:
    static void PreLoadPhoto(const QelPhotoData* data, int priority);

protected:
    // The chapters that are played, then those that open soon.
    static void PreLoadChapters(const PhotoCatalogue::ChapterMap& chaptersBySeries);

private:
    using Downloads = std::vector<QelDownloadResData>;

    static void AddDownloads(const PhotoCatalogue::Chapters& chapters, int priority, Downloads& list);
    static void AddDownloads(const QelPhotoData& photo, int priority, Downloads& list);
};

}
