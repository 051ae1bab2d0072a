#include "game/Modules/UI/Game/Data/SlotCode.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/game/Model/Content.h"
#include "tools/levels/LevelCheck.h"
#include "tools/levels/LevelList.h"
#include "tools/levels/LevelMaker.h"
#include "tools/levels/Pace.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>
#include <functional>

using namespace Levels;
using Lumara::BoxData;
using Lumara::ContainerType;
using Lumara::LevelConfig;

namespace {

const std::vector<LevelPlan>& Plans()
{
    static const std::vector<LevelPlan> plans = ReadLevelList(Content::Folder() / "Levels/Levels.txt");
    return plans;
}

}

TEST(LevelsTest, EveryLevelFileCanBeClearedInItsTime)
{
    for (const LevelPlan& plan : Plans()) {
        const LevelConfig level = Content::Level(plan.id);
        for (const std::string& fault : FaultsOf(level))
            ADD_FAILURE() << "level " << plan.id << ": " << fault;
        const Proof proof = Prove(level);
        EXPECT_TRUE(proof.inTime) << "level " << plan.id << ": " << (proof.game.isCleared ? "cleared" : "stuck")
                                  << " after " << proof.seconds << " of " << level.LimitTime << " seconds";
        EXPECT_TRUE(Engine::AreEqual(level, MakeLevel(plan)))
            << "level " << plan.id << " isn't what the list says: build the target \"levels\" of the tools";
    }
}

TEST(LevelsTest, TheLevelTableGivesTheTimeThatLevelsWereMadeFor)
{
    for (const ContentTable::Row& row : Content::Table("MapLevelInfo").rows) {
        const int id = std::stoi(row.at("ConfigId"));
        EXPECT_EQ(std::stoi(row.at("Time")), Content::Level(id).LimitTime) << "level " << id;
    }
    for (const int id : {1, 40, 87, 92, 228, 316}) // asked for by number
        EXPECT_TRUE(Content::Table("MapLevelInfo").ids.contains(id)) << id;
}

// The guide points from the good of the second shelf to the left slot of the fourth and leaves a hole over both.
TEST(LevelsTest, TheFirstLevelSuitsItsGuide)
{
    const LevelConfig level = Content::Level(1);
    const BoxData& from = level.BoxDatas.at(1);
    const BoxData& to = level.BoxDatas.at(3);
    EXPECT_EQ(from.GridX, to.GridX);
    EXPECT_EQ(std::abs(from.GridY - to.GridY), 8);
    const int kind = from.layers.at(0).Value.at(1);
    EXPECT_EQ(from.layers[0].Value, (std::vector{-1, kind, -1}));
    EXPECT_EQ(to.layers.at(0).Value, (std::vector{-1, kind, kind}));
}

// The win streak puts rockets and clocks into free slots: a level must bear as many as there are.
TEST(LevelsTest, LevelsFullOfRocketsCanStillBeCleared)
{
    for (const int id : {3, 8, 12, 134}) {
        LevelConfig level = Content::Level(id);
        for (BoxData& box : level.BoxDatas) {
            for (Lumara::LevelLayerData& layer : box.layers)
                std::replace(layer.Value.begin(), layer.Value.end(), -1, Lumara::SlotCode::Rocket);
        }
        level.LimitTime *= 3;
        EXPECT_TRUE(Prove(level).game.isCleared) << id;
    }
}

TEST(LevelsTest, WrongEditsAreNamed)
{
    const struct
    {
        int id;
        std::function<void(LevelConfig&)> edit;
        const char* fault;
    } cases[] = {
        {2,
         [](LevelConfig& l) {
             l.BoxDatas[0].layers[0].Value = {1, 1, 2};
         },
         "goods of kind"},
        {2, [](LevelConfig& l) { l.BoxDatas[0].GridX -= 9; }, "out of sight"},
        {2, [](LevelConfig& l) { l.BoxDatas[1].GridX -= 1; }, "shelves 0 and 1 overlap"},
        {2, [](LevelConfig& l) { l.BoxDatas[0].BoxType = ContainerType::DROP; }, "can't drop away"},
        {3, [](LevelConfig& l) { l.BoxDatas[4].ADLockNum = l.BoxDatas[4].ADSort = 1; }, "nothing can open the lock"},
        {4, [](LevelConfig& l) { l.NeedRandomBoxData = true; }, "swap their goods"},
        {4, [](LevelConfig& l) { l.BoxDatas[1].ADLockNum = 200; }, "padlock of shelf 1 stays closed"},
        {5, [](LevelConfig& l) { l.BoxDatas[0].BoxType = ContainerType::NORMAL; }, "is too short"},
    };
    for (const auto& [id, edit, fault] : cases) {
        LevelConfig level = Content::Level(id);
        ASSERT_TRUE(FaultsOf(level).empty()) << id;
        edit(level);
        std::string faults;
        for (const std::string& found : FaultsOf(level))
            faults += found + "\n";
        EXPECT_NE(faults.find(fault), std::string::npos) << "instead of \"" << fault << "\": " << faults;
    }
}

TEST(LevelsTest, LevelsThatCannotBeClearedAreFound)
{
    LevelConfig level = Content::Level(4);
    level.BoxDatas[1].ADLockNum = 200; // more merges than there are
    EXPECT_FALSE(Prove(level, 3).game.isCleared);
    level = Content::Level(4);
    level.LimitTime = 30;
    EXPECT_FALSE(Prove(level, 3).inTime);
}

TEST(LevelsTest, FaultsInTheListNameTheirLine)
{
    const TemporaryFolder folder;
    const std::filesystem::path path = folder.Path() / "levels.txt";
    const std::string board = "board a\n  o o\n";
    const std::pair<std::string, std::string> cases[] = {
        {"level 1 b time 3", ":3: there is no board \"b\""},
        {"level 1 a tme 3", ":3: nothing about a level is called \"tme\""},
        {"level 1 a time", ":3: \"time\" has no value"},
        {"level 1 a time x", ":3: \"x\" is no number"},
        {"level 1 a\nlevel 1 a", ":4: there are two levels 1"},
        {"board a\n  o", ":3: there are two boards \"a\""},
    };
    for (const auto& [lines, message] : cases) {
        std::ofstream(path) << board << lines;
        try {
            ReadLevelList(path);
            ADD_FAILURE() << lines;
        } catch (const std::exception& error) {
            EXPECT_EQ(error.what(), path.string() + message);
        }
    }
}
