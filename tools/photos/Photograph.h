#pragma once

#include "tools/photos/Composer.h"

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
    // A quick look at a scene that is being written.
    void PaintDraft(const std::filesystem::path& file);

private:
    Plate Stage(const Light& light, int width) const;
    std::vector<std::uint8_t> Paint(const Plate& plate) const;
    void Shoot(const std::filesystem::path& file, const View& view, float length,
               const std::function<const Image&(float)>& compose) const;

    Scene mScene;
    Terrain mTerrain;
    Light mLight;
    View mView;
    // The large picture's plate, kept for the videos.
    std::optional<Plate> mPlate;
    float mGlow, mRich, mLoop, mFinish;
};
