/*
 * Keeps the stored ranking of one series: drawn opponents and, from his first gift on, the player.
 * Opponents gain in AddOpponentScores while the game runs and in AddOfflineScore for the time
 * away, the player in AddUserScoreData. These change values without sorting, so the order holds
 * again only after GetUserDataList, and places read before that are old ones. Each of the three
 * ends its change with NoteLead, whose start time decides how strongly the opponents chase. Names
 * for new opponents come from mFreeNames.
 */
#include "game/Modules/UI/Ranking/Service/QelSeriesRankingData.h"

#include "framework/Util/QelMath.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Model/DataTable/QelRankingScoreInfo.h"
#include "game/Model/DataTable/QelRankingTimeInfo.h"
#include "game/Model/DataTable/QelUserNameInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Ranking/Service/RankNotices.h"
#include "game/Modules/UI/Ranking/Service/RankingRules.h"
#include "kit/Tables.h"

#include <algorithm>
#include <cmath>

using Qel::QelMath;

namespace Lumara {

namespace {

// The names are views and not copies, so the text in the table has to outlive them.
std::vector<std::string_view> AllNames()
{
    std::vector<std::string_view> names;
    for (const QelUserNameInfo& row : Qel::QelGameEntryBase::DataTable->All<QelUserNameInfo>())
        names.push_back(row.Name);
    return names;
}

// Gives a pointer into the list, or null without the player. Adding or removing an entry can make
// it invalid.
template <class List>
auto FindMe(List& list)
{
    const auto me = std::ranges::find_if(list, &RankingUserData::IsMe);
    return me == list.end() ? nullptr : &*me;
}

// Doesn't need a sorted list. A tie counts as leading: with 120 points each the player leads, and
// at 120.5 for an opponent the time goes back to 0. While the lead lasts its first moment is kept.
void NoteLead(SeriesRankingStorage& board)
{
    const RankingUserData* me = FindMe(board.RankingUserDataList);
    const auto isAhead = [me](const RankingUserData& user) { return user.GiftValue > me->GiftValue; };
    if (!me || std::ranges::any_of(board.RankingUserDataList, isAhead))
        board.UserTopOneStartTime = 0;
    else if (board.UserTopOneStartTime <= 0)
        board.UserTopOneStartTime = Qel::QelTimeUtils::CurrentTimeMillis();
}

}

int RankingUserData::Score() const
{
    // Rounds up, while the order goes by the exact value: 10.2 and 10.9 both show 11, yet the
    // second stands higher.
    return int(std::ceil(GiftValue));
}

QelSeriesRankingData::QelSeriesRankingData(const QelPhotoSeriesInfo& series, const RankingRules& rules)
    : mSeries(&series),
      mRules(&rules),
      mStorage("SeriesRankingStorageKey_" + std::to_string(series.Id())),
      mFreeNames(AllNames())
{
    // The Id of an opponent is his name, so nobody is drawn twice into this list.
    for (const RankingUserData& user : mStorage->RankingUserDataList)
        std::erase(mFreeNames, user.Id);
}

// --- Who is where

const std::vector<RankingUserData>& QelSeriesRankingData::GetUserDataList()
{
    const auto isAhead = [](const RankingUserData& a, const RankingUserData& b) { return a.GiftValue > b.GiftValue; };
    // Stored data is only changed when the order is really broken. Equal values keep their order.
    if (!std::ranges::is_sorted(mStorage->RankingUserDataList, isAhead))
        mStorage.Change(
            [&](SeriesRankingStorage& board) { std::ranges::stable_sort(board.RankingUserDataList, isAhead); });
    return mStorage->RankingUserDataList;
}

const RankingUserData* QelSeriesRankingData::GetUserData(std::string_view id) const
{
    const List& list = mStorage->RankingUserDataList;
    const auto user = std::ranges::find(list, id, &RankingUserData::Id);
    return user == list.end() ? nullptr : &*user;
}

const RankingUserData* QelSeriesRankingData::Me() const
{
    return FindMe(mStorage->RankingUserDataList);
}

int QelSeriesRankingData::GetMyRankIndex() const
{
    const RankingUserData* me = Me();
    const int place = me ? int(me - mStorage->RankingUserDataList.data()) : -1;
    // The list can be one longer than Rank_UserCount, see Insert. At a limit of 100, index 99 is
    // still a place and 100 is none.
    return place < mRules->Rank_UserCount ? place : -1;
}

bool QelSeriesRankingData::UserCountIsMax() const
{
    return int(mStorage->RankingUserDataList.size()) >= mRules->Rank_UserCount;
}

// --- Who comes and goes

void QelSeriesRankingData::ResetData()
{
    mFreeNames = AllNames();
    // Drops the player and the time of his lead too; he comes back with his next gift.
    mStorage.Set({});
    RandomCreatUserData(mRules->DrawNewcomers());
}

void QelSeriesRankingData::FillUp()
{
    constexpr int Crowd = 50;
    // With 42 in the list 8 are drawn. From 50 on the count isn't above 0 and nothing happens.
    RandomCreatUserData(Crowd - int(mStorage->RankingUserDataList.size()));
}

void QelSeriesRankingData::RandomCreatUserData(int count, RankNotices* notices)
{
    const std::vector<int>& first = mRules->Score->InitScore;
    const List& list = GetUserDataList(); // in order, or somebody strong would have to go
    // InitScore needs two entries. Nobody is drawn either when the list is full and its last one
    // already has first[1] points or more.
    if (count <= 0 || first.size() < 2 ||
        (UserCountIsMax() && !list.empty() && list.back().GiftValue >= float(first[1])))
        return;

    std::erase(mFreeNames, QelPlayerService::Instance().UserData().mName); // or players would chase themselves
    mStorage.Change([&](SeriesRankingStorage& board) {
        for (int i = 0; i < count; ++i) {
            const std::optional<RankingUserData> opponent = CreatUserData();
            // Insert runs with or without notices, and those who found no place make no news.
            if (opponent && Insert(board.RankingUserDataList, *opponent) && notices)
                notices->AddNoticeReward(opponent->Name, opponent->GiftValue, *mSeries, false);
        }
    });
}

std::optional<RankingUserData> QelSeriesRankingData::CreatUserData()
{
    const int score = RankingRules::Draw(mRules->Score->InitScore);
    if (score < 1 || mFreeNames.empty())
        return {};
    const auto name = mFreeNames.begin() + QelMath::RandomRange(int(mFreeNames.size()));
    RankingUserData opponent;
    opponent.Id = opponent.Name = *name;
    opponent.GiftValue = float(score);
    // RandomRange leaves out its upper end, as the index above needs, so the + 1 lets Head_Count
    // itself be drawn.
    opponent.Head = QelMath::RandomRange(QelCommonService::Instance().GetIntCommonValue("Head_Count") + 1);
    opponent.Level = RankingRules::Draw(mRules->Score->Level);
    opponent.AddScoreWeight = 100;
    // The name is used up even if Insert then turns the opponent away; ResetData frees it again.
    mFreeNames.erase(name);
    return opponent;
}

// Expects the strongest first and keeps it that way.
bool QelSeriesRankingData::Insert(List& list, const RankingUserData& opponent) const
{
    // Somebody weaker has to go, but never the player: while he is last, one more has room.
    const int size = int(list.size());
    if (size >= mRules->Rank_UserCount) {
        if (list.empty() || opponent.GiftValue <= list.back().GiftValue)
            return false;
        const bool isMeLast = list.back().IsMe;
        // Take a limit of 50. If an opponent is last, he goes. If the player is last among 50,
        // nobody goes and the list grows to 51; at 51 the one before him goes, if he is weaker
        // than the newcomer.
        const auto weakest = list.end() - (isMeLast && size > 1 ? 2 : 1);
        if (!isMeLast || size > mRules->Rank_UserCount) {
            if (opponent.GiftValue <= weakest->GiftValue)
                return false;
            list.erase(weakest);
        }
    }
    const auto isBetter = [&](const RankingUserData& user) { return user.GiftValue >= opponent.GiftValue; };
    // Searches from the back and inserts behind the last one who is at least as good: into 9, 7, 5
    // a new 7 goes after the old one.
    list.insert(std::find_if(list.rbegin(), list.rend(), isBetter).base(), opponent);
    return true;
}

// --- Gifts

void QelSeriesRankingData::AddUserScoreData(int score, RankNotices& notices)
{
    if (score <= 0)
        return;
    const QelUserData& player = QelPlayerService::Instance().UserData();
    mStorage.Change([&](SeriesRankingStorage& board) {
        RankingUserData* me = FindMe(board.RankingUserDataList);
        if (!me) {
            // Added at the end even when the list is full. His AddScoreWeight stays 0, which keeps
            // the opponents' gains from ever going to him.
            me = &board.RankingUserDataList.emplace_back();
            me->IsMe = true;
            me->Id = std::to_string(player.mCreateTime);
            me->Head = player.mHeadIndex;
            me->Name = player.mName;
        }
        me->GiftValue += float(score);
        NoteLead(board);
    });
    notices.AddNoticeReward(player.mName, float(score), *mSeries, true);
}

void QelSeriesRankingData::AddOpponentScores(RankNotices& notices)
{
    if (mStorage->RankingUserDataList.empty())
        return;
    mStorage.Change([&](SeriesRankingStorage& board) {
        List& list = board.RankingUserDataList;
        const QelRankingTimeInfo* hour = mRules->GetRankingTimeOnLineInfo();
        // Without a row for this hour the factor is 1.
        const float haste = mRules->GetRankingTimeChase(board.UserTopOneStartTime) * (hour ? hour->Factor : 1);
        for (int i = mRules->DrawGivers(); i > 0; --i) {
            // The same one can be drawn several times. A draw that hits the player or somebody
            // with no weight left is lost, not repeated.
            RankingUserData& user = QelMath::AnyOf(list);
            if (user.AddScoreWeight <= 0)
                continue;
            const float gain = haste * float(RankingRules::Draw(mRules->Score->AddScore));
            user.GiftValue += gain;
            notices.AddNoticeReward(user.Name, gain, *mSeries, false);
            // The last gain may go beyond the limit: at 1000, somebody with 990 who gets 20 ends
            // at 1010 and gains no more.
            if (user.GiftValue >= float(mRules->Score->AIScoreMax))
                user.AddScoreWeight = 0;
        }
        NoteLead(board);
    });
}

void QelSeriesRankingData::AddOfflineScore(double seconds)
{
    const int period = mRules->DrawGrowthSeconds();
    const int rounds = mRules->RoundsAway();
    // The time away has to fill at least one period, and the division below needs rounds above 0.
    if (mStorage->RankingUserDataList.empty() || seconds < period || rounds <= 0)
        return;
    mStorage.Change([&](SeriesRankingStorage& board) {
        List& list = board.RankingUserDataList;
        const float most = float(mRules->Score->AIScoreMax);
        // Drawn once and used for all rounds, which share out the periods: 3600 seconds with a
        // period of 60 and 10 rounds make 6 times the drawn score for each giver, before the other
        // factors.
        const float gain = mRules->GetRankingTimeChase(board.UserTopOneStartTime) * mRules->AwayFactor() *
                           float(seconds / period / rounds) * float(RankingRules::Draw(mRules->Score->AddScore));
        for (int i = 0; i < rounds; ++i) {
            for (int n = mRules->DrawGivers(); n > 0; --n) {
                RankingUserData& user = QelMath::AnyOf(list);
                if (user.AddScoreWeight <= 0)
                    continue;
                // Here a gain beyond the limit is dropped: 990 and 20 at a limit of 1000 leave
                // 990, and he still stops gaining.
                const float score = user.GiftValue + gain;
                if (score <= most)
                    user.GiftValue = score;
                if (score >= most)
                    user.AddScoreWeight = 0;
            }
        }
        NoteLead(board);
    });
}

void QelSeriesRankingData::RefreshMyInfo()
{
    // Without the player nothing is written, and the pointer below can't be null.
    if (!Me())
        return;
    const QelUserData& player = QelPlayerService::Instance().UserData();
    mStorage.Change([&](SeriesRankingStorage& board) {
        RankingUserData* me = FindMe(board.RankingUserDataList);
        me->Head = player.mHeadIndex;
        me->Name = player.mName;
    });
}

}
