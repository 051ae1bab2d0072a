#pragma once

#include "framework/Model/QelSerializableList.h"
#include "game/Modules/UI/Photo/Data/QelPhotoStorageData.h"
#include "game/Modules/UI/Photo/Data/QelVideoDownloadData.h"

#include <map>
#include <memory>

namespace Lumara {

// What is stored about the player's photographs, in the order in which the album grew.
class PhotoRecords
{
public:
    using Album = Qel::QelSerializableList<std::shared_ptr<QelPhotoStorageData>>; // entries stay where they are

    static constexpr const char* mPhotoAlbumStorageKey = "QelPhotoAlbumStorageKey";
    static constexpr const char* mVideoCountStorageKey = "VideoCountStorageKey";

    const Album& PhotoAlbumStorageDataList() const { return mPhotoAlbumStorageDataList; }
    QelPhotoStorageData* GetPhotoAlbumStorageData(int photoInfoId) const; // none while the player doesn't own it
    // Winners call QelPhotoData::RequestCollect, which does more. `sort` 2 and 1 put it before others of this moment.
    void RequestCollect(QelPhotoModules photoType, int photoInfoId, int sort);
    void SaveData();

    // --- What was saved to the phone's gallery
    int GetDownloadCount(bool isImage) const;
    void SaveVideoData();
    QelVideoDownloadData VideoDownloadData;

protected:
    void InitRecords();

private:
    void InitAlbum();
    static std::shared_ptr<QelPhotoStorageData> CreatStorageData(QelPhotoModules photoType, int id, int sort);

    Album mPhotoAlbumStorageDataList;
    std::map<int, QelPhotoStorageData*> mPhotoAlbumStorageDataById;
};

}
