/*
 * Writes a plain text mail as a MIME message and hands it to a mail server through libcurl. Send
 * copies the mail into a job for Workers, where Deliver has Message build the whole text and
 * libcurl draws it piece by piece through GiveBytes. Both halves of the job share one text for the
 * outcome, empty on success, which the callback reads afterwards.
 */
#include "engine/web/Mail.h"

#include "engine/base/Crypto.h"
#include "engine/base/Strings.h"
#include "engine/base/Workers.h"

#include <algorithm>
#include <cstring>
#include <ctime>
#include <curl/curl.h>

namespace Engine {

namespace {

constexpr long LongestSend = 30; // seconds

// What somebody typed into a subject or an address must not begin a header of its own.
std::string OneLine(std::string text)
{
    // Taken as unsigned, the bytes of a UTF-8 character count 128 or more and stay; where char is
    // signed they would fall below the space and be lost.
    std::erase_if(text, [](unsigned char c) { return c < ' ' || c == 127; });
    return text;
}

std::string AddressOf(const std::string& address)
{
    std::string bare = OneLine(address);
    // The brackets are added afresh, so an address with or without them gives the same.
    std::erase_if(bare, [](char c) { return c == '<' || c == '>' || c == ' '; });
    return "<" + bare + ">";
}

// Pieces of at most 45 bytes, never cut within a character, as lines of a header may not be long.
std::string EncodedHeader(std::string_view text)
{
    std::string encoded;
    while (!text.empty()) {
        std::string_view rest = text;
        while (!rest.empty()) {
            // Looks one character ahead: after 44 bytes a character of three would make 47, so the
            // piece ends at 44 and that character opens the next.
            std::string_view after = rest;
            NextCharacter(after);
            if (text.size() - after.size() > 45)
                break;
            rest = after;
        }
        const std::string_view piece = text.substr(0, text.size() - rest.size());
        // 45 bytes become 60 letters of Base64, 72 with the marks around them, within the 75 that
        // MIME allows an encoded word. The space after the break continues the header.
        encoded += (encoded.empty() ? "=?UTF-8?B?" : "\r\n =?UTF-8?B?") + ToBase64(piece) + "?=";
        text = rest;
    }
    return encoded;
}

std::string Now()
{
    // Written by hand, as the names must be English on every desktop.
    constexpr const char* Days[] = {"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};
    constexpr const char* Months[] = {"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                                      "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
    const std::time_t now = std::time(nullptr);
    std::tm parts{};
    gmtime_r(&now, &parts);
    char rest[32];
    // Only numbers here, so no locale can change them.
    std::strftime(rest, sizeof rest, " %Y %H:%M:%S +0000", &parts);
    return std::string(Days[parts.tm_wday]) + ", " + std::to_string(parts.tm_mday) + " " + Months[parts.tm_mon] + rest;
}

std::size_t GiveBytes(char* buffer, std::size_t size, std::size_t count, void* rest)
{
    auto& left = *static_cast<std::string_view*>(rest);
    const std::size_t given = std::min(left.size(), size * count);
    std::memcpy(buffer, left.data(), given);
    left.remove_prefix(given);
    // 0 once nothing is left, which tells libcurl that the mail is complete.
    return given;
}

// Answers what went wrong, or an empty text.
std::string Deliver(const Mail& mail)
{
    const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> handle(curl_easy_init(), &curl_easy_cleanup);
    const std::string message = mail.Message();
    std::string_view left = message;
    const std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> recipients(
        curl_slist_append(nullptr, AddressOf(mail.to).c_str()), &curl_slist_free_all);
    char details[CURL_ERROR_SIZE] = {};
    // The value passes through C varargs unconverted, so numbers must already be long. libcurl
    // copies the texts, but the recipients and `left` are only pointed to and must last until the
    // transfer ends.
    const auto set = [&handle](CURLoption option, auto value) { curl_easy_setopt(handle.get(), option, value); };
    set(CURLOPT_URL, ("smtp://" + mail.server + ":" + std::to_string(mail.port)).c_str());
    set(CURLOPT_PROTOCOLS_STR, "smtp");
    set(CURLOPT_USE_SSL, long(CURLUSESSL_ALL)); // without encryption it ends before the password is sent
    set(CURLOPT_USERNAME, mail.account.c_str());
    set(CURLOPT_PASSWORD, mail.password.c_str());
    set(CURLOPT_MAIL_FROM, AddressOf(mail.from).c_str());
    set(CURLOPT_MAIL_RCPT, recipients.get());
    set(CURLOPT_READFUNCTION, &GiveBytes);
    set(CURLOPT_READDATA, &left);
    set(CURLOPT_UPLOAD, 1L);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_TIMEOUT, LongestSend);
    set(CURLOPT_ERRORBUFFER, details);
    const CURLcode result = curl_easy_perform(handle.get());
    if (result == CURLE_OK)
        return {};
    return details[0] ? details : curl_easy_strerror(result);
}

}

std::string Mail::Message() const
{
    std::string message = "Date: " + Now() + "\r\nFrom: " + AddressOf(from) + "\r\nTo: " + AddressOf(to) +
                          "\r\nSubject: " + EncodedHeader(OneLine(subject)) +
                          "\r\nMIME-Version: 1.0\r\nContent-Type: text/plain; charset=utf-8"
                          "\r\nContent-Transfer-Encoding: base64\r\n\r\n";
    constexpr std::size_t LineLength = 76;
    const std::string encoded = ToBase64(text);
    // 200 letters give lines of 76, 76 and 48; an empty text gives none.
    for (std::size_t place = 0; place < encoded.size(); place += LineLength)
        message += encoded.substr(place, LineLength) + "\r\n";
    return message;
}

void Mail::Send(Delegate<void(const std::string&)> done) const
{
    static const CURLcode isReady = curl_global_init(CURL_GLOBAL_DEFAULT); // before any thread needs it
    (void)isReady;
    // Stands until the delivery overwrites it, so a job that broke off early doesn't read as a
    // success.
    const auto error = std::make_shared<std::string>("the mail was not sent");
    Workers::Run([mail = *this, error] { *error = Deliver(mail); },
                 Action::Unowned([done = std::move(done), error] { done(*error); }));
}

}
