/*
 * Turns RGB pictures and a sound into an MP4 film with H.264 and AAC. The constructor opens the
 * encoder, sets up the streams, and writes the header and the sound; each Add then converts one
 * picture and encodes it. Finish must come last: it drains the encoder, completes the draft and
 * publishes it. A failed check throws, so Finish publishes nothing unless its earlier steps went
 * well.
 */
#include "tools/photos/VideoFile.h"

#include "tools/sounds/SoundTrack.h"

#include <algorithm>
#include <stdexcept>
#include <string>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/opt.h>
}

namespace {
constexpr double SoundQuality = 0.35;
}

// FFmpeg reports errors as negative numbers. The text has to complete the phrase, as in: film.mp4:
// can't write the header.
void VideoFile::Check(int result, const char* what) const
{
    if (result < 0)
        throw std::runtime_error(mName + ": can't " + what);
}

VideoFile::VideoFile(const std::filesystem::path& file, int width, int height, int rate, int quality,
                     const Sounds::Stereo& sound)
    : mWhole(file), mName(file.string())
{
    av_log_set_level(AV_LOG_ERROR);
    // The format is named, as packaged videos don't end in .mp4.
    Check(avformat_alloc_output_context2(&mFile, nullptr, "mp4", mWhole.Draft().c_str()), "be set up");
    const AVCodec* codec = avcodec_find_encoder_by_name("libx264");
    Check(codec ? 0 : -1, "find the H.264 encoder");
    AVStream* stream = avformat_new_stream(mFile, nullptr);
    mCoder = avcodec_alloc_context3(codec);
    mCoder->width = width;
    mCoder->height = height;
    mCoder->pix_fmt = AV_PIX_FMT_YUV420P;
    mCoder->time_base = {1, rate};
    mCoder->framerate = {rate, 1};
    mCoder->gop_size = rate * 2;
    // MP4 keeps the encoder's parameters in its header, so the first flag must be set before the
    // encoder is opened.
    mCoder->flags |= AV_CODEC_FLAG_GLOBAL_HEADER | AV_CODEC_FLAG_CLOSED_GOP;
    mCoder->thread_count = 1;
    // These tell players how Fill works out its colours; change both together.
    mCoder->colorspace = AVCOL_SPC_SMPTE170M;
    mCoder->color_range = AVCOL_RANGE_MPEG;
    av_opt_set(mCoder->priv_data, "preset", "veryfast", 0);
    // Nobody cuts in these films, so there is nothing to look for; and what moves in them is as sharp with a rougher
    // search, which takes two thirds of the time.
    std::string settings = "scenecut=0:b-adapt=0:subme=1";
#ifdef __AVX512F__
    // There the encoder looks at eight blocks at once, also past the end of a row, where anything may lie: a film would
    // come out different the next time.
    settings += ":asm=avx2";
#endif
    av_opt_set(mCoder->priv_data, "x264-params", settings.c_str(), 0);
    // Dark skies get their share of the bits, or they would fall into bands.
    av_opt_set(mCoder->priv_data, "aq-mode", "3", 0);
    av_opt_set(mCoder->priv_data, "crf", std::to_string(quality).c_str(), 0);
    Check(avcodec_open2(mCoder, codec, nullptr), "open the encoder");
    stream->time_base = mCoder->time_base;
    Check(avcodec_parameters_from_context(stream->codecpar, mCoder), "describe the stream");
    // Streams have to be there before the header is written, and the video must stay the first, as
    // Encode uses streams[0].
    Sounds::SoundTrack track(*mFile, "aac", SoundQuality);
    Check(avio_open(&mFile->pb, mWhole.Draft().c_str(), AVIO_FLAG_WRITE), "be written");
    AVDictionary* options = nullptr;
    av_dict_set(&options, "movflags", "+faststart", 0);
    const int started = avformat_write_header(mFile, &options);
    av_dict_free(&options);
    Check(started, "write the header");
    track.Write(sound);
    mFrame = av_frame_alloc();
    mFrame->width = width;
    mFrame->height = height;
    mFrame->format = AV_PIX_FMT_YUV420P;
    Check(av_frame_get_buffer(mFrame, 0), "hold a frame");
    mPacket = av_packet_alloc();
}

