/*
 * Keeps a short queue of news for the banner, ordered by the number that Sort reckons from gift,
 * series and sender. AddNoticeReward turns a grown score into the gift of about that worth and
 * files the news at its place; RemoveNoticeReward hands out the front. A notice copies the name
 * but points at the rows of gift and series, so these must outlive it.
 */
#include "game/Modules/UI/Ranking/Service/RankNotices.h"

#include "framework/Base/QelGameEntryBase.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Model/DataTable/QelRankingGiftInfo.h"
#include "game/Modules/UI/Ranking/Service/RankingRules.h"
#include "kit/Localization.h"

#include <algorithm>
#include <cmath>
#include <limits>

using Qel::QelGameEntryBase;

namespace Lumara {

int QelRankNoticeData::Sort() const
{
    // A grand gift starts at 59 + 25 = 84. So an opponent's grand gift to another series beats the
    // player's own of Gear 2 there (18 + 50 = 68), but not his gift of Gear 2 to the selected
    // series (18 + 25 + 50 = 93).
    const bool isGrand = Gift->Gear == 1;
    const int gift = isGrand ? 59 : 20 - Gift->Gear;
    const int series = (isGrand ? 25 : 0) + (IsSelected ? 25 : 0);
    return gift + series + (IsMe ? 50 : 0);
}

std::string QelRankNoticeData::Message() const
{
    Kit::Localization& texts = *QelGameEntryBase::Localization;
    const std::string gift = texts.GetString(Gift->GiftName);
    return IsSelected ? texts.GetString("Rank_Notice_Msg", Name, gift)
                      : texts.GetString("Rank_Notice_Msg2", Name, gift, texts.GetString(Series->Name));
}

void RankNotices::AddNoticeReward(std::string_view name, float score, const QelPhotoSeriesInfo& series, bool isMe)
{
    const RankingRules::Gifts& gifts = mRules.GetRankRewardList(RankingRewardE::Rank_Gift);
    const QelRankingGiftInfo* gift = FindClosestReward(gifts, int(std::ceil(score)));
    if (!gift)
        return;
    const bool isSelected = series.Id() == mRanking->RankingSelectSeriesInfoId;
    const QelRankNoticeData notice{std::string(name), gift, &series, isSelected, isMe};

    // The newest of those that are equally important comes first.
    const auto place = std::ranges::find_if(
        mNotices, [sort = notice.Sort()](const QelRankNoticeData& other) { return other.Sort() <= sort; });
    // A full list turns away news that rank below all it holds; other news push out the last.
    if (place == mNotices.end() && mNotices.size() >= Room)
        return;
    mNotices.insert(place, notice);
    if (mNotices.size() > Room)
        mNotices.pop_back();
}

std::optional<QelRankNoticeData> RankNotices::RemoveNoticeReward()
{
    if (mNotices.empty())
        return {};
    const QelRankNoticeData first = mNotices.front();
    mNotices.erase(mNotices.begin());
    return first;
}

const QelRankingGiftInfo* RankNotices::FindClosestReward(const std::vector<const QelRankingGiftInfo*>& gifts, int value)
{
    const QelRankingGiftInfo* closest = nullptr;
    std::int64_t distance = std::numeric_limits<std::int64_t>::max();
    for (const QelRankingGiftInfo* gift : gifts) {
        // Reckoned in 64 bits, since two ints can differ by more than an int holds. With rows
        // worth 10 and 20 and a value of 15 both are 5 away, and 20 wins in either order.
        const std::int64_t other = std::abs(std::int64_t(gift->GiftValue) - value);
        if (other > distance || (other == distance && gift->GiftValue < value))
            continue;
        closest = gift;
        distance = other;
    }
    return closest;
}

}
