/*
 * Passes leaderboard requests on to the platform and gives the callers records instead of JSON.
 * Each request wraps the caller's callback in Reading, which parses the answer before it calls on.
 * Player icons take one more step on the way: they are remembered by player, so that later they
 * can be had without a request. Their pictures come as Base64 text, which the last method turns
 * into a texture.
 */
#include "framework/Toolbox/Platform/QelGPLeaderboardService.h"

#include "engine/base/Crypto.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Platform/PlatformComponentBase.h"

namespace Qel {

namespace {

// The type of the callback decides which record the JSON is read into, so callers needn't name it.
// The callback is captured as a copy, because the answer may come after the request has returned.
template <class Record>
PlatformComponentBase::TextCallBack Reading(QelGPLeaderboardService* service,
                                            QelGPLeaderboardService::CallBack<Record> callback)
{
    return {service, [callback](const std::string& json) { callback(QelModelBase::Create<Record>(json)); }};
}

}

void QelGPLeaderboardService::LoadTopScores(int type, Text timeSpan, Text collection, int maxResults, bool forceReload,
                                            CallBack<QelLeaderboardScores> callback)
{
    QelGameEntryBase::Platform->LoadTopScores(type, timeSpan, collection, maxResults, forceReload,
                                              Reading(this, callback));
}

void QelGPLeaderboardService::LoadPlayerCenteredScores(int type, Text timeSpan, Text collection, int maxResults,
                                                       bool forceReload, CallBack<QelLeaderboardScores> callback)
{
    QelGameEntryBase::Platform->LoadPlayerCenteredScores(type, timeSpan, collection, maxResults, forceReload,
                                                         Reading(this, callback));
}

void QelGPLeaderboardService::LoadCurrentPlayerScore(int type, Text timeSpan, Text collection,
                                                     CallBack<QelLeaderboardScore> callback)
{
    QelGameEntryBase::Platform->LoadCurrentPlayerScore(type, timeSpan, collection, Reading(this, callback));
}

void QelGPLeaderboardService::SubmitScoreByCallBack(int type, std::int64_t score,
                                                    CallBack<QelScoreSubmissionDataResult> callback)
{
    QelGameEntryBase::Platform->SubmitScoreByCallBack(type, score, Reading(this, callback));
}

void QelGPLeaderboardService::GetLeaderboardPlayIcon(Text playerId, CallBack<QelPlayerIconData> callback)
{
    // The answer runs from JSON through Reading to this step and then to the caller. The icon is
    // stored first, so the callback can already find it with GetQelPlayerIconData.
    const auto onIcon = [this, callback](const QelPlayerIconData& data) {
        // An answer without a picture still reaches the caller, but it doesn't replace one that is
        // remembered.
        if (!data.playerIcon.empty())
            SetQelPlayerIconData(data);
        callback(data);
    };
    // This asks the platform even when the icon is known; whoever wants to spare the request looks
    // it up first.
    QelGameEntryBase::Platform->GetLeaderboardPlayIcon(playerId,
                                                       Reading(this, CallBack<QelPlayerIconData>(this, onIcon)));
}

const QelPlayerIconData* QelGPLeaderboardService::GetQelPlayerIconData(Text playerId) const
{
    const auto place = PlayerIconDict.find(playerId);
    // Null means that no icon is remembered for this player. Otherwise the pointer leads to the
    // stored record itself, not to a copy.
    return place == PlayerIconDict.end() ? nullptr : &place->second;
}

void QelGPLeaderboardService::SetQelPlayerIconData(QelPlayerIconData data)
{
    const std::string playerId = data.playerId;
    // A second record for the same player replaces the first.
    PlayerIconDict[playerId] = std::move(data);
}

std::shared_ptr<Engine::Texture> QelGPLeaderboardService::Base64StringToTexture(Text base64Str)
{
    const auto bytes = Engine::FromBase64(base64Str);
    // Text that can't be decoded throws here, before any picture is read from it.
    if (!bytes)
        throw std::invalid_argument("a picture isn't in Base64");
    return Engine::Texture::FromPicture(Engine::Picture::Decode(*bytes, "a picture in Base64"));
}

}
