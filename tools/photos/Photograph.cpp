/*
 * Takes one scene from its file to pictures, drafts, sound and two videos. Stage builds a Plate of
 * the wanted width, a Composer makes the image for a given second from it, and Film develops that
 * into bytes for a JPEG or a video. PaintPictures leaves its big plate behind for PaintVideos,
 * which scales it down instead of staging again; without it, PaintVideos stages its own.
 */
#include "tools/photos/Photograph.h"

#include "tools/photos/Film.h"
#include "tools/photos/Flow.h"
#include "tools/photos/PictureFile.h"
#include "tools/photos/Soundscape.h"
#include "tools/photos/Staging.h"
#include "tools/photos/VideoFile.h"
#include "tools/sounds/OggFile.h"

namespace {
constexpr int BigWidth = 1080, BigHeight = 1440, SmallWidth = 360, VideoWidth = 720;
constexpr int Rate = 24, VideoQuality = 27, PictureQuality = 84;

std::vector<std::uint8_t> Shrink(const std::vector<std::uint8_t>& bytes)
{
    // 1080 / 360 = 3, so a small pixel is the mean of 3 by 3 big ones. Width and height must both
    // be multiples of this step, or the last blocks would read outside the picture.
    constexpr int step = BigWidth / SmallWidth;
    std::vector<std::uint8_t> small;
    for (int y = 0; y < BigHeight; y += step)
        for (int x = 0; x < BigWidth; x += step)
            for (int c = 0; c < 3; ++c) {
                int sum = 0;
                for (int row = 0; row < step; ++row)
                    for (int column = 0; column < step; ++column)
                        sum += bytes[(static_cast<std::size_t>(y + row) * BigWidth + x + column) * 3 + c];
                small.push_back(static_cast<std::uint8_t>(sum / (step * step)));
            }
    return small;
}
}

// Terrain and light are made from mScene, so it has to be declared before them.
Photograph::Photograph(const std::filesystem::path& file) : mScene(file), mTerrain(mScene), mLight(mScene.One("hour"))
{
    const SceneLine& camera = mScene.One("camera");
    // Horizon and zoom are parts of the picture's height and width: by default 1440 * 0.62 = 892.8
    // and 1080 * 1.15 = 1242 pixels.
    mView = {BigWidth, BigHeight, BigHeight * camera.Number("horizon", 0.62f), BigWidth * camera.Number("zoom", 1.15f),
             camera.Number("eye", 6)};
    // On dry land the eye is above the ground it stands on.
    if (!mTerrain.HasWater())
        mView.eye += mTerrain.Height(0, 6, 3);
    const SceneLine& film = mScene.One("film");
    mGlow = film.Number("glow", 0.16f + 0.10f * mLight.lamps);
    mRich = film.Number("rich", 1.12f);
    mLoop = film.Number("loop", 4.5f);
    mFinish = film.Number("finish", 6);
}

Plate Photograph::Stage(const Light& light, int width) const
{
    Plate plate(mScene, mTerrain, light, mView.Resized(width));
    Furnish(plate, mScene, mTerrain, mScene.One("season").noun);
    return plate;
}

std::optional<Plate> Photograph::StageLater(int width) const
{
    const SceneLine& line = mScene.One("later");
    // An empty verb means that the light doesn't change; callers then give the Composer a null
    // pointer.
    return line.verb.empty() ? std::nullopt : std::optional(Stage(Light(line), width));
}

std::vector<std::uint8_t> Photograph::Paint(const Plate& plate) const
{
    Composer composer(mScene, mTerrain, plate, nullptr, mLoop);
    std::vector<std::uint8_t> bytes;
    Film(plate.view.width, plate.view.height, mGlow, mRich).Develop(composer.Compose(0), bytes);
    return bytes;
}

void Photograph::PaintPictures(const std::filesystem::path& big, const std::filesystem::path& small)
{
    mPlate.emplace(Stage(mLight, BigWidth));
    const std::vector<std::uint8_t> bytes = Paint(*mPlate);
    WriteJpeg(big, bytes, BigWidth, BigHeight, PictureQuality);
    WriteJpeg(small, Shrink(bytes), SmallWidth, SmallWidth * BigHeight / BigWidth, PictureQuality);
}

