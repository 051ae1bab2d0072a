#pragma once

#include "engine/media/Mixer.h"
#include "kit/EventKind.h"

namespace Kit {

struct LoadedAsset;

// Sounds with a common volume and a common switch: music, effects.
class SoundGroup : public Engine::Object
{
public:
    explicit SoundGroup(std::string name) : mName(std::move(name)) {}

    const std::string& Name() const { return mName; }
    float Volume() const { return mVolume; }
    void SetVolume(float volume) { mVolume = volume; }
    bool IsMuted() const { return mIsMuted; }
    void SetIsMuted(bool isMuted) { mIsMuted = isMuted; }

private:
    std::string mName;
    float mVolume = 1;
    bool mIsMuted = false;
};

struct PlayedSound
{
    int serialId = 0;
    std::string assetPath, groupName;
    std::string message; // why it failed
    Engine::Value userData;
};
class PlaySoundSuccess : public EventKind<PlaySoundSuccess, PlayedSound>
{
};
class PlaySoundFailure : public EventKind<PlaySoundFailure, PlayedSound>
{
};

// Plays the game's sounds, by groups. What is heard is the volume of the group times that of the sound times its fade.
//
//     const int music = sounds->Play(path, "Music", 20, {.volume = 0.8f, .isLooping = true, .fadeIn = 1});
//     sounds->Stop(music, 0.5f);
class Sounds : public Module
{
public:
    struct Options
    {
        float volume = 1;
        bool isLooping = false;
        float fadeIn = 0;
    };

    SoundGroup* AddGroup(const std::string& name);
    SoundGroup* Group(const std::string& name) const; // none when there is no such group
    std::vector<SoundGroup*> AllGroups() const;

    // Answers a serial id at once, while the sound may still be loading. Short sounds stay loaded: the next time they
    // are heard without delay.
    int Play(std::string assetPath, const std::string& groupName, int priority, const Options& options,
             Engine::Value userData = {});
    int Play(std::string assetPath, const std::string& groupName)
    {
        return Play(std::move(assetPath), groupName, 0, Options());
    }
    // These hold for sounds that are still loading, too, and do nothing for those that have ended.
    void Stop(int serialId, float fadeOut = 0);
    void Pause(int serialId);
    void Resume(int serialId);
    // True from Play until the end.
    bool IsPlaying(int serialId) const;

    void Update(float seconds, float realSeconds) override;
    void Shutdown() override;

private:
    struct Sound
    {
        PlayedSound about;
        SoundGroup* group;
        Options options;
        bool isPaused = false;
        Engine::Voice voice = Engine::Voice::None; // none while it is loading
        float heard = 0;
    };

    Sound* Find(int serialId);
    void OnLoaded(const LoadedAsset& answer);
    void Begin(Sound& sound, std::shared_ptr<Engine::SoundClip> clip);
    void Fail(int serialId, std::string message);

    std::vector<std::unique_ptr<SoundGroup>> mGroups;
    std::vector<Sound> mSounds;
    int mLastSerialId = 0;
};

}
