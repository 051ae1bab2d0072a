/*
 * Turns a media file into blocks of stereo samples, on the caller's thread or on one that the clip
 * owns. Decode() draws frames from the reader, the resampler adds them to a buffer, Append() takes
 * full blocks from it, and Complete() ends the clip, also after a failure. Samples are written
 * before the length that covers them, and the error before the completion flag, so other threads
 * may read whatever these two already announce.
 */
#include "engine/media/SoundClip.h"

#include "engine/base/Log.h"
#include "engine/media/MediaReader.h"

#include <algorithm>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavutil/channel_layout.h>
#include <libavutil/frame.h>
#include <libswresample/swresample.h>
}

namespace Engine {

namespace {

// Turns decoded frames of any rate and layout into the samples that the mixer plays.
class Resampler
{
public:
    ~Resampler() { swr_free(&mContext); }

    // None as frame fetches what the resampler still holds at the end.
    bool Convert(const AVFrame* frame, std::vector<std::int16_t>& samples)
    {
        if (frame && !IsOpenFor(*frame) && !Open(*frame))
            return false;
        // A file without a single frame never opens the resampler; its end counts as success and
        // leaves the clip empty.
        if (!mContext)
            return true;
        // An upper bound that includes samples held back earlier, so the buffer is first grown and
        // then cut to what arrived: with 1000 values used, room for 1100 frames and 1024
        // delivered, it goes to 3200 and back to 3048.
        const int room = swr_get_out_samples(mContext, frame ? frame->nb_samples : 0);
        const std::size_t used = samples.size();
        samples.resize(used + static_cast<std::size_t>(std::max(room, 0)) * 2);
        auto* target = reinterpret_cast<std::uint8_t*>(samples.data() + used);
        const auto** source = frame ? const_cast<const std::uint8_t**>(frame->extended_data) : nullptr;
        const int count = swr_convert(mContext, &target, room, source, frame ? frame->nb_samples : 0);
        samples.resize(used + static_cast<std::size_t>(std::max(count, 0)) * 2);
        return count >= 0;
    }

private:
    // A damaged frame may claim to be of another kind than the one before.
    bool IsOpenFor(const AVFrame& frame) const
    {
        return mContext && mFormat == frame.format && mRate == frame.sample_rate &&
               mChannels == frame.ch_layout.nb_channels;
    }

    bool Open(const AVFrame& frame)
    {
        constexpr int Slowest = 8000; // of one that hardly has samples, a few bytes would become hours
        swr_free(&mContext);
        if (frame.sample_rate < Slowest)
            return false;
        mFormat = frame.format;
        mRate = frame.sample_rate;
        mChannels = frame.ch_layout.nb_channels;
        AVChannelLayout stereo = AV_CHANNEL_LAYOUT_STEREO;
        AVChannelLayout layout = {};
        // Plain sample files name a number of channels, but not which they are.
        if (frame.ch_layout.order == AV_CHANNEL_ORDER_UNSPEC)
            av_channel_layout_default(&layout, frame.ch_layout.nb_channels);
        else
            av_channel_layout_copy(&layout, &frame.ch_layout);
        // The context keeps its own copy of the layout, so ours can be released right after.
        const int result =
            swr_alloc_set_opts2(&mContext, &stereo, AV_SAMPLE_FMT_S16, SoundClip::Rate, &layout,
                                static_cast<AVSampleFormat>(frame.format), frame.sample_rate, 0, nullptr);
        av_channel_layout_uninit(&layout);
        return result >= 0 && swr_init(mContext) >= 0;
    }

