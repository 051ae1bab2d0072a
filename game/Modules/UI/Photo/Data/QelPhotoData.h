#pragma once

#include "game/Modules/UI/Photo/Data/PhotoDataBase.h"
#include "game/Modules/UI/Photo/Data/QelPhotoModules.h"

namespace Engine {
class Component;
class Image;
}

namespace Lumara {

class QelPhotoMainData;
class QelPhotoSeriesInfo;
struct QelPhotoStorageData;

// A photograph: a picture, and two videos in which it moves. QelPhotoService has one for each row of the four tables,
// from its start to the end of the game, whether the player owns it or not.
class QelPhotoData : public PhotoDataBase
{
public:
    QelPhotoModules PhotoType = QelPhotoModules::None;
    bool IsMain() const { return PhotoType == QelPhotoModules::Main; }

    template <class Row>
    void InitData(const Row& row, QelPhotoModules photoType)
    {
        mId = row.Id();
        PhotoType = photoType;
        ReadColumns(Engine::RecordTypeOf<Row>(), &row);
    }

    // --- Where it belongs. Only photographs of the album have a chapter; it tells their series.
    QelPhotoMainData* GetPhotoMainData() const { return mPhotoMainData; }
    void SetPhotoMainData(QelPhotoMainData* chapter) { mPhotoMainData = chapter; }
    int SeriesId() const { return mSeriesId > 0 ? mSeriesId : CheckSeriesId(); } // 0 for none
    const QelPhotoSeriesInfo* GetPhotoSeriesInfo() const;
    bool GetAB() const;       // belongs to the second set of contents
    bool IsForPlayer() const; // belongs to the player's set; many photographs belong to both

    // --- Its files. A picture has one size only.
    std::string GetImageUrl(bool isBig = false) const;
    std::string GetVideoUrl(bool isLoop) const;
    bool IsResExistImage(bool isBig = false) const;
    bool IsResExistVideo(bool isLoop) const;
    bool AreVideosThere() const { return IsResExistVideo(true) && IsResExistVideo(false); }

    // --- In the album
    QelPhotoStorageData* IsCollect() const; // none while the player doesn't own it
    std::int64_t GetCollectTime() const;    // 0 then
    bool IsLike() const;

    void RequestCollect(); // the player has won it
    void ExtraCollectHand() const;
    void AllCollectEnd() const;
    void RequestLike() const;
    void RequestDownload(Engine::Image* image) const;
    void RequestDownload(Engine::Component* videoPlayer) const;

private:
    int CheckSeriesId() const;
    int SortRank() const;
    void SendCollected() const;

    QelPhotoMainData* mPhotoMainData = nullptr;
};

}
