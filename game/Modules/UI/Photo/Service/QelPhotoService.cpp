#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCond.h"

#include "engine/draw/Image.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Factory/QelListPool.h"
#include "framework/Model/QelModelBase.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelGuideGameInfo.h"
#include "game/Model/DataTable/QelPhotoGiftSeriesInfo.h"
#include "game/Model/DataTable/QelPhotoInfoActivityGift.h"
#include "game/Model/DataTable/QelPhotoInfoDaily.h"
#include "game/Model/DataTable/QelPhotoInfoLongTerm.h"
#include "game/Model/DataTable/QelPhotoInfoMain.h"
#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelDownloadResourceService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/PhotoSaver.h"
#include "kit/Tables.h"

#include <algorithm>

using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

const RegisteredFeature sFeature({.form = UIFormId::PhotoForm,
                                  .onLevelUp = [] { QelPhotoService::Instance().RefreshAllData(); }});

const RegisteredFigures sFigures({
    {"Video_download_count", [] { return QelPhotoService::Instance().VideoDownloadData.VideoDownloadCount; }},
});

}

namespace {

constexpr int OpenChapterPriority = 10, NewChapterPriority = 0;
constexpr std::int64_t SortStep = 2000; // milliseconds between photographs that came at the same moment

template <class Row>
const std::vector<Row>& Rows()
{
    return QelGameEntryBase::DataTable->All<Row>();
}

template <class Map>
const typename Map::mapped_type& FindList(const Map& map, const typename Map::key_type& key)
{
    static const typename Map::mapped_type none;
    const auto place = map.find(key);
    return place == map.end() ? none : place->second;
}

bool IsNew(ChallengeMode mode)
{
    return mode == ChallengeMode::NewFollow || mode == ChallengeMode::NewChapter;
}

}

QelPhotoService::QelPhotoService() : mSaver(std::make_unique<PhotoSaver>()) {}
QelPhotoService::~QelPhotoService() = default;

// --- The start

void QelPhotoService::InitData()
{
    if (QelGameEntryBase::Setting->HasSetting(mVideoCountStorageKey))
        VideoDownloadData = QelGameEntryBase::Setting->GetObject<QelVideoDownloadData>(mVideoCountStorageKey);
    else
        SaveVideoData();
    InitAlbum();
    InitPhotos<QelPhotoInfoMain>(QelPhotoModules::Main);
    InitPhotos<QelPhotoInfoDaily>(QelPhotoModules::Daily);
    InitPhotos<QelPhotoInfoLongTerm>(QelPhotoModules::LongTerm);
    InitPhotos<QelPhotoInfoActivityGift>(QelPhotoModules::ActivityGift);
    InitGiftSeries();
    InitChapters();
    RefreshAllData();
    PhotoWon.Add({this, &QelPhotoService::OnWon});
    PlayerGroupChanged.Add({this, [this] { CheckHomeShowData(); }});
}

void QelPhotoService::InitAlbum()
{
    for (const auto& record : QelGameEntryBase::Setting->GetObject<Album>(mPhotoAlbumStorageKey)) {
        if (record && mPhotoAlbumStorageDataById.try_emplace(record->Id, record.get()).second)
            mPhotoAlbumStorageDataList.Add(record);
    }
    if (mPhotoAlbumStorageDataList.Count() == 0)
        SaveData();
}

template <class Row>
void QelPhotoService::InitPhotos(QelPhotoModules photoType)
{
    Photos& photos = mPhotoInfoByClass[typeid(Row)];
    for (const Row& row : Rows<Row>()) {
        QelPhotoData* photo = mPhotos.emplace_back(std::make_unique<QelPhotoData>()).get();
        photo->InitData(row, photoType);
        mPhotoInfoById_Type[{photoType, row.Id()}] = photo;
        photos.push_back(photo);
        if (photo->SeriesId() > 0)
            mSeriesMap[photo->SeriesId()].push_back(photo);
    }
}

void QelPhotoService::InitChapters()
{
    const int region = int(QelCommonService::InitLanguagePicTag());
    const auto& guides = Rows<QelGuideGameInfo>();
    const auto guide = std::ranges::find(guides, region, &QelGuideGameInfo::SystemLanguagePic);
    for (const QelPhotoMainChapterInfo& row : Rows<QelPhotoMainChapterInfo>()) {
        QelPhotoMainData* chapter = mMainChapterList.emplace_back(std::make_unique<QelPhotoMainData>()).get();
        chapter->InitData(row);
        mMainChapterData[row.Series].push_back(chapter);
        if (guide != guides.end() && guide->PhotoMainChapterInfoId == row.Id())
            mGuideData = chapter;
    }
}

