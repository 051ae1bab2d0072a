/*
 * Turns a file's bytes into a sprite or a sound clip, or proves that a video can be played, and
 * clears away unpacked videos that nobody has open.
 */
#include "framework/ResourceLoader/QelOpenedFile.h"

#include "engine/base/Files.h"
#include "engine/draw/Picture.h"
#include "engine/media/MediaReader.h"
#include "engine/media/SoundClip.h"

#include <fcntl.h>
#include <stdexcept>
#include <unistd.h>

namespace Qel {

namespace {

std::vector<std::uint8_t> Bytes(std::string_view bytes)
{
    return {bytes.begin(), bytes.end()};
}

}

QelOpenedFile QelOpenedFile::Picture(std::string_view bytes, const std::string& name, int width)
{
    Engine::Picture picture = Engine::Picture::Decode(bytes, name, width);
    // Whole division keeps the result at least as wide as asked: 2000 pixels with a width of 600
    // give a factor of 3, so about 666.
    if (width > 0)
        picture = picture.Reduced(picture.width / width);
    QelOpenedFile file;
    file.sprite = Engine::Sprite::Whole(Engine::Texture::FromPicture(std::move(picture)), name);
    return file;
}

QelOpenedFile QelOpenedFile::Sound(std::string_view bytes, const std::string& name)
{
    QelOpenedFile file;
    file.clip = Engine::SoundClip::Load(name, Bytes(bytes));
    // Damage shows in Error() here, while callers expect an exception.
    if (!file.clip->Error().empty())
        throw std::runtime_error(file.clip->Error());
    return file;
}

void QelOpenedFile::CheckVideo(std::string_view bytes, const std::string& name)
{
    Engine::MediaReader reader;
    if (!reader.Open(name, Bytes(bytes), Engine::MediaReader::Track::Video) || !reader.Next())
        throw std::runtime_error(reader.Error());
}

std::filesystem::path QelOpenedFile::VideoFolder()
{
    return Engine::Folders::Temporary() / "Video";
}

void QelOpenedFile::RemoveVideo(const std::filesystem::path& video)
{
    // Delivered videos are played from where they lie; the folder test keeps them from being
    // deleted.
    if (!video.empty() && video.parent_path() == VideoFolder() && !IsInUse(video))
        Engine::Files::Remove(video);
}

bool QelOpenedFile::IsInUse(const std::filesystem::path& path)
{
    const int file = ::open(path.c_str(), O_RDWR | O_CLOEXEC);
    // A file that can't be opened for any reason but being gone counts as in use, and so stays.
    if (file < 0)
        return errno != ENOENT;
    // Only who has a file for itself gets a lease of it. Where there are none, a file can go while it is read.
    const bool isInUse = ::fcntl(file, F_SETLEASE, F_WRLCK) != 0 && errno == EAGAIN;
    ::close(file);
    return isInUse;
}

}
