/*
 * Shows a video on the raw image of the same node. Each frame moves the playback on, and a new
 * picture reaches TakeFrame, which fits the texture and only marks it as outdated. Paint, called
 * before drawing, then uploads the three planes and lets a shader write red, green and blue into
 * that texture. As the two steps are apart, a picture that nobody can see need not be painted.
 */
#include "engine/media/VideoPlayer.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Image.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/TexturePass.h"
#include "engine/scene/Node.h"
#include "engine/time/Clock.h"

#include <epoxy/gl.h>

namespace Engine {

namespace {

const RegisteredComponent<VideoPlayer> sRegistered("VideoPlayer");

constexpr std::string_view FileScheme = "file://";

// The planes of the frame that is being painted. All players use the same ones, as none needs them for longer.
class Planes
{
public:
    void Upload(const VideoFrame& frame)
    {
        glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
        glActiveTexture(GL_TEXTURE0);
        for (std::size_t i = 0; i < mPlanes.size(); ++i) {
            // Odd sizes round up, so a frame 5 pixels wide has colour planes of 3.
            const int width = i == 0 ? frame.width : (frame.width + 1) / 2;
            const int height = i == 0 ? frame.height : (frame.height + 1) / 2;
            mPlanes[i].Fit(width, height);
            // Rows may be padded beyond the width. OpenGL counts this length in pixels, which
            // equals bytes here, with one byte for each.
            glPixelStorei(GL_UNPACK_ROW_LENGTH, frame.strides[i]);
            glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, 0, 0, width, height, 1, GL_RED, GL_UNSIGNED_BYTE,
                            frame.planes[i]);
            mSources[i] = {mPlanes[i].name};
        }
        // Back to OpenGL's defaults, as this state is global and would distort the uploads of
        // others.
        glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
        glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    }
    std::span<const TexturePass::Source> Sources() const { return mSources; }

private:
    struct Plane
    {
        GLuint name = 0;
        int width = 0, height = 0;

        // Leaves it bound.
        void Fit(int newWidth, int newHeight)
        {
            // False for 0 and for a name the current context doesn't know; the plane is then made
            // anew.
            const bool isThere = glIsTexture(name);
            if (isThere)
                glBindTexture(GL_TEXTURE_2D_ARRAY, name);
            if (isThere && width == newWidth && height == newHeight)
                return;
            // Storage from glTexStorage3D can't change its size, so another size needs another
            // texture.
            if (isThere)
                glDeleteTextures(1, &name);
            width = newWidth;
            height = newHeight;
            glGenTextures(1, &name);
            glBindTexture(GL_TEXTURE_2D_ARRAY, name);
            glTexStorage3D(GL_TEXTURE_2D_ARRAY, 1, GL_R8, width, height, 1);
            for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
                glTexParameteri(GL_TEXTURE_2D_ARRAY, filter, GL_LINEAR);
            for (const GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
                glTexParameteri(GL_TEXTURE_2D_ARRAY, side, GL_CLAMP_TO_EDGE);
        }
    };

