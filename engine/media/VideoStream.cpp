/*
 * Decodes a video on a thread of its own and hands the frames over in a short queue. The thread
 * opens the file, publishes frame after frame, waits while the queue is full, and after the end or
 * a damage sleeps until it is restarted or closed. The playback's side takes frames out, which
 * makes room, and leaves its time in mClock, from which the decoder sees how late it is. One mutex
 * guards what both sides share, and mChanged wakes either of them after a change.
 */
#include "engine/media/VideoStream.h"

#include "engine/media/MediaReader.h"
#include "engine/time/Clock.h"

#include <algorithm>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavutil/frame.h>
}

namespace Engine {

namespace {

// So far behind the clock, the decoder leaves out what no other frame needs.
constexpr double TooLate = 0.25;

bool IsFullRange(const AVFrame& frame)
{
    return frame.format == AV_PIX_FMT_YUVJ420P || frame.color_range == AVCOL_RANGE_JPEG;
}

std::array<float, 12> ToRgb(const AVFrame& frame)
{
    // Files that don't name their colours were mostly converted by the older standard.
    const bool isHd = frame.colorspace == AVCOL_SPC_BT709;
    // The weights of red and blue in brightness; green is the rest, 0.587 in the older standard.
    const float red = isHd ? 0.2126F : 0.299F;
    const float blue = isHd ? 0.0722F : 0.114F;
    const float green = 1 - red - blue;

    const bool isFull = IsFullRange(frame);
    // Without full range, brightness runs from 16 to 235 and colour from 16 to 240, that is over
    // 219 and 224 steps. Both are stretched to the whole range.
    const float light = isFull ? 1 : 255.0F / 219;
    const float colour = isFull ? 1 : 255.0F / 224;
    const float black = isFull ? 0 : 16.0F / 255;
    const float gray = 128.0F / 255;

    // For the older standard without full range, redV is 2 * 0.701 * 255 / 224, about 1.596, and
    // blueU about 2.017.
    const float redV = 2 * (1 - red) * colour;
    const float blueU = 2 * (1 - blue) * colour;
    const float greenU = -blueU * blue / green;
    const float greenV = -redV * red / green;
    const float base = -black * light;
    // The last column holds all constant parts, so the shader needs one dot product for each
    // colour. Black (16, 128, 128) gives 0 in all three rows.
    return {light, 0,      redV,   base - gray * redV,              //
            light, greenU, greenV, base - gray * (greenU + greenV), //
            light, blueU,  0,      base - gray * blueU};
}

VideoFrame Wrap(AVFrame& decoded)
{
    VideoFrame frame;
    frame.picture = std::shared_ptr<AVFrame>(av_frame_alloc(), [](AVFrame* picture) { av_frame_free(&picture); });
    // Moves the reference without copying pixels and leaves `decoded` empty. The plane pointers
    // below stay valid as long as `picture` is held.
    av_frame_move_ref(frame.picture.get(), &decoded);
    const AVFrame& picture = *frame.picture;
    frame.width = picture.width;
    frame.height = picture.height;
    for (std::size_t i = 0; i < frame.planes.size(); ++i) {
        frame.planes[i] = picture.data[i];
        frame.strides[i] = picture.linesize[i];
    }
    frame.toRgb = ToRgb(picture);
    return frame;
}

}

VideoStream::VideoStream(std::string path, bool isLooping) : mPath(std::move(path)), mIsLooping(isLooping)
{
    mFrames.reserve(FramesAhead);
    // Started in the body, when all members are ready for the thread. mIsDone is set last, so that
    // joining afterwards hardly waits.
    mThread = std::thread([this] {
        Run();
        mIsDone = true;
    });
}

VideoStream::~VideoStream()
{
    Close();
    mThread.join();
}

void VideoStream::Dismiss(std::unique_ptr<VideoStream> stream)
{
    // Their threads are done long before the next one comes, or the program ends.
    static std::vector<std::unique_ptr<VideoStream>> leaving;
    // Erasing destroys the stream and joins its thread. This happens before the check for null, so
    // a call without a stream still clears up.
    std::erase_if(leaving, [](const auto& each) { return each->mIsDone.load(); });
    if (!stream)
        return;
    stream->Close();
    leaving.push_back(std::move(stream));
}

void VideoStream::Close()
{
    {
        std::lock_guard lock(mMutex);
        mIsClosing = true;
        mFrames.clear();
        mShown = VideoFrame();
    }
    mChanged.notify_all();
}

VideoStream::State VideoStream::StateAt(double time) const
{
    std::lock_guard lock(mMutex);
    // Finished decoding isn't the end yet: queued frames and the shown one have their time first.
    // If the file couldn't be opened, mShown.end is 0, so the failure shows at time 0 already.
    const bool isOver = mIsFinished && mFrames.empty() && time + Clock::Grace >= mShown.end;
    if (isOver)
        return mError.empty() ? State::Ended : State::Failed;
    return mHasFrame ? State::Ready : State::Opening;
}

std::string VideoStream::Error() const
{
    std::lock_guard lock(mMutex);
    return mError;
}

double VideoStream::Duration() const
{
    std::lock_guard lock(mMutex);
    return mDuration;
}

bool VideoStream::HasSound() const
{
    std::lock_guard lock(mMutex);
    return mHasSound;
}

const VideoFrame* VideoStream::FrameFor(double time)
{
    {
        std::lock_guard lock(mMutex);
        mClock = time;
        SkipLate(time);
        if (mFrames.empty() || mFrames.front().time > time + Clock::Grace)
            return nullptr;
        mShown = std::move(mFrames.front());
        mFrames.erase(mFrames.begin());
    }
    mChanged.notify_all();
    // Readable without the lock, as the decoder's thread never touches mShown.
    return &mShown;
}

void VideoStream::WaitFor(double time)
{
    std::unique_lock lock(mMutex);
    mClock = time;
    const auto isCovered = [&](const VideoFrame& frame) { return frame.picture && frame.end > time + Clock::Grace; };
    while (!mIsFinished && !isCovered(mShown) && (mFrames.empty() || !isCovered(mFrames.back()))) {
        // Makes room, or the decoder would wait for a place and this side for a frame, forever. If
        // four queued frames are all due, only the last stays and three places are free.
        SkipLate(time);
        mChanged.notify_all();
        mChanged.wait(lock);
    }
}

void VideoStream::Restart()
{
    {
        std::lock_guard lock(mMutex);
        mFrames.clear();
        mShown = VideoFrame();
        mClock = 0;
        mHasFrame = false;
        mIsFinished = false;
        // Makes Publish drop the frame in the decoder's hands, which belongs to the old run.
        mIsRestarting = true;
    }
    mChanged.notify_all();
}

// Of the frames that are due, only the newest is worth showing.
void VideoStream::SkipLate(double time)
{
    // The caller holds the mutex. With frames at 0, 0.04 and 0.08 and a time of 0.05, the first is
    // dropped and the second comes to the front.
    const auto due = [&](const VideoFrame& frame) { return frame.time <= time + Clock::Grace; };
    while (mFrames.size() > 1 && due(mFrames[1]))
        mFrames.erase(mFrames.begin());
}

bool VideoStream::IsLate(double time) const
{
    std::lock_guard lock(mMutex);
    return time < mClock - TooLate;
}

void VideoStream::Run()
{
    MediaReader reader;
    bool isReadable = reader.Open(mPath, MediaReader::Track::Video);
    if (isReadable) {
        std::lock_guard lock(mMutex);
        // Set before any frame is published, so whoever sees a frame can rely on both values.
        mDuration = reader.Duration();
        mHasSound = reader.HasSound();
    }
    for (;;) {
        Finish(isReadable ? Decode(reader) : reader.Error());
        if (!WaitForRestart())
            return;
        isReadable = isReadable && reader.Rewind();
    }
}

// Decodes until the end, a restart or a damage, which it returns.
std::string VideoStream::Decode(MediaReader& reader)
{
    double passStart = 0;
    double end = 0;
    std::int64_t number = 0;
    for (;;) {
        AVFrame* decoded = reader.Next();
        if (!decoded) {
            // A pass without pictures counts as an error; a loop would otherwise rewind such a
            // file forever.
            if (!reader.Error().empty() || number == 0)
                return reader.Error().empty() ? mPath + ": has no pictures" : reader.Error();
            // Going on with the next pass while this one is still shown leaves no gap at the seam.
            if (!mIsLooping || !reader.Rewind())
                return reader.Error();
            // If the last frame ended at 10.0, the next pass begins there, and its frame at 0.5 is
            // due at 10.5.
            passStart = end;
            number = 0;
            continue;
        }
        if (decoded->format != AV_PIX_FMT_YUV420P && decoded->format != AV_PIX_FMT_YUVJ420P)
            return mPath + ": has pictures of an unknown kind, not 4:2:0 with 8 bits";

        // Time never runs back, whatever a damaged file says.
        const double time = std::max(end, passStart + reader.TimeOf(*decoded));
        // Time and duration are read before Wrap, which empties `decoded`.
        end = time + reader.DurationOf(*decoded);
        VideoFrame frame = Wrap(*decoded);
        frame.number = number++;
        frame.time = time;
        frame.end = end;
        frame.passStart = passStart;
        // Told anew with each frame, so the hurry ends once the decoder has caught up.
        reader.SetHurried(IsLate(time));
        if (!Publish(std::move(frame)))
            return "";
    }
}

// Waits for room. False when nobody wants the frame any more.
bool VideoStream::Publish(VideoFrame frame)
{
    {
        std::unique_lock lock(mMutex);
        mChanged.wait(lock, [&] { return mFrames.size() < FramesAhead || mIsRestarting || mIsClosing; });
        if (mIsRestarting || mIsClosing)
            return false;
        mFrames.push_back(std::move(frame));
        mHasFrame = true;
    }
    mChanged.notify_all();
    return true;
}

void VideoStream::Finish(const std::string& error)
{
    {
        std::lock_guard lock(mMutex);
        // A restart that came meanwhile wins: the old run must not mark the new one as finished.
        if (mIsRestarting)
            return;
        mError = error;
        mIsFinished = true;
    }
    mChanged.notify_all();
}

bool VideoStream::WaitForRestart()
{
    std::unique_lock lock(mMutex);
    mChanged.wait(lock, [&] { return mIsRestarting || mIsClosing; });
    // Cleared only here, after the old Decode has returned, so none of its frames can slip into
    // the emptied queue.
    mIsRestarting = false;
    return !mIsClosing;
}

}
