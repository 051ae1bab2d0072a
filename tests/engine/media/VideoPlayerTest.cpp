/*
 * Runs VideoPlayer components in a scene with a simulated clock and looks at frame numbers, events
 * and drawn pixels. Make builds a node with a RawImage, which shows the player's texture, and
 * every player counts its end into the same counter. Watch moves clock and scene on but draws
 * nothing. Drawing is left to GrayInTheMiddle and to the test about covered videos.
 */
#include "engine/media/VideoPlayer.h"

#include "engine/draw/Image.h"
#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"
#include "tests/engine/media/MediaMaker.h"
#include "tests/engine/motion/Offscreen.h"

using namespace Engine;

namespace {

class VideoPlayerTest : public OffscreenTest
{
protected:
    void SetUp() override
    {
        OffscreenTest::SetUp();
        Clock::Simulate(true);
        // 15 frames, half a second.
        WriteVideo(MediaPath("player.mp4"), 15);
    }

    VideoPlayer* Make(bool isLooping)
    {
        Node* node = Node::Create("Video");
        node->Add<RawImage>();
        auto* player = node->Add<VideoPlayer>();
        player->SetIsLooping(isLooping);
        player->SetUrl("file://" + MediaPath("player.mp4"));
        player->onEnd.Add(player, [this] { ++ends; });
        return player;
    }

    static void Watch(float seconds)
    {
        // The half rounds to the nearest step: 0.3 s are 18 steps, and 1 / 60 s is one.
        for (int i = 0; i < int(seconds * 60 + 0.5f); ++i) {
            Clock::Step(1 / 60.f);
            Scene::Start();
            Scene::Frame();
        }
    }

    int GrayInTheMiddle() { return renderer->Capture(100, 100).At(50, 50)[1]; }

    int ends = 0;
};

}

TEST_F(VideoPlayerTest, OnePlaysWhileTheNextWaitsAtItsFirstFrame)
{
    VideoPlayer *first = Make(false), *next = Make(true);
    EXPECT_FALSE(first->GetTexture()) << "no memory before there is something to see";
    first->Play();
    next->Prepare();
    Watch(0.3f);
    EXPECT_GT(first->Frame(), 5);
    EXPECT_EQ(next->Frame(), 0);
    EXPECT_TRUE(next->IsPrepared());
    EXPECT_EQ(next->GetNode()->Get<RawImage>()->GetTexture(), next->GetTexture());

    // Full range from the video's own: frame 0 has brightness 30, which is (30 - 16) / 219 of white.
    EXPECT_NEAR(GrayInTheMiddle(), (GrayOf(0) - 16) * 255 / 219, 6);
    // Both lie in the same place with this one in front; hiding it uncovers the other, which has
    // ended and keeps its last frame. GrayOf(14) is 114, drawn as 98 * 255 / 219 = 114.
    next->GetNode()->SetActive(false);
    Watch(0.5f);
    EXPECT_EQ(ends, 1);
    EXPECT_NEAR(GrayInTheMiddle(), (GrayOf(14) - 16) * 255 / 219, 6);

    next->GetNode()->SetActive(true);
    next->Play();
    // More than two rounds, and still only the end of the first video is counted.
    Watch(1.2f);
    EXPECT_EQ(ends, 1) << "loops have no end";
    next->Stop();
    Watch(0.1f);
    EXPECT_EQ(next->Frame(), 0);
    next->Release();
    EXPECT_FALSE(next->GetNode()->Get<RawImage>()->GetTexture());
    for (VideoPlayer* player : {first, next})
        player->GetNode()->Destroy();
    Scene::Purge();
}

TEST_F(VideoPlayerTest, ALoopThatIsCoveredRestsAndOthersReachTheirEnd)
{
    VideoPlayer *loop = Make(true), *once = Make(false);
    loop->GetNode()->Stretch();
    // Made last, so it lies in front, and it is opaque and fills everything.
    RawImage* cover = Node::Create("Cover")->Add<RawImage>();
    cover->GetNode()->Stretch();
    Picture white(8, 8);
    std::fill(white.pixels.begin(), white.pixels.end(), std::uint8_t(255));
    cover->SetTexture(Texture::FromPicture(std::move(white)));
    // Draws after each step, since what is covered shows only in a picture being drawn.
    const auto watch = [this](int frames) {
        for (int i = 0; i < frames; ++i) {
            Watch(1 / 60.f);
            renderer->Draw(100, 100);
        }
    };
    int seen = 0;
    loop->onFrameReady.Add(loop, [&seen] { ++seen; });
    watch(2);
    loop->Prepare();
    watch(10);
    // The first frame, which Prepare brings even under the cover.
    EXPECT_EQ(seen, 1);
    loop->Play();
    once->Play();
    watch(60);
    EXPECT_EQ(seen, 2) << "whoever told it to play may wait for a frame";
    EXPECT_EQ(ends, 1);

    // Half transparent, the cover no longer hides the loop. 30 steps have room for 15 frames.
    cover->SetAlpha(0.5f);
    watch(30);
    EXPECT_GT(seen, 10);
    cover->SetAlpha(1);
    watch(5);
    const int before = seen;
    loop->SetVolume(1);
    watch(30);
    EXPECT_GT(seen, before + 5) << "it is heard";
    for (Component* component : std::initializer_list<Component*>{loop, once, cover})
        component->GetNode()->Destroy();
    Scene::Purge();
}

TEST_F(VideoPlayerTest, PlaysByItselfWhenToldTo)
{
    VideoPlayer* player = Make(true);
    player->SetPlaysOnStart(true);
    Watch(0.3f);
    EXPECT_GT(player->Frame(), 5);
    player->GetNode()->Destroy();
    Scene::Purge();
}
