/*
 * Builds the game's photographs, chapters and series from the data tables once and answers lookups
 * by id, type, table or series. InitCatalogue creates each object, and mPhotos and
 * mMainChapterList own them; the other containers hold plain pointers to them or to table rows.
 * Lookups don't insert anything, and an unknown key gives a shared empty list or null. Only the
 * series lists are filled later, on first request and separately for each set, because they depend
 * on which one the player sees.
 */
#include "game/Modules/UI/Photo/Service/PhotoCatalogue.h"

#include "framework/Base/QelGameEntryBase.h"
#include "game/Model/DataTable/QelGuideGameInfo.h"
#include "game/Model/DataTable/QelPhotoGiftSeriesInfo.h"
#include "game/Model/DataTable/QelPhotoInfoActivityGift.h"
#include "game/Model/DataTable/QelPhotoInfoDaily.h"
#include "game/Model/DataTable/QelPhotoInfoLongTerm.h"
#include "game/Model/DataTable/QelPhotoInfoMain.h"
#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "kit/Tables.h"

#include <algorithm>

using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

// Gift and series lists keep addresses of these rows, so the tables have to stay where they are
// once loaded.
template <class Row>
const std::vector<Row>& Rows()
{
    return QelGameEntryBase::DataTable->All<Row>();
}

// Returns a reference, so a miss needs an empty list that outlives the call; each map type has its
// own static one.
template <class Map>
const typename Map::mapped_type& FindList(const Map& map, const typename Map::key_type& key)
{
    static const typename Map::mapped_type none;
    const auto place = map.find(key);
    return place == map.end() ? none : place->second;
}

}

// Defined here and not in the header, where the photograph and chapter types are only declared and
// unique_ptr couldn't delete them.
PhotoCatalogue::PhotoCatalogue() = default;
PhotoCatalogue::~PhotoCatalogue() = default;

// --- The start

void PhotoCatalogue::InitCatalogue()
{
    InitPhotos<QelPhotoInfoMain>(QelPhotoModules::Main);
    InitPhotos<QelPhotoInfoDaily>(QelPhotoModules::Daily);
    InitPhotos<QelPhotoInfoLongTerm>(QelPhotoModules::LongTerm);
    InitPhotos<QelPhotoInfoActivityGift>(QelPhotoModules::ActivityGift);
    InitGiftSeries();
    // Chapters come last, so every photograph can already be looked up when their InitData runs.
    InitChapters();
}

template <class Row>
void PhotoCatalogue::InitPhotos(QelPhotoModules photoType)
{
    Photos& photos = mPhotoInfoByClass[typeid(Row)];
    for (const Row& row : Rows<Row>()) {
        // The pointer stays good while mPhotos grows, since only the unique_ptr moves and not the
        // photograph.
        QelPhotoData* photo = mPhotos.emplace_back(std::make_unique<QelPhotoData>()).get();
        photo->InitData(row, photoType);
        // The type is part of the key because each table numbers its own rows: a daily photograph
        // 5 and a main photograph 5 are different entries.
        mPhotoInfoById_Type[{photoType, row.Id()}] = photo;
        photos.push_back(photo);
        // A photograph without a positive series id is still found by type and by table, but
        // belongs to no series list.
        if (photo->SeriesId() > 0)
            mSeriesMap[photo->SeriesId()].push_back(photo);
    }
}

void PhotoCatalogue::InitChapters()
{
    const int region = int(QelCommonService::InitLanguagePicTag());
    const auto& guides = Rows<QelGuideGameInfo>();
    // The first guide row for the region counts. If there is none, or its chapter isn't in the
    // table, mGuideData stays null.
    const auto guide = std::ranges::find(guides, region, &QelGuideGameInfo::SystemLanguagePic);
    for (const QelPhotoMainChapterInfo& row : Rows<QelPhotoMainChapterInfo>()) {
        QelPhotoMainData* chapter = mMainChapterList.emplace_back(std::make_unique<QelPhotoMainData>()).get();
        chapter->InitData(row);
        // Chapters keep the order of the table within their series, and callers rely on it when
        // they take front() as the first chapter.
        mMainChapterData[row.Series].push_back(chapter);
        if (guide != guides.end() && guide->PhotoMainChapterInfoId == row.Id())
            mGuideData = chapter;
    }
}

void PhotoCatalogue::InitGiftSeries()
{
    for (const QelPhotoGiftSeriesInfo& row : Rows<QelPhotoGiftSeriesInfo>())
        mPhotoGiftSeriesInfo[GiftSeriesEnum(row.ActivityBelongTo)].push_back(&row);
}

