#pragma once

#include "framework/DataBase/Stored.h"
#include "game/Modules/UI/Ranking/Data/QelRankNoticeData.h"
#include "game/Modules/UI/Ranking/Data/QelRankingStorageData.h"

#include <optional>
#include <string_view>
#include <vector>

namespace Lumara {

class QelPhotoSeriesInfo;
struct RankingRules;

// The news that wait for the banner, the most important first. There is room for ten; the least important ones go.
class RankNotices
{
public:
    using Record = Qel::Stored<QelRankingStorageData>;

    static constexpr std::size_t Room = 10;

    RankNotices(const Record& ranking, const RankingRules& rules) : mRanking(ranking), mRules(rules) {}

    // Somebody's score has grown. People send gifts, so the news name the one that is worth about as much.
    void AddNoticeReward(std::string_view name, float score, const QelPhotoSeriesInfo& series, bool isMe);

    const std::vector<QelRankNoticeData>& RankNoticeList() const { return mNotices; }
    std::optional<QelRankNoticeData> RemoveNoticeReward(); // the first one

    // The row whose value is nearest; of two that are equally near, the one that isn't worth less.
    static const QelRankingGiftInfo* FindClosestReward(const std::vector<const QelRankingGiftInfo*>& gifts, int value);

private:
    const Record& mRanking;
    const RankingRules& mRules;
    std::vector<QelRankNoticeData> mNotices;
};

}
