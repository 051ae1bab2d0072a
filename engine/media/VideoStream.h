#pragma once

#include "engine/media/VideoFrame.h"

#include <atomic>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace Engine {

class MediaReader;

// Decodes a video file a few frames ahead of a playback clock, on a thread of its own. Times are seconds of that
// clock since the start; in a loop they run on over the seam.
class VideoStream
{
public:
    enum class State
    {
        // The first frame isn't there yet.
        Opening,
        Ready,
        // All frames are over. Never for loops.
        Ended,
        // Over for the reason that Error() tells. A damaged file first plays up to the damage.
        Failed
    };

    VideoStream(std::string path, bool isLooping);
    ~VideoStream();
    // Ends a stream without waiting for its thread, which may be in the middle of a frame. For the main thread.
    static void Dismiss(std::unique_ptr<VideoStream> stream);
    VideoStream(const VideoStream&) = delete;
    VideoStream& operator=(const VideoStream&) = delete;

    State StateAt(double time) const;
    std::string Error() const;
    // Length of one pass as the file tells it, and whether it has a sound track; known once a frame is there.
    double Duration() const;
    bool HasSound() const;

    // The newest frame due at this time, or none while that is still the one handed out last. Late frames are skipped.
    // It stays valid until the next call.
    const VideoFrame* FrameFor(double time);
    // Returns when the frame for this time is decoded, for clocks that run faster than the decoder.
    void WaitFor(double time);
    // Back to the first frame, which FrameFor then hands out again.
    void Restart();

private:
    // With the one on screen and the one that waits for room, six pictures are kept.
    static constexpr std::size_t FramesAhead = 4;

    void Close();
    void Run();
    std::string Decode(MediaReader& reader);
    bool Publish(VideoFrame frame);
    void Finish(const std::string& error);
    bool WaitForRestart();
    void SkipLate(double time);
    bool IsLate(double time) const;

    const std::string mPath;
    const bool mIsLooping;

    mutable std::mutex mMutex;
    std::condition_variable mChanged;
    std::vector<VideoFrame> mFrames;
    VideoFrame mShown;
    std::string mError;
    double mDuration = 0;
    double mClock = 0;
    bool mHasSound = false;
    bool mHasFrame = false;
    bool mIsFinished = false;
    bool mIsRestarting = false;
    bool mIsClosing = false;
    std::atomic<bool> mIsDone = false;
    std::thread mThread;
};

}
