/*
 * Brings newer resources from a web server or a folder into the store, in three steps that must
 * follow each other. UpdateVersionList fetches the list of the next version and checks it against
 * the promised lengths and checksums. CheckResources compares it with what is there and reports
 * how much is missing. UpdateResources loads the missing files of a group with several loaders
 * that share a Batch, and Conclude then puts the result into use. mDifferent carries the outcome
 * of the comparison from the second step to the third.
 */
#include "kit/WebResources.h"

#include "engine/base/Files.h"
#include "engine/base/Gzip.h"
#include "engine/base/Log.h"
#include "engine/base/Workers.h"
#include "engine/web/HttpClient.h"
#include "kit/Downloads.h"

#include <algorithm>
#include <chrono>

namespace Kit {

using namespace Engine;

namespace {

constexpr int MostAtOnce = 4;
// Beyond the first try, so a file is asked for four times at most.
constexpr int TotalRetryCount = 3;
constexpr float RetryPause = 0.5f; // seconds, longer each time
constexpr float LongestSilence = 5;
constexpr std::int64_t LongestList = 2 << 20; // of ten thousand files
constexpr std::int64_t SparedRoom = 16 << 20; // or the player's progress couldn't be saved any more

constexpr float SlowestLine = 512 << 10; // bytes a second, for those who have agreed to a large download
constexpr float SlowestAnswer = 0.1f;    // seconds a file, as several come at once

// Servers know nothing of a clock that is simulated.
double Now()
{
    // Only differences between two calls mean something; a steady clock doesn't jump when the time
    // of the device is set.
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

bool IsWeb(const std::string& address)
{
    return address.starts_with("http://") || address.starts_with("https://");
}

// Runs the job on a worker and answers with what went wrong.
Task<std::string> OnWorker(std::function<void()> job)
{
    Scope waiting;
    Completion<std::string> answer;
    // Shared, so that the job on the worker still has a place for its message if this task ends
    // first.
    const auto error = std::make_shared<std::string>();
    const auto guarded = [job, error] {
        try {
            job();
        } catch (const std::exception& problem) {
            *error = problem.what();
        }
    };
    const auto finish = [answer, error]() mutable { answer.SetResult(*error); };
    Workers::Run(guarded, {&waiting, finish});
    const std::string problem = co_await answer;
    co_return problem;
}

// Unpacks the list; throws for anything else than what the version file promises.
std::string UnpackList(const std::string& bytes, const VersionListCheck& check)
{
    // The packed bytes are checked before they are unpacked. The casts compare bit patterns, so a
    // checksum written as -1 equals 4294967295.
    if (std::int64_t(bytes.size()) != check.zipLength || Crc32(bytes) != std::uint32_t(check.zipHashCode))
        throw std::runtime_error("the list of resources is damaged");
    // Keeps the conversion to an unsigned size sensible: a promised length of -5 goes in as 0, and
    // the comparison below then refuses it.
    std::string json = Decompress(bytes, std::size_t(std::clamp<std::int64_t>(check.length, 0, LongestList)));
    if (std::int64_t(json.size()) != check.length || Crc32(json) != std::uint32_t(check.hashCode))
        throw std::runtime_error("the list of resources isn't the one that was promised");
    return json;
}

}

// What is loaded for one group.
struct WebResources::Batch
{
    std::string group;
    Delegate<void(const std::string&, bool)> done;
    std::vector<File> waiting; // the next one is the last
    double until = 0;          // 0: nobody waits for it
    // Loaders that haven't ended yet; the last one reports for the whole batch.
    int running = 0;
    bool isOk = true;

