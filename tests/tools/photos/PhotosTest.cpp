#include "tests/engine/base/TemporaryFolder.h"
#include "tools/photos/Composer.h"
#include "tools/photos/Figures.h"
#include "tools/photos/Flow.h"
#include "tools/photos/Soundscape.h"
#include "tools/photos/Staging.h"
#include "tools/photos/VideoFile.h"
#include "tools/photos/Voices.h"
#include "tools/photos/WholeFile.h"
#include "tools/photos/Woods.h"
#include "tools/sounds/Instruments.h"
#include "tools/sounds/Samples.h"

#include <fstream>
#include <gtest/gtest.h>
#include <malloc.h>
#include <random>
#include <sstream>

namespace {
class Photos : public testing::Test
{
protected:
    std::filesystem::path Write(const std::string& text)
    {
        const std::filesystem::path file = mFolder.Path() / "test.scene";
        std::ofstream(file) << text;
        return file;
    }

    std::string ErrorOf(const std::string& text)
    {
        try {
            const Scene scene(Write(text));
        } catch (const SceneError& error) {
            return error.what();
        }
        return "";
    }

private:
    TemporaryFolder mFolder;
};

// How far two pictures differ for an eye that doesn't count pixels: by the means of little squares.
float Difference(const Image& a, const Image& b)
{
    constexpr int Square = 4;
    float sum = 0;
    for (int y = 0; y < a.h; y += Square)
        for (int x = 0; x < a.w; x += Square) {
            Pixel off{};
            for (int row = y; row < y + Square; ++row)
                for (int column = x; column < x + Square; ++column)
                    off += a.At(column, row) - b.At(column, row);
            sum += std::fabs(off[0]) + std::fabs(off[1]) + std::fabs(off[2]);
        }
    return sum / static_cast<float>(a.cells.size());
}

TEST_F(Photos, MistakesNameFileAndLine)
{
    const std::string start = "title A | B\nplace alps\nhour dawn\n";
    const struct
    {
        const char* line;
        const char* says;
    } cases[] = {
        {"paint pine", "test.scene:4: a line can't start with 'paint'"},
        {"put teapot", "test.scene:4: 'put' doesn't know 'teapot'; known are acacia,"},
        {"put pine n=many", "test.scene:4: 'n' should be a number, not 'many'"},
        {"put pine colour=red", "test.scene:4: 'put' has no 'colour'"},
        {"put pine 30", "test.scene:4: write '30' as name=value"},
        {"move snow", "test.scene:1: a scene needs a line 'finish"},
    };
    for (const auto& [line, says] : cases)
        EXPECT_NE(ErrorOf(start + line + "\n").find(says), std::string::npos)
            << line << ": " << ErrorOf(start + line + "\n");
}

// The game may be reading the old picture while a new one is painted.
TEST_F(Photos, AFileChangesOnlyWhenTheNewOneIsWhole)
{
    const std::filesystem::path file = Write("old");
    const auto write = [&](bool isFinished) {
        WholeFile whole(file);
        std::ofstream(whole.Draft()) << "new";
        if (isFinished)
            whole.Publish();
        std::string text;
        std::ifstream(file) >> text;
        EXPECT_EQ(text, isFinished ? "new" : "old");
        return whole.Draft();
    };
    EXPECT_FALSE(std::filesystem::exists(write(false)));
    EXPECT_FALSE(std::filesystem::exists(write(true)));
}

// Or a film would come out a little different when it is painted again.
TEST_F(Photos, AFilmIsTheSameWhateverLayInMemory)
{
    constexpr int width = 720, height = 96;
    const std::filesystem::path file = Write("").replace_extension("mp4");
    const auto shoot = [&](int garbage) {
        mallopt(M_PERTURB, garbage);
        VideoFile video(file, width, height, 24, 27, Sounds::Stereo(Sounds::Frames(0.1)));
        std::vector<std::uint8_t> picture(width * height * 3);
        std::minstd_rand dust;
        for (int moment = 0; moment < 12; ++moment) {
            for (int i = 0; i < width * height; ++i) {
                const int column = i % width / 16, row = i / width / 16;
                const int grey = (column * 37 + row * 91 + column % 5 * moment) % 97 + dust() % 16;
                std::fill_n(&picture[i * 3], 3, std::uint8_t(grey));
            }
            video.Add(picture);
        }
        video.Finish();
        mallopt(M_PERTURB, 0);
        std::stringstream film;
        film << std::ifstream(file, std::ios::binary).rdbuf();
        return film.str();
    };
    EXPECT_TRUE(shoot(40) == shoot(80));
}

// A loop whose end doesn't meet its start would jerk every five seconds on the home page.
TEST_F(Photos, EverythingThatMovesComesBackAfterALoop)
{
    const char* moves[] = {"petals",
                           "leaves",
                           "snow",
                           "rain",
                           "embers",
                           "bubbles",
                           "seeds",
                           "stardust",
                           "fireflies",
                           "mist",
                           "smoke",
                           "aurora",
                           "meteors",
                           "beam",
                           "rays",
                           "waterfall high=20 z=62",
                           "geyser z=62",
                           "eruption z=62 high=30",
                           "lightning n=2",
                           "butterflies",
                           "dragon",
                           "comet",
                           "horse n=4 z=62 size=4",
                           "kite",
                           "fireworks",
                           "balloon",
                           "birds",
                           "whale",
                           "dolphin",
                           "sails",
                           "wheel z=40 up=12",
                           "coaster z=62",
                           "fish",
                           "turtle",
                           "skylantern",
                           "jellyfish",
                           "waterlantern",
                           "rowboat",
                           "duckling z=12",
                           "isle z=40",
                           "carousel"};
    const std::string place =
        "title A | B\nplace hills shore=60\nhour golden\nclouds puffs\nput palm n=5 z=62..90\nfinish light\n";
    const Scene still(Write(place));
    const Terrain terrain(still);
    Plate plate(still, terrain, Light(still.One("hour")), View{144, 192, 120, 165, 6});
    Furnish(plate, still, terrain, "summer");
    for (const char* move : moves) {
        const Scene scene(Write(place + "move " + move + "\n"));
        Composer composer(scene, terrain, plate, nullptr, 5);
        const Image start = composer.Compose(0), last = composer.Compose(5 - 1 / 24.0f), end = composer.Compose(5);
        const float step = Difference(last, end);
        EXPECT_GT(step, 0.0001f) << move << " stands still";
        EXPECT_LT(Difference(start, end), step * 0.5f + 0.0005f) << move << " jerks";
    }
}

// The player's gallery shows a saved video by its first picture, so a torn one there is seen by everybody.
TEST(Films, NameThePictureThatDoesntBelong)
{
    const struct
    {
        std::vector<int> pictures; // how bright each is
        const char *loop, *finish;
    } cases[] = {
        {{10, 11, 12, 13, 14, 15, 15, 14, 13, 12, 11}, "", ""},
        {{10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20}, "its end doesn't meet its beginning", ""},
        {{90, 11, 12, 13, 14, 15, 15, 14, 13, 12, 11},
         "its end doesn't meet its beginning",
         "it begins with a picture that doesn't belong"},
        {{10, 11, 12, 13, 14, 15, 15, 14, 13, 12, 90},
         "its end doesn't meet its beginning",
         "it ends with a picture that doesn't belong"},
        {{10, 11, 12, 13, 90, 15, 15, 14, 13, 12, 11}, "", ""}, // lightning
    };
    for (const auto& [pictures, loop, finish] : cases) {
        Flow flow(8, 8);
        for (const int bright : pictures)
            flow.Add(std::vector<std::uint8_t>(8 * 8 * 3, std::uint8_t(bright)));
        EXPECT_EQ(flow.Fault(true), loop) << testing::PrintToString(pictures);
        EXPECT_EQ(flow.Fault(false), finish) << testing::PrintToString(pictures);
    }
}

// One that appears in mid-air, half transparent, looks like a fault.
TEST_F(Photos, BalloonsRiseFromBehindTheLand)
{
    for (const char* place : {"alps shore=200", "hills water=0", "plain"}) {
        const Scene scene(Write(std::string("title A | B\nplace ") + place +
                                "\nhour noon\nfinish balloon n=1 x=0.1..0.1 up=0.3..0.3 z=100..100\n"));
        const Terrain terrain(scene);
        const float eye = terrain.HasWater() ? 5 : 5 + terrain.Height(0, 6, 3);
        const Plate plate(scene, terrain, Light(scene.One("hour")), View{144, 192, 110, 165, eye});
        Composer composer(scene, terrain, plate, nullptr, 5);
        const Image before = composer.Compose(0, 0);
        std::vector<int> seen;
        for (int moment = 0; moment <= 144; ++moment) {
            const Image now = composer.Compose(0, moment / 144.0f);
            seen.push_back(0);
            for (int y = 0; y < static_cast<int>(plate.view.horizon); ++y)
                for (int x = 0; x < now.w; ++x)
                    seen.back() += std::fabs(now.At(x, y)[0] - before.At(x, y)[0]) +
                                       std::fabs(now.At(x, y)[2] - before.At(x, y)[2]) >
                                   0.02f;
        }
        EXPECT_GT(seen.back(), 100) << place;
        for (std::size_t i = 1; i < seen.size(); ++i)
            EXPECT_LT(seen[i] - seen[i - 1], seen.back() / 4) << place << " at " << i;
    }
}

// A film fades from one light to another, each of them painted by itself.
TEST_F(Photos, WoodsStandAtTheSamePlaceInAnyPicture)
{
    const Scene scene(Write("title A | B\nplace alps shore=200 seed=3\nhour noon\nfinish light\n"));
    const Terrain terrain(scene);
    const auto plant = [&](const char* hour, int width) {
        SceneLine line;
        line.noun = hour;
        const Plate plate(scene, terrain, Light(line), View{360, 480, 270, 400, 5}.Resized(width));
        std::set<std::pair<float, float>> places;
        for (const WoodTree& tree : PlantWoods(plate, terrain, 3))
            places.emplace(tree.stand.x, tree.stand.z);
        return places;
    };
    const auto large = plant("noon", 360), small = plant("sunset", 240);
    const auto kept =
        std::count_if(small.begin(), small.end(), [&](const auto& place) { return large.contains(place); });
    EXPECT_GT(small.size(), 500u);
    EXPECT_GT(kept, 0.9 * small.size());
}

// Any lower, and the rock above it would look sawn off.
TEST_F(Photos, AWaterfallBeginsAtTheEdgeOfItsCliff)
{
    const std::string place = "title A | B\nplace sea\nhour noon\nput cliff z=100 high=40\nfinish light\n";
    const Scene scene(Write(place + "move waterfall x=0.1 z=100 wide=20\n"));
    const Terrain terrain(scene);
    Plate plate(scene, terrain, Light(scene.One("hour")), View{288, 384, 240, 330, 5});
    Furnish(plate, scene, terrain, "summer");
    const int middle = static_cast<int>(0.6f * plate.view.width);
    int edge = 0;
    while (plate.solid.At(middle, edge)[3] < 0.999f)
        ++edge;
    const Image picture = Composer(scene, terrain, plate, nullptr, 5).Compose(0);
    int top = edge;
    while (top < plate.view.horizon && std::fabs(picture.At(middle, top)[1] - plate.solid.At(middle, top)[1]) < 0.02f)
        ++top;
    EXPECT_GT(edge, 60);
    EXPECT_LT(top, edge + 4);
}

// Fields in steps are nothing but rims; where each column of the picture met them by itself they were dotted.
TEST_F(Photos, TerracesHaveUnbrokenRims)
{
    const Scene scene(Write("title A | B\nplace terraces seed=3 wet=1 high=220 step=7\nhour noon\nfinish light\n"));
    const Terrain terrain(scene);
    const Plate plate(scene, terrain, Light(scene.One("hour")), View{540, 720, 360, 620, 92});
    // Towards the horizon all of them lie level: nothing there is narrower than it is high.
    int dots = 0;
    for (int y = 360; y < 450; ++y)
        for (int x = 1; x + 1 < plate.view.width; ++x) {
            const float before = Brightness(plate.solid.At(x - 1, y)), here = Brightness(plate.solid.At(x, y)),
                        after = Brightness(plate.solid.At(x + 1, y));
            dots += (here - before) * (here - after) > 0.01f;
        }
    EXPECT_LT(dots, 500);
}

// Dolphins looked like caterpillars when each joint could be seen.
TEST(Limbs, HaveNoRings)
{
    Clay clay(0.1f);
    clay.Limb({{{-2, 0.5f, 0}, 0.1f},
               {{-1, 0.6f, 0}, 0.3f},
               {{0, 0.62f, 0}, 0.36f},
               {{1, 0.6f, 0}, 0.3f},
               {{2, 0.5f, 0}, 0.1f}},
              [](Point3, float) { return Rgb(0xffffff); });
    const SceneLine noon;
    const Sprite limb = clay.Bake(Light(noon), 100, 0);
    const int row = static_cast<int>(limb.footY - 60);
    int rings = 0;
    float highest = 0, lowest = 9;
    bool rises = true;
    for (int x = static_cast<int>(limb.footX) - 150; x < limb.footX + 150; ++x) {
        const float here = Brightness(limb.picture.At(x, row));
        highest = std::max(highest, here);
        lowest = std::min(lowest, here);
        if (rises ? here < highest - 0.05f : here > lowest + 0.05f) {
            rises = !rises;
            highest = lowest = here;
            ++rings;
        }
    }
    EXPECT_LE(rings, 2);
}

TEST(Beasts, StandOnTheGroundWhereverTheyAreInTheirStep)
{
    const SceneLine noon;
    constexpr float scale = 40;
    for (const auto kinds : {Horses, Beasts})
        for (const auto& [name, kind] : kinds())
            for (const float step : {0.0f, 0.2f, 0.4f, 0.6f, 0.8f}) {
                const Sprite beast = *PaintFigure(name, Light(noon), 1, scale, {step, Gait::Walking});
                int lowest = beast.picture.h - 1;
                const auto isEmpty = [&](int row) {
                    const Pixel* line = beast.picture.Row(row);
                    return std::none_of(line, line + beast.picture.w, [](Pixel p) { return p[3] > 0.5f; });
                };
                while (lowest > 0 && isEmpty(lowest))
                    --lowest;
                EXPECT_NEAR(lowest, beast.footY, 0.06f * scale * kind.metres) << name << " at " << step;
            }
}

// The loudest sample between two moments.
float Peak(const Sounds::Stereo& sound, double from, double to)
{
    const auto begin = sound.left.begin();
    return std::abs(*std::max_element(begin + Sounds::Frames(from), begin + Sounds::Frames(to),
                                      [](float a, float b) { return std::abs(a) < std::abs(b); }));
}

TEST_F(Photos, AThingIsHeardWhenItIsSeen)
{
    // The only rocket bursts 2.2 seconds after the start, over a land without any sound but a soft chord.
    const std::string place = "title A | B\nplace moon\nhour night\nfinish fireworks n=1\n";
    const Sounds::Stereo finish = PlayFinish(Scene(Write(place)), false, 6);
    ASSERT_EQ(finish.Length(), Sounds::Frames(6));
    EXPECT_GT(Peak(finish, 2.2, 2.4), 1.5f * Peak(finish, 1.9, 2.1));
    EXPECT_LT(Peak(finish, 5.98, 6), 0.01f);
}

TEST_F(Photos, ALoopSoundsWithoutASeam)
{
    const Scene scene(Write("title A | B\nplace sea\nhour noon\nmove birds\nmove carousel\nfinish light\n"));
    const Sounds::Samples sound = PlayLoop(scene, true, 4.5).left;
    ASSERT_EQ(sound.size(), Sounds::Frames(4.5));
    float steepest = 0;
    for (std::size_t i = 1; i < sound.size(); ++i)
        steepest = std::max(steepest, std::abs(sound[i] - sound[i - 1]));
    EXPECT_GT(steepest, 0);
    EXPECT_LE(std::abs(sound.front() - sound.back()), steepest);
}

TEST(Voices, AreAllPlayedByAnInstrument)
{
    SceneLine line;
    for (const std::string& name : MoverNames()) {
        line.noun = name;
        for (const Voice& voice : VoicesOf(line))
            EXPECT_TRUE(Sounds::FindInstrument(voice.instrument)) << name << ": " << voice.instrument;
    }
}
}
