#pragma once

#include "engine/web/HttpClient.h"

#include <atomic>
#include <cstdio>
#include <curl/curl.h>

namespace Engine {

// One request on its way, as the web thread sees it.
class Transfer
{
public:
    Transfer(int number, HttpRequest request);
    ~Transfer();
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;

    int Number() const { return mNumber; }
    CURL* Handle() const { return mHandle; }

    // Reads the outcome and moves a downloaded file into its place.
    HttpAnswer Conclude(CURLcode result);

    // Read by the main thread meanwhile.
    std::atomic<std::int64_t> received = 0, total = 0;
    std::atomic<bool> isCancelled = false;

private:
    void SetUp();
    void OpenFile();
    void Resume();
    void CloseFile(HttpAnswer& answer, CURLcode result);
    static bool IsBroken(CURLcode result);
    bool Take(const char* bytes, std::size_t count);
    std::string Problem(CURLcode result) const;
    std::filesystem::path UnfinishedFile() const;

    static std::size_t OnBytes(char* bytes, std::size_t size, std::size_t count, void* transfer);
    static int OnProgress(void* transfer, curl_off_t total, curl_off_t received, curl_off_t, curl_off_t);

    int mNumber;
    HttpRequest mRequest;
    CURL* mHandle;
    curl_slist* mHeaders = nullptr;
    std::FILE* mFile = nullptr;
    HttpAnswer mAnswer;
    std::size_t mLength = 0, mResumedAt = 0;
    char mDetails[CURL_ERROR_SIZE] = {};
};

}
