#pragma once

#include "engine/time/Task.h"
#include "kit/ResourceStore.h"
#include "kit/ResourceUpdates.h"

#include <optional>

namespace Kit {

// Newer resources from any web server that serves plain files, or from a folder. `address` is the folder of one version
// with its list; two storeys above it lie the files that all versions share. tools/pack writes all of it.
class WebResources : public ResourceUpdates, public Engine::Object
{
public:
    // Keeps what it loads in the player's folder, and lets the game find what is there already.
    WebResources(std::filesystem::path folder, int deliveredVersion);
    ~WebResources() override;

    // Seconds for which the start of the game waits for the base group, and a little more for each megabyte and file.
    float patience = 10;

    bool IsVersionListCurrent(int resourceVersion) override;
    void UpdateVersionList(const VersionListCheck& check, Engine::Delegate<void(const std::string&)> done) override;
    void CheckResources(Engine::Delegate<void(const ResourceCheck&)> done) override;
    void UpdateResources(const std::string& group, Engine::Delegate<void(const std::string&, bool isOk)> done) override;
    bool IsPhoneFull() const override { return mIsPhoneFull; }
    bool Refuse() override;
    bool IsMissing(const std::string& path) const override { return mStore.IsMissing(path); }

private:
    struct Batch;
    using File = ResourceList::File;

    std::vector<File> Missing(const std::string& group) const;
    bool HasSource() const;
    bool HasRoom(const File& file) const;
    bool Conclude(const std::string& group);

    Engine::Task<> LoadList(VersionListCheck check, Engine::Delegate<void(const std::string&)> done);
    Engine::Task<> Check(Engine::Delegate<void(const ResourceCheck&)> done);
    Engine::Task<> Load(std::shared_ptr<Batch> batch);
    Engine::Task<> LoadFile(File file, std::shared_ptr<Batch> batch);
    // Answers with what went wrong, empty for a success.
    Engine::Task<std::string> Fetch(std::string from, std::filesystem::path to, std::int64_t length, float longest,
                                    ResourceProgress progress);

    ResourceStore mStore;
    std::optional<ResourceList> mDifferent; // of the next version, once it was compared
    bool mIsPhoneFull = false;
};

}
