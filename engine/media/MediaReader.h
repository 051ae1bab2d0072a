#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

struct AVCodecContext;
struct AVFormatContext;
struct AVFrame;
struct AVIOContext;
struct AVPacket;

namespace Engine {

// Decodes one track of a media file, frame after frame. Belongs to one thread at a time and never logs: whoever
// reads asks for the error.
class MediaReader
{
public:
    enum class Track
    {
        Video,
        Sound
    };

    MediaReader();
    ~MediaReader();
    MediaReader(const MediaReader&) = delete;
    MediaReader& operator=(const MediaReader&) = delete;

    bool Open(const std::string& path, Track track);
    // The same for a file that is already in memory; the name only serves the messages.
    bool Open(const std::string& name, std::vector<std::uint8_t> bytes, Track track);

    // The next frame, valid until the next call. None at the end and at the first damage, which Error() then tells;
    // everything decodable before the damage has been handed out by then.
    AVFrame* Next();
    // Starts again with the first frame.
    bool Rewind();
    // While hurried, the decoder leaves out frames that no other frame is built upon.
    void SetHurried(bool isHurried);

    const std::string& Name() const { return mName; }
    const std::string& Error() const { return mError; }
    bool HasSound() const;
    // Seconds from the start of the track.
    double TimeOf(const AVFrame& frame) const;
    double DurationOf(const AVFrame& frame) const;
    // Length of the track as its header tells it, 0 when it doesn't.
    double Duration() const;

private:
    struct Source;
    struct Closer
    {
        void operator()(AVFormatContext* format) const;
        void operator()(AVCodecContext* codec) const;
        void operator()(AVIOContext* io) const;
        void operator()(AVFrame* frame) const;
        void operator()(AVPacket* packet) const;
    };

    bool OpenFormat(const char* path, Track track);
    bool OpenCodec(Track track);
    void Feed();
    bool EndsEarly() const;
    bool Fail(const std::string& what, int code = 0);

    std::string mName;
    std::string mError;
    // The format reads through the other two, so it is declared after them and closed before them.
    std::unique_ptr<Source> mSource;
    std::unique_ptr<AVIOContext, Closer> mIo;
    std::unique_ptr<AVFormatContext, Closer> mFormat;
    std::unique_ptr<AVCodecContext, Closer> mCodec;
    std::unique_ptr<AVFrame, Closer> mFrame;
    std::unique_ptr<AVPacket, Closer> mPacket;
    int mTrack = -1;
    double mReadUntil = 0;
};

}
