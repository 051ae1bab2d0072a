#pragma once

#include "tests/engine/web/TestServer.h"

#include <filesystem>
#include <map>
#include <mutex>
#include <utility>
#include <vector>

// Serves a folder over HTTP and remembers what it was asked for.
class FileServer
{
public:
    explicit FileServer(std::filesystem::path folder = {}) : mFolder(std::move(folder)) {}

    std::string Address() const { return mServer.Address(); }

    // From now on answers this instead of the file, with a page that is whole; or closes the connection in the middle.
    void Replace(const std::string& path, std::string body);
    void Cut(const std::string& path);
    void Stall(const std::string& path); // the other half never comes
    void Restore(const std::string& path);
    // The line breaks whenever something below this folder is asked for the first time.
    void CutFirst(std::string folder);

    // Paths in the order in which they were asked for, since the last call.
    std::vector<std::string> TakeAsked();
    std::string LastRequest(); // with its body

private:
    void Answer(TestServer::Connection& connection);

    std::filesystem::path mFolder;
    std::mutex mMutex;
    std::map<std::string, std::string> mReplaced;
    std::map<std::string, bool> mIsCut;
    std::string mStalled, mUnsafe;
    std::vector<std::string> mAsked;
    std::string mLastRequest;
    TestServer mServer{[this](TestServer::Connection& connection) { Answer(connection); }};
};
