/*
 * Sends web requests, six at a time, and keeps the others in a queue sorted by priority. Add
 * queues a request and SendNext starts the first one if there is a free place. OnAnswer frees the
 * place, fires the event and starts the next.
 */
#include "kit/WebRequests.h"

#include "engine/base/Json.h"
#include "engine/web/HttpClient.h"

#include <algorithm>

namespace Kit {

using namespace Engine;

namespace {

// More at once would only slow each other down.
constexpr int MaxRunning = 6;
constexpr const char* EncodingHeader = "lib-encoding";

// Only text that starts with a brace is parsed; user data of other kinds, or broken JSON, just
// gives no header.
std::vector<std::pair<std::string, std::string>> HeadersFor(const Value& userData)
{
    const auto* text = userData.Find<std::string>();
    if (!text || !text->starts_with('{'))
        return {};
    try {
        const Value document = ParseJson(*text);
        if (const auto* encoding = document[EncodingHeader].Find<std::string>())
            return {{EncodingHeader, *encoding}};
    } catch (const JsonError&) {
        // The caller's own affair.
    }
    return {};
}

}

int WebRequests::Add(std::string address, std::optional<std::string> post, int priority, Value userData)
{
    const int serialId = ++mLastSerialId;
    // Goes in before the first less urgent one, so equals keep their order.
    const auto place = std::find_if(mWaiting.begin(), mWaiting.end(),
                                    [priority](const Request& other) { return other.priority < priority; });
    mWaiting.insert(place, {{serialId, std::move(address), {}, {}, std::move(userData)}, std::move(post), priority});
    SendNext();
    return serialId;
}

void WebRequests::SendNext()
{
    // Starting one is enough: each call follows either one new request or one freed place.
    if (mWaiting.empty() || mRunning == MaxRunning)
        return;
    Request request = std::move(mWaiting.front());
    mWaiting.erase(mWaiting.begin());
    ++mRunning;
    // The address is copied, as the rest of the request moves into the callback below and comes
    // back with the answer.
    HttpRequest sent{.address = request.about.address,
                     .post = std::move(request.post),
                     .headers = HeadersFor(request.about.userData),
                     .timeout = mTimeout};
    const auto done = [this, about = std::move(request.about)](const HttpAnswer& answer) { OnAnswer(about, answer); };
    HttpClient::Send(std::move(sent), {this, done});
}

void WebRequests::OnAnswer(WebAnswer about, const HttpAnswer& answer)
{
    // Comes before the event, so that a listener who calls Add finds the place free.
    --mRunning;
    about.bytes = answer.bytes;
    about.message = answer.error;
    if (answer.IsOk())
        WebRequestSuccess::Fire(this, std::move(about));
    else
        WebRequestFailure::Fire(this, std::move(about));
    SendNext();
}

}
