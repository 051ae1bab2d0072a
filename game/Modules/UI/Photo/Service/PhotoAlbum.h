#pragma once

#include "game/Modules/UI/Photo/Data/SeriesState.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

namespace Lumara {

// How the player's photographs are laid out to be looked through: in which order series, chapters and photographs come,
// and what is said about each.
class PhotoAlbum
{
public:
    using Photos = QelPhotoService::Photos;
    using Chapters = QelPhotoService::Chapters;
    using Series = QelPhotoService::Series;

    // One photograph for each series that is played or finished.
    static Photos Pages();
    // -1 when there is none.
    static int PageOf(const Photos& pages, const QelPhotoSeriesInfo* series);

    // Open ones first, in the order in which the player came to them.
    static Series ShownSeries();
    static SeriesState StateOf(const QelPhotoSeriesInfo& series);
    static LockText LockOf(const QelPhotoSeriesInfo& series);

    // Those with photographs for this player.
    static Chapters ChaptersOf(const QelPhotoSeriesInfo& series);
    static LockText LockOf(const QelPhotoMainData& chapter);

    // All that the player owns of the series of a photograph, in the order in which they are leafed through.
    static Photos OwnedBeside(const QelPhotoData& photo);
};

}
