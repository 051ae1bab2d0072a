#pragma once

#include "tools/photos/WholeFile.h"

#include <cstdint>
#include <string>
#include <vector>

struct AVCodecContext;
struct AVFormatContext;
struct AVFrame;
struct AVPacket;
namespace Sounds {
struct Stereo;
}

// Writes an MP4 with H.264 from pictures of three bytes a pixel, and with the sound that belongs to them.
class VideoFile
{
public:
    VideoFile(const std::filesystem::path& file, int width, int height, int rate, int quality,
              const Sounds::Stereo& sound);
    ~VideoFile();
    VideoFile(const VideoFile&) = delete;
    VideoFile& operator=(const VideoFile&) = delete;

    void Add(const std::vector<std::uint8_t>& bytes);
    // Must be called after the last picture.
    void Finish();

private:
    void Fill(const std::vector<std::uint8_t>& bytes);
    void Encode(const AVFrame* frame);
    void Check(int result, const char* what) const;

    WholeFile mWhole;
    std::string mName;
    AVFormatContext* mFile = nullptr;
    AVCodecContext* mCoder = nullptr;
    AVFrame* mFrame = nullptr;
    AVPacket* mPacket = nullptr;
    std::int64_t mCount = 0;
};
