#pragma once

#include "kit/EventKind.h"

namespace Kit {

struct Download
{
    int serialId = 0;
    std::string path; // of the file it becomes
    std::string address;
    std::int64_t currentLength = 0; // bytes so far
    std::int64_t totalLength = 0;   // 0 until the server has told
    std::string message;            // why it failed
    Engine::Value userData;
};
class DownloadStart : public EventKind<DownloadStart, Download>
{
};
class DownloadUpdate : public EventKind<DownloadUpdate, Download>
{
};
class DownloadSuccess : public EventKind<DownloadSuccess, Download>
{
};
class DownloadFailure : public EventKind<DownloadFailure, Download>
{
};

// Fetches files from the web; the events above tell how far they are. A file is there only once it is whole.
class Downloads : public Module
{
public:
    // Answers a serial id.
    int Add(std::string path, std::string address, Engine::Value userData = {});

    // Of all downloads together, in bytes a second. Others that fetch files add what arrives.
    float CurrentSpeed() const { return mSpeed; }
    void CountReceived(std::int64_t bytes) { mReceived += bytes; }

    void Update(float seconds, float realSeconds) override;

private:
    std::int64_t mReceived = 0;
    float mMeasured = 0; // seconds
    float mSpeed = 0;
    int mLastSerialId = 0;
};

}
