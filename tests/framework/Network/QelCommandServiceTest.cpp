/*
 * Sends commands to a local FileServer and checks the request, what reaches the callback, and how
 * the connection to the internet is judged. A test puts the answer in place, hands the command to
 * the service and then calls Wait, which lets the requests end and runs frames in which the
 * callbacks are called. The callbacks made by Send note status and answer in the fixture, where
 * the test reads them. The time is moved by hand where a timeout is needed.
 */
#include "framework/Network/QelCommandService.h"

#include "engine/base/Strings.h"
#include "engine/scene/Node.h"
#include "engine/web/HttpClient.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Model/QelValue.h"
#include "framework/Network/NetModel/QelMail.h"
#include "framework/Network/QelCheckQelNetService.h"
#include "framework/Network/QelCommandDelegate.h"
#include "framework/Network/QelNetService.h"
#include "framework/Platform/QelNetWorkWatch.h"
#include "framework/Util/QelStringUtils.h"
#include "framework/Util/QelTimeUtils.h"
#include "kit/Frame.h"
#include "kit/WebRequests.h"
#include "tests/framework/FileServer.h"
#include "tests/framework/FreshGame.h"

using namespace Engine;
using namespace Qel;

namespace {

class QelCommandServiceTest : public FreshGame
{
protected:
    // The base has to start the game first: the services used here belong to it.
    void SetUp() override
    {
        FreshGame::SetUp();
        mGame = Node::Create("Game");
        QelGameEntryBase::QelConfig = mGame->Add<QelConfigComponent>();
        QelNetService::Instance().SetServerUrl(mServer.Address() + "/");
        QelCommandDelegate::Delegate = &mDelegate;
    }
    // Goes backwards. The static pointer is cleared while mDelegate still lives, and the node gets
    // a last frame before the base forgets the services.
    void TearDown() override
    {
        QelCommandDelegate::Delegate = nullptr;
        mGame->Destroy();
        Kit::Frame::Run(0.01f);
        FreshGame::TearDown();
    }

    // Finish ends the requests under way, and the frame hands on their results. That may send the
    // next request, so one round wouldn't do; three are run for each answer expected.
    void Wait(int answers = 1)
    {
        for (int i = 0; i < 3 * answers; ++i) {
            HttpClient::Finish();
            Kit::Frame::Run(0.02f);
        }
    }

    QelNetDataPtr Send(const std::string& command, const std::string& data = "")
    {
        const auto note = [this](CallBackStatus status, const Value& answer) {
            mStatus.push_back(status);
            mAnswer = answer;
        };
        auto nd = std::make_shared<QelNetData>(command, data, QelNetData::CallBack(mGame, note), false, true);
        QelCommandService::Instance().AddCommand(nd);
        return nd;
    }
    // Packs data the way the server would. The index of the command goes back as mTimestamp, where
    // the request carried it, and data is put in as raw JSON, so a text needs its own quotes.
    static std::string Answer(const QelNetData& nd, const std::string& data)
    {
        return QelStringUtils::CompressString(R"({"responseMsg":{"mCommand":")" + nd.Command + R"(","mTimestamp":")" +
                                              std::to_string(nd.Index) + R"(","mData":)" + data + "}}");
    }

    static constexpr auto Good = CallBackStatus::CALL_SUCCESS, Bad = CallBackStatus::CALL_FALIED;
    using Statuses = std::vector<CallBackStatus>;

    FileServer mServer;
    QelCommandDelegate mDelegate;
    Node* mGame = nullptr;
    Statuses mStatus;
    Value mAnswer;
};

