#include "tools/sounds/SoundTrack.h"

#include <algorithm>
#include <cstdint>
#include <new>
#include <stdexcept>
#include <string>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/channel_layout.h>
}

namespace Sounds {

void SoundTrack::Free::operator()(AVCodecContext* encoder) const
{
    avcodec_free_context(&encoder);
}
void SoundTrack::Free::operator()(AVFrame* frame) const
{
    av_frame_free(&frame);
}
void SoundTrack::Free::operator()(AVPacket* packet) const
{
    av_packet_free(&packet);
}

void CheckMedia(int result, const char* what)
{
    if (result >= 0)
        return;
    char reason[AV_ERROR_MAX_STRING_SIZE] = {};
    av_strerror(result, reason, sizeof reason);
    throw std::runtime_error(std::string(what) + ": " + reason);
}

SoundTrack::SoundTrack(AVFormatContext& file, const char* encoder, double quality)
    : mFile(file), mPacket(av_packet_alloc())
{
    const AVCodec* codec = avcodec_find_encoder_by_name(encoder);
    if (!codec)
        throw std::runtime_error(std::string("libavcodec comes without ") + encoder);
    mEncoder.reset(avcodec_alloc_context3(codec));
    mEncoder->sample_rate = kRate;
    mEncoder->sample_fmt = AV_SAMPLE_FMT_FLTP;
    mEncoder->time_base = {1, kRate};
    mEncoder->flags |= AV_CODEC_FLAG_QSCALE | AV_CODEC_FLAG_BITEXACT;
    if (file.oformat->flags & AVFMT_GLOBALHEADER)
        mEncoder->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
    mEncoder->global_quality = static_cast<int>(quality * FF_QP2LAMBDA);
    av_channel_layout_default(&mEncoder->ch_layout, 2);
    CheckMedia(avcodec_open2(mEncoder.get(), codec, nullptr), "no sound encoder");
    mStream = avformat_new_stream(&file, nullptr);
    if (!mStream)
        throw std::bad_alloc();
    mStream->time_base = mEncoder->time_base;
    CheckMedia(avcodec_parameters_from_context(mStream->codecpar, mEncoder.get()), "no sound track");
}

void SoundTrack::Write(const Stereo& sound)
{
    const std::size_t step = static_cast<std::size_t>(std::max(mEncoder->frame_size, 64));
    for (std::size_t at = 0; at < sound.Length(); at += step)
        WriteFrame(sound, at, std::min(step, sound.Length() - at));
    Send(nullptr);
}

void SoundTrack::WriteFrame(const Stereo& sound, std::size_t at, std::size_t count)
{
    const std::unique_ptr<AVFrame, Free> frame(av_frame_alloc());
    frame->nb_samples = static_cast<int>(count);
    frame->format = AV_SAMPLE_FMT_FLTP;
    frame->sample_rate = kRate;
    frame->pts = static_cast<std::int64_t>(at);
    av_channel_layout_default(&frame->ch_layout, 2);
    CheckMedia(av_frame_get_buffer(frame.get(), 0), "no frame");
    std::copy_n(sound.left.data() + at, count, reinterpret_cast<float*>(frame->data[0]));
    std::copy_n(sound.right.data() + at, count, reinterpret_cast<float*>(frame->data[1]));
    Send(frame.get());
}

// None as frame ends the sound.
void SoundTrack::Send(const AVFrame* frame)
{
    CheckMedia(avcodec_send_frame(mEncoder.get(), frame), "can't encode");
    for (;;) {
        const int result = avcodec_receive_packet(mEncoder.get(), mPacket.get());
        if (result == AVERROR(EAGAIN) || result == AVERROR_EOF)
            return;
        CheckMedia(result, "can't encode");
        mPacket->stream_index = mStream->index;
        av_packet_rescale_ts(mPacket.get(), mEncoder->time_base, mStream->time_base);
        CheckMedia(av_interleaved_write_frame(&mFile, mPacket.get()), "can't write");
    }
}

}
