/*
 * Plays a steady tone through the Sounds module and measures what the mixer gives out. The clock
 * is simulated, so Frame::RunFor decides how much time has passed when a test listens. Loudness()
 * turns a rendered sample back into a factor of the recorded level, which lets tests compare it
 * directly with the product of group volume, sound volume and fade. Failures are watched through
 * the Events module instead.
 */
#include "kit/Sounds.h"

#include "engine/base/Files.h"
#include "engine/time/Clock.h"
#include "kit/Frame.h"
#include "kit/Resources.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/engine/media/MediaMaker.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Kit;

namespace {

class SoundsTest : public testing::Test, public Object
{
protected:
    SoundsTest()
    {
        Clock::Simulate(true);
        Modules::Add<Events>();
        resources = Modules::Add<Resources>();
        sounds = Modules::Add<Sounds>();
        AssetRoots::Add(folder.Path());
        std::filesystem::create_directory(folder.Path() / "Sounds");
        WriteWav((folder.Path() / Tone).string(), Samples(2 * SoundClip::Rate, 10000)); // a steady level for one second
        sounds->AddGroup("Music");
    }
    ~SoundsTest()
    {
        // The mixer outlives the fixture, so it is moved on after the modules are gone and before
        // the next test uses it.
        Modules::Shutdown(ShutdownType::Quit);
        Mixer::Main().Advance(1);
        Clock::Simulate(false);
    }

    // How loud it is by now, against the sound as it was recorded.
    float Loudness()
    {
        std::vector<float> samples(2000);
        Mixer::Main().Render(samples);
        // Samples are fractions of 32768. At a volume of 0.4 the tone gives 10000 / 32768 * 0.4,
        // about 0.122, and this turns it back into 0.4.
        return samples.back() * 32768 / 10000;
    }

    static constexpr const char* Tone = "Sounds/tone.wav";
    TemporaryFolder folder;
    Resources* resources;
    Sounds* sounds;
};

}

TEST_F(SoundsTest, AreAsLoudAsGroupSoundAndFadeSay)
{
    SoundGroup* music = sounds->Group("Music");
    music->SetVolume(0.5f);
    // The volumes multiply: 0.5 of the group times 0.8 of the sound is 0.4.
    const int tone = sounds->Play(Tone, "Music", 0, {.volume = 0.8f, .isLooping = true});
    Frame::RunFor(0.1f);
    EXPECT_NEAR(Loudness(), 0.4f, 0.01f);
    music->SetVolume(1);
    Frame::RunFor(0.1f);
    EXPECT_NEAR(Loudness(), 0.8f, 0.01f);
    music->SetIsMuted(true);
    Frame::RunFor(0.1f);
    EXPECT_EQ(Loudness(), 0);
    music->SetIsMuted(false);
    Frame::RunFor(2); // it goes round
    // Halfway through the fade of one second, 0.8 has sunk to about 0.4. The sound counts as
    // playing until the fade is over, which it is after 1.1 seconds.
    sounds->Stop(tone, 1);
    Frame::RunFor(0.5f);
    EXPECT_NEAR(Loudness(), 0.4f, 0.03f);
    EXPECT_TRUE(sounds->IsPlaying(tone));
    Frame::RunFor(0.6f);
    EXPECT_FALSE(sounds->IsPlaying(tone));
}

TEST_F(SoundsTest, ObeyWhileTheyAreStillLoading)
{
    // Play gives an id at once, and Stop and Pause must hold for it although the file isn't loaded
    // yet.
    const int stopped = sounds->Play(Tone, "Music");
    sounds->Stop(stopped, 1);
    const int paused = sounds->Play(Tone, "Music");
    sounds->Pause(paused);
    Frame::RunFor(2);
    EXPECT_FALSE(sounds->IsPlaying(stopped));
    EXPECT_TRUE(sounds->IsPlaying(paused));
    EXPECT_EQ(Loudness(), 0);
    sounds->Resume(paused);
    Frame::RunFor(0.1f);
    EXPECT_NEAR(Loudness(), 1, 0.01f);
    Frame::RunFor(1);
    EXPECT_FALSE(sounds->IsPlaying(paused));

    // No frame runs between Play and Loudness(), so this is heard only if the clip is still in
    // memory.
    sounds->Play(Tone, "Music"); // short sounds stay loaded
    EXPECT_GT(Loudness(), 0.9f);
}

TEST_F(SoundsTest, TellWhenTheyCantBePlayed)
{
    std::string heard;
    const auto note = [&heard](Object*, PlaySoundFailure& event) {
        heard += std::to_string(event.serialId) + event.userData.As<std::string>() + ' ';
    };
    Modules::Find<Events>()->Subscribe(PlaySoundFailure::EventId(),
                                       {this, [note](Object* sender, EventArgs& arguments) {
                                            note(sender, static_cast<PlaySoundFailure&>(arguments));
                                        }});
    EXPECT_EQ(sounds->Play("Sounds/none.ogg", "Music", 0, {}, "a"), 1);
    EXPECT_EQ(sounds->Play(Tone, "Nowhere", 0, {}, "b"), 2);
    Frame::RunFor(0.1f);
    // Both calls use up an id, but the unknown group is reported before the missing file, hence 2
    // ahead of 1.
    EXPECT_EQ(heard, "2b 1a ");
    EXPECT_FALSE(sounds->IsPlaying(1) || sounds->IsPlaying(2));
}