TEST_F(QelCommandServiceTest, WrapsCommandsAsTheServerWantsThem)
{
    const QelNetDataPtr nd = Send("findMail", R"({"a":"ä\"","b":1})");
    // No frame is run, since just the request is looked at.
    HttpClient::Finish();
    const std::string request = mServer.LastRequest();
    EXPECT_TRUE(request.starts_with("POST /findMail.action HTTP"));
    EXPECT_NE(request.find("lib-encoding: whgWkdouwYoq\r\n"), std::string::npos);
    // The body starts after the blank line, whose four characters are skipped; below, the 11
    // characters of "requestMsg=" are cut off before unpacking. The data must appear as an object
    // within the message, not as a quoted string.
    const std::string body = request.substr(request.find("\r\n\r\n") + 4);
    ASSERT_TRUE(body.starts_with("requestMsg="));
    EXPECT_EQ(QelStringUtils::DecompressString(body.substr(11)),
              R"({"mCommand":"findMail","mTimestamp":")" + std::to_string(nd->Index) +
                  R"(","mChannelId":"","mData":{"a":"ä\"","b":1},"mDeviceId":"","mPlayerId":"","mAreaId":"0",)"
                  R"("mVersion":"1.0.0","mGameId":1})");
}

TEST_F(QelCommandServiceTest, ARecordTravelsAsItsFields)
{
    QelMail mail;
    mail.mId = "m1";
    // A record may be given instead of a text; its fields must then be found below mData.
    QelNetData nd("checkMail", mail, {}, false, true, true);
    EXPECT_EQ(ParseJson(nd.Serialize())["mData"]["mId"].ToText(), "m1");
}

TEST_F(QelCommandServiceTest, BringsAnswersToTheirCommands)
{
    // A missing mError and one of 0 both mean success. With any other number the callback gets the
    // command itself in place of the answer, and the error is read from there.
    const struct
    {
        const char* data;
        CallBackStatus status;
        int errorCode;
    } cases[] = {
        {R"({"mValue":[{"mId":"m1","mReceive":1}]})", Good, 0},
        {R"({"mError":0,"mValue":[{"mId":"m1","mReceive":1}]})", Good, 0},
        {R"({"mError":7})", Bad, 7},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.data);
        mStatus.clear();
        // The command is made before the page because the answer has to carry its index, and it is
        // sent after the page is in place.
        auto nd = std::make_shared<QelNetData>("findMail", "", nullptr, false, true);
        nd->CallBackFc = {mGame, [this](CallBackStatus status, const Value& answer) {
                              mStatus.push_back(status);
                              mAnswer = answer;
                          }};
        mServer.Replace("/findMail.action", Answer(*nd, c.data));
        QelCommandService::Instance().AddCommand(nd);
        Wait();
        ASSERT_EQ(mStatus, Statuses{c.status});
        // The answer arrives as an array of QelMail, although the test names no type when it sends
        // findMail.
        if (c.status == Good)
            EXPECT_EQ(mAnswer.As<QelArray<QelMail>>()[0].mId, "m1");
        else
            EXPECT_EQ(mAnswer.As<QelNetDataPtr>()->ErrorCode(), c.errorCode);
    }
}

TEST_F(QelCommandServiceTest, FailsCommandsWithoutAnswer)
{
    Send("missing"); // the server has no such page
    Wait();
    EXPECT_EQ(mStatus, Statuses{Bad});
    EXPECT_EQ(mAnswer.As<QelNetDataPtr>()->ErrorCode(), QelCommandService::Failed);

    mStatus.clear();
    // This text can't be unpacked into an answer for any command, so the three go on waiting and
    // no callback is called until their time is up.
    mServer.Replace("/odd.action", "no answer at all");
    for (int i = 0; i < 3; ++i)
        Send("odd");
    Wait();
    EXPECT_EQ(mStatus, Statuses());
    QelGameEntryBase::WebRequest = Kit::Modules::Add<Kit::WebRequests>();
    QelGameEntryBase::WebRequest->SetTimeout(10);
    // One millisecond more than the 10 seconds allowed, so the three commands are overdue at once.
    // They still fail one after the other, which the loop counts frame by frame.
    QelTimeUtils::SetNetTimeMillis(QelTimeUtils::CurrentTimeMillis() + 10001);
    for (std::size_t failed = 1; failed <= 3; ++failed) {
        Kit::Frame::Run(0.02f);
        EXPECT_EQ(mStatus.size(), failed) << "one a frame";
    }
}