void QelPhotoService::InitGiftSeries()
{
    for (const QelPhotoGiftSeriesInfo& row : Rows<QelPhotoGiftSeriesInfo>())
        mPhotoGiftSeriesInfo[GiftSeriesEnum(row.ActivityBelongTo)].push_back(&row);
}

void QelPhotoService::OnInit()
{
    CheckHomeShowData();
}

void QelPhotoService::RefreshAllData()
{
    // A player who came to the second set of contents late keeps the chapters that were done before.
    for (const auto& chapter : mMainChapterList) {
        if (chapter->IsLastCollect() && !chapter->GetPhotoDataList().empty())
            chapter->RequestCollect(chapter->GetPhotoDataList().front()->PhotoInfoId());
    }
    for (const auto& chapter : mMainChapterList)
        chapter->RefreshUnlock();
}

// --- What there is

QelPhotoData* QelPhotoService::GetPhotoInfoByType_Id(QelPhotoModules photoType, int photoInfoId) const
{
    const auto place = mPhotoInfoById_Type.find({photoType, photoInfoId});
    return place == mPhotoInfoById_Type.end() ? nullptr : place->second;
}

const QelPhotoService::Photos& QelPhotoService::GetPhotoInfoByClass(std::type_index row) const
{
    return FindList(mPhotoInfoByClass, row);
}

const QelPhotoService::Photos& QelPhotoService::GetPhotoSeriesMap(int seriesId) const
{
    return FindList(mSeriesMap, seriesId);
}

const QelPhotoService::Photos& QelPhotoService::SortNewestFirst(int seriesId)
{
    const auto place = mSeriesMap.find(seriesId);
    if (place != mSeriesMap.end())
        std::ranges::stable_sort(place->second, std::greater(), &QelPhotoData::GetCollectTime);
    return GetPhotoSeriesMap(seriesId);
}

const QelPhotoService::Chapters& QelPhotoService::GetPhotoMainDataBySeriesId(int seriesId) const
{
    static const Chapters none;
    const Chapters* chapters = mMainChapterData.Find(seriesId);
    return chapters ? *chapters : none;
}

const QelPhotoSeriesInfo* QelPhotoService::GetSeriesInfo(int id) const
{
    return QelGameEntryBase::DataTable->Find<QelPhotoSeriesInfo>(id);
}

const QelPhotoService::Series& QelPhotoService::GetSeriesInfos()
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

bool QelPhotoService::IsInAlbum(const QelPhotoSeriesInfo& info, bool isB) const
{
    constexpr int OnlyA = 1, OnlyB = 2, Both = 3;
    if (info.IsAbShow != Both && info.IsAbShow != (isB ? OnlyB : OnlyA))
        return false;
    const Chapters& chapters = GetPhotoMainDataBySeriesId(info.Id());
    return isB || chapters.empty() || chapters.front()->Info->APhotoList.empty() ||
           chapters.front()->Info->APhotoList.front() != 0;
}

bool QelPhotoService::CheckSeriesUnlock(const QelPhotoSeriesInfo& info) const
{
    if (info.PhotoModules == int(QelPhotoModules::Main)) {
        const Chapters& chapters = GetPhotoMainDataBySeriesId(info.Id());
        return !chapters.empty() && chapters.front()->IsUnlock();
    }
    return std::ranges::any_of(GetPhotoSeriesMap(info.Id()),
                               [](const QelPhotoData* photo) { return photo->IsCollect(); });
}

const QelPhotoService::GiftSeries& QelPhotoService::GetGiftListInfo(GiftSeriesEnum type) const
{
    return FindList(mPhotoGiftSeriesInfo, type);
}

QelPhotoData* QelPhotoService::GetGuidePhoto() const
{
    return mGuideData && !mGuideData->GetPhotoDataList().empty() ? mGuideData->GetPhotoDataList().front() : nullptr;
}

// --- The album

QelPhotoStorageData* QelPhotoService::GetPhotoAlbumStorageData(int photoInfoId) const
{
    const auto place = mPhotoAlbumStorageDataById.find(photoInfoId);
    return place == mPhotoAlbumStorageDataById.end() ? nullptr : place->second;
}

void QelPhotoService::RequestCollect(QelPhotoModules photoType, int photoInfoId, int sort)
{
    if (GetPhotoAlbumStorageData(photoInfoId))
        return;
    const auto record = CreatStorageData(photoType, photoInfoId, sort);
    mPhotoAlbumStorageDataById[photoInfoId] = record.get();
    mPhotoAlbumStorageDataList.Add(record);
    SaveData();
    GameEntry::Analytics->UserSetData("user_getvids", mPhotoAlbumStorageDataList.Count(), true);
}

