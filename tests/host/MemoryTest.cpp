#include "tests/host/Memory.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"
#include "game/Extension/UIExtension.h"
#include "host/Window.h"
#include "kit/Frame.h"
#include "tests/host/EveryForm.h"
#include "tests/host/SeasonPlayer.h"

#include <cstdio>
#include <cstdlib>

using Kit::Frame;

namespace {

// SeasonPlayer looks at nothing, so somebody has to. A few pictures a second ask for the same memory as sixty.
class Painter : public Engine::Component
{
public:
    void OnLateFrame() override
    {
        if (window && ++mFrame % 6 == 0)
            window->Draw();
    }

    std::unique_ptr<Host::Window> window;

private:
    int mFrame = 0;
};
const Engine::RegisteredComponent<Painter> sPainter("Painter");

double TextureMegabytes()
{
    return double(Engine::Texture::TotalSize()) / (1 << 20);
}

class MemoryTest : public SeasonPlayer
{
protected:
    MemoryTest() { formsWait = 60; } // as in the game

    // Sorts, and looks at another page after each level.
    void PlayUntil(double end)
    {
        constexpr const char* Pages[] = {"ShopBtn", "UpgradeBtn", "AlbumBtn", "VipBtn"};
        for (int levels = 0; Engine::Clock::Time() < end; Frame::RunFor(0.1f)) {
            if (levels < Game().GameCount && Tap(Pages[levels % 4])) {
                levels = Game().GameCount;
                Frame::RunFor(5);
                Tap("HomeBtn");
            }
            DoNext();
        }
    }
};

}

// The graphics driver's share isn't ours: it goes with the window. PLAYED_MINUTES=60 plays for an hour.
TEST_F(MemoryTest, SufficesForASmallPhone)
{
    constexpr double Most = 250;
    const char* minutes = std::getenv("PLAYED_MINUTES");
    auto* painter = Engine::Node::Create("Painter")->Add<Painter>();
    painter->window = std::make_unique<Host::Window>("Memory", 270, 480, true);
    ASSERT_TRUE(ReachesMain());
    PlayUntil(Engine::Clock::Time() + 60 * (minutes ? std::atof(minutes) : 2));

    const double all = Megabytes(), textures = TextureMegabytes();
    painter->window.reset();
    const double ours = Megabytes();
    std::printf("%d levels: %.0f MB, %.0f MB without the driver, which was asked for %.0f MB of textures\n",
                Game().GameCount, all, ours, textures);
    EXPECT_GT(Game().GameCount, 0) << Describe();
    EXPECT_LT(ours, Most);
}

class EveryFormTest : public EveryForm
{
protected:
    double Textures() const { return TextureMegabytes() - mOthers; }

private:
    double mOthers = TextureMegabytes(); // of tests that ran before
};

TEST_F(EveryFormTest, ClosedOnesGiveTheirPicturesBack)
{
    constexpr double Most = 190, MostAtHome = 120;
    for (const Lumara::QelUIFormInfo* form : Forms()) {
        With(*form, [](const Engine::Node&) {});
        Lumara::UIExtension::CloseUIForm(Lumara::UIFormId::AdActivityNoAdsForm); // another one opens it as it closes
    }
    const double all = Textures();
    Frame::RunFor(300); // those that were opened twice wait longer
    std::printf("%.0f MB of textures after a look at every form, %.0f MB five minutes later\n", all, Textures());
    EXPECT_LT(all, Most);
    EXPECT_LT(Textures(), MostAtHome);
}
