#pragma once

#include "engine/media/SoundClip.h"

#include <array>
#include <cstdint>
#include <memory>
#include <mutex>
#include <span>

namespace Engine {

// One playing of a clip. Stays harmless when the sound has long ended: all that is asked of it then does nothing.
enum class Voice : std::uint64_t
{
    None = 0
};

// Adds up all sounds that play. Feeds the sound device, or is advanced by hand where there is none, so that sounds
// end and fade all the same.
class Mixer
{
public:
    struct Options
    {
        float volume = 1;
        bool isLooping = false;
        double fadeIn = 0;
        // Seconds into the clip.
        double start = 0;
        // Seconds from one start of a loop to the next, filled up with silence; 0 is the clip's own length.
        double loopLength = 0;
    };

    // The one that the game is heard through. It outlives whatever plays.
    static Mixer& Main();

    Mixer();
    ~Mixer();
    Mixer(const Mixer&) = delete;
    Mixer& operator=(const Mixer&) = delete;

    // From now on a thread of the device asks for the samples. False when there is no device; nothing changes then.
    bool OpenDevice();
    void CloseDevice();
    bool HasDevice() const { return mDevice != 0; }

    // Once a frame, with the seconds that passed: plays them where there is no device, and lets go of ended clips.
    void Advance(double seconds);
    // Plays on by hand and hands out what would be heard: left and right in turn.
    void Render(std::span<float> samples);

    Voice Play(std::shared_ptr<SoundClip> clip, const Options& options);
    Voice Play(std::shared_ptr<SoundClip> clip) { return Play(std::move(clip), Options()); }
    // With a fade the voice plays until it is silent.
    void Stop(Voice voice, double fadeOut = 0);
    void Pause(Voice voice);
    void Resume(Voice voice);
    // Changes glide over a hundredth of a second, so nothing clicks.
    void SetVolume(Voice voice, float volume);
    // Moves a voice to another place of its clip.
    void Seek(Voice voice, double seconds);

    // True from Play until the end, also while paused.
    bool IsPlaying(Voice voice) const;
    // Seconds into the clip; 0 for an ended voice.
    double Position(Voice voice) const;

    // Holds or releases everything that plays, new sounds included.
    void SetPaused(bool isPaused);
    bool IsPaused() const;

private:
    static constexpr std::size_t VoiceCount = 64;

    struct Slot
    {
        std::uint64_t id = 0;
        // Kept after the end until Advance: freeing it is no work for the device's thread.
        std::shared_ptr<SoundClip> clip;
        std::int64_t position = 0;
        std::int64_t loopLength = 0;
        bool isActive = false;
        bool isLooping = false;
        bool isPaused = false;
        bool isStopping = false;
        float volume = 1;
        float heardVolume = 1;
        float fade = 1;
        float fadeStep = 0;
    };

    Slot* Find(Voice voice);
    const Slot* Find(Voice voice) const { return const_cast<Mixer*>(this)->Find(voice); }
    void WaitForClips(std::int64_t frames);
    void Mix(std::span<float> samples);
    void MixVoice(Slot& slot, std::span<float> samples);
    void Limit(std::span<float> samples);
    void CollectEnded();

    mutable std::mutex mMutex;
    std::array<Slot, VoiceCount> mSlots;
    std::uint64_t mRounds = 0;
    bool mIsPaused = false;
    float mOutput = 1;
    float mPeak = 0;
    double mOwedFrames = 0;
    std::uint32_t mDevice = 0;
};

}
