#include "engine/media/MediaReader.h"

#include <algorithm>
#include <cstring>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

namespace Engine {

namespace {

// The library knows hundreds. Some only describe where to find a film, and it would ask the network for it.
constexpr const char* Formats = "mov,ogg,mp3,wav";

constexpr int MostPixels = 8 << 20; // of a picture: as many as the finest phone has, and several are kept at once

// A file says how many pictures it has before any of them comes, and the library makes room for a list of them.
constexpr std::size_t MostMemory = 64 << 20; // in one piece; no picture needs as much
constexpr int MostTracks = 8;                // each has a list of its own; phones add some for what they measure

#if LIBAVUTIL_VERSION_MAJOR < 58
constexpr auto Length = &AVFrame::pkt_duration;
#else
constexpr auto Length = &AVFrame::duration; // its name since FFmpeg 6
#endif

// Looking for what the header left out means decoding a part of the file: seldom needed, and slow for a video.
int FindDescription(AVFormatContext& format)
{
    std::vector<AVDictionary*> limits(format.nb_streams);
    for (AVDictionary*& limit : limits)
        av_dict_set_int(&limit, "max_pixels", MostPixels, 0);
    const int result = avformat_find_stream_info(&format, limits.data());
    for (AVDictionary*& limit : limits)
        av_dict_free(&limit);
    return result;
}

bool IsDescribed(const AVFormatContext& format)
{
    for (unsigned i = 0; i < format.nb_streams; ++i) {
        const AVCodecParameters& track = *format.streams[i]->codecpar;
        const bool isSound = track.codec_type == AVMEDIA_TYPE_AUDIO;
        const bool isKnown = isSound ? track.sample_rate > 0 && track.ch_layout.nb_channels > 0 : track.width > 0;
        if (!isKnown || track.extradata_size == 0)
            return false;
    }
    return format.nb_streams > 0;
}

}

// A file in memory and how far it has been read.
struct MediaReader::Source
{
    std::vector<std::uint8_t> bytes;
    std::int64_t position = 0;

    static int Read(void* opaque, std::uint8_t* target, int size)
    {
        auto& source = *static_cast<Source*>(opaque);
        const std::int64_t left = static_cast<std::int64_t>(source.bytes.size()) - source.position;
        if (left <= 0)
            return AVERROR_EOF;
        const int count = static_cast<int>(std::min<std::int64_t>(size, left));
        std::memcpy(target, source.bytes.data() + source.position, static_cast<std::size_t>(count));
        source.position += count;
        return count;
    }

