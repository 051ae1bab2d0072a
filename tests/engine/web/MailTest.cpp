/*
 * Checks the text of a mail and the conversation that sends it. One test builds a message from
 * fields with line breaks in them and takes it apart again. The other lets TestServer play a mail
 * server that offers a login but no encryption, and records what the client says. Sending goes
 * through Workers, so the result arrives in Update after Finish.
 */
#include "engine/web/Mail.h"

#include "engine/base/Crypto.h"
#include "engine/base/Workers.h"
#include "tests/engine/web/TestServer.h"

#include <gtest/gtest.h>

using namespace Engine;

TEST(MailTest, PlayersCannotAddHeaders)
{
    const Mail mail{.from = "game@example.org",
                    .to = "a@example.org>\r\nBcc: <b@example.org",
                    .subject = "【Lumara】 Hi\r\nBcc: c@example.org",
                    .text = "First\n.\nBcc: d"};
    const std::string message = mail.Message();
    const std::string headers = message.substr(0, message.find("\r\n\r\n"));
    EXPECT_EQ(headers.find("\nBcc"), std::string::npos) << headers;
    // The line break is removed and nothing put in its place, so "Hi" and "Bcc" run together
    // inside the encoded subject.
    EXPECT_NE(headers.find("Subject: =?UTF-8?B?" + ToBase64("【Lumara】 HiBcc: c@example.org") + "?="),
              std::string::npos)
        << headers;
    // The 4 skips the blank line after the headers. As Base64 the body can't contain a line with a
    // single dot, which would end the message in SMTP.
    EXPECT_EQ(FromBase64(message.substr(headers.size() + 4)), mail.text);
}

TEST(MailTest, ShowsNoPasswordWithoutEncryption)
{
    std::string heard;
    std::string error;
    Object owner;
    {
        // The inner block ends the server, and with it the thread that writes `heard`, before the
        // test reads that string.
        const TestServer server([&heard](TestServer::Connection& connection) {
            connection.Write("220 test\r\n");
            // An empty line means that the client has hung up or stayed silent too long.
            for (std::string line = connection.ReadTo("\r\n"); !line.empty(); line = connection.ReadTo("\r\n")) {
                heard += line;
                // The reply to EHLO lists no STARTTLS, so the client must stop before login and
                // before the mail itself.
                connection.Write(line.starts_with("EHLO") ? "250-test\r\n250 AUTH PLAIN LOGIN\r\n" : "250 fine\r\n");
            }
        });
        const Mail mail{.server = "127.0.0.1",
                        .port = server.Port(),
                        .account = "game@example.org",
                        .password = "secret",
                        .from = "game@example.org",
                        .to = "game@example.org",
                        .text = "x"};
        mail.Send({&owner, [&](const std::string& problem) { error = problem; }});
        Workers::Finish();
        Workers::Update();
    }
    EXPECT_NE(error, "");
    EXPECT_NE(heard.find("EHLO"), std::string::npos);
    EXPECT_EQ(heard.find("AUTH"), std::string::npos) << heard;
    EXPECT_EQ(heard.find("MAIL"), std::string::npos) << heard;
}
