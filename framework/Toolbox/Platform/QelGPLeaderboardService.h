#pragma once

#include "engine/base/Delegate.h"
#include "engine/draw/Texture.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Model/QelModelBase.h"

#include <map>

namespace Qel {

// Which scores somebody wants to see: of what time, and of whom.
struct QelGPConstant
{
    struct LeaderboardVariant
    {
        static constexpr const char* TimeSpan_TIME_SPAN_DAILY = "TimeSpan.TIME_SPAN_DAILY";
        static constexpr const char* TimeSpan_TIME_SPAN_WEEKLY = "TimeSpan.TIME_SPAN_WEEKLY";
        static constexpr const char* TimeSpan_TIME_SPAN_ALL_TIME = "TimeSpan.TIME_SPAN_ALL_TIME";
        static constexpr const char* CollectionType_COLLECTION_PUBLIC = "CollectionType.COLLECTION_PUBLIC";
        static constexpr const char* CollectionType_COLLECTION_FRIENDS = "CollectionType.COLLECTION_FRIENDS";
    };
};

// One line of a leaderboard.
class QelLeaderboardScore : public QelModelBase
{
public:
    int status = 0;
    std::string playerId, callBackName;
    std::string displayRank, displayScore; // as the phone would write them
    std::int64_t rank = 0, rawScore = 0;
    std::string scoreTag;
    std::int64_t timestampMillis = 0;
    std::string scoreHolderDisplayName;

    MEMBERS_AND_BASE(QelLeaderboardScore, QelModelBase, status, playerId, callBackName, displayRank, displayScore, rank,
                     rawScore, scoreTag, timestampMillis, scoreHolderDisplayName)
};

class QelLeaderboardScores : public QelModelBase
{
public:
    std::string callBackName;
    int status = 0;
    std::string leaderboardDisplayName;
    std::vector<QelLeaderboardScore> scores;

    MEMBERS_AND_BASE(QelLeaderboardScores, QelModelBase, callBackName, status, leaderboardDisplayName, scores)
};

// What a new score means for one span of time.
class QelScoreResult : public QelModelBase
{
public:
    std::string formattedScore;
    bool newBest = false;
    std::int64_t rawScore = 0;
    std::string scoreTag;

    MEMBERS_AND_BASE(QelScoreResult, QelModelBase, formattedScore, newBest, rawScore, scoreTag)
};

class QelScoreSubmissionDataResult : public QelModelBase
{
public:
    std::string callBackName;
    int status = 0;
    std::string leaderboardId, playerId;
    QelScoreResult scoreResultDaily, scoreResultWeekly, scoreResultAllTime;

    MEMBERS_AND_BASE(QelScoreSubmissionDataResult, QelModelBase, callBackName, status, leaderboardId, playerId,
                     scoreResultDaily, scoreResultWeekly, scoreResultAllTime)
};

class QelPlayerIconData : public QelModelBase
{
public:
    std::string playerIcon; // a picture in Base64
    int status = 0;
    std::string callBackName, playerId;

    MEMBERS_AND_BASE(QelPlayerIconData, QelModelBase, playerIcon, status, callBackName, playerId)
};

// The leaderboards that the phone's own games service keeps. Whether a request went well says `status` in its answer.
//
//     using Variant = QelGPConstant::LeaderboardVariant;
//     QelGPLeaderboardService::Instance().LoadTopScores(board, Variant::TimeSpan_TIME_SPAN_DAILY,
//                                                       Variant::CollectionType_COLLECTION_PUBLIC, 25, false,
//                                                       {this, &RankForm::OnScores});
class QelGPLeaderboardService : public QelInstance<QelGPLeaderboardService>
{
public:
    using Text = const std::string&;
    template <class Record>
    using CallBack = Engine::Delegate<void(const Record&)>;

    void LoadTopScores(int type, Text timeSpan, Text collection, int maxResults, bool forceReload,
                       CallBack<QelLeaderboardScores> callback);
    // Those around the player's own.
    void LoadPlayerCenteredScores(int type, Text timeSpan, Text collection, int maxResults, bool forceReload,
                                  CallBack<QelLeaderboardScores> callback);
    void LoadCurrentPlayerScore(int type, Text timeSpan, Text collection, CallBack<QelLeaderboardScore> callback);
    void SubmitScoreByCallBack(int type, std::int64_t score, CallBack<QelScoreSubmissionDataResult> callback);

    // The player's picture. The last one of each player is kept.
    void GetLeaderboardPlayIcon(Text playerId, CallBack<QelPlayerIconData> callback);
    const QelPlayerIconData* GetQelPlayerIconData(Text playerId) const; // none where there was no picture yet
    void SetQelPlayerIconData(QelPlayerIconData data);
    static std::shared_ptr<Engine::Texture> Base64StringToTexture(Text base64Str); // throws for anything else

private:
    std::map<std::string, QelPlayerIconData> PlayerIconDict;
};

}
