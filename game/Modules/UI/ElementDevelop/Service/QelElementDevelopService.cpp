/*
 * Keeps the record of owned families, raises them for gold and adds up their power for the player.
 * InitData loads the records, then builds one family for each table row; these ask back here for
 * their level, so a changed record is the single source of the current level and price. Raising
 * goes through RaiseLevel and then Pay, whether for one family or for the plan of all.
 * IsCheckPoint is shared by the raising methods and the red mark, and keeps the service from
 * reacting to its own spending.
 */
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"

#include "engine/base/Numbers.h"
#include "engine/time/Timer.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Model/QelModelBase.h"
#include "framework/Util/QelDebug.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/SoundExtension.h"
#include "game/Model/DataTable/QelElementDevelopSeriesInfo.h"
#include "game/Model/DataTable/QelQualityStarInfoData.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopData.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "kit/Tables.h"

#include <algorithm>

using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

// Families that are unlocked count towards the power even when they aren't owned, so a level-up
// has the sum worked out again.
const RegisteredFeature sFeature({.form = UIFormId::ElementDevelopForm,
                                  .onLevelUp = [] { QelElementDevelopService::Instance().SetPower(); }});

// A pass raises a family by one level at most, so one call brings a family up to 150 levels.
constexpr int MostPasses = 150; // of raising everything at once

bool CanRaise(QelElementDevelopData& series, double gold)
{
    // Uses the price as it is paid, with the discount and the rounding, so planning and paying
    // agree.
    return series.IsUnlock() && series.GetNextLvByGameIconData() && gold >= double(series.GetNextPrice());
}

}

// --- The start

void QelElementDevelopService::InitData()
{
    // Levels below 1 are lifted to 1, and when a series is stored twice the first record wins.
    for (auto& record : QelGameEntryBase::Setting->GetObject<decltype(mGameIconStorageDataList)>(mGameIconStorageKey)) {
        record.GameIconLv = std::max(record.GameIconLv, 1);
        if (!GetGameIconStorageData(record.SeriesId))
            mGameIconStorageDataList.Add(record);
    }
    if (mGameIconStorageDataList.Count() == 0)
        SaveData();
    for (const auto& row : QelGameEntryBase::DataTable->All<QelElementDevelopSeriesInfo>())
        mSeriesDataList.emplace_back(std::make_unique<QelElementDevelopData>())->InitData(row);
    // Needs the records for the levels and the families for their power, so it follows both.
    SetPower();
    // The handler walks the families, so it is added once they are there.
    PropChanged.Add({this, &QelElementDevelopService::OnProp});
}

void QelElementDevelopService::Store()
{
    QelGameEntryBase::Setting->SetString(mGameIconStorageKey,
                                         Qel::QelModelBase::Serialization(mGameIconStorageDataList));
}

void QelElementDevelopService::SaveData()
{
    // Store just hands the text to the settings; the call after it saves them.
    Store();
    QelGameEntryBase::Setting->Save();
}

// --- What there is

const std::vector<QelQualityStarInfoData>& QelElementDevelopService::QualityStarInfoData()
{
    return QelGameEntryBase::DataTable->All<QelQualityStarInfoData>();
}

QelElementDevelopData* QelElementDevelopService::GetElementDevelopData(int id) const
{
    // Searched by id, not by position, because the order of the list can change from outside.
    const auto series = std::ranges::find(mSeriesDataList, id, [](const auto& entry) { return entry->Info->Id(); });
    return series == mSeriesDataList.end() ? nullptr : series->get();
}

QelElementDevelopData* QelElementDevelopService::FirstNew(const std::vector<int>& ids) const
{
    // The order of the ids decides; unknown and owned ones are passed over.
    for (const int id : ids) {
        if (QelElementDevelopData* series = GetElementDevelopData(id); series && !series->IsCollect())
            return series;
    }
    return nullptr;
}

QelElementDevelopStorageItemData* QelElementDevelopService::GetGameIconStorageData(int seriesId)
{
    const auto record =
        std::ranges::find(mGameIconStorageDataList, seriesId, &QelElementDevelopStorageItemData::SeriesId);
    // Points into the list itself, so a change made through it is a change of the record that gets
    // stored.
    return record == mGameIconStorageDataList.end() ? nullptr : &*record;
}

