/*
 * Carries one web request through libcurl, into memory or into a file. The constructor prepares
 * the handle and opens the file; whoever runs the handle then passes the result to Conclude, once.
 * Meanwhile OnBytes feeds Take, and OnProgress publishes the counters and looks whether the
 * request was cancelled. The first error noted in mAnswer stops the transfer and wins over what
 * libcurl reports. A file bears its final name only after a complete answer.
 */
#include "engine/web/Transfer.h"

#include "engine/base/Files.h"
#include "engine/base/Strings.h"

#include <cerrno>
#include <cstring>
#include <set>
#include <unistd.h>

namespace Engine {

namespace {

constexpr long MostRedirections = 5;
// RemoveLeftovers sweeps only this ending, so the parts to be resumed outlive a restart.
constexpr std::string_view Unfinished = ".unfinished";
constexpr std::string_view Resumable = ".part";

// What a game that was killed has left. Before its first download into a folder nothing there can still be on its way.
void RemoveLeftovers(const std::filesystem::path& folder)
{
    // Once per folder: a later sweep would take files that are being written.
    static std::set<std::filesystem::path> tidied;
    if (!tidied.insert(folder).second)
        return;
    for (const std::string& name : Files::List(folder)) {
        if (name.ends_with(Unfinished))
            Files::Remove(folder / name);
    }
}

}

Transfer::Transfer(int number, HttpRequest request)
    : mNumber(number), mRequest(std::move(request)), mHandle(curl_easy_init())
{
    SetUp();
    // A file that won't open only leaves its error in mAnswer: Take then refuses the first bytes
    // and Conclude reports it.
    if (!mRequest.file.empty())
        OpenFile();
}

Transfer::~Transfer()
{
    curl_easy_cleanup(mHandle);
    curl_slist_free_all(mHeaders);
    if (!mFile)
        return;
    // Still open means that Conclude never ran. What is resumable stays for the next request, the
    // rest goes.
    std::fclose(mFile);
    if (!mRequest.isResumed)
        ::unlink(UnfinishedFile().c_str());
}

void Transfer::SetUp()
{
    // curl_easy_setopt converts nothing, so each value must have the exact type of its option. The
    // body and the header list aren't copied; they live in members as long as the handle needs
    // them.
    const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(mHandle, option, value); };
    set(CURLOPT_URL, mRequest.address.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, MostRedirections);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_ERRORBUFFER, mDetails);
    set(CURLOPT_WRITEFUNCTION, &Transfer::OnBytes);
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_XFERINFOFUNCTION, &Transfer::OnProgress);
    set(CURLOPT_XFERINFODATA, this);
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_CONNECTTIMEOUT_MS, long(mRequest.timeout * 1000));
    // In memory the whole answer has `timeout`. A file fails after that many seconds below one
    // byte a second, at least 1, as 0 would switch the check off: 0.5 becomes 1.
    if (mRequest.file.empty()) {
        set(CURLOPT_TIMEOUT_MS, long(mRequest.timeout * 1000));
    } else {
        set(CURLOPT_LOW_SPEED_LIMIT, 1L);
        set(CURLOPT_LOW_SPEED_TIME, std::max(1L, long(mRequest.timeout)));
        set(CURLOPT_TIMEOUT_MS, long(mRequest.longest * 1000));
    }
    // With its size given, a body may contain zero bytes.
    if (mRequest.post) {
        set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(mRequest.post->size()));
        set(CURLOPT_POSTFIELDS, mRequest.post->data());
    }
    for (const auto& [name, value] : mRequest.headers) {
        // A line break would begin another header.
        const std::string line = Replace(Replace(name + ": " + value, "\r", ""), "\n", "");
        mHeaders = curl_slist_append(mHeaders, line.c_str());
    }
    set(CURLOPT_HTTPHEADER, mHeaders);
}

std::filesystem::path Transfer::UnfinishedFile() const
{
    if (mRequest.isResumed)
        return mRequest.file.string() + std::string(Resumable);
    // "map.zip" as request 7 becomes "map.zip.7.unfinished", so two downloads of one file keep
    // apart. A resumed one is "map.zip.part" for every request, or the next couldn't find it.
    return mRequest.file.string() + "." + std::to_string(mNumber) + std::string(Unfinished);
}

void Transfer::OpenFile()
{
    std::error_code error;
    std::filesystem::create_directories(mRequest.file.parent_path(), error);
    RemoveLeftovers(mRequest.file.parent_path());
    if (std::filesystem::is_symlink(UnfinishedFile(), error)) // we would write somewhere else
        ::unlink(UnfinishedFile().c_str());
    mFile = std::fopen(UnfinishedFile().c_str(), mRequest.isResumed ? "ab" : "wb");
    if (!mFile)
        mAnswer.error = mRequest.file.string() + " can't be written: " + std::strerror(errno);
    else if (mRequest.isResumed)
        Resume();
}

