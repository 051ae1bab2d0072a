#include "engine/media/Mixer.h"

#include <SDL2/SDL.h>
#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

// A hundredth of a second from silence to full volume: too short to be heard, long enough not to click.
constexpr float Glide = 100.0F / SoundClip::Rate;

// Frames mixed in one go: as many as a glide takes, so a pause holds right after it.
constexpr std::size_t Piece = SoundClip::Rate / 100;

constexpr float Ceiling = 0.98F;
// After a loud moment the limiter lets go within about a third of a second.
constexpr float Recovery = 0.9999F;

float Approach(float from, float to, float step)
{
    return from < to ? std::min(from + step, to) : std::max(from - step, to);
}

std::int64_t ToFrames(double seconds)
{
    return std::llround(std::max(seconds, 0.0) * SoundClip::Rate);
}

}

Mixer& Mixer::Main()
{
    static Mixer& mixer = *new Mixer;
    return mixer;
}

Mixer::Mixer() = default;

Mixer::~Mixer()
{
    CloseDevice();
}

void Mixer::CloseDevice()
{
    if (!HasDevice())
        return;
    SDL_CloseAudioDevice(mDevice);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    mDevice = 0;
}

bool Mixer::OpenDevice()
{
    if (HasDevice())
        return true;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0)
        return false;
    SDL_AudioSpec wanted = {};
    wanted.freq = SoundClip::Rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.userdata = this;
    wanted.callback = [](void* mixer, Uint8* bytes, int size) {
        static_cast<Mixer*>(mixer)->Mix(
            {reinterpret_cast<float*>(bytes), static_cast<std::size_t>(size) / sizeof(float)});
    };
    mDevice = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!HasDevice()) {
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return false;
    }
    SDL_PauseAudioDevice(mDevice, 0);
    return true;
}

void Mixer::Advance(double seconds)
{
    if (!HasDevice()) {
        mOwedFrames += std::max(seconds, 0.0) * SoundClip::Rate;
        std::array<float, Piece * 2> unheard;
        for (; mOwedFrames >= Piece; mOwedFrames -= Piece)
            Render(unheard);
    }
    CollectEnded();
}

void Mixer::Render(std::span<float> samples)
{
    WaitForClips(static_cast<std::int64_t>(samples.size() / 2));
    Mix(samples);
}

// By hand, time may run faster than the decoding. A sound must not fall behind the game's clock for that.
void Mixer::WaitForClips(std::int64_t frames)
{
    for (Slot& slot : mSlots) {
        std::shared_ptr<SoundClip> clip;
        std::int64_t end = 0;
        {
            std::lock_guard lock(mMutex);
            if (!slot.isActive || slot.clip->IsComplete())
                continue;
            clip = slot.clip;
            end = slot.position + frames;
        }
        clip->WaitFor(end);
    }
}

Voice Mixer::Play(std::shared_ptr<SoundClip> clip, const Options& options)
{
    if (!clip)
        return Voice::None;
    std::lock_guard lock(mMutex);
    const auto slot = std::find_if(mSlots.begin(), mSlots.end(), [](const Slot& each) { return !each.clip; });
    if (slot == mSlots.end())
        return Voice::None;

    // The remainder tells the slot, the quotient makes the number unique.
    const std::uint64_t id = ++mRounds * VoiceCount + static_cast<std::uint64_t>(slot - mSlots.begin());
    *slot = Slot();
    slot->id = id;
    slot->clip = std::move(clip);
    slot->position = ToFrames(options.start);
    slot->loopLength = ToFrames(options.loopLength);
    slot->isActive = true;
    slot->isLooping = options.isLooping;
    slot->volume = slot->heardVolume = std::max(options.volume, 0.0F);
    if (options.fadeIn > 0) {
        slot->fade = 0;
        slot->fadeStep = static_cast<float>(1 / (options.fadeIn * SoundClip::Rate));
    }
    return Voice{id};
}

Mixer::Slot* Mixer::Find(Voice voice)
{
    const auto id = static_cast<std::uint64_t>(voice);
    Slot& slot = mSlots[id % VoiceCount];
    return voice != Voice::None && slot.id == id && slot.isActive ? &slot : nullptr;
}

void Mixer::Stop(Voice voice, double fadeOut)
{
    std::lock_guard lock(mMutex);
    Slot* slot = Find(voice);
    if (!slot)
        return;
    const bool isAudible = !slot->isPaused && !mIsPaused;
    slot->isStopping = true;
    slot->fadeStep = fadeOut > 0 ? -static_cast<float>(1 / (fadeOut * SoundClip::Rate)) : -Glide;
    if (fadeOut > 0 && isAudible)
        return;
    // Ended for its owner at once; only the short glide against a click is still played.
    slot->id = 0;
    slot->isActive = isAudible;
}