    std::array<Plane, 3> mPlanes;
    std::array<TexturePass::Source, 3> mSources{};
};

// The graphics card turns brightness and colour into red, green and blue, faster than any processor.
void PaintFrame(const VideoFrame& frame, Texture& target)
{
    // Made on the first call and never destroyed, so no destructor runs when the program ends.
    static Planes& planes = *new Planes;
    static TexturePass& toRgb = *new TexturePass(R"(
        vec4 yuv = vec4(Source0(at).r, Source1(at).r, Source2(at).r, 1.0);
        return vec4(dot(values[0], yuv), dot(values[1], yuv), dot(values[2], yuv), 1.0);)");
    planes.Upload(frame);
    const auto& m = frame.toRgb;
    const Vec4 rows[] = {{m[0], m[1], m[2], m[3]}, {m[4], m[5], m[6], m[7]}, {m[8], m[9], m[10], m[11]}};
    toRgb.Run(target, planes.Sources(), rows);
}

// A frame of one pixel takes the whole path, which creates the statics of PaintFrame without a
// video. Its matrix is all 0, so it comes out black.
const Renderer::PaintedAhead sPaintedAhead([] {
    static constexpr std::uint8_t pixel = 0;
    VideoFrame frame;
    frame.width = frame.height = 1;
    frame.planes = {&pixel, &pixel, &pixel};
    frame.strides = {1, 1, 1};
    PaintFrame(frame, *Texture::Empty(1, 1));
});

}

VideoPlayer::VideoPlayer() : mPlayback(&Mixer::Main())
{
    mPlayback.onPrepared = [this] { onPrepared(); };
    mPlayback.onFrameReady = [this] { TakeFrame(); };
    mPlayback.onEnd = [this] { onEnd(); };
    mPlayback.onError = [this](const std::string& error) { onError(error); };
}

void VideoPlayer::OnCreated()
{
    mImage = GetNode()->Get<RawImage>();
    Renderer::BeforeDrawing().Add(this, &VideoPlayer::Paint);
}

void VideoPlayer::OnDestroyed()
{
    Renderer::BeforeDrawing().Remove({this, &VideoPlayer::Paint});
    mPlayback.Close();
    Release();
}

void VideoPlayer::SetUrl(std::string url)
{
    if (url == mUrl)
        return;
    // Closing empties the playback's path, by which Play knows that it has to prepare the new
    // address.
    mPlayback.Close();
    mUrl = std::move(url);
}

void VideoPlayer::Prepare()
{
    if (mUrl.empty())
        return;
    // Keeps even a covered, silent loop updating until TakeFrame has received a picture.
    mIsAwaited = true;
    mPlayback.SetWaitingForFrames(Clock::IsSimulated());
    mPlayback.Prepare(mUrl.starts_with(FileScheme) ? mUrl.substr(FileScheme.size()) : mUrl, mIsLooping);
}

void VideoPlayer::Play()
{
    // Also empty after an error, so Play then opens the file again.
    if (mPlayback.Path().empty())
        Prepare();
    mIsAwaited = true;
    mPlayback.Play();
}

void VideoPlayer::Stop()
{
    mIsAwaited = true;
    mPlayback.Stop();
}

void VideoPlayer::Release()
{
    mTexture.reset();
    mIsFrameNew = false;
    if (mImage)
        mImage->SetTexture(nullptr);
}

void VideoPlayer::OnStarted()
{
    if (mPlaysOnStart && !mUrl.empty())
        Play();
}

void VideoPlayer::OnFrame()
{
    // No time passes for a resting playback: it goes on later from where it stood.
    if (!IsResting())
        mPlayback.Update(double(Clock::DeltaTime()));
}

// Others must reach their end, which somebody may wait for, as for the next frame after each command.
bool VideoPlayer::IsResting() const
{
    return mPlayback.IsLooping() && mPlayback.Volume() == 0 && !mIsAwaited && mImage && mImage->IsCovered();
}

void VideoPlayer::TakeFrame()
{
    // There is a frame here, as the playback sets it right before it calls this hook.
    const VideoFrame& frame = *mPlayback.Frame();
    if (!mTexture || mTexture->Width() != frame.width || mTexture->Height() != frame.height)
        mTexture = Texture::Empty(frame.width, frame.height);
    if (!mImage)
        mImage = GetNode()->Get<RawImage>();
    if (mImage)
        mImage->SetTexture(mTexture);
    mIsFrameNew = true;
    mIsAwaited = false;
    // Comes last, because a listener may close the video or release the texture.
    onFrameReady();
}

void VideoPlayer::Paint(float)
{
    const VideoFrame* frame = mPlayback.Frame();
    if (!mIsFrameNew || !frame || !mTexture)
        return;
    // mIsFrameNew stays set, so the playback's current frame is painted once the image is
    // uncovered. SetIsOpaque follows only after painting, hence the question whether the texture
    // is opaque.
    if (mImage && mImage->IsCovered() && mTexture->IsOpaque({0, 0, 1, 1}))
        return; // the frame that was painted last will do until it can be seen
    mIsFrameNew = false;
    PaintFrame(*frame, *mTexture);
    mTexture->SetIsOpaque(true);
    DrawList::MarkVideoChanged();
}

}
