/*
 * Answers HTTP requests with files from a folder or with bodies that a test has put in their
 * place, and can break an answer off half way. The setters change what Answer looks up by path, so
 * they have to be called before the request they are meant for. Paths are noted before the file is
 * looked for, so requests that end in a 404 are remembered too.
 */
#include "tests/framework/FileServer.h"

#include "engine/base/Files.h"

#include <algorithm>

void FileServer::Replace(const std::string& path, std::string body)
{
    const std::lock_guard lock(mMutex);
    mReplaced[path] = std::move(body);
}

void FileServer::Cut(const std::string& path)
{
    const std::lock_guard lock(mMutex);
    mIsCut[path] = true;
}

void FileServer::Stall(const std::string& path)
{
    Cut(path);
    mStalled = path;
}

void FileServer::Restore(const std::string& path)
{
    const std::lock_guard lock(mMutex);
    mReplaced.erase(path);
    mIsCut.erase(path);
    mStalled.clear();
}

void FileServer::CutFirst(std::string folder)
{
    const std::lock_guard lock(mMutex);
    mUnsafe = std::move(folder);
}

// Empties the list as well. CutFirst looks into the same list, so paths taken here count as never
// asked for and are cut once more.
std::vector<std::string> FileServer::TakeAsked()
{
    const std::lock_guard lock(mMutex);
    return std::exchange(mAsked, {});
}

std::string FileServer::LastRequest()
{
    const std::lock_guard lock(mMutex);
    return mLastRequest;
}

void FileServer::Answer(TestServer::Connection& connection)
{
    std::string request = connection.ReadTo("\r\n\r\n");
    if (request.empty())
        return;
    if (const auto length = request.find("Content-Length: "); length != std::string::npos)
        request += connection.ReadBytes(std::stoul(request.substr(length + 16)));
    // The path lies between the first two spaces: in "GET /a.txt HTTP/1.1" it starts at 4 and has
    // 6 characters.
    const std::size_t start = request.find(' ') + 1;
    const std::string path = request.substr(start, request.find(' ', start) - start);

    const std::lock_guard lock(mMutex);
    // Has to be worked out before the path is added to mAsked, or no request would be the first.
    const bool isCut = mIsCut.contains(path) ||
                       (!mUnsafe.empty() && path.starts_with(mUnsafe) && std::ranges::count(mAsked, path) == 0);
    mAsked.push_back(path);
    mLastRequest = request;
    // Without its leading slash the path is relative; an absolute one would replace mFolder
    // instead of being added to it.
    const std::filesystem::path file = mFolder / path.substr(1);
    const auto replaced = mReplaced.find(path);
    if (replaced == mReplaced.end() && !Engine::Files::Exists(file)) {
        connection.Write("HTTP/1.1 404 Not Found\r\nConnection: close\r\nContent-Length: 0\r\n\r\n");
        return;
    }
    const std::string body = replaced != mReplaced.end() ? replaced->second : Engine::Files::Read(file);
    const std::size_t range = request.find("Range: bytes=");
    const std::size_t from = range == std::string::npos ? 0 : std::stoul(request.substr(range + 13));
    const std::string part = from < body.size() ? body.substr(from) : std::string();
    // For a body of 10 bytes asked for from 4 on, this gives "bytes 4-9/10", with a length of 6.
    const std::string status = from == 0 ? "200 OK"
                                         : "206 Partial Content\r\nContent-Range: bytes " + std::to_string(from) + "-" +
                                               std::to_string(body.size() - 1) + "/" + std::to_string(body.size());
    // The announced length is that of the whole part even when half of it is sent, which is how
    // the client can tell that something is missing.
    connection.Write("HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " + std::to_string(part.size()) +
                     "\r\n\r\n" + part.substr(0, isCut ? part.size() / 2 : part.size()));
    if (path == mStalled)
        connection.ReadTo("until the other side hangs up");
}
