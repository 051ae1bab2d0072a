#include "engine/media/SoundClip.h"

#include <cstdlib>
#include <cstring>
#include <fstream>
#include <gtest/gtest.h>
#include <iterator>

#include "tests/engine/media/MediaMaker.h"

namespace Engine {

namespace {

// How far, on average, a clip's samples are from those it was made of.
double Difference(const SoundClip& clip, const Samples& made)
{
    double sum = 0;
    const std::int64_t length = std::min<std::int64_t>(clip.Length(), static_cast<std::int64_t>(made.size() / 2));
    for (std::int64_t i = 0; i < length; ++i)
        sum += std::abs(clip.Frame(i)[0] - made[static_cast<std::size_t>(i) * 2]);
    return sum / static_cast<double>(length);
}

}

// A loop only closes when the decoded sound is as long as the composed one, to the sample.
TEST(SoundClipTest, CompressedSoundsKeepTheirLength)
{
    // Longer than one block of the clip.
    const Samples note = MakeNote(441, 70001);
    for (const char* ending : {"ogg", "mp3"}) {
        const std::string path = MediaPath(std::string("note.") + ending);
        WriteSound(path, note);
        const auto clip = SoundClip::Load(path);
        EXPECT_EQ(clip->Error(), "");
        EXPECT_EQ(clip->Length(), 70001) << ending;
        EXPECT_LT(Difference(*clip, note), 450) << ending;

        std::ifstream file(path, std::ios::binary);
        const auto fromBytes = SoundClip::Load(path, {std::istreambuf_iterator<char>(file), {}});
        EXPECT_EQ(fromBytes->Length(), 70001) << ending;

        const auto streamed = SoundClip::Stream(path);
        streamed->WaitFor(70001);
        EXPECT_EQ(streamed->Length(), 70001) << ending;
    }
}

// Each of them would become a second, and 1,500 bytes more than a gigabyte.
TEST(SoundClipTest, HardlyAnySamplesASecondAreRefused)
{
    constexpr std::size_t Rate = 24;
    const std::string path = MediaPath("slow.wav");
    WriteWav(path, MakeNote(441, 1500));
    std::ifstream file(path, std::ios::binary);
    std::vector<std::uint8_t> bytes{std::istreambuf_iterator<char>(file), {}};
    const std::uint32_t slow = 1;
    std::memcpy(&bytes[Rate], &slow, sizeof slow);
    const auto clip = SoundClip::Load(path, bytes);
    EXPECT_EQ(clip->Length(), 0);
    EXPECT_NE(clip->Error(), "");
}

TEST(SoundClipTest, ErrorNamesTheFile)
{
    const std::string path = MediaPath("letter.ogg");
    std::ofstream(path) << "This is no sound at all.";
    for (const std::string& bad : {path, MediaPath("missing.ogg")}) {
        const auto clip = SoundClip::Load(bad);
        EXPECT_TRUE(clip->IsComplete());
        EXPECT_EQ(clip->Length(), 0);
        EXPECT_TRUE(clip->Error().starts_with(bad + ": ")) << clip->Error();
    }
}

}
