/*
 * Turns the designers' settings and tables into answers about opponents, rewards and badges. Read
 * loads the settings and sorts the time and gift rows by kind; the lookups then search those
 * lists. Score is chosen by the owner, through GetCurRankingScoreInfo or ScoreOf, and decides
 * which gifts apply and how many opponents give. The draws add chance and keep the counts under a
 * common limit.
 */
#include "game/Modules/UI/Ranking/Service/RankingRules.h"

#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Util/QelMath.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Model/DataTable/QelRankingGiftInfo.h"
#include "game/Model/DataTable/QelRankingLevelInfo.h"
#include "game/Model/DataTable/QelRankingScoreInfo.h"
#include "game/Model/DataTable/QelRankingTimeInfo.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "kit/Tables.h"

#include <algorithm>
#include <ctime>

using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

// These values are compared with the Type column of the time table, so their order must not
// change.
enum TimeType
{
    Away,
    HourOfDay,
    HoursInTheLead,
};

// Caps newcomers, givers and rounds alike: a setting of 800 rounds yields 500.
constexpr int MostAtOnce = 500;

// Where nobody has written a row, no opponents come.
const QelRankingScoreInfo sNobody;

// A range that names no end has none.
bool IsIn(const std::vector<int>& range, double value)
{
    // The start belongs to the range, the end doesn't: {0, 10} takes 0 but not 10, and {10} takes
    // 10 and all above. An empty range fits nothing.
    return !range.empty() && value >= range[0] && (range.size() < 2 || value < range[1]);
}

// The first row of each kind is never used: tables keep a title there.
const QelRankingTimeInfo* FindTime(const std::vector<const QelRankingTimeInfo*>& rows, double hours)
{
    for (std::size_t i = 1; i < rows.size(); ++i)
        if (rows[i]->StartTime <= hours && hours < rows[i]->EndTime)
            return rows[i];
    return nullptr;
}

int LocalHour()
{
    const std::time_t now = std::time_t(Qel::QelTimeUtils::CurrentTimeMillis() / 1000);
    std::tm local{};
    localtime_r(&now, &local);
    return local.tm_hour;
}

}

// Score is never null, so the methods below can follow it before a row has been chosen.
RankingRules::RankingRules() : Score(&sNobody) {}

void RankingRules::Read()
{
    const QelCommonService& common = QelCommonService::Instance();
    Rank_UserCount = common.GetIntCommonValue("Rank_UserCount");
    Rank_TipCount = common.GetIntCommonValue("Rank_TipCount");
    Rank_OffLineCount = common.GetIntCommonValue("Rank_OffLineCount");
    Rank_Activity_Day = common.GetIntCommonValue("Rank_Activity_Day");
    const std::vector<std::string> newcomers = Engine::Split(common.GetStringCommonValue("Rank_AddUser"), ',');
    // "30,5" means 30 seconds between newcomers and a bound of 5 on their number. With any other
    // count of parts both settings stay as they were.
    if (newcomers.size() == 2) {
        Rank_RefreshList = Engine::ParseInt(newcomers[0]).value_or(0);
        Rank_AddUser = Engine::ParseInt(newcomers[1]).value_or(0);
    }

    for (const QelRankingTimeInfo& row : QelGameEntryBase::DataTable->All<QelRankingTimeInfo>()) {
        // If there are several such rows, the last one's factor stays; with none it remains 1.
        if (row.Type == Away)
            mAwayFactor = row.Factor;
        else if (row.Type == HourOfDay)
            mHours.push_back(&row);
        else if (row.Type == HoursInTheLead)
            mChases.push_back(&row);
    }
    // Rows are appended in the order of the table, which PlaceReward takes as the order of places.
    // Calling Read again on the same object would list each row twice.
    for (const QelRankingGiftInfo& row : QelGameEntryBase::DataTable->All<QelRankingGiftInfo>())
        mGifts[RankingRewardE(row.Type)].push_back(&row);
}