    static std::int64_t Seek(void* opaque, std::int64_t offset, int whence)
    {
        auto& source = *static_cast<Source*>(opaque);
        const auto size = static_cast<std::int64_t>(source.bytes.size());
        if (whence & AVSEEK_SIZE)
            return size;
        const int from = whence & ~AVSEEK_FORCE;
        const std::int64_t base = from == SEEK_CUR ? source.position : from == SEEK_END ? size : 0;
        if (base + offset < 0)
            return AVERROR(EINVAL);
        return source.position = base + offset;
    }
};

void MediaReader::Closer::operator()(AVFormatContext* format) const
{
    avformat_close_input(&format);
}
void MediaReader::Closer::operator()(AVCodecContext* codec) const
{
    avcodec_free_context(&codec);
}
void MediaReader::Closer::operator()(AVFrame* frame) const
{
    av_frame_free(&frame);
}
void MediaReader::Closer::operator()(AVPacket* packet) const
{
    av_packet_free(&packet);
}
void MediaReader::Closer::operator()(AVIOContext* io) const
{
    av_freep(&io->buffer);
    avio_context_free(&io);
}

MediaReader::MediaReader() = default;
MediaReader::~MediaReader() = default;

bool MediaReader::Open(const std::string& path, Track track)
{
    mName = path;
    // With the protocol named, no part of a path can pass for an address.
    return OpenFormat(("file:" + path).c_str(), track);
}

bool MediaReader::Open(const std::string& name, std::vector<std::uint8_t> bytes, Track track)
{
    constexpr int BufferSize = 32 * 1024;
    mName = name;
    mSource = std::make_unique<Source>();
    mSource->bytes = std::move(bytes);
    auto* buffer = static_cast<unsigned char*>(av_malloc(BufferSize));
    mIo.reset(avio_alloc_context(buffer, BufferSize, 0, mSource.get(), &Source::Read, nullptr, &Source::Seek));
    return OpenFormat(nullptr, track);
}

bool MediaReader::OpenFormat(const char* path, Track track)
{
    // The library would write its own lines; ours name the file and come once.
    av_log_set_level(AV_LOG_QUIET);
    av_max_alloc(MostMemory);
    AVFormatContext* format = avformat_alloc_context();
    format->pb = mIo.get();
    format->max_streams = MostTracks;
    format->format_whitelist = av_strdup(Formats);
    if (const int result = avformat_open_input(&format, path, nullptr, nullptr); result < 0)
        return Fail("can't be opened", result);
    mFormat.reset(format);
    if (const int result = IsDescribed(*format) ? 0 : FindDescription(*format); result < 0)
        return Fail("can't be read", result);
    return OpenCodec(track);
}

bool MediaReader::OpenCodec(Track track)
{
    const AVMediaType type = track == Track::Video ? AVMEDIA_TYPE_VIDEO : AVMEDIA_TYPE_AUDIO;
    const AVCodec* decoder = nullptr;
    mTrack = av_find_best_stream(mFormat.get(), type, -1, -1, &decoder, 0);
    if (mTrack < 0)
        return Fail(track == Track::Video ? "has no video that can be decoded" : "has no sound that can be decoded");
    for (unsigned i = 0; i < mFormat->nb_streams; ++i)
        mFormat->streams[i]->discard = static_cast<int>(i) == mTrack ? AVDISCARD_DEFAULT : AVDISCARD_ALL;

    mCodec.reset(avcodec_alloc_context3(decoder));
    avcodec_parameters_to_context(mCodec.get(), mFormat->streams[mTrack]->codecpar);
    mCodec->pkt_timebase = mFormat->streams[mTrack]->time_base;
    // Several videos run at once, each on a worker of its own: more threads would only cost memory.
    mCodec->thread_count = 1;
    mCodec->max_pixels = MostPixels;
    if (const int result = avcodec_open2(mCodec.get(), decoder, nullptr); result < 0)
        return Fail("can't be decoded", result);
    mFrame.reset(av_frame_alloc());
    mPacket.reset(av_packet_alloc());
    return true;
}

AVFrame* MediaReader::Next()
{
    for (;;) {
        const int result = avcodec_receive_frame(mCodec.get(), mFrame.get());
        if (result == 0)
            return mFrame.get();
        if (result == AVERROR(EAGAIN)) {
            Feed();
            continue;
        }
        if (result != AVERROR_EOF)
            Fail("is damaged", result);
        return nullptr;
    }
}

// Hands the decoder the next packet of the track, or the end, after which it gives out the frames it still holds.
void MediaReader::Feed()
{
    int result = 0;
    do {
        av_packet_unref(mPacket.get());
        result = av_read_frame(mFormat.get(), mPacket.get());
    } while (result == 0 && mPacket->stream_index != mTrack);

    const bool isCut = result == 0 ? (mPacket->flags & AV_PKT_FLAG_CORRUPT) != 0 : result == AVERROR_EOF && EndsEarly();
    if (isCut)
        Fail("is cut off");
    else if (result < 0 && result != AVERROR_EOF)
        Fail("is damaged", result);

    if (result == 0 && !isCut) {
        const double base = av_q2d(mCodec->pkt_timebase);
        mReadUntil =
            std::max(mReadUntil, (static_cast<double>(mPacket->pts) + static_cast<double>(mPacket->duration)) * base);
        result = avcodec_send_packet(mCodec.get(), mPacket.get());
        if (result == 0)
            return;
        Fail("is damaged", result);
    }
    avcodec_send_packet(mCodec.get(), nullptr);
}

// A video cut between two packets ends without any error; only its header still tells the full length.
bool MediaReader::EndsEarly() const
{
    if (mCodec->codec_type != AVMEDIA_TYPE_VIDEO || Duration() <= 0)
        return false;
    const AVStream& stream = *mFormat->streams[mTrack];
    const double start = stream.start_time == AV_NOPTS_VALUE ? 0 : stream.start_time * av_q2d(stream.time_base);
    const double rate = av_q2d(stream.avg_frame_rate);
    return mReadUntil < start + Duration() - (rate > 0 ? 1.5 / rate : 0.1);
}

bool MediaReader::Rewind()
{
    const AVStream& stream = *mFormat->streams[mTrack];
    const std::int64_t start = stream.start_time == AV_NOPTS_VALUE ? 0 : stream.start_time;
    if (const int result = av_seek_frame(mFormat.get(), mTrack, start, AVSEEK_FLAG_BACKWARD); result < 0)
        return Fail("can't be played again from its start", result);
    avcodec_flush_buffers(mCodec.get());
    mReadUntil = 0;
    mError.clear();
    return true;
}

void MediaReader::SetHurried(bool isHurried)
{
    mCodec->skip_frame = isHurried ? AVDISCARD_NONREF : AVDISCARD_DEFAULT;
}

bool MediaReader::HasSound() const
{
    return av_find_best_stream(mFormat.get(), AVMEDIA_TYPE_AUDIO, -1, -1, nullptr, 0) >= 0;
}

double MediaReader::TimeOf(const AVFrame& frame) const
{
    const AVStream& stream = *mFormat->streams[mTrack];
    if (frame.best_effort_timestamp == AV_NOPTS_VALUE)
        return 0;
    const double start = stream.start_time == AV_NOPTS_VALUE ? 0 : static_cast<double>(stream.start_time);
    return (static_cast<double>(frame.best_effort_timestamp) - start) * av_q2d(stream.time_base);
}

double MediaReader::DurationOf(const AVFrame& frame) const
{
    const AVStream& stream = *mFormat->streams[mTrack];
    if (frame.*Length > 0)
        return static_cast<double>(frame.*Length) * av_q2d(stream.time_base);
    const double rate = av_q2d(stream.avg_frame_rate);
    return rate > 0 ? 1 / rate : 1 / 30.0;
}

double MediaReader::Duration() const
{
    const AVStream& stream = *mFormat->streams[mTrack];
    return stream.duration > 0 ? static_cast<double>(stream.duration) * av_q2d(stream.time_base) : 0;
}

// Keeps the first error: what follows is only its consequence.
bool MediaReader::Fail(const std::string& what, int code)
{
    if (!mError.empty())
        return false;
    mError = mName + ": " + what;
    if (code < 0) {
        char reason[AV_ERROR_MAX_STRING_SIZE] = {};
        av_strerror(code, reason, sizeof reason);
        mError += std::string(" (") + reason + ")";
    }
    return false;
}

}
