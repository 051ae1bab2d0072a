#pragma once

#include "engine/base/Value.h"
#include "engine/time/Tween.h"
#include "game/Extension/SoundId.h"

#include <optional>
#include <string>
#include <vector>

namespace Kit {
class SoundGroup;
}

namespace Lumara {

class QelSoundInfo;

// Plays the game's music and sounds by their rows in the table of sounds. Answers are the numbers of what is heard, or
// none: a muted group plays nothing.
class SoundExtension
{
public:
    static std::optional<int> PlaySound(int soundId);
    static std::optional<int> PlaySound(SoundId id) { return PlaySound(int(id)); }
    static std::optional<int> PlayAnyOf(SoundId first, SoundId last);
    static void PlayClick() { PlaySound(SoundId::Button); }
    static void PlayAnyMusic() { PlayAnyOf(SoundId::FirstMusic, SoundId::LastMusic); }
    // In place of the music that is playing.
    static std::optional<int> PlayMusic(int musicId, Engine::Value userData = {});
    static std::optional<int> PlaySoundById(int soundId, bool isLoop = false, const std::string& groupName = "Sound",
                                            Engine::Value userData = {});

    static void StopMusic();
    // Silence for as long as something else is heard, such as an advertisement.
    static void PauseMusic();
    static void ResumeMusic();

    // The player's switch for a group ("Music", "Sound"); it is stored.
    static void Mute(const std::string& groupName, bool isMute);
    static bool IsMuted(const std::string& groupName);
    // Takes "FadeSound_Delay" seconds where no time is given. Replaces the fade that is running.
    static void FadeSound(const std::string& groupName, bool isFadeIn, float duration = -1);

    static const QelSoundInfo* GetSoundInfoById(int soundId);

    // Nothing plays and nothing is paused, as at the start.
    static void Init();

private:
    static Kit::SoundGroup* FindGroup(const std::string& groupName);
    static void SetAllVolumes(float volume);

    inline static std::optional<int> sMusicSerialId;
    inline static int sMusicInfoId = 0;
    inline static bool sHasGroups = false; // they were paused at least once
    inline static Engine::Tween sFadeTween;
};

}
