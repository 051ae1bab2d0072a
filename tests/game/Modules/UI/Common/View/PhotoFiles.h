/*
 * Writes a small PNG and two copies of a generated video to the paths that a photo's URLs lead to,
 * below an asset root of its own beside the test media.
 */
#pragma once

#include "engine/base/Files.h"
#include "engine/draw/Picture.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "tests/engine/media/MediaMaker.h"

// Gives photographs files for the length of a test program: a picture, and short videos.
inline void MakePhotoFiles(const Lumara::QelPhotoData& photo)
{
    const std::filesystem::path root = std::filesystem::path(Engine::MediaPath("x")).parent_path() / "photos";
    // A static is initialised once, so the root is added a single time however many photos get
    // files.
    static const bool isRoot = (Engine::AssetRoots::Add(root), true);
    (void)isRoot;
    const auto file = [&root](const std::string& url) {
        const auto path = root / "Assets/GameMain/CResources/Modules" / url;
        std::filesystem::create_directories(path.parent_path());
        return path;
    };
    Engine::Files::Write(file(photo.GetImageUrl()), Engine::Picture(4, 4).EncodePng());
    for (const bool isLoop : {true, false}) {
        const std::string video = Engine::MediaPath("photo.mp4");
        Engine::WriteVideo(video, 15);
        // Two tests may give files to the same photo; without this option the second copy would
        // fail on the existing file.
        std::filesystem::copy_file(video, file(photo.GetVideoUrl(isLoop)),
                                   std::filesystem::copy_options::overwrite_existing);
    }
}