TEST_F(QelCommandServiceTest, ACallbackMaySendTheSameCommandAgain)
{
    int answers = 0;
    // Each callback sends the command again until the third answer, and throws each time. So the
    // old command has to be out of the way before its callback runs, and an exception from there
    // mustn't keep the next answer from arriving.
    std::function<void()> ask = [&] {
        auto nd = std::make_shared<QelNetData>("time", "", nullptr, false, true);
        nd->CallBackFc = {mGame, [&](CallBackStatus, const Value&) {
                              if (++answers < 3)
                                  ask();
                              throw std::runtime_error("whatever follows");
                          }};
        QelCommandService::Instance().AddCommand(nd);
    };
    // This answer has no outer responseMsg and no mTimestamp; the name of the command is enough to
    // find where it belongs.
    mServer.Replace("/time.action", QelStringUtils::CompressString(R"({"mCommand":"time","mData":{"mValue":"5"}})"));
    ask();
    EXPECT_FALSE(
        QelCommandService::Instance().CheckCommand(std::make_shared<QelNetData>("time", "", nullptr, false, true)))
        << "one at a time";
    Wait(3);
    EXPECT_EQ(answers, 3);
}

TEST_F(QelCommandServiceTest, FindsOutWhetherTheInternetCanBeReached)
{
    auto& check = QelCheckQelNetService::Instance();
    EXPECT_EQ(check.CheckUrls.size(), 2u);
    const std::string first = "/first", second = "/second";
    check.CheckUrls = {mServer.Address() + first, mServer.Address() + second};
    std::vector<bool> results;
    const QelCheckQelNetService::CallBack note(mGame, [&](bool isReached) { results.push_back(isReached); });

    check.StartDoCheckNet(note);
    // Starting again while a check is running adds nothing: there is one result and one series of
    // requests.
    check.StartDoCheckNet(note);
    Wait(6);
    EXPECT_EQ(results, std::vector<bool>{false});
    // Neither page exists yet. Each is tried three times before the next one, and false is
    // reported after the last.
    EXPECT_EQ(Join(mServer.TakeAsked(), ""), "/first/first/first/second/second/second");

    mServer.Replace(second, "hello");
    check.StartDoCheckNet(note);
    Wait(4);
    EXPECT_EQ(results, (std::vector<bool>{false, true}));
    // The second page answers at its first try, which ends the check with true.
    EXPECT_EQ(Join(mServer.TakeAsked(), ""), "/first/first/first/second");

    check.StartDoCheckNet(note);
    check.StopCheckNet();
    // The stopped check had sent one request already. The new one starts counting from the
    // beginning, with three tries of the first page and one of the second, which makes four and
    // one together.
    check.StartDoCheckNet(note);
    Wait(6);
    EXPECT_EQ(results, (std::vector<bool>{false, true, true})) << "the stopped check says nothing";
    EXPECT_EQ(Join(mServer.TakeAsked(), ""), "/first/first/first/first/second") << "nor counts it";
}

TEST_F(QelCommandServiceTest, AConnectionWithoutInternetIsTriedAgain)
{
    QelNetWorkWatch watch;
    // Without a network the watch would have nothing to check, so the test can't say anything.
    if (QelNetWorkWatch::DeviceState() == QelEnumNetWorkState::No)
        GTEST_SKIP() << "this machine has no network at all";
    QelCheckQelNetService::Instance().CheckUrls = {mServer.Address() + "/page"};
    QelGameEntryBase::QelConfig->AddCustomData("OpenCheckNet", true);
    watch.Update();
    // Being connected counts as open until a check has failed.
    EXPECT_TRUE(watch.IsOpen()) << "as far as anybody knows";
    Wait(3);
    EXPECT_EQ(watch.State(), QelEnumNetWorkState::AloneAPPNotNet);
    EXPECT_FALSE(watch.IsOpen());

    mServer.Replace("/page", "hello");
    // The page answers now, but the watch finds out by a later check, so time has to pass first.
    Kit::Frame::RunFor(60);
    Wait();
    EXPECT_TRUE(watch.IsOpen());
}

}
