/*
 * Keeps one entry in mSounds for each sound from Play until it ends, fails or is stopped. Play
 * begins at once if the clip is loaded; otherwise the serial id travels with the load and leads
 * OnLoaded back to the entry. Begin gets a voice from the mixer, and Update passes on changed
 * volumes, advances the mixer and removes what has ended. Pointers into mSounds hold only until an
 * entry is added or erased.
 */
#include "kit/Sounds.h"

#include "engine/base/Log.h"
#include "engine/media/SoundClip.h"
#include "kit/Resources.h"

#include <algorithm>

namespace Kit {

using namespace Engine;

namespace {

constexpr const char* Owner = "Kit.Sounds"; // of the short sounds that stay
constexpr double ShortSound = 5;

// The fade isn't in here, as the mixer gets it separately. A group at 0.5 and a sound at 0.8 give
// 0.4.
float Heard(const SoundGroup& group, float volume)
{
    return group.IsMuted() ? 0 : group.Volume() * volume;
}

}

SoundGroup* Sounds::AddGroup(const std::string& name)
{
    if (SoundGroup* group = Group(name))
        return group;
    // Each group has its own allocation, so the pointers that callers and sounds keep stay valid
    // when the list grows.
    return mGroups.emplace_back(std::make_unique<SoundGroup>(name)).get();
}

SoundGroup* Sounds::Group(const std::string& name) const
{
    for (const auto& group : mGroups) {
        if (group->Name() == name)
            return group.get();
    }
    return nullptr;
}

std::vector<SoundGroup*> Sounds::AllGroups() const
{
    std::vector<SoundGroup*> groups;
    for (const auto& group : mGroups)
        groups.push_back(group.get());
    return groups;
}

int Sounds::Play(std::string assetPath, const std::string& groupName, int priority, const Options& options,
                 Value userData)
{
    const int serialId = ++mLastSerialId;
    // The entry comes before the checks because Fail finds the sound by its id. After a failure
    // the id is still returned, but belongs to no entry.
    mSounds.push_back({{serialId, assetPath, groupName, {}, std::move(userData)}, Group(groupName), options});
    auto* resources = Modules::Find<Resources>();
    if (!mSounds.back().group || !resources) {
        Fail(serialId, resources ? "there is no sound group " + groupName : "nothing can be loaded");
        return serialId;
    }
    const Value loaded = resources->Take(Owner, this, assetPath);
    if (const auto* clip = loaded.Find<std::shared_ptr<SoundClip>>())
        Begin(mSounds.back(), *clip);
    else
        resources->Load(std::move(assetPath), AssetType::Sound, {this, &Sounds::OnLoaded}, priority, serialId);
    return serialId;
}

void Sounds::OnLoaded(const LoadedAsset& answer)
{
    const int serialId = answer.userData.As<int>();
    if (!answer.IsOk())
        return Fail(serialId, answer.message);
    const auto clip = answer.asset.As<std::shared_ptr<SoundClip>>();
    auto* resources = Modules::Find<Resources>();
    // The load is settled before the sound is looked up, since that may have been stopped
    // meanwhile. Only a complete clip below 5 seconds gets a use and stays; one of exactly 5 is
    // given back.
    if (clip->IsComplete() && clip->Seconds() < ShortSound)
        resources->Use(Owner, this, answer.path, answer.type);
    else
        resources->Unload(answer.path, answer.type); // the mixer holds what it plays
    if (Sound* sound = Find(serialId))
        Begin(*sound, clip);
}

void Sounds::Begin(Sound& sound, std::shared_ptr<SoundClip> clip)
{
    sound.heard = Heard(*sound.group, sound.options.volume);
    Mixer& mixer = Mixer::Main();
    sound.voice = mixer.Play(
        std::move(clip),
        {.volume = sound.heard, .isLooping = sound.options.isLooping, .fadeIn = double(sound.options.fadeIn)});
    // Fail erases the entry, so the reference to the sound is dead afterwards.
    if (sound.voice == Voice::None)
        return Fail(sound.about.serialId, "too many sounds play already");
    // Pause may have come while the clip was loading, when there was no voice to hold.
    if (sound.isPaused)
        mixer.Pause(sound.voice);
    PlaySoundSuccess::Fire(this, sound.about);
}

void Sounds::Fail(int serialId, std::string message)
{
    Sound* sound = Find(serialId);
    if (!sound)
        return;
    LogWarning("sound " + sound->about.assetPath + " isn't played: " + message);
    sound->about.message = std::move(message);
    PlaySoundFailure::Fire(this, std::move(sound->about));
    mSounds.erase(mSounds.begin() + (sound - mSounds.data()));
}

Sounds::Sound* Sounds::Find(int serialId)
{
    const auto place = std::find_if(mSounds.begin(), mSounds.end(),
                                    [serialId](const Sound& sound) { return sound.about.serialId == serialId; });
    return place == mSounds.end() ? nullptr : &*place;
}

void Sounds::Stop(int serialId, float fadeOut)
{
    Sound* sound = Find(serialId);
    if (!sound)
        return;
    Mixer::Main().Stop(sound->voice, fadeOut);
    // A loading sound goes at once, and OnLoaded then finds no entry to begin. One that fades out
    // stays, and counts as playing, until Update sees that its voice has ended.
    if (sound->voice == Voice::None || fadeOut <= 0)
        mSounds.erase(mSounds.begin() + (sound - mSounds.data()));
}

void Sounds::Pause(int serialId)
{
    if (Sound* sound = Find(serialId)) {
        sound->isPaused = true;
        Mixer::Main().Pause(sound->voice);
    }
}

void Sounds::Resume(int serialId)
{
    if (Sound* sound = Find(serialId)) {
        sound->isPaused = false;
        Mixer::Main().Resume(sound->voice);
    }
}

bool Sounds::IsPlaying(int serialId) const
{
    return const_cast<Sounds*>(this)->Find(serialId) != nullptr;
}

void Sounds::Update(float, float realSeconds)
{
    Mixer& mixer = Mixer::Main();
    for (Sound& sound : mSounds) {
        if (sound.voice == Voice::None)
            continue;
        // Changes to a group reach its playing sounds here, so a new volume or a mute is heard
        // from the next Update on.
        const float heard = Heard(*sound.group, sound.options.volume);
        if (heard != sound.heard)
            mixer.SetVolume(sound.voice, sound.heard = heard);
    }
    mixer.Advance(realSeconds);
    // Sounds without a voice are still loading and must stay. Advance comes first, so what ends in
    // this step is removed right away.
    std::erase_if(mSounds,
                  [&mixer](const Sound& sound) { return sound.voice != Voice::None && !mixer.IsPlaying(sound.voice); });
}

void Sounds::Shutdown()
{
    for (const Sound& sound : mSounds)
        Mixer::Main().Stop(sound.voice);
    // Loads still under way find no entry when they answer, so nothing begins after this.
    mSounds.clear();
    Mixer::Main().CloseDevice();
}

}
