/*
 * Turns logical paths into shared, counted assets. A load leaves its request with the asset's
 * entry in mAssets; the first one also starts a job, which a worker decodes and Finish completes
 * before it answers all who wait. What is loaded already is answered from mReady in a later
 * Update, so that no callback runs inside Load. An entry lasts while its loads or uses are above
 * zero, and mUses remembers who holds which uses. Forget raises mVersion, and a job begun under an
 * older number is done again.
 */
#include "kit/Resources.h"

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/KeptContent.h"
#include "engine/base/Log.h"
#include "engine/base/Workers.h"
#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"
#include "engine/layout/Template.h"
#include "engine/media/SoundClip.h"
#include "engine/time/Clock.h"
#include "kit/ResourceUpdates.h"

#include <algorithm>
#include <mutex>

namespace Kit {

using namespace Engine;

namespace {

// Longer sounds begin to play while the rest is still being decoded.
constexpr std::uintmax_t LongSound = 400 << 10;

std::shared_ptr<SoundClip> ReadSound(const std::filesystem::path& file)
{
    if (std::filesystem::file_size(file) > LongSound)
        return SoundClip::Stream(file.string());
    auto clip = SoundClip::Load(file.string());
    // An empty clip becomes an exception, so that Job::Run reports a failed load instead of
    // handing out silence. Streamed clips have left above and aren't checked.
    if (clip->Length() == 0)
        throw std::runtime_error(clip->Error().empty() ? file.string() + " is silent" : clip->Error());
    return clip;
}

// As far as it can be done away from the main thread.
Value Decode(AssetType type, const std::filesystem::path& file, const std::string& path)
{
    switch (type) {
    case AssetType::Sprite:
        return Sprite::Whole(Texture::FromPicture(Picture::Load(file)), file.stem().string());
    case AssetType::Atlas:
        return Atlas::Load(file, path);
    case AssetType::Texture:
        return Texture::FromPicture(Picture::Load(file));
    case AssetType::Material:
        return ParseJson(Files::Read(file));
    case AssetType::Sound:
        return ReadSound(file);
    case AssetType::Text:
        return Files::Read(file);
    case AssetType::Bytes:
        return SharedBytes(std::make_shared<const std::string>(Files::Read(file)));
    case AssetType::Template:
        break;
    }
    return {};
}

// A plain number fills the first part, and a list may leave out its third and fourth: 0.5 gives
// (0.5, 0, 0, 0), and [1, 0.5] gives (1, 0.5, 0, 0).
Vec4 ReadSetting(const Value& value)
{
    const auto* parts = value.Find<ValueList>();
    if (!parts)
        return {value.ToFloat(), 0, 0, 0};
    return {value[std::size_t(0)].ToFloat(), value[1].ToFloat(), parts->size() > 2 ? value[2].ToFloat() : 0,
            parts->size() > 3 ? value[3].ToFloat() : 0};
}

MaterialPtr MakeMaterial(const std::string& path, const Value& document)
{
    const auto* settings = document.Find<ValueMap>();
    if (!settings || !document["shader"].Is<std::string>())
        throw std::runtime_error(path + " describes no material");
    auto material =
        std::make_shared<Material>(std::filesystem::path(path).stem().string(), document["shader"].As<std::string>());
    for (const auto& [name, value] : *settings) {
        if (name != "shader")
            material->SetVector(name, ReadSetting(value));
    }
    return material;
}

const KeptContent sKept([] {
    if (auto* resources = Modules::Find<Resources>())
        resources->Forget();
});

}

// One attempt at one asset. A worker calls Run, then Finish calls Conclude; an empty message means
// success. Jobs are filled by position, so the order of the first four fields matters.
struct Resources::Job
{
    std::string path;
    AssetType type;
    int priority;
    int version = 0; // of the files
    Value content = {};
    std::string message = {};
    AssetState status = AssetState::Present;

    void Run()
    {
        try {
            const auto file = AssetRoots::Find(path);
            if (file)
                content = Decode(type, *file, path);
            else if (type != AssetType::Template) // which may have been defined without a file
                Fail(AssetState::Missing, path + " is missing");
        } catch (const std::exception& error) {
            FailAsDamaged(error.what());
        }
    }

    // Puts the path in front unless the reason names the file already: for "Pictures/Card.png",
    // "bad header" becomes "Pictures/Card.png: bad header", while "Card.png is cut off" stays as
    // it is.
    void FailAsDamaged(const std::string& why)
    {
        const bool namesFile = why.find(std::filesystem::path(path).filename().string()) != std::string::npos;
        Fail(AssetState::Present, namesFile ? why : path + ": " + why);
    }

    void Fail(AssetState state, std::string why)
    {
        content = {};
        status = state;
        message = std::move(why);
    }

    // The rest of the work.
    void Conclude()
    {
        if (type == AssetType::Material)
            content = MakeMaterial(path, content);
        if (type != AssetType::Template)
            return;
        if (Templates::Has(path))
            content = &Templates::Get(path);
        else
            Fail(AssetState::Missing, path + " is missing");
    }
};

// What the workers have still to do. Each takes the most urgent job there is by then.
class Resources::Jobs
{
public:
    void Add(std::shared_ptr<Job> job)
    {
        const std::lock_guard lock(mMutex);
        mWaiting.push_back(std::move(job));
    }

