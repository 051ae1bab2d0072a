#pragma once

#include "engine/media/Mixer.h"
#include "engine/media/VideoStream.h"

#include <functional>
#include <memory>
#include <string>

namespace Engine {

// Plays a video file with its sound: prepare, play, pause, stop. Updated once a frame; whoever draws takes Frame().
// The hooks run inside Update and may call anything here, but not destroy the playback.
class VideoPlayback
{
public:
    // Without a mixer the video is silent.
    explicit VideoPlayback(Mixer* mixer = nullptr) : mMixer(mixer) {}
    ~VideoPlayback();
    VideoPlayback(const VideoPlayback&) = delete;
    VideoPlayback& operator=(const VideoPlayback&) = delete;

    // Ready to play; the first frame follows in the same update.
    std::function<void()> onPrepared;
    // Frame() is a new picture.
    std::function<void()> onFrameReady;
    // The last frame is over. Never for loops.
    std::function<void()> onEnd;
    // The video can't be played, or not any further. It is closed then, and nothing else follows.
    std::function<void(const std::string& error)> onError;

    // Opens a file and shows its first frame. Play may follow at once.
    void Prepare(const std::string& path, bool isLooping);
    // Plays on, or from the start once the end was reached.
    void Play();
    void Pause();
    // Back to the first frame, which stays ready to be shown and played.
    void Stop();
    // Forgets the file and frees all of its frames.
    void Close();

    // With the seconds that passed on the clock the video follows.
    void Update(double timeStep);
    // For a clock that runs faster than real time: each update waits for the frame it has to show.
    void SetWaitingForFrames(bool isWaiting) { mIsWaiting = isWaiting; }
    // Of the sound track; at 0, as in the beginning, it isn't even decoded.
    void SetVolume(float volume);

    // The picture to be shown, or none while there is none yet.
    const VideoFrame* Frame() const { return mFrame; }
    const std::string& Path() const { return mPath; }
    bool IsPrepared() const { return mIsPrepared; }
    bool IsPlaying() const { return mIsPlaying; }
    bool IsLooping() const { return mIsLooping; }
    float Volume() const { return mVolume; }
    // Seconds and frames since the start, or since the last seam of a loop.
    double Time() const { return mFrame ? mTime - mFrame->passStart : 0; }
    std::int64_t FrameNumber() const { return mFrame ? mFrame->number : 0; }
    double Duration() const { return mStream ? mStream->Duration() : 0; }
    bool HasSound() const { return mStream && mStream->HasSound(); } // once it is prepared

private:
    bool IsFirstFrameThere();
    void CheckEnd();
    void Fail();
    void UpdateSound();
    void StartSound();
    void StopSound();

    Mixer* mMixer;
    std::unique_ptr<VideoStream> mStream;
    const VideoFrame* mFrame = nullptr;
    std::string mPath;
    double mTime = 0;
    float mVolume = 0;
    bool mIsLooping = false;
    bool mIsPrepared = false;
    bool mIsPlaying = false;
    bool mIsEnded = false;
    bool mIsWaiting = false;

    std::shared_ptr<SoundClip> mSound;
    Voice mVoice = Voice::None;
};

}
