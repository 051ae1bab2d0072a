#include "tools/sounds/OggFile.h"

#include <algorithm>
#include <filesystem>
#include <memory>
#include <stdexcept>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/channel_layout.h>
}

namespace Sounds {

namespace {

constexpr int kQuality = 4;

struct Free
{
    void operator()(AVCodecContext* encoder) const { avcodec_free_context(&encoder); }
    void operator()(AVFrame* frame) const { av_frame_free(&frame); }
    void operator()(AVPacket* packet) const { av_packet_free(&packet); }
    void operator()(AVFormatContext* file) const
    {
        avio_closep(&file->pb);
        avformat_free_context(file);
    }
};

void Check(int result, const char* what)
{
    if (result >= 0)
        return;
    char reason[AV_ERROR_MAX_STRING_SIZE] = {};
    av_strerror(result, reason, sizeof reason);
    throw std::runtime_error(std::string(what) + ": " + reason);
}

// One file on its way to the disk.
class Writer
{
public:
    explicit Writer(const std::string& path)
    {
        AVFormatContext* file = nullptr;
        Check(avformat_alloc_output_context2(&file, nullptr, "ogg", path.c_str()), "no Ogg writer");
        mFile.reset(file);
        // Without chance numbers in the header, the same score always gives the same file.
        file->flags |= AVFMT_FLAG_BITEXACT;
        OpenEncoder();
        mStream = avformat_new_stream(file, nullptr);
        if (!mStream)
            throw std::bad_alloc();
        mStream->time_base = mEncoder->time_base;
        Check(avcodec_parameters_from_context(mStream->codecpar, mEncoder.get()), "no stream");
        Check(avio_open(&file->pb, path.c_str(), AVIO_FLAG_WRITE), path.c_str());
        Check(avformat_write_header(file, nullptr), path.c_str());
    }

    void Write(const Stereo& sound)
    {
        const std::size_t step = static_cast<std::size_t>(std::max(mEncoder->frame_size, 64));
        for (std::size_t at = 0; at < sound.Length(); at += step)
            WriteFrame(sound, at, std::min(step, sound.Length() - at));
        Send(nullptr);
        Check(av_write_trailer(mFile.get()), "can't end the file");
        Check(avio_closep(&mFile->pb), "can't close the file");
    }

private:
    void OpenEncoder()
    {
        const AVCodec* codec = avcodec_find_encoder_by_name("libvorbis");
        if (!codec)
            throw std::runtime_error("libavcodec comes without libvorbis");
        mEncoder.reset(avcodec_alloc_context3(codec));
        mEncoder->sample_rate = kRate;
        mEncoder->sample_fmt = AV_SAMPLE_FMT_FLTP;
        mEncoder->time_base = {1, kRate};
        mEncoder->flags |= AV_CODEC_FLAG_QSCALE | AV_CODEC_FLAG_BITEXACT;
        mEncoder->global_quality = kQuality * FF_QP2LAMBDA;
        av_channel_layout_default(&mEncoder->ch_layout, 2);
        Check(avcodec_open2(mEncoder.get(), codec, nullptr), "no Vorbis encoder");
    }

    void WriteFrame(const Stereo& sound, std::size_t at, std::size_t count)
    {
        const std::unique_ptr<AVFrame, Free> frame(av_frame_alloc());
        frame->nb_samples = static_cast<int>(count);
        frame->format = AV_SAMPLE_FMT_FLTP;
        frame->sample_rate = kRate;
        frame->pts = static_cast<std::int64_t>(at);
        av_channel_layout_default(&frame->ch_layout, 2);
        Check(av_frame_get_buffer(frame.get(), 0), "no frame");
        std::copy_n(sound.left.data() + at, count, reinterpret_cast<float*>(frame->data[0]));
        std::copy_n(sound.right.data() + at, count, reinterpret_cast<float*>(frame->data[1]));
        Send(frame.get());
    }

    // None as frame ends the sound.
    void Send(const AVFrame* frame)
    {
        Check(avcodec_send_frame(mEncoder.get(), frame), "can't encode");
        for (;;) {
            const int result = avcodec_receive_packet(mEncoder.get(), mPacket.get());
            if (result == AVERROR(EAGAIN) || result == AVERROR_EOF)
                return;
            Check(result, "can't encode");
            av_packet_rescale_ts(mPacket.get(), mEncoder->time_base, mStream->time_base);
            Check(av_interleaved_write_frame(mFile.get(), mPacket.get()), "can't write");
        }
    }

    std::unique_ptr<AVFormatContext, Free> mFile;
    std::unique_ptr<AVCodecContext, Free> mEncoder;
    std::unique_ptr<AVPacket, Free> mPacket{av_packet_alloc()};
    AVStream* mStream = nullptr;
};

}

void WriteOgg(const Stereo& sound, const std::string& path)
{
    const std::string draft = path + ".part";
    try {
        Writer(draft).Write(sound);
        std::filesystem::rename(draft, path);
    } catch (...) {
        std::error_code ignored;
        std::filesystem::remove(draft, ignored);
        throw;
    }
}

}
