/*
 * Makes sound and video files for tests with FFmpeg's libraries, and WAV files by hand. Encoded
 * files need a fixed order: OpenFile, the tracks, the header, the packets, then CloseFile with the
 * trailer. A TrackWriter couples one encoder with its stream; its codec is set up between
 * construction and Open, and a null frame at the end draws out what the encoder still holds.
 * Samples hold left and right in turn, so one moment of sound is two entries.
 */
#include "tests/engine/media/MediaMaker.h"

#include "tests/engine/base/TemporaryFolder.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <fstream>
#include <memory>
#include <numbers>
#include <stdexcept>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/opt.h>
}

namespace Engine {

namespace {

// Samples carry no rate of their own; a note keeps its pitch because MakeNote and the writers
// share this one.
constexpr int kRate = 44100;

// FFmpeg reports failure as a negative number; zero and above is success.
void Check(int result, const char* step)
{
    if (result < 0)
        throw std::runtime_error(std::string("can't make a test file: ") + step);
}

// One encoded track of a file in the making.
class TrackWriter
{
public:
    TrackWriter(AVFormatContext* format, const char* encoderName) : mFormat(format)
    {
        const AVCodec* encoder = avcodec_find_encoder_by_name(encoderName);
        Check(encoder ? 0 : -1, encoderName);
        codec = avcodec_alloc_context3(encoder);
        // Such containers keep the codec's headers once for the whole file. The encoder has to
        // know before it is opened.
        if (format->oformat->flags & AVFMT_GLOBALHEADER)
            codec->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
    }
    ~TrackWriter() { avcodec_free_context(&codec); }
    TrackWriter(const TrackWriter&) = delete;
    TrackWriter& operator=(const TrackWriter&) = delete;

    // Must come after the codec's settings, which opening reads, and before the file's header,
    // which lists the streams. The parameters are copied last because opening fills in some of
    // them.
    void Open()
    {
        Check(avcodec_open2(codec, nullptr, nullptr), "open encoder");
        mStream = avformat_new_stream(mFormat, nullptr);
        mStream->time_base = codec->time_base;
        if (codec->codec_type == AVMEDIA_TYPE_VIDEO)
            mStream->avg_frame_rate = codec->framerate;
        Check(avcodec_parameters_from_context(mStream->codecpar, codec), "parameters");
    }

    // None as frame ends the track.
    void Write(AVFrame* frame)
    {
        // One frame in may give no packet, one or several, as encoders hold frames back. The loop
        // ends when nothing more is ready, which is no fault.
        Check(avcodec_send_frame(codec, frame), "encode");
        AVPacket* packet = av_packet_alloc();
        while (avcodec_receive_packet(codec, packet) == 0) {
            if (codec->codec_type == AVMEDIA_TYPE_VIDEO)
                packet->duration = 1;
            // Writing the header may change the stream's time base. If it became 1/15360, tick 1
            // of 1/30 would turn into 512.
            av_packet_rescale_ts(packet, codec->time_base, mStream->time_base);
            packet->stream_index = mStream->index;
            // This takes over the packet's data and leaves it blank, so the same packet serves the
            // next round.
            Check(av_interleaved_write_frame(mFormat, packet), "write");
        }
        av_packet_free(&packet);
    }