std::shared_ptr<QelPhotoStorageData> QelPhotoService::CreatStorageData(QelPhotoModules photoType, int id,
                                                                       int sort) const
{
    const int place = sort == 2 ? -1 : sort == 1 ? 0 : 1;
    auto record = std::make_shared<QelPhotoStorageData>();
    record->Id = id;
    record->PhotoType = photoType;
    record->CollectTime = Qel::QelTimeUtils::CurrentTimeMillis() + place * SortStep;
    return record;
}

void QelPhotoService::RequestLike(QelPhotoModules, int photoInfoId, const std::string& eventName)
{
    QelPhotoStorageData* record = GetPhotoAlbumStorageData(photoInfoId);
    if (!record)
        return;
    record->IsLike = !record->IsLike;
    if (record->IsLike) {
        QelAnalyticsService::Instance().SendVidLike(eventName);
        QelAnalyticsService::Instance().SendPhotoAct(eventName, "like", "");
    }
    LikesChanged.Push(this);
    SaveData();
}

void QelPhotoService::ShowSpecialPhotoUnlock(const QelPhotoData& photo)
{
    if (QelPhotoStorageData* record = photo.IsCollect()) {
        record->IsShowUnlock = true;
        SaveData();
    }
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
    Photos missing = GetPhotoSeriesMap(seriesId);
    std::erase_if(missing, [](const QelPhotoData* photo) { return photo->IsCollect(); });
    if (std::ranges::any_of(missing, [](const QelPhotoData* photo) { return photo->AllCollect() <= 0; }))
        return;
    for (QelPhotoData* photo : missing)
        photo->RequestCollect();
}

void QelPhotoService::SaveData()
{
    QelGameEntryBase::Setting->SetString(mPhotoAlbumStorageKey,
                                         Qel::QelModelBase::Serialization(mPhotoAlbumStorageDataList));
    QelGameEntryBase::Setting->Save();
}

// --- Saving to the phone's gallery

void QelPhotoService::RequestDownload(int photoInfoId, Engine::Image* image)
{
    if (QelPhotoStorageData* record = GetPhotoAlbumStorageData(photoInfoId))
        mSaver->DownloadImage(*record, image->GetSprite());
}

void QelPhotoService::RequestDownload(int photoInfoId, Engine::Component* videoPlayer)
{
    if (QelPhotoStorageData* record = GetPhotoAlbumStorageData(photoInfoId))
        mSaver->DownloadVideo(*record, videoPlayer);
}

int QelPhotoService::GetDownloadCount(bool isImage) const
{
    int count = 0;
    for (const auto& record : mPhotoAlbumStorageDataList)
        count += isImage ? record->DownloadPhotoImageCount : record->DownloadPhotoVideoCount;
    return count;
}

void QelPhotoService::SaveVideoData()
{
    QelGameEntryBase::Setting->SetObject(mVideoCountStorageKey, VideoDownloadData);
    QelGameEntryBase::Setting->Save();
}

// --- The home page

const QelPhotoService::Photos& QelPhotoService::CheckHomeShowData()
{
    const bool isSelected = HomeSelectPhotoIndex >= 0 && HomeSelectPhotoIndex < int(TempHomeData.size());
    const QelPhotoMainData* shown =
        isSelected ? TempHomeData[std::size_t(HomeSelectPhotoIndex)]->GetPhotoMainData() : mGuideData;
    TempHomeData.clear();
    mChallengeModeBySeries.Clear();

    bool isIndexSet = false;
    for (const auto& [seriesId, chapters] : mMainChapterData) {
        QelPhotoData* photo =
            IsSeriesShown(GetSeriesInfo(seriesId), UIFormId::PhotoForm) ? ChooseHomePhoto(seriesId, chapters) : nullptr;
        if (!photo)
            continue;
        TempHomeData.push_back(photo);
        const bool isPlayable = !mChallengeModeBySeries.Has(seriesId);
        if (isPlayable && (!isIndexSet || (shown && shown->Info->Series == seriesId))) {
            HomeSelectPhotoIndex = int(TempHomeData.size()) - 1;
            isIndexSet = true;
        }
    }

    IsAllMainComp = TempHomeData.empty();
    if (QelPhotoData* last = IsAllMainComp ? ChooseLastPhoto() : nullptr)
        TempHomeData.push_back(last);
    // The list may have become shorter, and none of its chapters playable.
    HomeSelectPhotoIndex = std::min(std::max(HomeSelectPhotoIndex, 0), int(TempHomeData.size()) - 1);
    return TempHomeData;
}

bool QelPhotoService::IsSeriesShown(const QelPhotoSeriesInfo* series, UIFormId asking)
{
    return !series || QelCond::Holds(series->ShowCondtion, {asking});
}