VideoFile::~VideoFile()
{
    av_packet_free(&mPacket);
    av_frame_free(&mFrame);
    avcodec_free_context(&mCoder);
    // Finish closes the file and clears pb, so a finished film isn't closed twice.
    if (mFile && mFile->pb)
        avio_closep(&mFile->pb);
    avformat_free_context(mFile);
}

void VideoFile::Fill(const std::vector<std::uint8_t>& bytes)
{
    const int width = mFrame->width, height = mFrame->height;
    for (int y = 0; y < height; ++y) {
        const std::uint8_t* from = bytes.data() + static_cast<std::size_t>(y) * width * 3;
        std::uint8_t* bright = mFrame->data[0] + static_cast<std::ptrdiff_t>(y) * mFrame->linesize[0];
        // Brightness runs from 16 to 235: 4224 is 16 * 256 for the offset plus 128 to round. White
        // gives (220 * 255 + 4224) >> 8 = 235.
        for (int x = 0; x < width; ++x)
            bright[x] = static_cast<std::uint8_t>(
                (66 * from[x * 3] + 129 * from[x * 3 + 1] + 25 * from[x * 3 + 2] + 4224) >> 8);
    }
    for (int y = 0; y < height / 2; ++y) {
        const std::uint8_t* top = bytes.data() + static_cast<std::size_t>(y) * 2 * width * 3;
        const std::uint8_t* low = top + static_cast<std::size_t>(width) * 3;
        std::uint8_t* blue = mFrame->data[1] + static_cast<std::ptrdiff_t>(y) * mFrame->linesize[1];
        std::uint8_t* red = mFrame->data[2] + static_cast<std::ptrdiff_t>(y) * mFrame->linesize[2];
        for (int x = 0; x < width / 2; ++x) {
            const int at = x * 6;
            // One colour value serves four pixels. Their sum isn't divided by 4, so the shift
            // below is 10 instead of 8, and 131584 is 128 * 1024 + 512; any grey comes out as 128.
            const int r = top[at] + top[at + 3] + low[at] + low[at + 3];
            const int g = top[at + 1] + top[at + 4] + low[at + 1] + low[at + 4];
            const int b = top[at + 2] + top[at + 5] + low[at + 2] + low[at + 5];
            blue[x] = static_cast<std::uint8_t>((-38 * r - 74 * g + 112 * b + 131584) >> 10);
            red[x] = static_cast<std::uint8_t>((112 * r - 94 * g - 18 * b + 131584) >> 10);
        }
    }
}

void VideoFile::Encode(const AVFrame* frame)
{
    Check(avcodec_send_frame(mCoder, frame), "encode a frame");
    // The encoder holds frames back, so one frame may yield no packet or several; a null frame
    // makes it give up the rest.
    while (avcodec_receive_packet(mCoder, mPacket) >= 0) {
        mPacket->duration = 1;
        // The header may have given the stream a finer clock: if that is 1/15360 s, frame 3 at 30
        // a second becomes 1536.
        av_packet_rescale_ts(mPacket, mCoder->time_base, mFile->streams[0]->time_base);
        Check(av_interleaved_write_frame(mFile, mPacket), "write a frame");
    }
}

void VideoFile::Add(const std::vector<std::uint8_t>& bytes)
{
    // The encoder may still hold the last picture; then the frame gets new buffers before Fill
    // overwrites them.
    Check(av_frame_make_writable(mFrame), "reuse a frame");
    Fill(bytes);
    mFrame->pts = mCount++;
    Encode(mFrame);
}

void VideoFile::Finish()
{
    Encode(nullptr);
    Check(av_write_trailer(mFile), "write the end");
    // Closing writes out what is still buffered, so its result counts too before the film is
    // published.
    Check(avio_closep(&mFile->pb), "be written whole");
    mWhole.Publish();
}
