/*
 * Keeps a chapter's two lists of photographs, A and B, and the player's progress in them. The
 * album tells what is owned; the chapter's stored record repeats the ids in the order they came
 * and adds a level and a count. InitData loads that record, fills the lists and then completes the
 * record from the album. Afterwards IsB picks the list for questions about the player's own set,
 * while the neighbours in the series help to decide whether the chapter is open.
 */
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"

#include "engine/base/Format.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Util/QelDebug.h"
#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Model/DataTable/QelUnlockInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

#include <algorithm>

using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

constexpr int NextPhotoPriority = 10;

bool IsCollected(const QelPhotoData* photo)
{
    return photo->IsCollect() != nullptr;
}

int CountCollected(const QelPhotoMainData::Photos& photos) // from the first up to a gap
{
    // Owned, owned, missing, owned gives 2: what lies behind the gap doesn't count.
    return int(std::ranges::find_if_not(photos, IsCollected) - photos.begin());
}

// The last one when there is none to win any more.
int FirstToWin(const QelPhotoMainData::Photos& photos)
{
    // With four photographs, two owned up to the gap give 2, and all four give 3. An empty list
    // gives -1, so callers check for that first.
    return std::min(CountCollected(photos), int(photos.size()) - 1);
}

int FirstOf(const std::vector<int>& ids)
{
    // An empty column reads like the 0 that stands for no photograph.
    return ids.empty() ? 0 : ids.front();
}

void RemoveFirst(std::vector<int>& ids, const QelPhotoMainData::Photos& photos)
{
    if (photos.empty())
        return;
    // A cover shared by both sets is gone after the first call, and the second then changes
    // nothing.
    const auto place = std::ranges::find(ids, photos.front()->PhotoInfoId());
    if (place != ids.end())
        ids.erase(place);
}

}

// --- The start

void QelPhotoMainData::InitData(const QelPhotoMainChapterInfo& data)
{
    // Comes first because the storage key is made from the Id in Info.
    Info = &data;
    if (QelGameEntryBase::Setting->HasSetting(LevelStorageKey()))
        mLevelDatad = QelGameEntryBase::Setting->GetObject<PhotoMainLevelData>(LevelStorageKey());
    else
        SaveLevelData(-1);
    AddPhotos(Info->APhotoList, APhotoDataList);
    AddPhotos(Info->BPhotoList, BPhotoDataList);
    // Needs the filled lists and the links to the chapter that AddPhotos sets.
    RecordOwned();
}

void QelPhotoMainData::AddPhotos(const std::vector<int>& ids, Photos& list)
{
    for (const int id : ids) {
        if (id <= 0) // the chapter isn't for this set
            continue;
        QelPhotoData* photo = QelPhotoService::Instance().GetPhotoInfoByType_Id(QelPhotoModules::Main, id);
        // An unknown id is reported and left out, so a place in the list can differ from the place
        // in the table's column.
        if (!photo) {
            Qel::QelDebug::Error(
                Engine::Format("chapter {0} names photograph {1}, which isn't in PhotoInfoMain", Info->Id(), id));
            continue;
        }
        // The first chapter to name a photograph keeps it. One that is in both sets is linked once
        // but stands twice in PhotoDataListAll.
        if (!photo->GetPhotoMainData())
            photo->SetPhotoMainData(this);
        list.push_back(photo);
        PhotoDataListAll.push_back(photo);
    }
}

// When the chapter's own record was damaged, the album still knows. Without it the chapter would wait for ever for a
// photograph that the player has.
void QelPhotoMainData::RecordOwned()
{
    for (const QelPhotoData* photo : PhotoDataListAll) {
        // Photographs linked to another chapter are left to that one. Ids added here follow the
        // order of the lists, A before B, as the order in which they came isn't known.
        if (photo->GetPhotoMainData() == this && IsCollected(photo))
            RequestCollect(photo->PhotoInfoId());
    }
}

std::string QelPhotoMainData::LevelStorageKey() const
{
    return "MainLevel" + std::to_string(Info->Id());
}

void QelPhotoMainData::Store() const
{
    QelGameEntryBase::Setting->SetObject(LevelStorageKey(), mLevelDatad);
}

void QelPhotoMainData::SaveLevelData(int levelId)
{
    mLevelDatad.LevelId = levelId;
    Store();
}

