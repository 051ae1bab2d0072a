#pragma once

#include "kit/EventKind.h"

namespace Kit {

// One file on its way from the update address.
struct ResourceProgress
{
    std::string name, group;
    std::string address;
    std::int64_t length = 0;    // bytes so far
    std::int64_t zipLength = 0; // bytes in all, as they travel
    int retryCount = 0, totalRetryCount = 0;
    std::string message = {}; // why it failed
};
class ResourceUpdateStart : public EventKind<ResourceUpdateStart, ResourceProgress>
{
};
class ResourceUpdateChanged : public EventKind<ResourceUpdateChanged, ResourceProgress>
{
};
class ResourceUpdateSuccess : public EventKind<ResourceUpdateSuccess, ResourceProgress>
{
};
// Comes after every attempt that failed. While retryCount is below totalRetryCount, another one follows.
class ResourceUpdateFailure : public EventKind<ResourceUpdateFailure, ResourceProgress>
{
};

// What the list of all resources must look like, to be trusted.
struct VersionListCheck
{
    std::int64_t length = 0;
    int hashCode = 0;
    std::int64_t zipLength = 0;
    int zipHashCode = 0;
};

// What a comparison with that list found.
struct ResourceCheck
{
    int movedCount = 0, removedCount = 0, updateCount = 0;
    std::int64_t updateLength = 0, updateZipLength = 0;
};

// Where a game gets resources from that didn't come with it. Games that bring everything along have none. All answers
// come later, on the main thread.
class ResourceUpdates
{
public:
    virtual ~ResourceUpdates() = default;

    // The folder or web address below which the list and the resources lie.
    std::string address;

    virtual bool IsVersionListCurrent(int resourceVersion) = 0;
    // Answers with the reason of a failure, empty for a success.
    virtual void UpdateVersionList(const VersionListCheck& check, Engine::Delegate<void(const std::string&)> done) = 0;
    virtual void CheckResources(Engine::Delegate<void(const ResourceCheck&)> done) = 0;
    // Brings a group up to date; the events above tell of each file. The start of the game waits for the base group, so
    // that one fails when it takes long. What has arrived by then isn't loaded again.
    virtual void UpdateResources(const std::string& group,
                                 Engine::Delegate<void(const std::string&, bool isOk)> done) = 0;
    // Whether the last group failed because the phone has no room.
    virtual bool IsPhoneFull() const = 0;
    // The version that is played turned out to be no good: the game goes back to what it came with, until there is
    // another one. False where it plays that already.
    virtual bool Refuse() = 0;
    // Whether a resource is known but not here yet.
    virtual bool IsMissing(const std::string& path) const = 0;
};

}