float QelElementDevelopService::ConsultCurrGameIconScore(int seriesId) const
{
    QelElementDevelopData* series = GetElementDevelopData(seriesId);
    // A locked family gives 0, although it has an entry for level 1 with a power of its own.
    const auto* current = series && series->IsUnlock() ? series->GetCurrLvByGameIconData() : nullptr;
    return current ? current->Power : 0;
}

float QelElementDevelopService::GameIconStorageDataListByScore() const
{
    std::int64_t power = 0;
    // Each power is rounded before it is added: three families of 3.4 make 9, not 10.
    for (const auto& series : mSeriesDataList)
        power += Engine::RoundToInt(double(ConsultCurrGameIconScore(series->Info->Id())));
    return float(power);
}

void QelElementDevelopService::SetPower()
{
    const float power = GameIconStorageDataListByScore();
    // An unchanged sum isn't set again, so nobody is told of a change that didn't happen.
    if (power != QelPlayerService::Instance().GetPropByFloat(PropEnumType::Power))
        QelPlayerService::Instance().SetProp(PropEnumType::Power, power);
}

// --- The mark on the tab

void QelElementDevelopService::OnProp(PropEnumType kind)
{
    if (IsCheckPoint && kind == PropEnumType::Gold)
        ShowRedPoint(true);
}

void QelElementDevelopService::ShowRedPoint(bool isShow)
{
    // Gold is watched again after 0.2 seconds. News of the service's own spending that comes
    // before then is ignored by OnProp.
    Engine::Timer::After(0.2f, {this, [this] { IsCheckPoint = true; }});
    const auto isWaiting = [](const auto& series) { return series->IsUnlock() && series->CheckCostIsUpLvCount() > 0; };
    // With isShow false no family is looked at and the mark simply goes out.
    const bool isOn = isShow && std::ranges::any_of(mSeriesDataList, isWaiting);
    QelRedPointService::Instance().SetRedPointCount(RedPointType::ElementDevelop_RedPoint, isOn);
}

// --- Raising and winning

void QelElementDevelopService::SendUpDataLv(QelElementDevelopData* seriesData, int upCount, bool isUpLv, bool isPush,
                                            bool isSave)
{
    if (!seriesData || (isUpLv && upCount <= 0)) // a button that was drawn before the gold was gone
        return;
    // Has to come before Pay, which changes the gold that OnProp listens to.
    IsCheckPoint = false;
    // For a family that is won and not raised, this is the whole change: a record at level 1.
    Own(*seriesData);
    if (isUpLv)
        Pay(RaiseLevel(*seriesData, upCount));
    if (isSave) {
        SaveData();
        SetPower();
    }
    // Without isPush nothing here switches the watch on gold back on; that waits for the next
    // ShowRedPoint.
    if (!isPush)
        return;
    ShowRedPoint(true);
    if (isUpLv)
        QelTaskService::Instance().AddTaskProgress(CommonTaskType::Task_Gift_UpLevel, upCount);
    FamilyChanged.Push(this, seriesData);
}

QelElementDevelopStorageItemData& QelElementDevelopService::Own(const QelElementDevelopData& series)
{
    const int id = series.Info->Id();
    if (!GetGameIconStorageData(id))
        mGameIconStorageDataList.Add({id, 1});
    // Looked up again, so that the answer is the record in the list and not the value that was
    // added.
    return *GetGameIconStorageData(id);
}

// Answers what is to be paid for it.
std::int64_t QelElementDevelopService::RaiseLevel(QelElementDevelopData& series, int count)
{
    QelElementDevelopStorageItemData& record = Own(series);
    std::int64_t price = 0;
    for (int i = 0; i < count; ++i) {
        // The price is asked before the level goes up, because it depends on the record: from
        // level 3, a count of 2 adds the prices of levels 4 and 5.
        price += series.GetNextPrice();
        ++record.GameIconLv;
    }
    QelAnalyticsService::Instance().SendGiftUpgrade(std::to_string(record.SeriesId), series.Info->Quality,
                                                    std::to_string(record.GameIconLv));
    Qel::QelDebug::LogD("SeriesData::{0}___Lv::{1}", record.SeriesId, record.GameIconLv);
    return price;
}

void QelElementDevelopService::Pay(std::int64_t price)
{
    SoundExtension::PlaySound(SoundId::FamilyGrows);
    Store(); // the gold and what it was spent on are saved together
    QelPlayerService::Instance().AddProp(PropEnumType::Gold, -float(price));
}