// None when nothing of the series can be played soon.
QelPhotoData* QelPhotoService::ChooseHomePhoto(int seriesId, const Chapters& chapters)
{
    const auto isFollow = [](const auto& entry) { return entry.second == ChallengeMode::NewFollow; };
    for (const QelPhotoMainData* chapter : chapters) {
        const Photos& photos = chapter->GetPhotoDataList();
        if (chapter->IsUnlock() && !chapter->IsAllCollect()) {
            const auto newest =
                std::find_if(photos.rbegin(), photos.rend(), [](auto* photo) { return photo->IsCollect(); });
            return newest == photos.rend() ? nullptr : *newest;
        }
        const ChallengeMode mode = chapter->GetChallengeMode();
        Photos shown;
        if (mode == ChallengeMode::NewFollow && std::ranges::none_of(mChallengeModeBySeries, isFollow) &&
            !photos.empty())
            shown = {photos.front()};
        if (const QelPhotoMainData* last = chapter->GetLastData(); last && mode == ChallengeMode::NewChapter)
            shown = last->GetCollectPhotoList();
        if (!shown.empty()) {
            mChallengeModeBySeries[seriesId] = mode;
            return shown.back();
        }
    }
    return nullptr;
}

// When every chapter is done, the one that was hardest stays.
QelPhotoData* QelPhotoService::ChooseLastPhoto() const
{
    const QelPhotoMainData* strongest = nullptr;
    for (const auto& [seriesId, chapters] : mMainChapterData) {
        if (!IsSeriesShown(GetSeriesInfo(seriesId), UIFormId::PhotoForm))
            continue;
        for (const QelPhotoMainData* chapter : chapters) {
            if (!strongest || chapter->Info->Power > strongest->Info->Power)
                strongest = chapter;
        }
    }
    return strongest && !strongest->GetPhotoDataList().empty() ? strongest->GetPhotoDataList().back() : nullptr;
}

// --- Events

void QelPhotoService::OnWon(QelPhotoData* photo)
{
    if (!photo)
        return;
    const QelPhotoMainData* chapter = photo->GetPhotoMainData();
    const Photos owned = chapter ? chapter->GetCollectPhotoList() : Photos();
    mWon = owned.empty() ? photo : owned.back();
    PhotoCollectRefreshData(*photo);
    PreLoad();
}

void QelPhotoService::PhotoCollectRefreshData(const QelPhotoData& data)
{
    for (QelPhotoMainData* chapter : GetPhotoMainDataBySeriesId(data.SeriesId()))
        chapter->RefreshUnlock();
}

// --- Downloads

void QelPhotoService::PreLoad()
{
    Chapters open, coming;
    for (const auto& [seriesId, chapters] : mMainChapterData) {
        for (QelPhotoMainData* chapter : chapters) {
            const bool isNew = IsNew(chapter->GetChallengeMode());
            if (isNew || (chapter->IsUnlock() && !chapter->IsAllCollect())) {
                (isNew ? coming : open).push_back(chapter);
                break;
            }
        }
    }
    Downloads list = Qel::QelListPool<QelDownloadResData>::Spawn();
    PreLoadPhoto(open, list, OpenChapterPriority);
    PreLoadPhoto(coming, list, NewChapterPriority);
    QelDownloadResourceService::Instance().AddPreLoadRes(list);
    Qel::QelListPool<QelDownloadResData>::Despawn(std::move(list));
}

void QelPhotoService::PreLoadPhoto(const Chapters& chapters, Downloads& list, int priority)
{
    for (const QelPhotoMainData* chapter : chapters) {
        for (const QelPhotoData* photo : chapter->GetPhotoDataList())
            AddDownloads(*photo, priority, list);
    }
}

void QelPhotoService::PreLoadPhoto(const QelPhotoData* data, int priority)
{
    if (!data || !data->IsForPlayer())
        return;
    Downloads list = Qel::QelListPool<QelDownloadResData>::Spawn();
    AddDownloads(*data, priority, list);
    std::ranges::reverse(list);
    QelDownloadResourceService::Instance().AddPreLoadRes(list);
    Qel::QelListPool<QelDownloadResData>::Despawn(std::move(list));
}

void QelPhotoService::AddDownloads(const QelPhotoData& photo, int priority, Downloads& list)
{
    const auto add = [&](Qel::ResType type, const std::string& name, const std::string& url) {
        list.push_back(QelDownloadResourceService::CreatDownloadResData(type, photo.PhotoInfoId(), name, url,
                                                                        photo.GetAB(), photo.IsLocal(), priority));
    };
    if (!photo.IsResExistImage())
        add(Qel::ResType::Image, photo.ImageName(), photo.GetImageUrl());
    if (!photo.IsResExistVideo(true))
        add(Qel::ResType::Video, photo.LoopVideoName(), photo.GetVideoUrl(true));
    if (!photo.IsResExistVideo(false))
        add(Qel::ResType::Video, photo.CompleteVideoName(), photo.GetVideoUrl(false));
}

}
