#pragma once

#include "engine/base/OrderedMap.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Model/QelSerializableList.h"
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
namespace Qel {
class QelEventArgs;
}

namespace Lumara {

class QelPhotoData;
class QelPhotoGiftSeriesInfo;
class QelPhotoMainData;
class QelPhotoSeriesInfo;
struct QelDownloadResData;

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
    const Photos& GetPhotoSeriesMap(int seriesId) const;            // of a series without chapters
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

    // --- Saving to the phone's gallery. The first two do nothing yet.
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

    void OnEvent(Engine::Object* sender, Qel::QelEventArgs& e);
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

    Album mPhotoAlbumStorageDataList;
    std::map<int, QelPhotoStorageData*> mPhotoAlbumStorageDataById;
};

}