void QelElementDevelopService::SendGainGameIcon(int seriesId)
{
    // Leaves before the task progress too, so a family that is already owned doesn't count again.
    if (GetGameIconStorageData(seriesId))
        return;
    QelElementDevelopData* series = GetElementDevelopData(seriesId);
    if (!series) {
        Qel::QelDebug::Error(Qel::QelDebug::GetMessage("There is no family {0} to be won", seriesId));
        return;
    }
    // With isUpLv false nothing is paid and the count of 1 plays no part.
    SendUpDataLv(series, 1, false, true, true);
    QelTaskService::Instance().AddTaskProgress(CommonTaskType::Task_Obtain_Gift, 1);
}

void QelElementDevelopService::OnceClickUpGrade()
{
    IsOnceClickUpGrade = true;
    IsCheckPoint = false;
    // The whole plan is made before anything is raised. Its steps are then carried out in the same
    // order, each worth one level.
    const Plan plan = PlanAll();
    for (QelElementDevelopData* series : plan.steps) {
        // Compared before RaiseLevel, which would move the current level on.
        const bool isNewStar = series->GetNextLvByGameIconData()->StarLv != series->GetCurrLvByGameIconData()->StarLv;
        // The greater value stays: a new star followed by a plain level in the same run is still
        // 2.
        series->QuickUpgradeAnimStatus = std::max(series->QuickUpgradeAnimStatus, isNewStar ? 2 : 1);
        // The answered price isn't used, since the plan has already added it up.
        RaiseLevel(*series, 1);
    }
    if (!plan.steps.empty()) {
        Pay(plan.price); // once: hundreds of payments would stop the game for a moment
        SetPower();
        QelTaskService::Instance().AddTaskProgress(CommonTaskType::Task_Gift_UpLevel, int(plan.steps.size()));
        FamilyChanged.Push(this, nullptr);
    }
    IsOnceClickUpGrade = false;
    ShowRedPoint(false);
}

std::int64_t QelElementDevelopService::PriceOfAll()
{
    // Makes the same plan as OnceClickUpGrade, so the two prices agree as long as gold and levels
    // don't change in between.
    return PlanAll().price;
}

// Each level changes which family comes next, so they rise on trial, and go back.
QelElementDevelopService::Plan QelElementDevelopService::PlanAll()
{
    // The whole list is copied, since Own may add records for unlocked families that aren't owned.
    // Putting it back removes these as well.
    const auto levels = mGameIconStorageDataList;
    const double gold = double(QelPlayerService::Instance().GetGold());
    Plan plan;
    for (int pass = 0; pass < MostPasses; ++pass) {
        const std::size_t before = plan.steps.size();
        // With levels 2, 2 and 5 and gold enough, the first three passes bring the lower two to 5,
        // and the fourth raises all three.
        for (QelElementDevelopData* series : FindLowest(gold - double(plan.price))) {
            if (!CanRaise(*series, gold - double(plan.price))) // the others of this pass have spent the gold
                continue;
            plan.price += series->GetNextPrice();
            plan.steps.push_back(series);
            // Raised on trial at once, so that the next price and the next pass see the new level.
            ++Own(*series).GameIconLv;
        }
        // A pass that raises nothing means that no family can be paid for any more.
        if (plan.steps.size() == before)
            break;
    }
    // Has to happen before returning: callers expect a plan, and the levels as they were.
    mGameIconStorageDataList = levels;
    return plan;
}

// Those at the lowest level of all that there is gold for, the last of the list first.
QelElementDevelopService::Candidates QelElementDevelopService::FindLowest(double gold) const
{
    Candidates lowest;
    int level = 0;
    for (auto series = mSeriesDataList.rbegin(); series != mSeriesDataList.rend(); ++series) {
        if (!CanRaise(**series, gold))
            continue;
        const int current = (*series)->GetCurrLvByGameIconData()->Lv;
        // Read from the end, levels 4, 3, 3 and 5 go like this: 4 is taken, the first 3 replaces
        // it, the second joins it and 5 is passed over.
        if (!lowest.empty() && current > level)
            continue;
        if (current < level)
            lowest.clear();
        level = current;
        lowest.push_back(series->get());
    }
    return lowest;
}

}
