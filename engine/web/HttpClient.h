#pragma once

#include "engine/base/Delegate.h"

#include <cstddef>
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace Engine {

struct HttpRequest
{
    std::string address = {};             // http or https
    std::optional<std::string> post = {}; // with a body the request is a POST, else a GET
    std::vector<std::pair<std::string, std::string>> headers = {};
    // For the whole answer; for a download into a file, how long it may stand still.
    float timeout = 30;
    float longest = 0; // for the whole of such a download; 0: as long as it moves
    // A longer answer fails. Nothing that we serve comes near it, and a server that never stops mustn't fill the phone.
    std::size_t limit = 16 << 20;
    // Where the answer goes instead of into memory. Until it is complete it bears another name.
    std::filesystem::path file = {};
    // What arrived of a file before the line broke is kept beside it, and the next request goes on from there.
    bool isResumed = false;
};

struct HttpAnswer
{
    int status = 0; // 0 when no server answered
    std::string bytes;
    std::string error; // for people; empty when all went well

    bool IsOk() const { return error.empty(); }
};

struct HttpProgress
{
    std::int64_t received = 0;
    std::int64_t total = 0; // 0 while unknown
};

// Asks web servers in the background. Answers come back on the main thread, never inside the call, and only while the
// owner of the callback lives. A status of 400 or more is a failure.
//
//     HttpClient::Send({.address = url}, {this, &NewsForm::OnNews});
class HttpClient
{
public:
    using Done = Delegate<void(const HttpAnswer&)>;
    using Progress = Delegate<void(const HttpProgress&)>;

    // Answers a number for Cancel.
    static int Send(HttpRequest request, Done done, Progress progress = {});
    // Nobody hears of the request any more.
    static void Cancel(int number);

    // Hands back what has arrived, in the order in which it was asked for; the main loop calls it once a frame.
    static void Update();
    // Waits until every request has its answer, which the next Update hands back.
    static void Finish();
};

}
