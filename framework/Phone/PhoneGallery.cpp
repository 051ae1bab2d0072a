/*
 * Finds the folders where a desktop player keeps pictures, videos and documents, and copies files
 * into them. FolderFor chooses by extension: under sHome when SetHome has given one, otherwise
 * from the desktop's own list, with the usual name as fallback. NewestPicture and Add both ask
 * FolderFor, so SetHome has to come before them to redirect them.
 */
#include "framework/Phone/PhoneGallery.h"

#include "engine/base/Files.h"
#include "engine/base/Strings.h"

#include <cstdlib>
#include <system_error>

namespace Qel {

namespace fs = std::filesystem;

namespace {

fs::path sHome; // empty for the desktop's own player

// The name of a folder in the desktop's list, and the usual one.
struct Kind
{
    const char *listed, *usual;
};

// Endings are compared exactly, and whatever is neither .mp4 nor .txt counts as a picture.
Kind KindOf(const fs::path& file)
{
    if (file.extension() == ".mp4")
        return {"XDG_VIDEOS_DIR", "Videos"};
    if (file.extension() == ".txt")
        return {"XDG_DOCUMENTS_DIR", "Documents"};
    return {"XDG_PICTURES_DIR", "Pictures"};
}

std::string Environment(const char* name)
{
    const char* value = std::getenv(name);
    return value ? value : "";
}

// The desktop's list of folders has lines such as XDG_PICTURES_DIR="$HOME/Bilder".
std::string Listed(const std::string& name, const fs::path& home)
{
    const std::string settings = Environment("XDG_CONFIG_HOME");
    const fs::path file = (settings.empty() ? home / ".config" : fs::path(settings)) / "user-dirs.dirs";
    if (!Engine::Files::Exists(file))
        return {};
    // The line break put before the text lets the first line match too, while a commented line
    // such as #XDG_PICTURES_DIR doesn't.
    const std::string text = "\n" + Engine::Files::Read(file), start = "\n" + name + "=\"";
    const std::size_t place = text.find(start);
    if (place == std::string::npos)
        return {};
    const std::size_t first = place + start.size();
    return Engine::Replace(text.substr(first, text.find('"', first) - first), "$HOME", home.string());
}

}

fs::path PhoneGallery::FolderFor(const fs::path& file)
{
    const Kind kind = KindOf(file);
    if (!sHome.empty())
        return sHome / kind.usual;
    const fs::path home = Environment("HOME");
    const std::string listed = Listed(kind.listed, home);
    return listed.empty() ? home / kind.usual : fs::path(listed);
}

void PhoneGallery::SetHome(fs::path home)
{
    sHome = std::move(home);
}

fs::path PhoneGallery::NewestPicture()
{
    fs::path newest;
    std::error_code none; // no such folder, or a file that has just gone
    fs::file_time_type time = fs::file_time_type::min();
    // The name any.jpg only picks the folder; the albums below it aren't searched.
    for (const fs::directory_entry& entry : fs::directory_iterator(FolderFor("any.jpg"), none)) {
        const std::string kind = Engine::ToLower(entry.path().extension().string());
        const fs::file_time_type written = entry.last_write_time(none);
        // A file that can't be asked for its time gives the minimum, which time starts with, so it
        // is skipped.
        if ((kind != ".jpg" && kind != ".jpeg" && kind != ".png") || written <= time)
            continue;
        newest = entry.path();
        time = written;
    }
    return newest;
}

void PhoneGallery::Add(const fs::path& file, const std::string& album, const std::string& title)
{
    const fs::path folder = FolderFor(file) / album;
    fs::create_directories(folder);
    // copy_file overwrites nothing and reports file_exists, so names are tried in turn:
    // Letter.txt, Letter (2).txt, Letter (3).txt. Another failure ends the loop with an exception.
    for (int number = 1;; ++number) {
        const std::string name = number == 1 ? title : title + " (" + std::to_string(number) + ")";
        const fs::path copy = folder / (name + file.extension().string());
        std::error_code failure;
        if (fs::copy_file(file, copy, failure))
            return;
        if (failure == std::errc::file_exists)
            continue;
        std::error_code ignored;
        fs::remove(copy, ignored); // what fitted of it
        throw fs::filesystem_error("can't be saved", file, copy, failure);
    }
}

}
