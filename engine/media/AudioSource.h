#pragma once

#include "engine/scene/Component.h"

namespace Engine {

class SoundClip;
enum class Voice : std::uint64_t;

// Plays a sound that belongs to a node, and falls silent with it.
//
//     source->SetClip(clip);
//     source->SetIsLooping(true);
//     source->Play();
class AudioSource : public Component
{
public:
    const std::shared_ptr<SoundClip>& Clip() const { return mClip; }
    void SetClip(std::shared_ptr<SoundClip> clip); // ends the one before
    bool IsLooping() const { return mIsLooping; }
    void SetIsLooping(bool isLooping) { mIsLooping = isLooping; } // from the next Play on

    void Play(); // from the beginning; nothing is heard of a hidden node
    void Stop();
    bool IsPlaying() const;

    void OnDisabled() override { Stop(); }

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Property("loop", &AudioSource::IsLooping, &AudioSource::SetIsLooping);
    }

private:
    std::shared_ptr<SoundClip> mClip;
    Voice mVoice{};
    bool mIsLooping = false;
};

}