// --- Photographs

QelPhotoData* PhotoCatalogue::GetPhotoInfoByType_Id(QelPhotoModules photoType, int photoInfoId) const
{
    const auto place = mPhotoInfoById_Type.find({photoType, photoInfoId});
    return place == mPhotoInfoById_Type.end() ? nullptr : place->second;
}

const PhotoCatalogue::Photos& PhotoCatalogue::GetPhotoInfoByClass(std::type_index row) const
{
    return FindList(mPhotoInfoByClass, row);
}

const PhotoCatalogue::Photos& PhotoCatalogue::GetPhotoSeriesMap(int seriesId) const
{
    return FindList(mSeriesMap, seriesId);
}

// Sorts the stored list itself, so GetPhotoSeriesMap returns the new order too. Photographs with
// equal times keep their places.
const PhotoCatalogue::Photos& PhotoCatalogue::SortNewestFirst(int seriesId)
{
    const auto place = mSeriesMap.find(seriesId);
    if (place != mSeriesMap.end())
        std::ranges::stable_sort(place->second, std::greater(), &QelPhotoData::GetCollectTime);
    return GetPhotoSeriesMap(seriesId);
}

// --- Chapters

const PhotoCatalogue::Chapters& PhotoCatalogue::GetPhotoMainDataBySeriesId(int seriesId) const
{
    static const Chapters none;
    const Chapters* chapters = mMainChapterData.Find(seriesId);
    return chapters ? *chapters : none;
}

QelPhotoData* PhotoCatalogue::GetGuidePhoto() const
{
    return mGuideData && !mGuideData->GetPhotoDataList().empty() ? mGuideData->GetPhotoDataList().front() : nullptr;
}

// --- Series

const QelPhotoSeriesInfo* PhotoCatalogue::GetSeriesInfo(int id) const
{
    return QelGameEntryBase::DataTable->Find<QelPhotoSeriesInfo>(id);
}

// Each set's list is kept once it has entries. It must not be asked for before InitCatalogue,
// because IsInAlbum lets a series without chapters pass and the list would keep it.
const PhotoCatalogue::Series& PhotoCatalogue::GetSeriesInfos()
{
    const bool isB = QelPlayerService::Instance().IsB();
    Series& series = isB ? mBPhotoSeriesInfo : mAPhotoSeriesInfo;
    if (!series.empty())
        return series;
    for (const QelPhotoSeriesInfo& row : Rows<QelPhotoSeriesInfo>()) {
        if (IsInAlbum(row, isB))
            series.push_back(&row);
    }
    return series;
}

bool PhotoCatalogue::IsInAlbum(const QelPhotoSeriesInfo& info, bool isB) const
{
    constexpr int OnlyA = 1, OnlyB = 2, Both = 3;
    // A value of 2 is neither Both nor OnlyA, so a player of the first set doesn't get that
    // series.
    if (info.IsAbShow != Both && info.IsAbShow != (isB ? OnlyB : OnlyA))
        return false;
    const Chapters& chapters = GetPhotoMainDataBySeriesId(info.Id());
    // Only the first set has this second test: a series is left out if the list of its first
    // chapter begins with photograph id 0. An empty list doesn't exclude it.
    return isB || chapters.empty() || chapters.front()->Info->APhotoList.empty() ||
           chapters.front()->Info->APhotoList.front() != 0;
}

// A series of chapters opens with its first chapter, even if nothing is owned; any other needs at
// least one owned photograph.
bool PhotoCatalogue::CheckSeriesUnlock(const QelPhotoSeriesInfo& info) const
{
    if (info.PhotoModules == int(QelPhotoModules::Main)) {
        const Chapters& chapters = GetPhotoMainDataBySeriesId(info.Id());
        return !chapters.empty() && chapters.front()->IsUnlock();
    }
    return std::ranges::any_of(GetPhotoSeriesMap(info.Id()),
                               [](const QelPhotoData* photo) { return photo->IsCollect(); });
}

bool PhotoCatalogue::IsSeriesShown(const QelPhotoSeriesInfo* series, UIFormId asking)
{
    // A missing series counts as shown, so callers can pass on the result of a lookup without
    // testing it.
    return !series || QelCond::Holds(series->ShowCondtion, {asking});
}

const PhotoCatalogue::GiftSeries& PhotoCatalogue::GetGiftListInfo(GiftSeriesEnum type) const
{
    return FindList(mPhotoGiftSeriesInfo, type);
}

}
