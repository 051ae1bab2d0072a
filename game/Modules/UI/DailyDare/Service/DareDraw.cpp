/*
 * Draws a photograph for a day and the boards for a battle. Nothing is remembered between draws:
 * the photographs are sorted anew against the week as it is passed in, so one that was drawn must
 * be stored in the week before the next is drawn, or both days may get the same. Asking whether a
 * new one is left uses the same sorting, so the answer fits the draw.
 */
#include "game/Modules/UI/DailyDare/Service/DareDraw.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/Util/QelMath.h"
#include "game/Model/DataTable/QelDailyDareInfo.h"
#include "game/Model/DataTable/QelMapLevelInfo.h"
#include "game/Model/DataTable/QelPhotoInfoDaily.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/DailyDare/Data/QelGameDailyStorageData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "kit/Tables.h"

#include <algorithm>

namespace Lumara {

namespace {

struct Choice
{
    // Each list contains the next one: what is new is also free, and what is free is also in all.
    std::vector<int> all, free, isNew; // free ones belong to no day of the week
};

Choice ChoiceFor(const QelGameDailyStorageData& week)
{
    Choice choice;
    for (const QelPhotoData* photo : QelPhotoService::Instance().GetPhotoInfoByClass<QelPhotoInfoDaily>()) {
        const int id = photo->PhotoInfoId();
        const bool isFree = std::ranges::count(week.List, id, &QelDailyDareStorageItem::PhotoId) == 0;
        choice.all.push_back(id);
        if (isFree)
            choice.free.push_back(id);
        if (isFree && !photo->IsCollect())
            choice.isNew.push_back(id);
    }
    return choice;
}

}

int DareDraw::RandomPhotoDataID(const QelGameDailyStorageData& week)
{
    const auto [all, free, isNew] = ChoiceFor(week);
    // The narrowest list that isn't empty is drawn from, so a photograph of this week can return
    // only when no free one is left.
    const std::vector<int>& choice = !isNew.empty() ? isNew : !free.empty() ? free : all;
    return choice.empty() ? 0 : Qel::QelMath::AnyOf(choice);
}

bool DareDraw::HasNewPhoto(const QelGameDailyStorageData& week)
{
    return !ChoiceFor(week).isNew.empty();
}

std::vector<int> DareDraw::Levels(const QelDailyDareInfo& day)
{
    int highest = 0; // a table may name more levels than there are
    for (const QelMapLevelInfo& level : Qel::QelGameEntryBase::DataTable->All<QelMapLevelInfo>())
        highest = std::max(highest, level.Id());
    // Only the ends of the table's range count: from 50 to 900 with 400 as the highest row, the
    // draw is from 50 to 400. Fixed boards step in when it yields none.
    std::vector<int> levels;
    if (!day.LoopLevelIds.empty())
        levels = QelCommonService::GenerateUniqueRandomNumbers(
            std::max(day.LoopLevelIds.front(), 1), std::min(day.LoopLevelIds.back(), highest), day.LevelCount);
    if (levels.empty())
        levels = {40, 87, 92, 228, 316};
    return QelCommonService::SortList(levels);
}

}
