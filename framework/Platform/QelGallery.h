#pragma once

#include "engine/draw/Sprite.h"
#include "engine/time/Task.h"

#include <filesystem>
#include <string>

namespace Qel {

// The phone's own pictures and videos, to which the player may add some of the game's.
//
//     const GalleryRight right = co_await QelGallery::Ask(GalleryKind::Picture);
//     const bool isSaved = co_await QelGallery::SavePicture(sprite, {.album = "Lakes", .name = "Lake_1"});
enum class GalleryKind
{
    Picture,
    Video
};

enum class GalleryRight
{
    Denied = 0, // for good: only the phone's settings can change that
    Granted = 1,
    ShouldAsk = 2 // or the player has just said no
};

// Where something goes, and what it shows, for phones that have no albums.
struct GalleryPlace
{
    std::string album, name, title;
};

class QelGallery
{
public:
    // Asks the player where the phone wants that.
    static Engine::Task<GalleryRight> Ask(GalleryKind kind);

    // Beside what is there already, whatever the names. False when the phone has no room, or no such file.
    static Engine::Task<bool> SavePicture(Engine::SpritePtr picture, GalleryPlace place);
    static Engine::Task<bool> SaveFile(std::filesystem::path file, GalleryPlace place);
    // One that the player chooses; empty when none was chosen.
    static Engine::Task<std::filesystem::path> PickPicture();
};

}
