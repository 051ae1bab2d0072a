#include "engine/base/Files.h"
#include "engine/web/HttpClient.h"
#include "kit/Downloads.h"
#include "kit/Frame.h"
#include "kit/WebRequests.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/engine/web/TestServer.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Kit;

namespace {

// Sends the request back, or nothing for "/none".
void Echo(TestServer::Connection& connection)
{
    std::string request = connection.ReadTo("\r\n\r\n");
    if (const std::size_t length = request.find("Content-Length: "); length != std::string::npos)
        request += connection.ReadBytes(std::stoul(request.substr(length + 16)));
    const bool isMissing = request.find(" /none ") != std::string::npos;
    connection.Write(std::string(isMissing ? "HTTP/1.1 404 Not Found" : "HTTP/1.1 200 OK") +
                     "\r\nConnection: close\r\nContent-Length: " + std::to_string(request.size()) + "\r\n\r\n" +
                     request);
}

class WebTest : public testing::Test, public Object
{
protected:
    WebTest() { events = Modules::Add<Events>(); }
    ~WebTest() { Modules::Shutdown(ShutdownType::Quit); }

    template <class Event, class F>
    void On(F function)
    {
        events->Subscribe(Event::EventId(), {this, [function](Object*, EventArgs& arguments) {
                                                 function(static_cast<const Event&>(arguments));
                                             }});
    }
    void Wait()
    {
        HttpClient::Finish();
        Frame::RunFor(0.1f);
    }

    TestServer server{&Echo};
    Events* events;
};

}

TEST_F(WebTest, RequestsAreAnsweredByEvents)
{
    auto* web = Modules::Add<WebRequests>();
    std::map<int, std::string> answers, failures;
    On<WebRequestSuccess>([&](const WebAnswer& answer) { answers[answer.serialId] = answer.bytes; });
    On<WebRequestFailure>([&](const WebAnswer& answer) {
        EXPECT_EQ(answer.userData.As<int>(), 2);
        failures[answer.serialId] = answer.message;
    });
    const int posted =
        web->Add(server.Address() + "/a", "requestMsg=1", 0, R"({"mCommand":"time","lib-encoding":"key"})");
    const int plain = web->Add(server.Address() + "/b", {}, 0, "{no JSON");
    const int failed = web->Add(server.Address() + "/none", {}, 1, 2);
    Wait();
    EXPECT_TRUE(answers[posted].starts_with("POST /a "));
    EXPECT_TRUE(answers[posted].ends_with("\r\n\r\nrequestMsg=1"));
    EXPECT_NE(answers[posted].find("\r\nlib-encoding: key\r\n"), std::string::npos);
    EXPECT_TRUE(answers[plain].starts_with("GET /b "));
    EXPECT_EQ(answers[plain].find("lib-encoding"), std::string::npos);
    EXPECT_NE(failures[failed].find("404"), std::string::npos) << failures[failed];
    EXPECT_EQ(answers.size() + failures.size(), 3u);
}

TEST_F(WebTest, UrgentRequestsOvertakeThoseThatWait)
{
    auto* web = Modules::Add<WebRequests>();
    std::vector<int> order;
    On<WebRequestSuccess>([&](const WebAnswer& answer) { order.push_back(answer.userData.As<int>()); });
    for (int i = 0; i < 20; ++i)
        web->Add(server.Address(), {}, 0, i);
    web->Add(server.Address(), {}, 1, 100);
    for (int i = 0; i < 10; ++i)
        Wait();
    ASSERT_EQ(order.size(), 21u);
    EXPECT_LT(std::find(order.begin(), order.end(), 100) - order.begin(), 12);
}

TEST_F(WebTest, DownloadsBecomeFilesOnceTheyAreWhole)
{
    auto* downloads = Modules::Add<Downloads>();
    TemporaryFolder folder;
    std::string heard;
    On<DownloadStart>([&](const Download& download) { heard += "start " + std::to_string(download.serialId) + ' '; });
    On<DownloadSuccess>([&](const Download& download) {
        EXPECT_EQ(std::size_t(download.currentLength), Files::Read(download.path).size());
        heard += "done " + download.userData.As<std::string>() + ' ';
    });
    On<DownloadFailure>([&](const Download& download) {
        EXPECT_FALSE(Files::Exists(download.path));
        heard += "failed " + std::to_string(download.serialId) + ' ';
    });
    downloads->Add((folder.Path() / "a").string(), server.Address() + "/a", "first");
    Wait();
    downloads->Add((folder.Path() / "b").string(), server.Address() + "/none");
    Wait();
    EXPECT_EQ(heard, "start 1 done first start 2 failed 2 ");
    Frame::RunFor(1);
    EXPECT_GT(downloads->CurrentSpeed(), 0);
}