std::vector<std::uint8_t> Photograph::Draft(int width) const
{
    return Paint(Stage(mLight, width));
}

// Puts two frames side by side: the loop at its start and the finish at 0.72 of its length, by
// default at 4.32 seconds.
void Photograph::PaintDraft(const std::filesystem::path& file) const
{
    constexpr int width = BigWidth / 2, height = BigHeight / 2;
    const Plate plate = Stage(mLight, width);
    const std::optional<Plate> later = StageLater(width);
    Composer composer(mScene, mTerrain, plate, later ? &*later : nullptr, mLoop);
    Film film(width, height, mGlow, mRich);
    std::vector<std::uint8_t> both(static_cast<std::size_t>(width) * 2 * height * 3), bytes;
    for (const int half : {0, 1}) {
        constexpr float wonder = 0.72f;
        film.Develop(half ? composer.Compose(wonder * mFinish, wonder) : composer.Compose(0), bytes);
        // Rows of both halves alternate in the wide picture: row 1 of the right half begins at
        // pixel (1 * 2 + 1) * 540 = 1620.
        for (int y = 0; y < height; ++y)
            std::copy_n(&bytes[static_cast<std::size_t>(y) * width * 3], width * 3,
                        &both[(static_cast<std::size_t>(y) * 2 + half) * width * 3]);
    }
    WriteJpeg(file, both, width * 2, height, 90);
}

Sounds::Stereo Photograph::Record(bool isFinish) const
{
    return isFinish ? PlayFinish(mScene, mTerrain.HasWater(), mFinish) : PlayLoop(mScene, mTerrain.HasWater(), mLoop);
}

void Photograph::PlayDraft(const std::filesystem::path& file, bool isFinish) const
{
    Sounds::WriteOgg(Record(isFinish), file.string());
}

void Photograph::PaintVideos(const std::filesystem::path& loop, const std::filesystem::path& finish)
{
    // Copied at the new width before the big plate is released. A second call finds none and
    // stages anew.
    const Plate plate = mPlate ? Plate(*mPlate, VideoWidth) : Stage(mLight, VideoWidth);
    mPlate.reset();
    const std::optional<Plate> later = StageLater(VideoWidth);
    Composer composer(mScene, mTerrain, plate, later ? &*later : nullptr, mLoop);
    // The return type has to be written out: without it the lambda would return a copy, and the
    // reference that std::function passes on would dangle.
    Shoot(loop, plate.view, false, [&](float seconds) -> const Image& { return composer.Compose(seconds); });
    Shoot(finish, plate.view, true,
          [&](float seconds) -> const Image& { return composer.Compose(seconds, seconds / mFinish); });
}

void Photograph::Shoot(const std::filesystem::path& file, const View& view, bool isFinish,
                       const std::function<const Image&(float)>& compose) const
{
    Film film(view.width, view.height, mGlow, mRich);
    VideoFile video(file, view.width, view.height, Rate, VideoQuality, Record(isFinish));
    Flow flow(view.width, view.height);
    std::vector<std::uint8_t> bytes;
    // By default 4.5 * 24 = 108 frames for the loop and 144 for the finish. The loop's last frame
    // is at 107 / 24 seconds, one step before its end, so the first isn't shown twice when it
    // starts over.
    const int frames = static_cast<int>(std::round((isFinish ? mFinish : mLoop) * Rate));
    for (int i = 0; i < frames; ++i) {
        film.Develop(compose(static_cast<float>(i) / Rate), bytes);
        video.Add(bytes);
        flow.Add(bytes);
    }
    // Flow can judge only after it has seen all frames. On a fault the exception skips Finish.
    if (const std::string fault = flow.Fault(!isFinish); !fault.empty())
        throw SceneError(mScene.name + ": in the " + (isFinish ? "finish" : "loop") + ", " + fault);
    video.Finish();
}
