/*
 * Encodes a sound through libavformat into a draft beside the target and renames it once it is
 * closed. Until then an older file of that name stays as it was. If anything throws, WriteOgg
 * removes the draft and passes the error on.
 */
#include "tools/sounds/OggFile.h"

#include <filesystem>
#include <memory>

#include "tools/sounds/SoundTrack.h"

extern "C" {
#include <libavformat/avformat.h>
}

namespace Sounds {

namespace {

constexpr int kQuality = 4;

struct Close
{
    void operator()(AVFormatContext* file) const
    {
        // avio_closep accepts a null and leaves one behind, so this also works before the file is
        // open and after WriteDraft has closed it.
        avio_closep(&file->pb);
        avformat_free_context(file);
    }
};

void WriteDraft(const Stereo& sound, const std::string& path)
{
    AVFormatContext* format = nullptr;
    // The format is named because a path that ends in ".part" gives no hint of it.
    CheckMedia(avformat_alloc_output_context2(&format, nullptr, "ogg", path.c_str()), "no Ogg writer");
    const std::unique_ptr<AVFormatContext, Close> file(format);
    // Without chance numbers in the header, the same score always gives the same file.
    file->flags |= AVFMT_FLAG_BITEXACT;
    SoundTrack track(*file, "libvorbis", kQuality);
    CheckMedia(avio_open(&file->pb, path.c_str(), AVIO_FLAG_WRITE), path.c_str());
    CheckMedia(avformat_write_header(file.get(), nullptr), path.c_str());
    track.Write(sound);
    CheckMedia(av_write_trailer(file.get()), "can't end the file");
    // Closed here although Close would do it, because a destructor could not report the failure.
    CheckMedia(avio_closep(&file->pb), "can't close the file");
}

}

void WriteOgg(const Stereo& sound, const std::string& path)
{
    const std::string draft = path + ".part";
    try {
        WriteDraft(sound, draft);
        std::filesystem::rename(draft, path);
    } catch (...) {
        // With an error code the removal does not throw, so the first error is the one that gets
        // out.
        std::error_code ignored;
        std::filesystem::remove(draft, ignored);
        throw;
    }
}

}
