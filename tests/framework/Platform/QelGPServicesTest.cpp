/*
 * Checks that leaderboard and saved game requests come back to their callbacks with the right
 * contents. With a RecordingPhone the test sends the answer itself and matches it to the recorded
 * request by callback name; with a Phone the written snapshot is confirmed before the call
 * returns. The callbacks hang on owner, a member of the test object, so they can be reached for
 * the whole test.
 */
#include "engine/base/Crypto.h"
#include "framework/Phone/Phone.h"
#include "framework/Platform/QelGPSaveGameService.h"
#include "framework/Toolbox/Platform/QelGPLeaderboardService.h"
#include "tests/framework/Platform/PlatformGame.h"
#include "tests/framework/Platform/RecordingPhone.h"

using namespace Qel;

namespace {

class GardenData : public QelModelBase
{
public:
    int trees = 0;
    MEMBERS_AND_BASE(GardenData, QelModelBase, trees)
};

class QelGPServicesTest : public PlatformGame
{
protected:
    // Answers what the phone was asked last, with an object whose other members are given.
    void Answer(RecordingPhone& phone, const std::string& members)
    {
        // Take empties the record, so a request has to be answered before the next one is made.
        // The search pattern has 15 characters, which puts the value's opening quote at name + 15
        // and lets the search for the closing one begin at name + 16.
        const std::string call = phone.Take();
        const std::size_t name = call.find(R"("callBackName":)");
        Tell("PlatformCallBack", "{" + members + "," + call.substr(name, call.find('"', name + 16) + 1 - name) + "}");
    }

    Engine::Scope owner;
};

}

TEST_F(QelGPServicesTest, LeaderboardsAnswerWithRecords)
{
    RecordingPhone phone;
    auto& boards = QelGPLeaderboardService::Instance();
    QelLeaderboardScores scores;
    boards.LoadTopScores(3, QelGPConstant::LeaderboardVariant::TimeSpan_TIME_SPAN_DAILY, "", 25, false,
                         {&owner, [&](const QelLeaderboardScores& answer) { scores = answer; }});
    Answer(phone, R"("status":1,"scores":[{"rank":1,"rawScore":5000000000},{"rank":2}])");
    ASSERT_EQ(scores.scores.size(), 2u);
    // Five billion doesn't fit into 32 bits, so a score that is narrowed anywhere on its way would
    // come out different.
    EXPECT_EQ(scores.scores[0].rawScore, 5'000'000'000);

    const std::string icon = Engine::ToBase64(Engine::Picture(3, 2).EncodePng());
    boards.GetLeaderboardPlayIcon("ada", {});
    Answer(phone, R"("playerId":"ada","playerIcon":")" + icon + '"');
    boards.GetLeaderboardPlayIcon("ada", {});
    // The second answer brings an empty icon, which must not replace the first: the width of 3
    // below is read after it.
    Answer(phone, R"("playerId":"ada","playerIcon":"")");
    ASSERT_TRUE(boards.GetQelPlayerIconData("ada"));
    EXPECT_EQ(boards.Base64StringToTexture(boards.GetQelPlayerIconData("ada")->playerIcon)->Width(), 3);
    EXPECT_EQ(boards.GetQelPlayerIconData("bob"), nullptr);
    EXPECT_THROW(boards.Base64StringToTexture("§"), std::invalid_argument);
}

TEST_F(QelGPServicesTest, ASavedGameComesBack)
{
    Phone phone;
    auto& games = QelGPSaveGameService::Instance();
    GardenData garden;
    garden.trees = 12;
    int status = 0;
    games.WriteSnapshot(garden, {&owner, [&](const QelSnapshotResult& result) { status = result.status; }});
    EXPECT_EQ(status, int(CallBackStatus::CALL_SUCCESS));

    games.LoadSnapshotByPlayerId(); // nobody has to wait for it
    // The text is read into a new GardenData, so the 12 comes from the snapshot and not from
    // garden.
    EXPECT_EQ(QelModelBase::Create<GardenData>(games.QelSnapshotData().snapshotData).trees, 12);
    std::size_t count = 0;
    games.OnGetMultipleSnapshotsCallBack = {
        &owner, [&](const QelSnapshotDataList& list) { count = list.snapshotDatas.size(); }};
    Tell("OnGetMultipleSnapshots", R"({"snapshotDatas":[{"saveName":"a"},{"saveName":"b"}]})");
    EXPECT_EQ(count, 2u);
}
