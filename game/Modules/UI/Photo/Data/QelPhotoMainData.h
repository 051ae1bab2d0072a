#pragma once

#include "engine/base/Ref.h"
#include "game/Modules/UI/Photo/Data/ChallengeMode.h"
#include "game/Modules/UI/Photo/Data/PhotoMainLevelData.h"

namespace Lumara {

class QelPhotoData;
class QelPhotoMainChapterInfo;

// A chapter of the album. The first photograph is its cover, which the player owns from the start; its levels win the
// others. There are two sets of photographs: which one a player sees, QelPlayerService::IsB() tells.
class QelPhotoMainData : public Engine::Object
{
public:
    using Photos = std::vector<QelPhotoData*>;

    const QelPhotoMainChapterInfo* Info = nullptr;
    Photos APhotoDataList, BPhotoDataList; // in the order of play
    Photos PhotoDataListAll;               // both
    PhotoMainLevelData mLevelDatad;

    void InitData(const QelPhotoMainChapterInfo& data);
    void SaveLevelData(int levelId);

    const Photos& GetPhotoDataList() const; // the player's set
    bool GetAb(int id) const;               // in the second set

    // --- Progress
    void RequestCollect(int photoId);
    bool IsRecorded(int photoId) const;
    void HandleLevelData(); // counts the collected ones anew
    void RefreshUnlock();   // gives the covers of a chapter that has opened, if it is in the album
    bool IsUnlock() const;
    bool LastIsUnlock() const; // the chapter before it is done, or there is none
    bool IsOpen() const;       // both, and its series is in the album
    bool ABOnceIsSame() const; // one cover is enough for both sets
    bool IsAllCollect() const;
    bool IsLastCollect() const;               // the last photograph of either set
    bool CheckIsAllCollectByHeadShow() const; // there is nothing in it for the player
    Photos GetCollectPhotoList() const;       // the cover, then as they were won
    int GetStarIndex() const;                 // for which photograph the next level is played
    ChallengeMode GetChallengeMode() const;

    // --- Its series
    QelPhotoMainData* GetLastData() const; // the chapter before it
    QelPhotoData* GetNextData() const;     // the cover of the next one, once that is open
    QelPhotoData* GetNextDataNoUnlock() const;

    // Downloads the photograph that follows after this one; -1 for the one that is played for.
    void PreLoadNextPhoto(int startIndex) const;

private:
    std::string LevelStorageKey() const;
    void Store() const;
    void AddPhotos(const std::vector<int>& ids, Photos& list);
    void RecordOwned();
    QelPhotoMainData* Neighbour(int step) const;
};

}
