#pragma once

#include "engine/base/OrderedMap.h"
#include "game/Extension/UIFormId.h"
#include "game/Modules/UI/Photo/Data/GiftSeriesEnum.h"
#include "game/Modules/UI/Photo/Data/QelPhotoModules.h"

#include <map>
#include <memory>
#include <typeindex>
#include <vector>

namespace Lumara {

class QelPhotoData;
class QelPhotoGiftSeriesInfo;
class QelPhotoMainData;
class QelPhotoSeriesInfo;

// All photographs of the game, and the chapters and series to which they belong, whoever owns them. They stay where
// they are as long as the game runs. Lists are empty and pointers none for an id that nobody uses.
class PhotoCatalogue
{
public:
    using Photos = std::vector<QelPhotoData*>;
    using Chapters = std::vector<QelPhotoMainData*>;
    using ChapterMap = Engine::OrderedMap<int, Chapters>;
    using Series = std::vector<const QelPhotoSeriesInfo*>;
    using GiftSeries = std::vector<const QelPhotoGiftSeriesInfo*>;

    // --- Photographs
    QelPhotoData* GetPhotoInfoByType_Id(QelPhotoModules photoType, int photoInfoId) const;
    template <class Row>
    const Photos& GetPhotoInfoByClass() const // all of a table: GetPhotoInfoByClass<QelPhotoInfoDaily>()
    {
        return GetPhotoInfoByClass(typeid(Row));
    }
    const Photos& GetPhotoSeriesMap(int seriesId) const; // of a series without chapters
    // The same, which from now on begins with what the player got last.
    const Photos& SortNewestFirst(int seriesId);

    // --- Chapters
    const Chapters& GetPhotoMainDataBySeriesId(int seriesId) const; // of a series of the album
    const ChapterMap& ChaptersBySeries() const { return mMainChapterData; }
    // Those of all series, in the order of their table.
    const std::vector<std::unique_ptr<QelPhotoMainData>>& AllChapters() const { return mMainChapterList; }
    QelPhotoMainData* mGuideData = nullptr; // the one with which new players of this region begin
    QelPhotoData* GetGuidePhoto() const;    // its cover

    // --- Series
    const QelPhotoSeriesInfo* GetSeriesInfo(int id) const;
    const Series& GetSeriesInfos(); // those that the player sees
    bool CheckSeriesUnlock(const QelPhotoSeriesInfo& info) const;
    // By the condition in its row. Statistics hear of one that can't be answered, with the form that asked.
    static bool IsSeriesShown(const QelPhotoSeriesInfo* series, UIFormId asking);
    const GiftSeries& GetGiftListInfo(GiftSeriesEnum type) const;

protected:
    PhotoCatalogue();
    ~PhotoCatalogue();
    void InitCatalogue();

private:
    const Photos& GetPhotoInfoByClass(std::type_index row) const;
    template <class Row>
    void InitPhotos(QelPhotoModules photoType);
    void InitChapters();
    void InitGiftSeries();
    bool IsInAlbum(const QelPhotoSeriesInfo& info, bool isB) const;

    std::vector<std::unique_ptr<QelPhotoData>> mPhotos;
    std::map<std::pair<QelPhotoModules, int>, QelPhotoData*> mPhotoInfoById_Type;
    std::map<std::type_index, Photos> mPhotoInfoByClass;
    std::map<int, Photos> mSeriesMap;
    std::vector<std::unique_ptr<QelPhotoMainData>> mMainChapterList;
    ChapterMap mMainChapterData;
    std::map<GiftSeriesEnum, GiftSeries> mPhotoGiftSeriesInfo;
    Series mAPhotoSeriesInfo, mBPhotoSeriesInfo;
};

}
