/*
 * Runs HttpClient against a small server on this machine and checks what callers get back. Answer
 * plays the server: it picks a scripted reply by method and path, among them a body cut short,
 * redirects and plain silence. Tests hand a request to Send, wait with Finish and receive their
 * callbacks in Update, so these calls have to come in that order. The fixture holds the server and
 * the object that owns the callbacks.
 */
#include "engine/web/HttpClient.h"

#include "engine/base/Files.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/engine/web/TestServer.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

// Content-Length is counted from `body`, so a page built here is complete; replies that should be
// damaged are written by hand. Text in `headers` must end with its own line break, because the
// next header follows it directly.
std::string Page(const std::string& status, const std::string& body, const std::string& headers = "")
{
    return "HTTP/1.1 " + status + "\r\nConnection: close\r\n" + headers +
           "Content-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
}

// Runs on the server's thread, once for each connection.
void Answer(TestServer::Connection& connection)
{
    const std::string request = connection.ReadTo("\r\n\r\n");
    // Method and path up to the protocol, so "GET /cut HTTP/1.1" becomes "GET /cut".
    const std::string path = request.substr(0, request.find(" HTTP"));
    if (path == "POST /echo") {
        // 16 is the length of "Content-Length: ", and stoul stops at the line break after the
        // digits. ReadTo has consumed only the head, so the body has to be read by its length.
        const std::size_t length = std::stoul(request.substr(request.find("Content-Length: ") + 16));
        // The head goes back in front of the body, which lets a test see the headers just as they
        // were sent.
        connection.Write(Page("200 OK", request + connection.ReadBytes(length)));
    } else if (path == "GET /large") {
        connection.Write(Page("200 OK", std::string(300000, 'x')));
    } else if (path == "GET /cut") {
        // Promises 100 bytes but sends 3; the server then closes the connection, so the client
        // meets a body that ends early.
        connection.Write("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nabc");
    } else if (path == "GET /moved") {
        connection.Write(Page("302 Found", "", "Location: /large\r\n"));
    } else if (path == "GET /moved-to-file") {
        connection.Write(Page("302 Found", "", "Location: file:///etc/hostname\r\n"));
    } else if (path == "GET /silent") {
        // Writes nothing. The read ends when the client hangs up or the server's receive timeout
        // of five seconds runs out.
        connection.ReadTo("never");
    } else {
        connection.Write(Page("404 Not Found", "nothing here"));
    }
}

class HttpClientTest : public testing::Test
{
protected:
    // Sends one request, waits for it and returns its answer. The callback fills locals by
    // reference, so it has to run before this method returns.
    HttpAnswer Ask(HttpRequest request)
    {
        HttpAnswer answer;
        int calls = 0;
        HttpClient::Send(std::move(request), {&mOwner, [&](const HttpAnswer& given) { answer = given, ++calls; }});
        HttpClient::Finish();
        // Finish completes the transfer but must leave the callback to Update.
        EXPECT_EQ(calls, 0);
        HttpClient::Update();
        // The second Update shows that an answer isn't delivered twice.
        HttpClient::Update();
        EXPECT_EQ(calls, 1);
        return answer;
    }

    Object mOwner;
    TestServer mServer{&Answer};
};

TEST_F(HttpClientTest, PostsBytesWithHeaders)
{
    // The explicit length keeps the zero byte and what follows it; without it the string would end
    // after "a".
    const std::string body("a\0b=1", 5);
    const HttpAnswer answer = Ask({.address = mServer.Address() + "/echo",
                                   .post = body,
                                   .headers = {{"lib-encoding", "one"}, {"Note", "two\r\nForged: three"}}});
    EXPECT_TRUE(answer.IsOk()) << answer.error;
    EXPECT_NE(answer.bytes.find("\r\nlib-encoding: one\r\n"), std::string::npos);
    // The line break inside the value of "Note" must not let it start a header line of its own.
    EXPECT_EQ(answer.bytes.find("\r\nForged"), std::string::npos);
    EXPECT_TRUE(answer.bytes.ends_with("\r\n\r\n" + body));
}

