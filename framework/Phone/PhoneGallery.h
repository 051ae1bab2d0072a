#pragma once

#include <filesystem>
#include <string>

namespace Qel {

// Where a desktop computer keeps what a phone has in its gallery: the player's own folders for pictures and videos, and
// the one for documents, where letters lie.
class PhoneGallery
{
public:
    // Copies a file to the others of this album, with a number after its title where that is taken. Throws, and leaves
    // nothing behind, when it can't be done; safe on any thread.
    static void Add(const std::filesystem::path& file, const std::string& album, const std::string& title);

    // Empty when there is none; those in albums don't count.
    static std::filesystem::path NewestPicture();

    // The one that the player has chosen, else the usual one.
    static std::filesystem::path FolderFor(const std::filesystem::path& file);
    // For players of whom the desktop knows nothing: their folders lie here from now on.
    static void SetHome(std::filesystem::path home);
};

}