    // Needs a waiting job. Start sees to that, as it adds one for each piece of work it hands out.
    // Among equals the earliest wins, since max_element finds the first: of priorities 0, 5, 5 the
    // second job goes first, then the third.
    std::shared_ptr<Job> Take()
    {
        const std::lock_guard lock(mMutex);
        const auto first = std::max_element(mWaiting.begin(), mWaiting.end(),
                                            [](const auto& a, const auto& b) { return a->priority < b->priority; });
        std::shared_ptr<Job> job = std::move(*first);
        mWaiting.erase(first);
        return job;
    }

    // Somebody else waits for the same, more urgently.
    void Hurry(const Key& key, int priority)
    {
        // Reaches only jobs that no worker has taken yet, and never lowers: 3 stays 3 when hurried
        // with 1, and becomes 10 with 10.
        const std::lock_guard lock(mMutex);
        for (const auto& job : mWaiting) {
            if (job->path == key.first && job->type == key.second)
                job->priority = std::max(job->priority, priority);
        }
    }

private:
    std::mutex mMutex;
    std::vector<std::shared_ptr<Job>> mWaiting;
};

// The list is shared with the work that Start hands out, so a worker can still take a job from it
// after this object is gone.
Resources::Resources() : mJobs(std::make_shared<Jobs>()) {}
Resources::~Resources() = default;

void Resources::Load(std::string path, AssetType type, Done done, int priority, Value userData)
{
    const Key key(std::move(path), type);
    Request request{std::move(done), std::move(userData), Clock::SecondsSinceStart()};
    Asset& asset = mAssets[key];
    ++asset.loads;
    if (!asset.content.IsNone()) {
        mReady.emplace_back(std::move(request), LoadedAsset{key.first, type, asset.content});
        return;
    }
    // Requests that wait mean a job is under way, which serves them all. So this is asked before
    // the new one joins them.
    const bool isLoading = !asset.waiting.empty();
    asset.waiting.push_back(std::move(request));
    if (isLoading)
        mJobs->Hurry(key, priority);
    else
        Start(std::make_shared<Job>(Job{key.first, type, priority, mVersion}));
}

void Resources::Start(std::shared_ptr<Job> job)
{
    // The failure goes through the workers as well, with nothing to do there, so that Finish comes
    // later and not in the middle of Load.
    if (mUpdates && mUpdates->IsMissing(job->path)) {
        job->Fail(AssetState::NotReady, job->path + " is not downloaded yet");
        return Workers::Run([] {}, {this, [this, job] { Finish(*job); }});
    }
    mJobs->Add(std::move(job));
    // The work isn't bound to the job added above. If A waits with priority 0 and B comes with 10,
    // the first free worker runs B, whoever queued the work. Through this pointer Finish learns
    // which job it was.
    const auto taken = std::make_shared<std::shared_ptr<Job>>();
    const auto work = [jobs = mJobs, taken] {
        *taken = jobs->Take();
        (*taken)->Run();
    };
    Workers::Run(work, {this, [this, taken] { Finish(**taken); }});
}

// The load still counts when the routine has its value, so the caller has to give it back with
// Unload. Where the routine is stopped before, the callback has lost its owner and Answer gives
// the load back.
Task<Value> Resources::Load(std::string path, AssetType type, int priority)
{
    Scope waiting; // ends with the routine that waits, also when it is stopped
    Completion<Value> answer;
    const auto done = [answer](const LoadedAsset& loaded) mutable {
        if (loaded.IsOk())
            answer.SetResult(loaded.asset);
        else
            answer.SetFailure(loaded.message);
    };
    Load(std::move(path), type, Done(&waiting, done), priority);
    const Value asset = co_await answer;
    co_return asset;
}

void Resources::Finish(Job& job)
{
    // Forget came in between, so the content may be from the old files. The requests stay in their
    // entry, and the new job keeps the priority that Hurry may have raised.
    if (job.version != mVersion)
        return Start(std::make_shared<Job>(Job{job.path, job.type, job.priority, mVersion}));
    if (job.message.empty()) {
        try {
            job.Conclude();
        } catch (const std::exception& error) {
            job.FailAsDamaged(error.what());
        }
    }
    const Key key(job.path, job.type);
    const auto place = mAssets.find(key);
    // Taken out before anyone is answered: a callback may load or unload this very asset and so
    // change or erase the entry.
    const std::vector<Request> waiting = std::move(place->second.waiting);
    place->second.waiting.clear();
    place->second.content = job.content;
    if (!job.message.empty())
        mAssets.erase(place); // whoever asks again gets another try
    for (const Request& request : waiting)
        Answer(request, {job.path, job.type, job.content, job.message, job.status});
}

void Resources::Forget()
{
    ++mVersion;
    mUses.clear();
    // Entries with waiting requests must stay, as Finish looks them up without a check when their
    // jobs come back.
    std::erase_if(mAssets, [](const auto& asset) { return asset.second.waiting.empty(); });
    // These were to get content that has just been dropped. Load counts them anew in a fresh
    // entry, and their time starts over.
    for (auto& [request, answer] : std::exchange(mReady, {}))
        Load(answer.path, answer.type, request.done, 0, request.userData);
}

void Resources::Answer(const Request& request, LoadedAsset answer)
{
    // The owner is gone. After a failure there is nothing to give back, because Finish has erased
    // the entry together with its counts.
    if (!request.done) {
        if (answer.IsOk())
            Unload(answer.path, answer.type);
        return;
    }
    answer.seconds = float(Clock::SecondsSinceStart() - request.since);
    answer.userData = request.userData;
    Guarded("answer to a load of " + answer.path, [&] { request.done(answer); });
}

void Resources::Unload(const std::string& path, AssetType type)
{
    const auto place = mAssets.find({path, type});
    if (place == mAssets.end() || place->second.content.IsNone() || place->second.loads == 0)
        return;
    --place->second.loads;
    DropUnused(place->first);
}

Value Resources::Take(const std::string& owner, const Object* target, const std::string& path)
{
    // Keys are ordered by path, then by type, and Sprite is the first type, so this walks through
    // all types of one path. While the sprite is still loading, a loaded texture is found instead.
    for (auto place = mAssets.lower_bound({path, AssetType::Sprite});
         place != mAssets.end() && place->first.first == path; ++place) {
        if (place->second.content.IsNone())
            continue;
        AddUse(owner, target, *place);
        return place->second.content;
    }
    return {};
}

void Resources::Use(const std::string& owner, const Object* target, const std::string& path, AssetType type)
{
    const auto place = mAssets.find({path, type});
    if (place == mAssets.end() || place->second.content.IsNone())
        return;
    // The use must count before the load goes: 1 load and 0 uses become 1 and 1, then 0 and 1. The
    // other way round, the asset would be erased in between.
    AddUse(owner, target, *place);
    Unload(path, type);
}

void Resources::AddUse(const std::string& owner, const Object* target, std::map<Key, Asset>::value_type& asset)
{
    std::vector<Key>& uses = mUses[{owner, target ? target->Id() : 0}];
    if (std::find(uses.begin(), uses.end(), asset.first) != uses.end())
        return;
    std::vector<Key> left;
    // A target's new sprite replaces its earlier one. Without a target, sprites gather until
    // Release.
    if (target && asset.first.second == AssetType::Sprite) {
        const auto isSprite = [](const Key& key) { return key.second == AssetType::Sprite; };
        std::ranges::copy_if(uses, std::back_inserter(left), isSprite);
        std::erase_if(uses, isSprite);
    }
    uses.push_back(asset.first);
    ++asset.second.uses;
    EndUses(left);
}

void Resources::Release(const std::string& owner)
{
    // 0 is the smallest id, so this finds the owner's first entry, and the others follow directly.
    auto place = mUses.lower_bound({owner, 0});
    while (place != mUses.end() && place->first.first == owner) {
        EndUses(place->second);
        place = mUses.erase(place);
    }
}

void Resources::EndUses(const std::vector<Key>& uses)
{
    for (const Key& key : uses) {
        const auto place = mAssets.find(key);
        if (place == mAssets.end())
            continue; // a layout that was thrown away and couldn't be read again
        --place->second.uses;
        DropUnused(key);
    }
}

void Resources::DropUnused(const Key& key)
{
    const auto place = mAssets.find(key);
    if (place->second.loads == 0 && place->second.uses == 0)
        mAssets.erase(place);
}

bool Resources::IsLoaded(const std::string& path, AssetType type) const
{
    const auto place = mAssets.find({path, type});
    return place != mAssets.end() && !place->second.content.IsNone();
}

AssetState Resources::Has(const std::string& path) const
{
    if (mUpdates && mUpdates->IsMissing(path))
        return AssetState::NotReady;
    return AssetRoots::Find(path) ? AssetState::Present : AssetState::Missing;
}

void Resources::Init(Action done)
{
    Workers::Run([] {}, std::move(done));
}

void Resources::SetUpdates(std::unique_ptr<ResourceUpdates> updates)
{
    mUpdates = std::move(updates);
}

void Resources::SetDevelopment(bool isOn, Language language)
{
    mIsDevelopment = isOn;
    mDevelopmentLanguage = language;
}

void Resources::Update(float, float realSeconds)
{
    // mReady is emptied first, since a callback may load something that is there already and add
    // to it; that request waits for the next Update.
    for (const auto& [request, answer] : std::exchange(mReady, {}))
        Answer(request, answer);

    mSinceSweep += realSeconds;
    if (mSinceSweep < mTaskReleaseInterval)
        return;
    mSinceSweep = 0;
    for (auto place = mUses.begin(); place != mUses.end();) {
        const std::uint64_t target = place->first.second;
        // Uses without a target have nobody who could be destroyed, so they stay until Release or
        // Forget.
        if (target == 0 || Object::IsCurrent(std::uint32_t(target), std::uint32_t(target >> 32))) {
            ++place;
            continue;
        }
        EndUses(place->second);
        place = mUses.erase(place);
    }
}

}
