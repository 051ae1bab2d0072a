#pragma once

#include "kit/ResourceList.h"

#include <filesystem>
#include <memory>
#include <unordered_set>

namespace Kit {

// What was downloaded of newer versions, in the player's folder. One version is played; the next one gathers beside it
// and takes its place in one step, once all is there. So whatever happens meanwhile, a start finds one of the two
// whole.
//
//     Played.json   what the played version has that the game didn't come with
//     Next.json     the list of the version that is on its way
//     Files/…       the files of both, named by their check sums
class ResourceStore
{
public:
    using List = std::shared_ptr<const ResourceList>;

    // Versions up to the delivered one came with the game itself.
    ResourceStore(std::filesystem::path folder, int deliveredVersion);

    const std::filesystem::path& Folder() const { return mFolder; }
    int DeliveredVersion() const { return mDelivered; }
    int PlayedVersion() const;
    const List& Next() const { return mNext; } // none while nothing newer is known

    // Throws for a list that can't be trusted or stored, and for one that is older than the game.
    void Begin(std::string_view json);
    // The next version, or what is left of it, is played from now on. Throws where that can't be stored: the old one
    // stays.
    void Finish(const ResourceList& different);
    // The played version keeps its number and none of its files. False where it has none.
    bool Refuse();

    // Files of the played version that belong to this group and aren't here.
    std::vector<ResourceList::File> MissingOf(const std::string& group) const;
    bool HasGroup(const std::string& group) const;
    bool IsMissing(const std::string& path) const { return mMissing.contains(path); }
    // Lets the game find the groups that are whole.
    void Apply();

    // Slow, for a copy on a worker: what the next version has that the game didn't come with. Groups of which the
    // player has a part belong to the base group.
    ResourceList FindDifferent() const;

    // On any thread.
    bool IsHere(const ResourceList::File& file) const;
    std::filesystem::path PathOf(const ResourceList::File& file) const;
    // Checks what arrived, unpacks it and puts it into its place; throws for anything else than what the list promised.
    void Keep(const ResourceList::File& file, const std::filesystem::path& arrived) const;

private:
    bool IsIntact(const ResourceList::File& file) const;
    void Tidy() const;

    std::filesystem::path mFolder;
    int mDelivered;
    List mPlayed, mNext;
    std::unordered_set<std::string> mMissing; // names of the played version that aren't here
};

}