TEST_F(HttpClientTest, TellsWhatWentWrong)
{
    struct Case
    {
        const char* path;
        int status;
        // A piece of the expected message; empty means that the request succeeds.
        const char* error;
    };
    // "/moved" is followed to "/large" and so ends with 200, while a redirect to a file stops at
    // 302. "/cut" shows that status 200 alone isn't success, and "/silent" has status 0 because no
    // status line ever came.
    const Case cases[] = {
        {"/moved", 200, ""},
        {"/missing", 404, "status 404"},
        {"/cut", 200, "bytes"},
        {"/silent", 0, "too long to answer"},
        {"/moved-to-file", 302, "file"},
    };
    for (const Case& c : cases) {
        // The timeout has to end "/silent" before the server gives up and closes the connection,
        // which would be a different failure.
        const HttpAnswer answer = Ask({.address = mServer.Address() + c.path, .timeout = 0.5f});
        EXPECT_EQ(answer.status, c.status) << c.path;
        EXPECT_EQ(answer.IsOk(), *c.error == 0) << c.path << ": " << answer.error;
        EXPECT_NE(answer.error.find(c.error), std::string::npos) << c.path << ": " << answer.error;
    }
    // 300000 bytes are far over the limit of 1000.
    EXPECT_FALSE(Ask({.address = mServer.Address() + "/large", .limit = 1000}).IsOk());
    EXPECT_FALSE(Ask({.address = "file:///etc/hostname"}).IsOk());
    EXPECT_FALSE(Ask({.address = "no address"}).IsOk());
}

TEST_F(HttpClientTest, DownloadsWholeFilesOrNone)
{
    const TemporaryFolder folder;
    const std::filesystem::path file = folder.Path() / "new/video.mp4";
    // A leftover of another download in the same folder. The count of one file further down holds
    // only if it has been cleared away.
    Files::Write(folder.Path() / "new/song.ogg.7.unfinished", "by a game that was killed");
    HttpProgress last;
    HttpClient::Send({.address = mServer.Address() + "/large", .file = file}, {&mOwner, [](const HttpAnswer&) {}},
                     {&mOwner, [&](const HttpProgress& progress) { last = progress; }});
    HttpClient::Finish();
    HttpClient::Update();
    EXPECT_EQ(last.received, 300000);
    EXPECT_EQ(last.total, 300000);
    EXPECT_EQ(Files::Read(file).size(), 300000u);

    // Both requests name the file that is already complete. Neither three bytes of a cut body nor
    // the text of a 404 page may replace it.
    for (const char* path : {"/cut", "/missing"})
        EXPECT_FALSE(Ask({.address = mServer.Address() + path, .file = file}).IsOk()) << path;
    EXPECT_EQ(Files::Read(file).size(), 300000u); // the good one stays
    EXPECT_EQ(Files::List(file.parent_path()).size(), 1u);
    // No folder can be made under /proc, so the download fails on the disk's side although the
    // server answers well.
    EXPECT_FALSE(Ask({.address = mServer.Address() + "/large", .file = "/proc/none/file"}).IsOk());
}

TEST_F(HttpClientTest, ForgetsCancelledRequestsAndDeadOwners)
{
    int calls = 0;
    const auto count = [&](const HttpAnswer&) { ++calls; };
    auto gone = std::make_unique<Object>();
    HttpClient::Send({.address = mServer.Address() + "/large"}, {gone.get(), count});
    // The owner dies between Send and Update, so its callback must be dropped and not called.
    gone.reset();
    const int silent = HttpClient::Send({.address = mServer.Address() + "/silent"}, {&mOwner, count});
    HttpClient::Cancel(silent);
    // Cancelling the same request again must do no harm.
    HttpClient::Cancel(silent);
    const auto start = std::chrono::steady_clock::now();
    HttpClient::Finish();
    // A cancelled request must not keep Finish waiting. The bound is loose because the server
    // itself may sit on a silent connection for five seconds.
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(15));
    HttpClient::Update();
    EXPECT_EQ(calls, 0);

    int other = 0;
    // The lambda reads `other` when progress is delivered in Update; by then the second Send has
    // stored its number there. The second request has finished as well, yet neither its progress
    // nor its answer may still arrive.
    HttpClient::Send({.address = mServer.Address() + "/large"}, {},
                     {&mOwner, [&](auto&) { HttpClient::Cancel(other); }});
    other = HttpClient::Send({.address = mServer.Address() + "/large"}, {&mOwner, count},
                             {&mOwner, [&](auto&) { ++calls; }});
    HttpClient::Finish();
    HttpClient::Update();
    EXPECT_EQ(calls, 0) << "cancelled by whoever heard of progress just before it";
}

}
