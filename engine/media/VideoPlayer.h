#pragma once

#include "engine/media/VideoPlayback.h"
#include "engine/scene/Component.h"

namespace Engine {

class RawImage;
class Texture;

// Shows a video on the raw image beside it, in game time.
//
//     <RawImage name="Video" with="VideoPlayer"/>
//
//     player->SetUrl("file://" + path);
//     player->Prepare();
//     player->onPrepared.Add(this, [this] { player->Play(); });
//
// A prepared player shows its first frame and waits, at hardly any cost. So does a silent loop while other pictures
// cover it. Its picture takes memory from the first frame until Release.
class VideoPlayer : public Component
{
public:
    VideoPlayer();

    Signal<> onPrepared;
    Signal<> onFrameReady;              // another picture can be seen
    Signal<> onEnd;                     // never for loops
    Signal<const std::string&> onError; // it is closed by then, and nothing else follows

    // "file://…". Another address ends the video; an empty one also forgets its frames.
    const std::string& Url() const { return mUrl; }
    void SetUrl(std::string url);
    bool IsLooping() const { return mIsLooping; }
    void SetIsLooping(bool isLooping) { mIsLooping = isLooping; } // from the next Prepare on
    // Plays by itself when it is first seen.
    bool PlaysOnStart() const { return mPlaysOnStart; }
    void SetPlaysOnStart(bool playsOnStart) { mPlaysOnStart = playsOnStart; }
    float Volume() const { return mPlayback.Volume(); }
    void SetVolume(float volume) { mPlayback.SetVolume(volume); }

    void Prepare();
    void Play(); // prepares as well where nobody has
    void Pause() { mPlayback.Pause(); }
    void Stop(); // back to the first frame, which is shown
    // Gives the picture's memory back; the next frame takes it again.
    void Release();

    bool IsPrepared() const { return mPlayback.IsPrepared(); }
    bool IsPlaying() const { return mPlayback.IsPlaying(); }
    std::int64_t Frame() const { return mPlayback.FrameNumber(); }
    double Time() const { return mPlayback.Time(); }
    double Duration() const { return mPlayback.Duration(); }
    bool HasSound() const { return mPlayback.HasSound(); } // once it is prepared
    const std::shared_ptr<Texture>& GetTexture() const { return mTexture; } // none before the first frame

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnDisabled() override { Pause(); }
    void OnDestroyed() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Property("loop", &VideoPlayer::IsLooping, &VideoPlayer::SetIsLooping);
        d.Property("playsOnStart", &VideoPlayer::PlaysOnStart, &VideoPlayer::SetPlaysOnStart);
    }

private:
    void TakeFrame();
    void Paint(float);
    bool IsResting() const;

    VideoPlayback mPlayback;
    std::string mUrl;
    bool mIsLooping = false, mPlaysOnStart = false, mIsFrameNew = false;
    bool mIsAwaited = true; // nobody has seen a frame since it was told to play, stop or prepare
    std::shared_ptr<Texture> mTexture;
    Ref<RawImage> mImage;
};

}
