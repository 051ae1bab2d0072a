#pragma once

#include "engine/draw/Sprite.h"

#include <filesystem>
#include <string>

namespace Engine {

class SoundClip;

}

namespace Qel {

class QelFileCipher;

// What a file is once it can be shown, heard or played. Made on workers; damaged bytes throw.
struct QelOpenedFile
{
    enum class Kind
    {
        Sprite,
        AudioClip,
        Video
    };

    Engine::SpritePtr sprite;
    std::shared_ptr<Engine::SoundClip> clip;
    std::filesystem::path video; // players want a file

    // `name` is for messages.
    // Reduced as far as it stays so many pixels wide, if that many are given.
    static QelOpenedFile Picture(std::string_view bytes, const std::string& name, int width = 0);
    static QelOpenedFile Sound(std::string_view bytes, const std::string& name);
    // Throws unless a first frame can be seen.
    static void CheckVideo(std::string_view bytes, const std::string& name);

    // Videos lie here while somebody may play them. What isn't from here, or still open somewhere, is left alone.
    static std::filesystem::path VideoFolder();
    static void RemoveVideo(const std::filesystem::path& video);
    static bool IsInUse(const std::filesystem::path& file);
};

}
