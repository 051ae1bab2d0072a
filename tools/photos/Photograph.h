#pragma once

#include "tools/photos/Composer.h"
#include "tools/sounds/Samples.h"

#include <functional>
#include <optional>

class Film;

// Paints one photograph, large and small, with the video that loops and the one that tells what happens at the end.
class Photograph
{
public:
    explicit Photograph(const std::filesystem::path& file);

    void PaintPictures(const std::filesystem::path& big, const std::filesystem::path& small);
    void PaintVideos(const std::filesystem::path& loop, const std::filesystem::path& finish);
    // A quick look at a scene that is being written: the photograph, and the finish when it is at its best.
    void PaintDraft(const std::filesystem::path& file) const;
    // What its finish sounds like, or its loop.
    void PlayDraft(const std::filesystem::path& file, bool isFinish) const;
    // The photograph alone as bytes, three a pixel; the height is a third more than the width.
    std::vector<std::uint8_t> Draft(int width) const;

private:
    Plate Stage(const Light& light, int width) const;
    // The scene in the light that its finish ends in, if that is another.
    std::optional<Plate> StageLater(int width) const;
    std::vector<std::uint8_t> Paint(const Plate& plate) const;
    // The sound of the loop or of the finish.
    Sounds::Stereo Record(bool isFinish) const;
    // Fails where the film begins, ends or loops with a picture that doesn't belong.
    void Shoot(const std::filesystem::path& file, const View& view, bool isFinish,
               const std::function<const Image&(float)>& compose) const;

    Scene mScene;
    Terrain mTerrain;
    Light mLight;
    View mView;
    // The large picture's plate, kept for the videos.
    std::optional<Plate> mPlate;
    float mGlow, mRich, mLoop, mFinish;
};