const QelPhotoMainData::Photos& QelPhotoMainData::GetPhotoDataList() const
{
    return QelPlayerService::Instance().IsB() ? BPhotoDataList : APhotoDataList;
}

bool QelPhotoMainData::GetAb(int id) const
{
    return std::ranges::count(BPhotoDataList, id, &QelPhotoData::PhotoInfoId) > 0;
}

// --- Progress

bool QelPhotoMainData::IsRecorded(int photoId) const
{
    return std::ranges::count(mLevelDatad.CollectPhotoIds, photoId) > 0;
}

void QelPhotoMainData::RequestCollect(int photoId)
{
    // Keeps each id single, which IsAllCollect needs because it compares numbers.
    if (IsRecorded(photoId))
        return;
    mLevelDatad.CollectPhotoIds.push_back(photoId);
    Store();
}

void QelPhotoMainData::HandleLevelData()
{
    const Photos& photos = GetPhotoDataList();
    // Once the count has reached the size of the player's set it is no longer recomputed.
    if (mLevelDatad.CollectPhotoCount >= int(photos.size()))
        return;
    const int count = CountCollected(photos);
    if (count == mLevelDatad.CollectPhotoCount)
        return;
    mLevelDatad.CollectPhotoCount = count;
    Store();
}

void QelPhotoMainData::RefreshUnlock()
{
    if (!IsOpen())
        return;
    // Both covers are given, whichever set the player has, which is why IsAllCollect may expect
    // one id more than his set holds.
    for (const Photos* photos : {&APhotoDataList, &BPhotoDataList}) {
        if (!photos->empty())
            photos->front()->RequestCollect();
    }
}

bool QelPhotoMainData::IsUnlock() const
{
    // An UnlockId of -1 never unlocks by itself; a recorded photograph does, and it also keeps a
    // chapter unlocked whatever the unlock rule says.
    return (Info->UnlockId != -1 && QelCommonUnlockService::Instance().IsUnlock(Info->UnlockId)) ||
           !mLevelDatad.CollectPhotoIds.empty();
}

bool QelPhotoMainData::LastIsUnlock() const
{
    const QelPhotoMainData* last = GetLastData();
    // The first chapter of a series has none before it and passes.
    return !last || (last->IsUnlock() && last->IsAllCollect());
}

bool QelPhotoMainData::IsOpen() const
{
    const QelPhotoSeriesInfo* series = QelPhotoService::Instance().GetSeriesInfo(Info->Series);
    return IsUnlock() && LastIsUnlock() && QelPhotoService::IsSeriesShown(series, UIFormId::PhotoForm);
}

bool QelPhotoMainData::ABOnceIsSame() const
{
    const int a = FirstOf(Info->APhotoList), b = FirstOf(Info->BPhotoList);
    // A set without a cover counts as the same, since there is no second cover to record.
    return a == 0 || b == 0 || a == b;
}

bool QelPhotoMainData::IsAllCollect() const
{
    const std::size_t otherCovers = ABOnceIsSame() ? 0 : 1; // recorded as well
    // With five photographs in the player's set, a shared cover asks for 5 ids and two different
    // covers for 6.
    return mLevelDatad.CollectPhotoIds.size() >= GetPhotoDataList().size() + otherCovers;
}

bool QelPhotoMainData::IsLastCollect() const
{
    // Asks the album about the end of either set, not just the player's own.
    const auto isLastCollected = [](const Photos& photos) { return !photos.empty() && IsCollected(photos.back()); };
    return isLastCollected(APhotoDataList) || isLastCollected(BPhotoDataList);
}

bool QelPhotoMainData::CheckIsAllCollectByHeadShow() const
{
    return !QelPlayerService::Instance().IsB() && FirstOf(Info->APhotoList) == 0;
}

QelPhotoMainData::Photos QelPhotoMainData::GetCollectPhotoList() const
{
    const Photos& photos = GetPhotoDataList();
    if (photos.empty() || !IsUnlock() || !LastIsUnlock())
        return {};
    // A copy, so that taking out the covers leaves the stored record whole.
    std::vector<int> ids = mLevelDatad.CollectPhotoIds;
    RemoveFirst(ids, APhotoDataList);
    RemoveFirst(ids, BPhotoDataList);
    // The cover of the player's set leads and the other set's is dropped. With A 10, 11, B 20, 11
    // and the record 10, 20, 11, only 11 is left in ids, and a player of set A gets 10, 11.
    Photos collected = {photos.front()};
    for (const int id : ids) {
        const auto photo = std::ranges::find(PhotoDataListAll, id, &QelPhotoData::PhotoInfoId);
        // A recorded id that is in neither list any more is passed over.
        if (photo != PhotoDataListAll.end())
            collected.push_back(*photo);
    }
    return collected;
}

