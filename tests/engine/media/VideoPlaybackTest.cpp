/*
 * Steps a VideoPlayback by hand through generated videos and compares the frames shown and the
 * events reported with exact lists. A Viewer hooks itself into the player and notes both down; a
 * frame is known by its gray, which WriteVideo derives from its number. Tests write a file,
 * Prepare it, mostly Play it, and then Watch for some seconds of simulated time. Several write
 * broken or foreign files to see that they end in an error. The last one renders a Mixer alongside
 * to compare sound and pictures.
 */
#include "engine/media/VideoPlayback.h"

#include <cmath>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <sstream>

#include "tests/engine/base/PeakMemory.h"
#include "tests/engine/media/MediaMaker.h"

namespace Engine {

namespace {

// Half the length of a video frame, so at normal pace each frame lasts two steps.
constexpr double kStep = 1 / 60.0;

// A player that writes down what it shows and reports.
class Viewer
{
public:
    // The player is told to wait for frames so that the list of those shown follows from the steps
    // and not from the speed of decoding. The hooks hold this, so a Viewer must stay where it was
    // made.
    explicit Viewer(Mixer* mixer = nullptr) : playback(mixer)
    {
        playback.SetWaitingForFrames(true);
        playback.onPrepared = [this] { reports += "prepared "; };
        playback.onFrameReady = [this] { shown.push_back(ShownFrame()); };
        playback.onEnd = [this] { reports += "end "; };
        playback.onError = [this](const std::string& text) {
            reports += "error ";
            error = text;
        };
    }

    // Which frame of the test video the picture really shows.
    int ShownFrame() const
    {
        // Takes the middle pixel of the brightness plane. Rows are strides[0] bytes apart, which
        // may be more than the width. Rounding undoes small losses of compression: gray 85 gives
        // (85 - 30) / 6 = 9.17, frame 9.
        const VideoFrame& frame = *playback.Frame();
        const int gray = frame.planes[0][frame.strides[0] * (frame.height / 2) + frame.width / 2];
        return static_cast<int>(std::lround((gray - GrayOf(0)) / double(GrayOf(1) - GrayOf(0))));
    }

    void Watch(double seconds)
    {
        // Rounded, since a quotient such as 2 / kStep may come out just below the whole number and
        // lose a step.
        for (int i = 0; i < std::lround(seconds / kStep); ++i)
            playback.Update(kStep);
    }

