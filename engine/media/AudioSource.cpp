#include "engine/media/AudioSource.h"

#include "engine/media/Mixer.h"

namespace Engine {

static const RegisteredComponent<AudioSource> sRegistered("AudioSource");

void AudioSource::SetClip(std::shared_ptr<SoundClip> clip)
{
    Stop();
    mClip = std::move(clip);
}

void AudioSource::Play()
{
    Stop();
    if (mClip && IsLive())
        mVoice = Mixer::Main().Play(mClip, {.isLooping = mIsLooping});
}

void AudioSource::Stop()
{
    Mixer::Main().Stop(mVoice);
}

bool AudioSource::IsPlaying() const
{
    return Mixer::Main().IsPlaying(mVoice);
}

}
