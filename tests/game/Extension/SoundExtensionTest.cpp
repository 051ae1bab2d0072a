#include "game/Extension/SoundExtension.h"

#include "framework/Base/QelGameEntryBase.h"
#include "kit/Frame.h"
#include "kit/Resources.h"
#include "kit/Sounds.h"
#include "kit/Tables.h"
#include "tests/framework/FreshGame.h"

using Lumara::SoundExtension;
using Qel::QelGameEntryBase;

class SoundExtensionTest : public FreshGame
{
protected:
    static constexpr int Tune = 1, OtherTune = 2, Click = 7;

    void SetUp() override
    {
        FreshGame::SetUp();
        QelGameEntryBase::Resource = Kit::Modules::Add<Kit::Resources>();
        QelGameEntryBase::DataTable = Kit::Modules::Add<Kit::Tables>();
        QelGameEntryBase::Sound = sounds = Kit::Modules::Add<Kit::Sounds>();
        for (const char* group : {"Music", "Sound"})
            sounds->AddGroup(group)->SetVolume(0.7f);
        Kit::Tables& tables = *QelGameEntryBase::DataTable;
        for (const std::string table : {"SoundInfo", "CommonInfo"})
            tables.Read(tables.Create("Lumara.Qel" + table),
                        "Assets/GameMain/CResources/DataTables/Txt/" + table + ".txt");
        Kit::Frame::RunFor(0.1f);
        SoundExtension::Init();
    }

    Kit::Sounds* sounds = nullptr;
};

TEST_F(SoundExtensionTest, PlaysOneMusicAtATime)
{
    const int first = *SoundExtension::PlaySound(Tune);
    const int second = *SoundExtension::PlaySound(OtherTune);
    EXPECT_FALSE(sounds->IsPlaying(first));
    EXPECT_TRUE(sounds->IsPlaying(second));
    EXPECT_FALSE(SoundExtension::PlayMusic(9999));
    EXPECT_FALSE(sounds->IsPlaying(second));
}

TEST_F(SoundExtensionTest, KeepsMutedGroupsQuiet)
{
    const int music = *SoundExtension::PlayMusic(Tune);
    SoundExtension::Mute("Music", true);
    EXPECT_FALSE(SoundExtension::PlaySound(OtherTune));
    EXPECT_TRUE(sounds->IsPlaying(music)); // unheard
    EXPECT_TRUE(SoundExtension::PlaySound(Click));
    Restart();
    EXPECT_TRUE(SoundExtension::IsMuted("Music"));
}

TEST_F(SoundExtensionTest, FadesAndPausesGroups)
{
    SoundExtension::ResumeMusic();
    EXPECT_FLOAT_EQ(sounds->Group("Music")->Volume(), 0.7f); // it was never paused
    SoundExtension::FadeSound("Music", false);
    Kit::Frame::RunFor(0.1f);
    SoundExtension::FadeSound("Music", true);
    Kit::Frame::RunFor(0.6f);
    EXPECT_EQ(sounds->Group("Music")->Volume(), 1);
    SoundExtension::PauseMusic();
    EXPECT_EQ(sounds->Group("Sound")->Volume(), 0);
    SoundExtension::ResumeMusic();
    EXPECT_EQ(sounds->Group("Sound")->Volume(), 1);
}
