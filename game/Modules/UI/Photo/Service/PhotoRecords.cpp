/*
 * Keeps the player's album and the count of saved videos in memory and writes both to the
 * settings. InitRecords must run first: it loads the stored data, or writes the initial state when
 * there is none. The list owns the records and gives their order, while the map finds the same
 * records by id through plain pointers, so both have to change together.
 */
#include "game/Modules/UI/Photo/Service/PhotoRecords.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Model/QelModelBase.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"

using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

constexpr std::int64_t SortStep = 2000; // milliseconds between photographs that came at the same moment

}

void PhotoRecords::InitRecords()
{
    // Without a stored value the default one is written, so the key exists from the first start
    // on.
    if (QelGameEntryBase::Setting->HasSetting(mVideoCountStorageKey))
        VideoDownloadData = QelGameEntryBase::Setting->GetObject<QelVideoDownloadData>(mVideoCountStorageKey);
    else
        SaveVideoData();
    InitAlbum();
}

void PhotoRecords::InitAlbum()
{
    for (const auto& record : QelGameEntryBase::Setting->GetObject<Album>(mPhotoAlbumStorageKey)) {
        // Null entries are dropped, and of several records with the same id only the first is
        // kept. The map's pointer stays valid because the list shares ownership of the record.
        if (record && mPhotoAlbumStorageDataById.try_emplace(record->Id, record.get()).second)
            mPhotoAlbumStorageDataList.Add(record);
    }
    if (mPhotoAlbumStorageDataList.Count() == 0)
        SaveData();
}

QelPhotoStorageData* PhotoRecords::GetPhotoAlbumStorageData(int photoInfoId) const
{
    const auto place = mPhotoAlbumStorageDataById.find(photoInfoId);
    return place == mPhotoAlbumStorageDataById.end() ? nullptr : place->second;
}

void PhotoRecords::RequestCollect(QelPhotoModules photoType, int photoInfoId, int sort)
{
    // Asking again for an owned photograph changes nothing: its first record keeps its time, like
    // and counts.
    if (GetPhotoAlbumStorageData(photoInfoId))
        return;
    const auto record = CreatStorageData(photoType, photoInfoId, sort);
    mPhotoAlbumStorageDataById[photoInfoId] = record.get();
    mPhotoAlbumStorageDataList.Add(record);
    SaveData();
    GameEntry::Analytics->UserSetData("user_getvids", mPhotoAlbumStorageDataList.Count(), true);
}

std::shared_ptr<QelPhotoStorageData> PhotoRecords::CreatStorageData(QelPhotoModules photoType, int id, int sort)
{
    // With the clock at 1,000,000, sort 2 gives 998,000, sort 1 gives 1,000,000 and any other
    // value 1,002,000, so photographs won together still have distinct times in a fixed order.
    const int place = sort == 2 ? -1 : sort == 1 ? 0 : 1;
    auto record = std::make_shared<QelPhotoStorageData>();
    record->Id = id;
    record->PhotoType = photoType;
    record->CollectTime = Qel::QelTimeUtils::CurrentTimeMillis() + place * SortStep;
    return record;
}

void PhotoRecords::SaveData()
{
    QelGameEntryBase::Setting->SetLater(mPhotoAlbumStorageKey, [album = mPhotoAlbumStorageDataList] {
        return Qel::QelModelBase::Serialization(album); // its entries are shared, so it is up to date then
    });
    QelGameEntryBase::Setting->Save();
}

int PhotoRecords::GetDownloadCount(bool isImage) const
{
    int count = 0;
    for (const auto& record : mPhotoAlbumStorageDataList)
        count += isImage ? record->DownloadPhotoImageCount : record->DownloadPhotoVideoCount;
    return count;
}

void PhotoRecords::SaveVideoData()
{
    QelGameEntryBase::Setting->SetObject(mVideoCountStorageKey, VideoDownloadData);
    QelGameEntryBase::Setting->Save();
}

}