    bool IsLate() const { return until > 0 && Now() >= until; }
    // As 0 stands for no deadline, one that has passed must give something else, hence at least
    // 0.1.
    float TimeLeft() const { return until > 0 ? std::max(0.1f, float(until - Now())) : 0; }
    // The player shouldn't wait for each of them to fail as well.
    void GiveUp()
    {
        // Loaders in the middle of a file go on with it, then find nothing waiting and end.
        isOk = false;
        waiting.clear();
    }
};

WebResources::WebResources(std::filesystem::path folder, int deliveredVersion)
    : mStore(std::move(folder), deliveredVersion)
{
}

WebResources::~WebResources()
{
    AssetRoots::SetNewer({});
}

// --- The list

bool WebResources::IsVersionListCurrent(int resourceVersion)
{
    // Once a next version has been begun, it alone counts. Otherwise, with version 10 delivered
    // and 12 played, 12 and 9 are current but 11 is not.
    if (mStore.Next())
        return mStore.Next()->Version == resourceVersion;
    return resourceVersion == mStore.PlayedVersion() || resourceVersion <= mStore.DeliveredVersion();
}

void WebResources::UpdateVersionList(const VersionListCheck& check, Delegate<void(const std::string&)> done)
{
    RunTask(this, LoadList(check, std::move(done)));
}

// Takes its parameters by value, because the task goes on after the caller's references are gone.
Task<> WebResources::LoadList(VersionListCheck check, Delegate<void(const std::string&)> done)
{
    const std::filesystem::path arrived = mStore.Folder() / ResourceList::FileName;
    // Stands as the answer when the length is out of range and nothing gets fetched.
    std::string error = "the list of resources has an impossible length";
    if (check.zipLength >= 0 && check.zipLength <= LongestList) {
        Task<std::string> fetch = Fetch(address + "/" + ResourceList::FileName, arrived, check.zipLength, patience, {});
        error = co_await fetch;
    }
    if (error.empty()) {
        try {
            mStore.Begin(UnpackList(Files::Read(arrived), check));
            // The old comparison belongs to the list before this one; kept, it would have Missing
            // and Conclude work on the wrong version.
            mDifferent.reset();
        } catch (const std::exception& problem) {
            error = problem.what();
        }
    }
    // Removed after success and failure alike, before the caller hears of it.
    Files::Remove(arrived);
    done(error);
}

// --- The comparison

// Without a connection the start names the player's own folder: nothing new comes from there.
bool WebResources::HasSource() const
{
    return IsWeb(address) || Files::Exists(std::filesystem::path(address) / ResourceList::FileName);
}

void WebResources::CheckResources(Delegate<void(const ResourceCheck&)> done)
{
    RunTask(this, Check(std::move(done)));
}

Task<> WebResources::Check(Delegate<void(const ResourceCheck&)> done)
{
    // Even with nothing to compare, the answer comes after CheckResources has returned.
    co_await NextFrame();
    ResourceCheck check;
    if (mStore.Next() && HasSource()) {
        const auto different = std::make_shared<ResourceList>();
        // The worker gets its own copy of the store and shares the result, so it doesn't touch
        // this object.
        Task<std::string> compare = OnWorker([store = mStore, different] { *different = store.FindDifferent(); });
        const std::string error = co_await compare;
        if (!error.empty())
            LogError("The next version can't be compared: " + error);
        else
            mDifferent = std::move(*different);
        for (const File& file : Missing(ResourceList::BaseGroup)) {
            ++check.updateCount;
            check.updateLength += file.Length;
            check.updateZipLength += file.SentLength;
        }
        // With nothing to load, the version can be put into use at once. Without a comparison
        // there is nothing to conclude.
        if (mDifferent && check.updateCount == 0)
            Conclude(ResourceList::BaseGroup);
    }
    done(check);
}

std::vector<WebResources::File> WebResources::Missing(const std::string& group) const
{
    // The comparison speaks only for the base group; for other groups, or before there is one, the
    // store itself answers.
    if (group != ResourceList::BaseGroup || !mDifferent)
        return mStore.MissingOf(group);
    std::vector<File> missing;
    std::ranges::copy_if(mDifferent->Files, std::back_inserter(missing), [this](const File& file) {
        // Files that an interrupted update has already kept are left out, so a new attempt goes on
        // from there.
        return file.Group == ResourceList::BaseGroup && !mStore.IsHere(file);
    });
    return missing;
}

// --- The files

void WebResources::UpdateResources(const std::string& group, Delegate<void(const std::string&, bool)> done)
{
    auto batch = std::make_shared<Batch>(Batch{group, std::move(done), Missing(group)});
    // A group that the store doesn't have is answered with false, whatever else happens.
    batch->isOk = mStore.HasGroup(group);
    mIsPhoneFull = false;
    if (group == ResourceList::BaseGroup) {
        std::int64_t length = 0;
        for (const File& file : batch->waiting)
            length += file.SentLength;
        // Only the base group has a deadline. For 10 MiB in 40 files it is patience plus 20
        // seconds for the bytes and 4 for the answers.
        batch->until = Now() + patience + float(length) / SlowestLine + SlowestAnswer * float(batch->waiting.size());
    }
    // The loaders take from the end, which is cheap in a vector, and so still follow the order of
    // the list.
    std::ranges::reverse(batch->waiting);
    // Set in full before a loader starts, so none can take itself for the last too early. An empty
    // batch also counts down from here and is reported once.
    batch->running = MostAtOnce;
    for (int i = 0; i < MostAtOnce; ++i)
        RunTask(this, Load(batch));
}

Task<> WebResources::Load(std::shared_ptr<Batch> batch)
{
    co_await NextFrame();
    while (!batch->waiting.empty()) {
        if (!HasRoom(batch->waiting.back())) {
            LogError("The phone has no room for newer resources.");
            mIsPhoneFull = true;
            batch->GiveUp();
            break;
        }
        // LoadFile gets a copy of the file, so the entry can be removed while it loads.
        Task<> load = LoadFile(batch->waiting.back(), batch);
        batch->waiting.pop_back();
        co_await load;
    }
    if (--batch->running > 0)
        co_return;
    // After a failure Conclude isn't called at all, and the group isn't put into use.
    batch->done(batch->group, batch->isOk && Conclude(batch->group));
}

bool WebResources::HasRoom(const File& file) const
{
    std::error_code error;
    const auto room = std::filesystem::space(mStore.Folder(), error);
    // Counts the file twice, as it arrived and as it will be kept: 2 MiB sent and 6 MiB unpacked
    // need 24 MiB free with the spared 16. When the room can't be found out, loading goes on; the
    // error has to be tested first, since the numbers mean nothing then.
    return error || std::int64_t(room.available) >= SparedRoom + file.SentLength + file.Length;
}

Task<> WebResources::LoadFile(File file, std::shared_ptr<Batch> batch)
{
    const std::filesystem::path arrived = mStore.PathOf(file).string() + ".sent";
    ResourceProgress progress{file.Name, batch->group, address + "/../../" + file.Address(), 0, file.SentLength};
    progress.totalRetryCount = TotalRetryCount;
    for (; progress.retryCount <= TotalRetryCount; ++progress.retryCount) {
        // The pauses are 0.5, 1 and 1.5 seconds.
        if (progress.retryCount > 0)
            co_await RealSeconds(RetryPause * float(progress.retryCount));
        ResourceUpdateStart::Fire(this, progress);
        // The time left is taken anew for every try, so retries don't move the deadline of the
        // batch.
        Task<std::string> fetch = Fetch(progress.address, arrived, file.SentLength, batch->TimeLeft(), progress);
        std::string error = co_await fetch;
        if (error.empty()) {
            // A file that arrived but can't be kept counts as a failed try and is fetched again.
            Task<std::string> keep = OnWorker([store = mStore, file, arrived] { store.Keep(file, arrived); });
            error = co_await keep;
        }
        if (error.empty()) {
            progress.length = file.SentLength;
            ResourceUpdateSuccess::Fire(this, progress);
            co_return;
        }
        progress.message = error;
        // Ends the loop after this event, and shows listeners by the full count that no further
        // try follows.
        if (batch->IsLate() || !HasRoom(file))
            progress.retryCount = TotalRetryCount;
        ResourceUpdateFailure::Fire(this, progress);
    }
    // Reached only when every try has failed. What another loader has noted stays.
    mIsPhoneFull = mIsPhoneFull || !HasRoom(file);
    batch->GiveUp();
}

Task<std::string> WebResources::Fetch(std::string from, std::filesystem::path to, std::int64_t length, float longest,
                                      ResourceProgress progress)
{
    // Anything but a web address is read as a path and copied on a worker; length, time limit and
    // progress play no part then.
    if (!IsWeb(from)) {
        Task<std::string> copy = OnWorker([from, to] { Files::WriteSoon(to, Files::Read(from)); });
        const std::string error = co_await copy;
        co_return error;
    }
    Scope waiting;
    Completion<std::string> answer;
    const auto onDone = [answer](const HttpAnswer& http) mutable { answer.SetResult(http.error); };
    // Has its own copy of the progress, whose length remembers the last total. Totals of 100 and
    // then 250 are counted as 100 and 150.
    const auto onProgress = [this, progress](const HttpProgress& http) mutable {
        if (Downloads* downloads = Modules::Find<Downloads>())
            downloads->CountReceived(http.received - progress.length);
        progress.length = http.received;
        // The list of resources is fetched without a name: its bytes are counted, but no event
        // tells of them.
        if (!progress.name.empty())
            ResourceUpdateChanged::Fire(this, progress);
    };
    // The first limit is for silence on the line, the second for the whole transfer.
    HttpRequest request{.address = from, .timeout = LongestSilence, .longest = longest};
    request.limit = std::size_t(length);
    request.file = to;
    request.isResumed = true;
    HttpClient::Send(std::move(request), {&waiting, onDone}, {&waiting, onProgress});
    const std::string error = co_await answer;
    co_return error;
}

// Everything of the group is here: the game finds it from now on. False when the phone has no room to note that.
bool WebResources::Conclude(const std::string& group)
{
    // Without a comparison, or for another group, the version stays the same and the store only
    // applies what it has.
    if (group != ResourceList::BaseGroup || !mDifferent) {
        mStore.Apply();
        return true;
    }
    try {
        // When this throws, mDifferent is kept, so a later attempt can still conclude.
        mStore.Finish(*mDifferent);
    } catch (const std::exception& error) {
        LogError("The new version can't be played: " + std::string(error.what()));
        mIsPhoneFull = true;
        return false;
    }
    mDifferent.reset();
    return true;
}

bool WebResources::Refuse()
{
    // Stays false unless the store gets as far as giving an answer.
    bool isRefused = false;
    Guarded("a version that can't be played", [&] { isRefused = mStore.Refuse(); });
    return isRefused;
}

}
