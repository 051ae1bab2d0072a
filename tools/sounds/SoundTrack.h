#pragma once

#include <memory>

#include "tools/sounds/Samples.h"

struct AVCodecContext;
struct AVFormatContext;
struct AVFrame;
struct AVPacket;
struct AVStream;

namespace Sounds {

// The track of a media file that holds its sound. Set up before the file's header is written, filled after it.
class SoundTrack
{
public:
    // With an encoder by its name; a higher quality takes more room.
    SoundTrack(AVFormatContext& file, const char* encoder, double quality);
    void Write(const Stereo& sound);

private:
    struct Free
    {
        void operator()(AVCodecContext* encoder) const;
        void operator()(AVFrame* frame) const;
        void operator()(AVPacket* packet) const;
    };

    void WriteFrame(const Stereo& sound, std::size_t at, std::size_t count);
    void Send(const AVFrame* frame);

    AVFormatContext& mFile;
    std::unique_ptr<AVCodecContext, Free> mEncoder;
    std::unique_ptr<AVPacket, Free> mPacket;
    AVStream* mStream = nullptr;
};

// Throws what went wrong when a result of the media libraries tells so.
void CheckMedia(int result, const char* what);

}