    VideoPlayback playback;
    std::vector<int> shown;
    std::string reports;
    std::string error;
};

// The name holds only the number of frames: a second video of the same length replaces the first,
// whatever its sound.
std::string MakeVideo(int frames, const Samples& sound = {})
{
    const std::string path = MediaPath("video" + std::to_string(frames) + ".mp4");
    WriteVideo(path, frames, sound);
    return path;
}

// Frames(3, 2) is 0 1 2 0 1 2.
std::vector<int> Frames(int count, int passes = 1)
{
    std::vector<int> frames;
    for (int i = 0; i < count * passes; ++i)
        frames.push_back(i % count);
    return frames;
}

}

TEST(VideoPlaybackTest, EndsOnceWithoutLoopAndNeverWithOne)
{
    const std::string path = MakeVideo(12);
    Viewer once;
    once.playback.Prepare(path, false);
    once.playback.Play();
    once.Watch(2);
    EXPECT_EQ(once.shown, Frames(12));
    EXPECT_EQ(once.reports, "prepared end ");
    EXPECT_FALSE(once.playback.IsPlaying());

    // Play after the end starts from the beginning without another Prepare, so "prepared" isn't
    // reported again.
    once.playback.Play();
    once.Watch(2);
    EXPECT_EQ(once.shown, Frames(12, 2));
    EXPECT_EQ(once.reports, "prepared end end ");

    // Every frame in its order, each for two steps, over all seams.
    Viewer loop;
    loop.playback.Prepare(path, true);
    loop.playback.Play();
    // 120 steps, five rounds of 24. They stop at the last step of the fifth round, hence frame 11
    // and a time just short of 0.4 instead of a new frame 0.
    loop.Watch(12 * 5 * 2 * kStep);
    EXPECT_EQ(loop.shown, Frames(12, 5));
    EXPECT_EQ(loop.reports, "prepared ");
    EXPECT_EQ(loop.playback.FrameNumber(), 11);
    EXPECT_NEAR(loop.playback.Time(), 0.4, 0.02);
}

TEST(VideoPlaybackTest, PreparedSecondPlayerHoldsItsFirstFrame)
{
    const std::string path = MakeVideo(30);
    Viewer front;
    Viewer back;
    front.playback.Prepare(path, true);
    front.playback.Play();
    back.playback.Prepare(path, false);
    for (int i = 0; i < 20; ++i) {
        front.Watch(kStep);
        back.Watch(kStep);
    }
    // The first step shows frame 0 at time 0, so after 20 steps 19 have counted: 19 / 60 s * 30 =
    // 9.5, frame 9.
    EXPECT_EQ(front.ShownFrame(), 9);
    EXPECT_EQ(back.shown, Frames(1));

    // The other way to hold it: played for a moment and stopped.
    back.playback.Play();
    // Three steps, just enough to reach frame 1, so that Stop really has something to take back.
    back.Watch(0.05);
    back.playback.Stop();
    back.Watch(1);
    EXPECT_EQ(back.ShownFrame(), 0);
    back.shown.clear();
    back.playback.Play();
    back.Watch(2);
    EXPECT_EQ(back.shown.back(), 29);
    EXPECT_EQ(back.reports, "prepared end ");
}

TEST(VideoPlaybackTest, PlanesBecomeTheRightColours)
{
    Viewer viewer;
    viewer.playback.Prepare(MakeVideo(1), false);
    // One step without Play is enough: a prepared player shows its first frame.
    viewer.Watch(kStep);
    // Brightness and colour differences as broadcasters define them, and what they stand for.
    const struct
    {
        float y, u, v;
        float rgb[3];
    } colours[] = {{235, 128, 128, {1, 1, 1}},
                   {16, 128, 128, {0, 0, 0}},
                   {81, 90, 240, {1, 0, 0}},
                   {145, 54, 34, {0, 1, 0}},
                   {41, 240, 110, {0, 0, 1}}};
    // Three rows of four: factors for y, u and v, which are taken as 0 to 1 and therefore divided
    // by 255, and then an offset.
    const auto& rows = viewer.playback.Frame()->toRgb;
    for (const auto& colour : colours) {
        for (std::size_t i = 0; i < 3; ++i) {
            const float* row = &rows[i * 4];
            const float value = (row[0] * colour.y + row[1] * colour.u + row[2] * colour.v) / 255 + row[3];
            EXPECT_NEAR(value, colour.rgb[i], 0.01) << colour.y << " " << i;
        }
    }
}

TEST(VideoPlaybackTest, LateFramesAreSkipped)
{
    Viewer viewer;
    viewer.playback.Prepare(MakeVideo(30), false);
    viewer.playback.Play();
    viewer.Watch(kStep);
    // Time reaches about 0.5 s, frame 15, and then 0.9 s, frame 27. What lies between is never
    // reported.
    viewer.playback.Update(0.5);
    viewer.playback.Update(0.4);
    EXPECT_EQ(viewer.shown, (std::vector{0, 15, 27}));
    // Far past the end of the one-second video, yet the last frame is still shown before the end
    // is reported.
    viewer.playback.Update(5);
    EXPECT_EQ(viewer.shown.back(), 29);
    EXPECT_EQ(viewer.reports, "prepared end ");
}

TEST(VideoPlaybackTest, DamagedFilePlaysUpToTheDamage)
{
    const std::string path = MakeVideo(30);
    // The file still prepares, so the bytes cut off must belong to late pictures and not to the
    // index, without which an MP4 can't be opened.
    std::filesystem::resize_file(path, std::filesystem::file_size(path) - 250);
    Viewer viewer;
    viewer.playback.Prepare(path, true);
    viewer.playback.Play();
    // An undamaged loop would show 90 frames in this time. Fewer than 30 means that the error
    // stops the player and doesn't send it back to the start.
    viewer.Watch(3);
    ASSERT_GT(viewer.shown.size(), 10U);
    EXPECT_LT(viewer.shown.size(), 30U);
    EXPECT_EQ(std::vector(viewer.shown.begin(), viewer.shown.begin() + 10), Frames(10));
    EXPECT_EQ(viewer.reports, "prepared error ");
    EXPECT_EQ(viewer.error, path + ": is cut off");

    Viewer missing;
    missing.playback.Prepare(path + ".none", true);
    missing.playback.Play();
    missing.Watch(1);
    EXPECT_EQ(missing.reports, "error ");
}

// As a server may send them. The second would wait for the rest of itself at a port of its own.
TEST(VideoPlaybackTest, WhatIsNoFilmOfOursIsRefusedAtOnce)
{
    const std::string huge = MediaPath("huge.mp4"), stream = MediaPath("stream.mp4");
    WriteVideo(huge, 1, {}, 4096);
    // A session description that calls itself mp4: the ending of a name proves nothing about the
    // contents.
    std::ofstream(stream) << "v=0\r\no=- 0 0 IN IP4 127.0.0.1\r\ns=x\r\nc=IN IP4 127.0.0.1\r\nt=0 0\r\n"
                             "m=video 5004 RTP/AVP 96\r\na=rtpmap:96 H264/90000\r\n";
    for (const std::string& path : {huge, stream}) {
        Viewer viewer;
        viewer.playback.Prepare(path, false);
        viewer.playback.Play();
        viewer.Watch(1);
        EXPECT_EQ(viewer.reports, "error ") << path;
    }
}

TEST(VideoPlaybackTest, AFilmOfAPhonePlays)
{
    const std::string path = MediaPath("phone.mp4");
    // The sound has 17640 frames, 0.4 s, as long as the 12 pictures. The additional tracks must
    // neither be taken for the picture nor delay the end.
    WriteVideo(path, 12, MakeNote(440, 44100 * 2 / 5), 64, true);
    Viewer viewer;
    viewer.playback.Prepare(path, false);
    viewer.playback.Play();
    viewer.Watch(2);
    EXPECT_EQ(viewer.shown, Frames(12));
    EXPECT_EQ(viewer.reports, "prepared end ") << viewer.error;
}

// A list of sixteen million would take half a gigabyte.
TEST(VideoPlaybackTest, AFilmThatClaimsToHaveMillionsOfPicturesTakesNoMemory)
{
    const std::string path = MakeVideo(2);
    std::stringstream film;
    film << std::ifstream(path, std::ios::binary).rdbuf();
    std::string bytes = film.str();
    // Big-endian numbers, 1 and 16777216. The lengths are given because the text would otherwise
    // end at its first zero byte.
    const std::string one("\0\0\0\1", 4), millions("\1\0\0\0", 4);
    // Counted from the name: 4 bytes of name and 4 of version and flags come first. A size that
    // holds for all pictures needs no table, so nothing in the file contradicts the huge count.
    bytes.replace(bytes.find("stsz") + 8, 8, one + millions); // bytes of each, and how many there are
    bytes.replace(bytes.find("stsc") + 16, 4, millions);      // in the first piece of the file
    std::ofstream(path, std::ios::binary) << bytes;
    // Measured after the file's bytes were copied, so that these don't count.
    const double before = PeakMemory();
    Viewer viewer;
    viewer.playback.Prepare(path, false);
    viewer.playback.Play();
    viewer.Watch(1);
    EXPECT_EQ(viewer.reports, "error ");
    EXPECT_LT(PeakMemory(), before + 100);
}

TEST(VideoPlaybackTest, HooksMayOpenTheNextVideo)
{
    const std::string first = MakeVideo(5);
    const std::string second = MakeVideo(7);
    Viewer viewer;
    viewer.playback.onEnd = [&] {
        viewer.playback.onEnd = nullptr;
        viewer.playback.Prepare(second, false);
        viewer.playback.Play();
    };
    // Runs for both videos, which is why the second one plays, too.
    viewer.playback.onPrepared = [&] { viewer.playback.Play(); };
    viewer.playback.Prepare(first, false);
    // Both together need 24 of the 60 steps; the others would bring to light any frame shown too
    // often.
    viewer.Watch(1);
    std::vector<int> expected = Frames(5);
    for (const int frame : Frames(7))
        expected.push_back(frame);
    EXPECT_EQ(viewer.shown, expected);
}

// The sound track is a little longer than the pictures, as encoders make it, and must not drift from them.
TEST(VideoPlaybackTest, SoundFollowsThePictures)
{
    // 1.2 s of silence for 1 s of pictures. The note of 0.1 s is copied to sample 44100, which is
    // frame 22050, so it sounds from 0.5 to 0.6 s.
    Samples sound(44100 * 2 * 6 / 5, 0);
    const Samples note = MakeNote(882, 4410);
    std::copy(note.begin(), note.end(), sound.begin() + 44100);
    Mixer mixer;
    Viewer viewer(&mixer);
    viewer.playback.SetVolume(1);
    viewer.playback.Prepare(MakeVideo(30, sound), true);
    viewer.playback.Play();

    // 735 frames are a sixtieth of a second, as much as one step.
    std::vector<float> heard(735 * 2);
    // Ten rounds of the pictures. Sound looping at its own length would be 0.2 s late after the
    // first.
    for (int i = 0; i < 600; ++i) {
        viewer.playback.Update(kStep);
        mixer.Render(heard);
        const double time = viewer.playback.Time();
        // Three places, as one alone may hit a zero of the wave. A period is 50 frames: frames 0
        // and 100 share a phase, and frame 210 is a fifth of a period further.
        const bool isNote = std::abs(heard[0]) + std::abs(heard[200]) + std::abs(heard[420]) > 0.1F;
        const bool isEdge = std::abs(time - 0.5) < 0.03 || std::abs(time - 0.6) < 0.03;
        ASSERT_TRUE(isEdge || isNote == (time > 0.5 && time < 0.6)) << i;
    }
    viewer.playback.Stop();
    // The first piece after Stop may still hold the end of the sound; the second must begin
    // silent.
    mixer.Render(heard);
    mixer.Render(heard);
    EXPECT_EQ(heard[0], 0);
}

}
