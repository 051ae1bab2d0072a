#include "engine/media/VideoPlayback.h"

#include "engine/base/Log.h"

#include <cmath>

namespace Engine {

namespace {

// Picture and sound follow two clocks. Apart by more than this, people notice.
constexpr double SoundTolerance = 0.1;

// A copy is called: the hook may replace itself.
template <typename Hook, typename... Arguments>
void Call(const Hook& hook, const Arguments&... arguments)
{
    const Hook copy = hook;
    if (copy)
        copy(arguments...);
}

}

VideoPlayback::~VideoPlayback()
{
    Close();
}

void VideoPlayback::Prepare(const std::string& path, bool isLooping)
{
    Close();
    mPath = path;
    mIsLooping = isLooping;
    mStream = std::make_unique<VideoStream>(path, isLooping);
}

void VideoPlayback::Play()
{
    if (mIsEnded)
        Stop();
    mIsPlaying = mStream != nullptr;
}

void VideoPlayback::Pause()
{
    mIsPlaying = false;
    if (mMixer)
        mMixer->Pause(mVoice);
}

void VideoPlayback::Stop()
{
    StopSound();
    mIsPlaying = false;
    mIsEnded = false;
    mTime = 0;
    // On its first frame the stream already stands where it has to.
    const bool isAtStart = !mFrame || (mFrame->number == 0 && mFrame->passStart == 0);
    if (!mStream || isAtStart)
        return;
    mFrame = nullptr;
    mStream->Restart();
}

void VideoPlayback::Close()
{
    StopSound();
    mSound.reset();
    mFrame = nullptr;
    VideoStream::Dismiss(std::move(mStream));
    mPath.clear();
    mTime = 0;
    mIsPrepared = false;
    mIsPlaying = false;
    mIsEnded = false;
}

void VideoPlayback::SetVolume(float volume)
{
    mVolume = volume;
    if (mMixer)
        mMixer->SetVolume(mVoice, volume);
}

// After every hook, what it may have changed is read anew: without a frame, the video was closed or went back.
void VideoPlayback::Update(double timeStep)
{
    if (!mStream || mIsEnded)
        return;
    // The clock only starts with the first frame on screen.
    if (mIsPlaying && mFrame)
        mTime += timeStep;
    if (mIsWaiting)
        mStream->WaitFor(mTime);
    if (!mFrame && !IsFirstFrameThere())
        return;
    if (const VideoFrame* frame = mStream->FrameFor(mTime)) {
        mFrame = frame;
        Call(onFrameReady);
    }
    if (!mFrame || !mIsPlaying)
        return;
    UpdateSound();
    CheckEnd();
}

bool VideoPlayback::IsFirstFrameThere()
{
    const VideoStream::State state = mStream->StateAt(0);
    if (state == VideoStream::State::Failed)
        Fail();
    if (state != VideoStream::State::Ready)
        return false;
    if (mIsPrepared)
        return true;
    mIsPrepared = true;
    Call(onPrepared);
    return mIsPrepared;
}

void VideoPlayback::CheckEnd()
{
    const VideoStream::State state = mStream->StateAt(mTime);
    if (state == VideoStream::State::Failed)
        return Fail();
    if (state != VideoStream::State::Ended)
        return;
    StopSound();
    mIsPlaying = false;
    mIsEnded = true;
    Call(onEnd);
}

void VideoPlayback::Fail()
{
    const std::string error = mStream->Error();
    Close();
    LogWarning(error);
    Call(onError, error);
}

void VideoPlayback::UpdateSound()
{
    if (!mMixer || !mStream->HasSound())
        return;
    if (mVoice == Voice::None) {
        if (mVolume > 0)
            StartSound();
        return;
    }
    mMixer->Resume(mVoice);
    double apart = mMixer->Position(mVoice) - Time();
    if (mIsLooping && Duration() > 0)
        apart = std::remainder(apart, Duration());
    if (std::abs(apart) > SoundTolerance)
        mMixer->Seek(mVoice, Time());
}

void VideoPlayback::StartSound()
{
    if (!mSound)
        mSound = SoundClip::Stream(mPath);
    Mixer::Options options;
    options.volume = mVolume;
    options.isLooping = mIsLooping;
    options.start = Time();
    // Sound tracks are cut a little longer or shorter than the pictures; every pass has to begin with both.
    options.loopLength = mIsLooping ? Duration() : 0;
    mVoice = mMixer->Play(mSound, options);
}

void VideoPlayback::StopSound()
{
    if (mMixer)
        mMixer->Stop(mVoice);
    mVoice = Voice::None;
}

}
