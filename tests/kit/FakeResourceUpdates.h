/*
 * Plays the whole course of an update without a network: the test fills in the version, the errors
 * and the files, and tasks answer over the following frames. IsVersionListCurrent has to be asked
 * before UpdateVersionList, because it stores the version that a successful update of the list
 * takes on. UpdateResources then works through the files with the events of a download, and those
 * that failed for good stay missing.
 */
#pragma once

#include "kit/ResourceUpdates.h"

#include "engine/time/Task.h"

#include <algorithm>
#include <set>

// A source of updates that does as the test says, a step a frame.
class FakeResourceUpdates : public Kit::ResourceUpdates, public Engine::Object
{
public:
    struct File
    {
        std::string name;
        std::int64_t zipLength = 0;
        // With 3 retries allowed, 3 failures still end well, and 4 lose the file.
        int failures = 0; // attempts that fail before one succeeds
    };

    int version = 0;                        // of the list that is here
    std::vector<std::string> listErrors;    // what the next updates of the list answer; then they succeed
    std::vector<std::string> listAddresses; // where they were asked for
    std::vector<File> files;                // still to be downloaded
    int updateCount = 0;                    // how often somebody asked for them
    static constexpr int totalRetryCount = 3;

    bool IsVersionListCurrent(int resourceVersion) override
    {
        mWanted = resourceVersion;
        return version == resourceVersion;
    }

    void UpdateVersionList(const Kit::VersionListCheck&, Engine::Delegate<void(const std::string&)> done) override
    {
        listAddresses.push_back(address);
        Engine::RunTask(this, AnswerList(done));
    }

    void CheckResources(Engine::Delegate<void(const Kit::ResourceCheck&)> done) override
    {
        Engine::RunTask(this, AnswerCheck(done));
    }

    void UpdateResources(const std::string& group, Engine::Delegate<void(const std::string&, bool)> done) override
    {
        ++updateCount;
        // The task goes on after this call has returned, so Download takes the group by value and
        // not by reference.
        Engine::RunTask(this, Download(group, done));
    }

    bool IsMissing(const std::string& path) const override
    {
        return std::any_of(files.begin(), files.end(), [&path](const File& file) { return file.name == path; });
    }

private:
    Engine::Task<> AnswerList(Engine::Delegate<void(const std::string&)> done)
    {
        // The answer never comes inside the call.
        co_await Engine::NextFrame();
        std::string error;
        if (listErrors.empty()) {
            version = mWanted;
        } else {
            error = listErrors.front();
            // One error is used up by each call: with two in the list, the third call succeeds.
            listErrors.erase(listErrors.begin());
        }
        done(error);
    }

    Engine::Task<> AnswerCheck(Engine::Delegate<void(const Kit::ResourceCheck&)> done)
    {
        co_await Engine::NextFrame();
        Kit::ResourceCheck check;
        check.updateCount = int(files.size());
        for (const File& file : files)
            check.updateZipLength += file.zipLength;
        // Files of 100 and 50 give a zip length of 150 and a length of 300.
        check.updateLength = 2 * check.updateZipLength;
        done(check);
    }

    // The same steps as of a real download: it starts, half of it comes, and it ends or fails.
    Engine::Task<> Download(std::string group, Engine::Delegate<void(const std::string&, bool)> done)
    {
        std::vector<File> failed;
        // The loop runs over a copy, since a test may change the files between the frames. The
        // list itself stays whole until the end, so even a finished file is missing until then.
        for (const File& file : std::vector<File>(files)) {
            Kit::ResourceProgress progress{file.name, group, address + "/" + file.name, 0, file.zipLength};
            progress.totalRetryCount = totalRetryCount;
            for (bool isOver = false; !isOver; ++progress.retryCount) {
                progress.length = 0;
                Kit::ResourceUpdateStart::Fire(this, progress);
                co_await Engine::NextFrame();
                progress.length = file.zipLength / 2;
                Kit::ResourceUpdateChanged::Fire(this, progress);
                co_await Engine::NextFrame();
                // With 1 failure, attempt 0 fails and attempt 1 succeeds and ends the loop. With
                // 5, the limit is 3, so attempts 0 to 3 all fail and the last of them ends it.
                isOver = progress.retryCount >= std::min(file.failures, totalRetryCount);
                if (progress.retryCount < file.failures) {
                    progress.message = "the line is dead";
                    Kit::ResourceUpdateFailure::Fire(this, progress);
                } else {
                    progress.length = file.zipLength;
                    Kit::ResourceUpdateSuccess::Fire(this, progress);
                }
                co_await Engine::NextFrame();
            }
            if (file.failures > totalRetryCount)
                failed.push_back(file);
        }
        // The list is set before the answer, so whoever asks again inside done sees what is left.
        files = failed;
        done(group, files.empty());
    }

    int mWanted = 0;
};