int QelPhotoMainData::GetStarIndex() const
{
    if (IsAllCollect())
        return 1;
    const int b = BPhotoDataList.empty() ? 1 : FirstToWin(BPhotoDataList);
    // Progress in B decides from index 2 on, whichever set the player has; below that A does, if
    // it has photographs. B at 3 gives 3; B at 1 and A at 2 give 2.
    return b >= 2 || APhotoDataList.empty() ? b : FirstToWin(APhotoDataList);
}

ChallengeMode QelPhotoMainData::GetChallengeMode() const
{
    const QelCommonUnlockService& unlocks = QelCommonUnlockService::Instance();
    const auto& chapters = QelPhotoService::Instance().GetPhotoMainDataBySeriesId(Info->Series);
    const int firstId = chapters.empty() ? -1 : chapters.front()->Info->UnlockId;
    if (const QelUnlockInfo* first = unlocks.GetUnlockInfo(firstId)) {
        // Exactly one level short: if the first chapter opens at 12, a player at 11 gets
        // NewFollow, while at 10 he goes on to the tests below.
        if (first->Level - QelPlayerService::Instance().GetLevel() == 1)
            return ChallengeMode::NewFollow;
        if (unlocks.IsUnlock(firstId) && unlocks.GetUnlockInfo(Info->UnlockId) && !unlocks.IsUnlock(Info->UnlockId) &&
            !GetPhotoDataList().empty() && mLevelDatad.CollectPhotoIds.empty())
            return ChallengeMode::NewChapter;
    }

    // The thresholds grow with the chapter's Power. If it were 200 and the factors 1.5 and 0.5,
    // Simple would begin at 300 and Medium at 100, with Hard below.
    const auto demand = [this](const char* key) {
        return QelCommonService::Instance().GetCommonValue(key).ToFloat() * float(Info->Power);
    };
    const float power = QelPlayerService::Instance().GetPropByFloat(PropEnumType::Power);
    if (power >= demand("Simple_Float"))
        return ChallengeMode::Simple;
    return power >= demand("Hard_Float") ? ChallengeMode::Medium : ChallengeMode::Hard;
}

// --- Its series

QelPhotoMainData* QelPhotoMainData::Neighbour(int step) const
{
    const auto& chapters = QelPhotoService::Instance().GetPhotoMainDataBySeriesId(Info->Series);
    const auto place = std::ranges::find(chapters, this);
    if (place == chapters.end())
        return nullptr;
    // A step of -1 from the first chapter wraps to a huge unsigned number, so the one comparison
    // below catches both ends of the series.
    const auto index = std::size_t(place - chapters.begin() + step);
    return index < chapters.size() ? chapters[index] : nullptr;
}

QelPhotoMainData* QelPhotoMainData::GetLastData() const
{
    return Neighbour(-1);
}

QelPhotoData* QelPhotoMainData::GetNextDataNoUnlock() const
{
    const QelPhotoMainData* next = Neighbour(1);
    // Answers the next chapter's cover even while that chapter is locked; GetNextData adds the
    // test for that.
    return next && !next->GetPhotoDataList().empty() ? next->GetPhotoDataList().front() : nullptr;
}

QelPhotoData* QelPhotoMainData::GetNextData() const
{
    const QelPhotoMainData* next = Neighbour(1);
    return next && next->IsUnlock() ? GetNextDataNoUnlock() : nullptr;
}

void QelPhotoMainData::PreLoadNextPhoto(int startIndex) const
{
    // A startIndex of -1 stands for the current place from GetStarIndex. From place 1 the
    // photograph at 2 is loaded; from the last place none is.
    const auto next = std::size_t((startIndex == -1 ? GetStarIndex() : startIndex) + 1);
    if (next < GetPhotoDataList().size())
        QelPhotoService::Instance().PreLoadPhoto(GetPhotoDataList()[next], NextPhotoPriority);
}

}