const QelRankingScoreInfo& RankingRules::GetCurRankingScoreInfo() const
{
    const double paid = double(QelShopService::Instance().GetPaySuccessAmount());
    const int watched = QelAdService::Instance().LastDayRewardData().mTotal_rewad_count;
    const auto& rows = QelGameEntryBase::DataTable->All<QelRankingScoreInfo>();
    // Searched from the end, so of several fitting rows the later wins: with Pay {0} and then
    // {50}, a player at 60 gets the second if Ads fits too. When none fits, row 0 serves, and
    // without that the row with no opponents.
    for (auto row = rows.rbegin(); row != rows.rend(); ++row)
        if (IsIn(row->Pay, paid) && IsIn(row->Ads, watched))
            return *row;
    const auto* usual = QelGameEntryBase::DataTable->Find<QelRankingScoreInfo>(0);
    return usual ? *usual : sNobody;
}

const QelRankingScoreInfo& RankingRules::ScoreOf(int id) const
{
    const auto* row = QelGameEntryBase::DataTable->Find<QelRankingScoreInfo>(id);
    return row ? *row : GetCurRankingScoreInfo();
}

const QelRankingTimeInfo* RankingRules::GetRankingTimeOnLineInfo() const
{
    // A lone row is only the title, which back() below would otherwise return.
    if (mHours.size() < 2)
        return nullptr;
    const QelRankingTimeInfo* row = FindTime(mHours, LocalHour());
    // An hour that no row covers takes the last one. A row from 22 to 6 can't match by itself, as
    // no hour is both past 22 and before 6, so it works only in that last position.
    return row ? row : mHours.back();
}

float RankingRules::GetRankingTimeChase(std::int64_t leadSince) const
{
    if (leadSince <= 0)
        return 1;
    const QelRankingTimeInfo* row =
        FindTime(mChases, double(Qel::QelTimeUtils::CurrentTimeMillis() - leadSince) / 3'600'000);
    return row ? row->Factor : 1;
}

const RankingRules::Gifts& RankingRules::GetRankRewardList(RankingRewardE type) const
{
    // Lets a type without rows return a reference that stays valid.
    static const Gifts none;
    const auto place = mGifts.find(type);
    return place == mGifts.end() ? none : place->second;
}

const RankingRules::Gifts& RankingRules::Milestones() const
{
    return GetRankRewardList(RankingRewardE(Score->ProgRewardType));
}

const QelRankingGiftInfo* RankingRules::PlaceReward(RankingTypeE list, int place) const
{
    // A score row that lists only {4} gives HostRanking the gifts of type 4 and the other list
    // those of type 0.
    const std::size_t set = list == RankingTypeE::HostRanking ? 0 : 1;
    const std::vector<int>& types = Score->RankRewardType;
    const Gifts& rows = GetRankRewardList(RankingRewardE(set < types.size() ? types[set] : 0));
    return place >= 0 && place < int(rows.size()) ? rows[std::size_t(place)] : nullptr;
}

const QelRankingLevelInfo* RankingRules::BadgeOf(double score) const
{
    const QelRankingLevelInfo* reached = nullptr;
    for (const QelRankingLevelInfo& level : QelGameEntryBase::DataTable->All<QelRankingLevelInfo>()) {
        // Stops at the first badge out of reach, which needs Exp to rise from row to row. The
        // first badge is given even below its Exp.
        if (reached && level.Exp > score)
            break;
        reached = &level;
    }
    return reached;
}

const QelRankingLevelInfo* RankingRules::GetRankLv(int level) const
{
    const auto& levels = QelGameEntryBase::DataTable->All<QelRankingLevelInfo>();
    return levels.empty() ? nullptr : &levels[std::size_t(std::clamp(level, 0, int(levels.size()) - 1))];
}

int RankingRules::Draw(const std::vector<int>& range)
{
    return range.size() < 2 ? 0 : Qel::QelMath::RandomRange(range[0], range[1]);
}

int RankingRules::DrawGrowthSeconds() const
{
    const int seconds = Draw(Score->AddCd);
    // A missing range draws 0; ten seconds then stand in, so the wait is never zero.
    return seconds > 0 ? seconds : 10;
}

int RankingRules::DrawNewcomers() const
{
    return std::min(Qel::QelMath::RandomRange(1, Rank_AddUser), MostAtOnce);
}

int RankingRules::DrawGivers() const
{
    return std::min(Draw(Score->AddUserCount), MostAtOnce);
}

int RankingRules::RoundsAway() const
{
    return std::min(Rank_OffLineCount, MostAtOnce);
}

}