    AVCodecContext* codec = nullptr;

private:
    // Borrowed: CloseFile frees it, and the stream with it.
    AVFormatContext* mFormat;
    AVStream* mStream = nullptr;
};

std::unique_ptr<TrackWriter> AddSound(AVFormatContext* format, const char* encoder)
{
    auto track = std::make_unique<TrackWriter>(format, encoder);
    track->codec->sample_rate = kRate;
    track->codec->sample_fmt = AV_SAMPLE_FMT_FLTP;
    track->codec->bit_rate = 128000;
    track->codec->time_base = {1, kRate};
    av_channel_layout_default(&track->codec->ch_layout, 2);
    track->Open();
    return track;
}

void WriteSamples(TrackWriter& track, const Samples& samples)
{
    const int total = static_cast<int>(samples.size() / 2);
    // The encoder sets frame_size when opened. With 1024, 2500 samples go out as 1024, 1024 and a
    // last frame of 452.
    for (int first = 0; first < total; first += track.codec->frame_size) {
        AVFrame* frame = av_frame_alloc();
        frame->nb_samples = std::min(track.codec->frame_size, total - first);
        frame->format = AV_SAMPLE_FMT_FLTP;
        frame->sample_rate = kRate;
        frame->pts = first;
        av_channel_layout_default(&frame->ch_layout, 2);
        // The buffer is sized by format, sample count and channels, so these are set first.
        Check(av_frame_get_buffer(frame, 0), "samples");
        for (int i = 0; i < frame->nb_samples * 2; ++i) {
            // Sorts alternating samples into one plane per channel and scales them to -1 up to 1:
            // entry 5 becomes sample 2 of channel 1.
            const float value = static_cast<float>(samples[static_cast<std::size_t>(first * 2 + i)]) / 32768;
            reinterpret_cast<float*>(frame->extended_data[i % 2])[i / 2] = value;
        }
        track.Write(frame);
        av_frame_free(&frame);
    }
    track.Write(nullptr);
}

void WritePictures(TrackWriter& track, int frames)
{
    for (int i = 0; i < frames; ++i) {
        AVFrame* frame = av_frame_alloc();
        frame->format = track.codec->pix_fmt;
        frame->width = track.codec->width;
        frame->height = track.codec->height;
        frame->pts = i;
        Check(av_frame_get_buffer(frame, 0), "picture");
        // One even gray for the whole picture, taken from its number. The two colour planes have
        // half the height, and 128 in them means no colour.
        std::memset(frame->data[0], GrayOf(i), static_cast<std::size_t>(frame->linesize[0] * frame->height));
        for (int plane = 1; plane < 3; ++plane)
            std::memset(frame->data[plane], 128, static_cast<std::size_t>(frame->linesize[plane] * frame->height / 2));
        track.Write(frame);
        av_frame_free(&frame);
    }
    track.Write(nullptr);
}

AVFormatContext* OpenFile(const std::string& path)
{
    av_log_set_level(AV_LOG_ERROR);
    AVFormatContext* format = nullptr;
    Check(avformat_alloc_output_context2(&format, nullptr, nullptr, path.c_str()), "format");
    Check(avio_open(&format->pb, path.c_str(), AVIO_FLAG_WRITE), "file");
    return format;
}

int AddMeasurements(AVFormatContext* format)
{
    AVStream* track = avformat_new_stream(format, nullptr);
    track->codecpar->codec_type = AVMEDIA_TYPE_DATA;
    track->codecpar->codec_id = AV_CODEC_ID_BIN_DATA;
    return track->index;
}

void WriteMeasurement(AVFormatContext* format, int track)
{
    AVPacket* packet = av_packet_alloc();
    Check(av_new_packet(packet, 16), "measurement");
    std::memset(packet->data, 0, 16);
    packet->stream_index = track;
    packet->pts = packet->dts = 0;
    Check(av_interleaved_write_frame(format, packet), "write");
    av_packet_free(&packet);
}

// The trailer needs the open file, and the file is closed through the context, so the context goes
// last.
void CloseFile(AVFormatContext* format)
{
    Check(av_write_trailer(format), "trailer");
    avio_closep(&format->pb);
    avformat_free_context(format);
}

}

std::string MediaPath(const std::string& name)
{
    static const TemporaryFolder folder;
    return folder.Path() / name;
}

Samples MakeNote(double frequency, int frames)
{
    Samples samples;
    for (int i = 0; i < frames; ++i) {
        const double value = 12000 * std::sin(2 * std::numbers::pi * frequency * i / kRate);
        // Inserted twice, for left and right. At 441 Hz a wave takes 100 steps, so step 25 is its
        // crest of 12000.
        samples.insert(samples.end(), 2, static_cast<std::int16_t>(std::lround(value)));
    }
    return samples;
}

void WriteWav(const std::string& path, const Samples& samples)
{
    const auto size = static_cast<std::uint32_t>(samples.size() * 2);
    std::ofstream file(path, std::ios::binary);
    // Writes the lowest bytes first, as WAV wants them, which relies on a little-endian machine.
    const auto number = [&](std::uint32_t value, int bytes) {
        file.write(reinterpret_cast<const char*>(&value), bytes);
    };
    file << "RIFF";
    // Counts what follows this number: 4 for "WAVE", 24 for the format block, 8 for the head of
    // the data, and the samples.
    number(size + 36, 4);
    file << "WAVEfmt ";
    number(16, 4);
    number(1, 2);
    number(2, 2);
    number(kRate, 4);
    number(kRate * 4, 4);
    number(4, 2);
    number(16, 2);
    file << "data";
    number(size, 4);
    file.write(reinterpret_cast<const char*>(samples.data()), size);
}

void WriteSound(const std::string& path, const Samples& samples)
{
    AVFormatContext* format = OpenFile(path);
    const auto track = AddSound(format, path.ends_with(".ogg") ? "libvorbis" : "libmp3lame");
    Check(avformat_write_header(format, nullptr), "header");
    WriteSamples(*track, samples);
    CloseFile(format);
}

void WriteVideo(const std::string& path, int frames, const Samples& sound, int width, bool isOfPhone)
{
    AVFormatContext* format = OpenFile(path);
    TrackWriter video(format, "libx264");
    video.codec->width = width;
    // The encoder needs even sides for this pixel format: a width of 320 gives 240, but 324 would
    // give 243 and fail to open.
    video.codec->height = width * 3 / 4;
    video.codec->pix_fmt = AV_PIX_FMT_YUV420P;
    video.codec->time_base = {1, 30};
    video.codec->framerate = {30, 1};
    video.Open();
    std::vector<std::unique_ptr<TrackWriter>> sounds(sound.empty() ? 0 : isOfPhone ? 2 : 1);
    for (auto& track : sounds)
        track = AddSound(format, "aac");
    std::vector<int> measurements(isOfPhone ? 2 : 0);
    for (int& track : measurements)
        track = AddMeasurements(format);

    // With the table of contents in front, a cut file can still be opened.
    AVDictionary* options = nullptr;
    av_dict_set(&options, "movflags", "faststart", 0);
    Check(avformat_write_header(format, &options), "header");
    av_dict_free(&options);
    for (const int track : measurements)
        WriteMeasurement(format, track);
    // Whole tracks are written one after another; av_interleaved_write_frame holds packets back to
    // put them in order of time.
    WritePictures(video, frames);
    for (const auto& track : sounds)
        WriteSamples(*track, sound);
    CloseFile(format);
}

}
