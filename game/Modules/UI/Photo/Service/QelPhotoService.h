#pragma once

#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Photo/Service/HomePhotos.h"
#include "game/Modules/UI/Photo/Service/PhotoCatalogue.h"
#include "game/Modules/UI/Photo/Service/PhotoDownloads.h"
#include "game/Modules/UI/Photo/Service/PhotoRecords.h"

namespace Engine {
class Component;
class Image;
}

namespace Lumara {

class PhotoSaver;

// Told by whoever gives one to the player.
inline constexpr Qel::News<QelPhotoData*> PhotoWon{Photo_EventId, "Photo_Refresh_PhotoCollect"};
// One is liked, or no longer.
inline constexpr Qel::News<> LikesChanged{Photo_EventId, "Photo_RefreshSetLike"};
// A picture, or the videos, lie in the phone's gallery now.
inline constexpr Qel::News<> PhotoSaved{Photo_EventId, "Photo_RefreshSetDownload"};
// A carousel shows the photograph with this index in its list.
inline constexpr Qel::News<int> PhotoShown{Photo_EventId, "Photo_Refresh_SelectPhoto"};
// The home page is to show the one that HomeSelectPhotoIndex names.
inline constexpr Qel::News<> HomePhotoChosen{Home_EventId, "Home_Refresh_SelectPhoto"};
// Something covers the photographs, or no longer: their Play buttons hide, and the bar with the tabs.
inline constexpr Qel::News<bool> PlayButtonsShown{Home_EventId, "Home_RefreshSelectPhoto_PlayBtn"};
inline constexpr Qel::News<bool> TabsHidden{Photo_EventId, "Photo_RefreshListView"};

// Everybody's way to the photographs, and what happens to them: they are won, liked and saved. What there is, what is
// stored about it, what the home page shows and what is fetched ahead, its bases know.
class QelPhotoService : public Qel::QelInstance<QelPhotoService>,
                        public PhotoCatalogue,
                        public PhotoRecords,
                        public HomePhotos,
                        public PhotoDownloads
{
public:
    void OnInit();
    void RefreshAllData(); // after a change of the player's level

    // --- Won
    void ExtraCollect(int seriesId);  // gives the bonus photographs of a series
    void AllCollectEnd(int seriesId); // gives its last ones, once all others are there
    // What the last level has brought, for the first who asks; none afterwards.
    QelPhotoData* TakeWon() { return std::exchange(mWon, nullptr); }
    void ShowSpecialPhotoUnlock(const QelPhotoData& photo); // was revealed

    void RequestLike(QelPhotoModules photoType, int photoInfoId, const std::string& eventName); // or no longer

    // --- Saving to the phone's gallery. PhotoSaver says what it costs.
    void RequestDownload(int photoInfoId, Engine::Image* image);
    void RequestDownload(int photoInfoId, Engine::Component* videoPlayer);

    void PreLoad() { PreLoadChapters(ChaptersBySeries()); } // what the player will see next

    QelPhotoService();
    ~QelPhotoService() override;
    void InitData() override;

private:
    void RestoreLevel();
    void OnWon(QelPhotoData* photo);
    void PhotoCollectRefreshData(const QelPhotoData& data);

    std::unique_ptr<PhotoSaver> mSaver;
    QelPhotoData* mWon = nullptr;
};

}