void Transfer::Resume()
{
    std::error_code error;
    // The kept bytes count towards the limit too, which holds for the whole file.
    mLength = mResumedAt = std::size_t(std::filesystem::file_size(UnfinishedFile(), error));
    if (error)
        mLength = mResumedAt = 0;
    curl_easy_setopt(mHandle, CURLOPT_FAILONERROR, 1L); // or the server's words would end up in the file
    if (mResumedAt > 0)
        curl_easy_setopt(mHandle, CURLOPT_RESUME_FROM_LARGE, curl_off_t(mResumedAt));
}

bool Transfer::Take(const char* bytes, std::size_t count)
{
    if (!mAnswer.error.empty())
        return false;
    mLength += count;
    // Checked before writing, so the piece that crosses the limit is not stored; an answer of
    // exactly that length passes.
    if (mLength > mRequest.limit) {
        mAnswer.error = "the answer is longer than " + std::to_string(mRequest.limit) + " bytes";
        return false;
    }
    if (!mFile) {
        mAnswer.bytes.append(bytes, count);
        return true;
    }
    if (std::fwrite(bytes, 1, count, mFile) == count)
        return true;
    mAnswer.error = mRequest.file.string() + " can't be written: " + std::strerror(errno);
    return false;
}

std::size_t Transfer::OnBytes(char* bytes, std::size_t size, std::size_t count, void* transfer)
{
    // Fewer bytes than were offered make libcurl stop with a write error.
    return static_cast<Transfer*>(transfer)->Take(bytes, size * count) ? size * count : 0;
}

int Transfer::OnProgress(void* transfer, curl_off_t total, curl_off_t received, curl_off_t, curl_off_t)
{
    auto& self = *static_cast<Transfer*>(transfer);
    // libcurl counts only what this request brings: with 600 bytes kept and 400 to come, the total
    // is 1000.
    const auto before = curl_off_t(self.mResumedAt);
    self.total = total > 0 ? before + total : 0;
    self.received = before + received;
    return self.isCancelled ? 1 : 0;
}

std::string Transfer::Problem(CURLcode result) const
{
    // Comes first, as a refusal by Take reaches us as a mere write error of libcurl.
    if (!mAnswer.error.empty())
        return mAnswer.error;
    if (result == CURLE_OPERATION_TIMEDOUT)
        return "the server took too long to answer";
    if (result != CURLE_OK)
        return mDetails[0] ? mDetails : curl_easy_strerror(result);
    if (mAnswer.status >= 400)
        return "the server answered with status " + std::to_string(mAnswer.status);
    return {};
}

HttpAnswer Transfer::Conclude(CURLcode result)
{
    long status = 0;
    curl_easy_getinfo(mHandle, CURLINFO_RESPONSE_CODE, &status);
    mAnswer.status = int(status);
    // Must be settled before CloseFile, which renames the file only if there is no error.
    mAnswer.error = Problem(result);
    if (mFile)
        CloseFile(mAnswer, result);
    return std::move(mAnswer);
}

// Only a line that broke leaves something to go on from.
bool Transfer::IsBroken(CURLcode result)
{
    // Cancelling counts too, so a stopped download can go on later. After other failures, such as
    // a refused status or a full disk, the part is deleted and the next request begins at zero.
    return result == CURLE_PARTIAL_FILE || result == CURLE_OPERATION_TIMEDOUT || result == CURLE_RECV_ERROR ||
           result == CURLE_COULDNT_CONNECT || result == CURLE_COULDNT_RESOLVE_HOST ||
           result == CURLE_ABORTED_BY_CALLBACK;
}

void Transfer::CloseFile(HttpAnswer& answer, CURLcode result)
{
    const std::filesystem::path unfinished = UnfinishedFile();
    // On the disk before the rename, or a power cut could leave the final name on an incomplete
    // file. The errno is saved at once because fclose may change it.
    const bool isWritten = std::fflush(mFile) == 0 && ::fsync(::fileno(mFile)) == 0;
    const int reason = errno;
    std::fclose(std::exchange(mFile, nullptr));
    std::error_code error;
    if (!isWritten)
        error.assign(reason, std::generic_category());
    else if (answer.IsOk())
        std::filesystem::rename(unfinished, mRequest.file, error);
    if (error && answer.IsOk())
        answer.error = mRequest.file.string() + " can't be written: " + error.message();
    // After a successful rename nothing bears this name any more and the call does nothing.
    if (!mRequest.isResumed || !IsBroken(result))
        std::filesystem::remove(unfinished, error);
}

}