void Mixer::Pause(Voice voice)
{
    std::lock_guard lock(mMutex);
    if (Slot* slot = Find(voice))
        slot->isPaused = true;
}

void Mixer::Resume(Voice voice)
{
    std::lock_guard lock(mMutex);
    if (Slot* slot = Find(voice))
        slot->isPaused = false;
}

void Mixer::SetVolume(Voice voice, float volume)
{
    std::lock_guard lock(mMutex);
    if (Slot* slot = Find(voice))
        slot->volume = std::max(volume, 0.0F);
}

void Mixer::Seek(Voice voice, double seconds)
{
    std::lock_guard lock(mMutex);
    if (Slot* slot = Find(voice))
        slot->position = ToFrames(seconds);
}

bool Mixer::IsPlaying(Voice voice) const
{
    std::lock_guard lock(mMutex);
    return Find(voice) != nullptr;
}

double Mixer::Position(Voice voice) const
{
    std::lock_guard lock(mMutex);
    const Slot* slot = Find(voice);
    return slot ? static_cast<double>(slot->position) / SoundClip::Rate : 0;
}

void Mixer::SetPaused(bool isPaused)
{
    std::lock_guard lock(mMutex);
    mIsPaused = isPaused;
}

bool Mixer::IsPaused() const
{
    std::lock_guard lock(mMutex);
    return mIsPaused;
}

// Runs on the device's thread: no allocation, and no lock but this one, which nobody holds for long.
void Mixer::Mix(std::span<float> samples)
{
    std::fill(samples.begin(), samples.end(), 0.0F);
    while (!samples.empty()) {
        const std::span<float> piece = samples.first(std::min(samples.size(), Piece * 2));
        samples = samples.subspan(piece.size());
        std::lock_guard lock(mMutex);
        if (mIsPaused && mOutput <= 0)
            continue;
        for (Slot& slot : mSlots) {
            if (slot.isActive)
                MixVoice(slot, piece);
        }
        Limit(piece);
    }
}

void Mixer::MixVoice(Slot& slot, std::span<float> samples)
{
    const std::int64_t length = slot.clip->Length();
    // The length only grows, so it is read first: a clip found complete afterwards is at least that long.
    const bool isComplete = slot.clip->IsComplete() && slot.clip->Length() == length;
    const bool hasLoopLength = slot.isLooping && slot.loopLength > 0;
    const std::int64_t end = hasLoopLength ? slot.loopLength : length;
    for (std::size_t i = 0; i + 1 < samples.size(); i += 2) {
        slot.heardVolume = Approach(slot.heardVolume, slot.isPaused ? 0 : slot.volume, Glide);
        if (slot.isPaused && slot.heardVolume <= 0)
            return;
        if (slot.position >= end && (isComplete || hasLoopLength)) {
            slot.isActive = slot.isLooping && (length > 0 || !isComplete);
            if (!slot.isActive)
                return;
            slot.position %= end;
        }
        slot.fade = std::clamp(slot.fade + slot.fadeStep, 0.0F, 1.0F);
        if (slot.isStopping && slot.fade <= 0) {
            slot.isActive = false;
            return;
        }
        if (slot.position < length) {
            const std::int16_t* frame = slot.clip->Frame(slot.position);
            const float gain = slot.heardVolume * slot.fade / 32768;
            samples[i] += static_cast<float>(frame[0]) * gain;
            samples[i + 1] += static_cast<float>(frame[1]) * gain;
        } else if (!isComplete) {
            // Decoding hasn't come this far yet: wait rather than skip.
            return;
        }
        ++slot.position;
    }
}

// Turns the whole sum down for as long as it would be louder than the device can play, instead of cutting its peaks.
void Mixer::Limit(std::span<float> samples)
{
    for (std::size_t i = 0; i + 1 < samples.size(); i += 2) {
        mOutput = Approach(mOutput, mIsPaused ? 0 : 1, Glide);
        mPeak = std::max({std::abs(samples[i]), std::abs(samples[i + 1]), mPeak * Recovery});
        const float gain = mPeak > Ceiling ? mOutput * Ceiling / mPeak : mOutput;
        samples[i] *= gain;
        samples[i + 1] *= gain;
    }
}

void Mixer::CollectEnded()
{
    for (Slot& slot : mSlots) {
        std::shared_ptr<SoundClip> clip;
        {
            std::lock_guard lock(mMutex);
            if (!slot.isActive)
                clip.swap(slot.clip);
        }
        if (clip)
            clip->ReportError();
    }
}

}
