#pragma once

#include "engine/base/OrderedMap.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Model/QelSerializableList.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Extension/UIFormId.h"
#include "game/Modules/UI/Photo/Data/ChallengeMode.h"
#include "game/Modules/UI/Photo/Data/GiftSeriesEnum.h"
#include "game/Modules/UI/Photo/Data/QelPhotoModules.h"
#include "game/Modules/UI/Photo/Data/QelPhotoStorageData.h"
#include "game/Modules/UI/Photo/Data/QelVideoDownloadData.h"

#include <map>
#include <memory>
#include <typeindex>

namespace Engine {
class Component;
class Image;
}

namespace Lumara {

class QelPhotoData;
class QelPhotoGiftSeriesInfo;
class QelPhotoMainData;
class QelPhotoSeriesInfo;
class PhotoSaver;
struct QelDownloadResData;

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

// All photographs of the game, those that the player has collected, and what the home page shows of them. Photographs
// and chapters stay where they are as long as the game runs.
//
// Event Photo_EventId "Photo_Refresh_PhotoCollect" with a QelPhotoData* tells it that a photograph was won;
// "Photo_RefreshSetLike" tells everybody that one is liked or no longer.
class QelPhotoService : public Qel::QelInstance<QelPhotoService>
{
public:
    using Photos = std::vector<QelPhotoData*>;
    using Chapters = std::vector<QelPhotoMainData*>;
    using Series = std::vector<const QelPhotoSeriesInfo*>;
    using GiftSeries = std::vector<const QelPhotoGiftSeriesInfo*>;
    using Album = Qel::QelSerializableList<std::shared_ptr<QelPhotoStorageData>>; // entries stay where they are

    static constexpr const char* mPhotoAlbumStorageKey = "QelPhotoAlbumStorageKey";
    static constexpr const char* mVideoCountStorageKey = "VideoCountStorageKey";

    // --- What there is. Lists are empty and pointers none for an id that nobody uses.
    QelPhotoData* GetPhotoInfoByType_Id(QelPhotoModules photoType, int photoInfoId) const;
    template <class Row>
    const Photos& GetPhotoInfoByClass() const // all of a table: GetPhotoInfoByClass<QelPhotoInfoDaily>()
    {
        return GetPhotoInfoByClass(typeid(Row));
    }
    const Photos& GetPhotoSeriesMap(int seriesId) const; // of a series without chapters
    // The same, which from now on begins with what the player got last.
    const Photos& SortNewestFirst(int seriesId);
    const Chapters& GetPhotoMainDataBySeriesId(int seriesId) const; // of a series of the album
    const QelPhotoSeriesInfo* GetSeriesInfo(int id) const;
    const Series& GetSeriesInfos(); // those that the player sees
    bool CheckSeriesUnlock(const QelPhotoSeriesInfo& info) const;
    // By the condition in its row. Statistics hear of one that can't be answered, with the form that asked.
    static bool IsSeriesShown(const QelPhotoSeriesInfo* series, UIFormId asking);
    const GiftSeries& GetGiftListInfo(GiftSeriesEnum type) const;
    QelPhotoMainData* mGuideData = nullptr; // the chapter with which new players of this region begin
    QelPhotoData* GetGuidePhoto() const;    // its cover

    // --- The album, in the order in which it grew
    const Album& PhotoAlbumStorageDataList() const { return mPhotoAlbumStorageDataList; }
    QelPhotoStorageData* GetPhotoAlbumStorageData(int photoInfoId) const;
    // Winners call QelPhotoData::RequestCollect, which does more. `sort` 2 and 1 put it before others of this moment.
    void RequestCollect(QelPhotoModules photoType, int photoInfoId, int sort);
    void RequestLike(QelPhotoModules photoType, int photoInfoId, const std::string& eventName); // or no longer
    void ShowSpecialPhotoUnlock(const QelPhotoData& photo);                                     // was revealed
    void ExtraCollect(int seriesId);  // gives the bonus photographs of a series
    void AllCollectEnd(int seriesId); // gives its last ones, once all others are there
    void SaveData();
    // What the last level has brought, for the first who asks; none afterwards.
    QelPhotoData* TakeWon() { return std::exchange(mWon, nullptr); }

    // --- Saving to the phone's gallery. PhotoSaver says what it costs.
    void RequestDownload(int photoInfoId, Engine::Image* image);
    void RequestDownload(int photoInfoId, Engine::Component* videoPlayer);
    int GetDownloadCount(bool isImage) const;
    void SaveVideoData();
    QelVideoDownloadData VideoDownloadData;

    // --- The home page: for each series the newest photograph of the chapter that is played
    const Photos& CheckHomeShowData(); // chooses anew
    Photos TempHomeData;
    int HomeSelectPhotoIndex = -1;                                 // in TempHomeData; -1 while that is empty
    bool IsAllMainComp = false;                                    // every chapter is done
    Engine::OrderedMap<int, ChallengeMode> mChallengeModeBySeries; // NewFollow or NewChapter, for those that wait

    // --- Downloads before somebody looks. Higher priorities come first: 100 for a photograph that is about to be
    // played for, 0 for those that have time.
    void PreLoad(); // what the player will see next
    void PreLoadPhoto(const QelPhotoData* data, int priority);

    void OnInit();
    void RefreshAllData(); // after a change of the player's level

    QelPhotoService();
    ~QelPhotoService() override;
    void InitData() override;

private:
    using Downloads = std::vector<QelDownloadResData>;

    const Photos& GetPhotoInfoByClass(std::type_index row) const;
    template <class Row>
    void InitPhotos(QelPhotoModules photoType);
    void InitAlbum();
    void InitChapters();
    void InitGiftSeries();

    std::shared_ptr<QelPhotoStorageData> CreatStorageData(QelPhotoModules photoType, int id, int sort) const;
    bool IsInAlbum(const QelPhotoSeriesInfo& info, bool isB) const;

    QelPhotoData* ChooseHomePhoto(int seriesId, const Chapters& chapters);
    QelPhotoData* ChooseLastPhoto() const;

    void OnWon(QelPhotoData* photo);
    void PhotoCollectRefreshData(const QelPhotoData& data);
    static void AddDownloads(const QelPhotoData& photo, int priority, Downloads& list);
    static void PreLoadPhoto(const Chapters& chapters, Downloads& list, int priority);

    std::vector<std::unique_ptr<QelPhotoData>> mPhotos;
    std::vector<std::unique_ptr<QelPhotoMainData>> mMainChapterList;
    std::map<std::pair<QelPhotoModules, int>, QelPhotoData*> mPhotoInfoById_Type;
    std::map<std::type_index, Photos> mPhotoInfoByClass;
    std::map<int, Photos> mSeriesMap;
    Engine::OrderedMap<int, Chapters> mMainChapterData;
    std::map<GiftSeriesEnum, GiftSeries> mPhotoGiftSeriesInfo;
    Series mAPhotoSeriesInfo, mBPhotoSeriesInfo;

    std::unique_ptr<PhotoSaver> mSaver;
    QelPhotoData* mWon = nullptr;
    Album mPhotoAlbumStorageDataList;
    std::map<int, QelPhotoStorageData*> mPhotoAlbumStorageDataById;
};

}