    SwrContext* mContext = nullptr;
    int mFormat = -1;
    int mRate = 0;
    int mChannels = 0;
};

}

std::shared_ptr<SoundClip> SoundClip::Load(const std::string& path)
{
    auto clip = std::make_shared<SoundClip>();
    MediaReader reader;
    // The result isn't needed here, as Decode() asks the reader for its error before anything
    // else.
    reader.Open(path, MediaReader::Track::Sound);
    clip->Decode(reader);
    return clip;
}

std::shared_ptr<SoundClip> SoundClip::Load(const std::string& name, std::vector<std::uint8_t> bytes)
{
    auto clip = std::make_shared<SoundClip>();
    MediaReader reader;
    reader.Open(name, std::move(bytes), MediaReader::Track::Sound);
    clip->Decode(reader);
    return clip;
}

// The path is copied into the thread, since the caller's string may be gone by then. A shared
// pointer there could make the thread the clip's last owner, which would then join itself.
std::shared_ptr<SoundClip> SoundClip::Stream(const std::string& path)
{
    auto clip = std::make_shared<SoundClip>();
    // The bare pointer is safe: the clip waits for its thread before it goes.
    clip->mThread = std::thread([self = clip.get(), path] {
        MediaReader reader;
        reader.Open(path, MediaReader::Track::Sound);
        self->Decode(reader);
    });
    return clip;
}

SoundClip::SoundClip() = default;

SoundClip::~SoundClip()
{
    // Set before the join, which would otherwise last until the whole file is decoded; Decode()
    // looks at it before each frame.
    mIsCancelled = true;
    if (mThread.joinable())
        mThread.join();
}

void SoundClip::Decode(MediaReader& reader)
{
    if (!reader.Error().empty())
        return Complete(reader.Error());

    constexpr std::size_t BlockSamples = BlockLength * 2;
    Resampler resampler;
    std::vector<std::int16_t> samples;
    // The missing frame at the end still goes through Convert(), which drains the resampler, and
    // only then does the loop stop.
    for (bool isEnd = false; !isEnd && !mIsCancelled;) {
        const AVFrame* frame = reader.Next();
        isEnd = !frame;
        if (!resampler.Convert(frame, samples))
            return Complete(reader.Name() + ": has sound of an unknown kind");
        // 300000 values give two blocks of 131072 and leave 37856 for the next round.
        while (samples.size() >= BlockSamples) {
            if (!Append({samples.begin(), samples.begin() + BlockSamples}))
                return Complete(reader.Name() + ": is too long");
            samples.erase(samples.begin(), samples.begin() + BlockSamples);
        }
    }
    // The rest may be shorter than a block, so nothing can be appended after it: the index would
    // name this same block again.
    Append(samples);
    Complete(reader.Error());
}

// All blocks but the last are full.
bool SoundClip::Append(const std::vector<std::int16_t>& samples)
{
    const auto index = static_cast<std::size_t>(Length() / BlockLength);
    if (index >= MostBlocks)
        return false;
    mBlocks[index] = std::make_unique_for_overwrite<std::int16_t[]>(samples.size());
    std::copy(samples.begin(), samples.end(), mBlocks[index].get());
    {
        // Though the length is atomic, it changes under the lock: otherwise a waiter could check
        // it, miss the notification and then sleep on.
        std::lock_guard lock(mMutex);
        mLength.store(Length() + static_cast<std::int64_t>(samples.size() / 2), std::memory_order_release);
    }
    mGrown.notify_all();
    return true;
}

void SoundClip::Complete(const std::string& error)
{
    mError = error;
    {
        std::lock_guard lock(mMutex);
        mIsComplete.store(true, std::memory_order_release);
    }
    mGrown.notify_all();
}

void SoundClip::WaitFor(std::int64_t length) const
{
    if (IsComplete() || Length() >= length)
        return;
    std::unique_lock lock(mMutex);
    // Completion also ends the wait, as the clip may turn out shorter than the length asked for.
    mGrown.wait(lock, [&] { return IsComplete() || Length() >= length; });
}

// A call before completion leaves the flag alone, so a later one can still report. The flag is a
// plain bool, so calls must not overlap.
void SoundClip::ReportError()
{
    if (mIsReported || !IsComplete() || mError.empty())
        return;
    mIsReported = true;
    LogWarning(mError);
}

}
