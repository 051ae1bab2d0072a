#pragma once

#include "kit/EventKind.h"

#include <optional>

namespace Engine {

struct HttpAnswer;

}

namespace Kit {

struct WebAnswer
{
    int serialId = 0;
    std::string address;
    std::string bytes;   // what the server sent
    std::string message; // why it failed
    Engine::Value userData;
};
class WebRequestSuccess : public EventKind<WebRequestSuccess, WebAnswer>
{
};
class WebRequestFailure : public EventKind<WebRequestFailure, WebAnswer>
{
};

// Asks web servers; one of the events above brings the answer. For whoever wants a callback instead, there is
// Engine::HttpClient.
class WebRequests : public Module
{
public:
    // Answers a serial id. With bytes to post the request is a POST, else a GET. While many run, the more urgent ones
    // (a higher priority) go first. When the user data is a JSON object as text with the member "lib-encoding", the
    // request bears it as a header.
    int Add(std::string address, std::optional<std::string> post = {}, int priority = 0, Engine::Value userData = {});

    // For a whole answer.
    float Timeout() const { return mTimeout; }
    void SetTimeout(float seconds) { mTimeout = seconds; }

private:
    struct Request
    {
        WebAnswer about;
        std::optional<std::string> post;
        int priority;
    };

    void SendNext();
    void OnAnswer(WebAnswer about, const Engine::HttpAnswer& answer);

    std::vector<Request> mWaiting; // the next one first
    int mRunning = 0;
    float mTimeout = 30;
    int mLastSerialId = 0;
};

}
