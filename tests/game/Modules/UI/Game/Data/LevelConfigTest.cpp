/*
 * Feeds LevelConfig::Read short JSON texts with a level name and checks the outcome. Absent fields
 * fall back to defaults, goods that cannot be played become -1 under one warning, and an oversized
 * level is refused with an exception. Each test brings its own text, so none depends on another.
 */
#include "game/Modules/UI/Game/Data/LevelConfig.h"

#include "engine/base/Log.h"

#include <gtest/gtest.h>

using namespace Lumara;

TEST(LevelConfigTest, ReadsFilesWithMissingAndForeignFields)
{
    const LevelConfig level = LevelConfig::Read(R"({"BoxMoveSpeed":2,"LayerRandomSingle":[true],"RandomGoodsId":[7,7],
        "BoxDatas":[{"GridX":-10,"BoxType":4,"layers":[{"NoMoveMatchId":3,"Value":[1,-1,2]}]}]})",
                                                "Level_1");
    EXPECT_FLOAT_EQ(level.BoxMoveSpeed, 2);
    // Neither this field nor WenHaoWenHaoPerLayer is in the text, so both must come back with
    // defaults instead of failing the read.
    EXPECT_FALSE(level.IsDropLevel);
    EXPECT_TRUE(level.WenHaoWenHaoPerLayer.empty());
    ASSERT_EQ(level.BoxDatas.size(), 1u);
    EXPECT_EQ(level.BoxDatas[0].BoxType, ContainerType::LEFT_RIGHT_MOVE);
    EXPECT_EQ(level.BoxDatas[0].GridX, -10);
    EXPECT_EQ(level.BoxDatas[0].layers.at(0).Value, (std::vector{1, -1, 2}));
}

// Goods that nobody can see or reach would keep the level from ever being cleared.
TEST(LevelConfigTest, EmptiesWhatCannotBePlayedAndSaysSoOnce)
{
    std::vector<std::string> warnings;
    // The listener writes to a local vector by reference, so it has to be removed before that
    // vector goes away.
    const int listener = Engine::AddLogListener([&](Engine::LogKind kind, std::string_view message, std::string_view) {
        if (kind == Engine::LogKind::Warning)
            warnings.emplace_back(message);
    });
    const LevelConfig level = LevelConfig::Read(R"({"RandomGoodsId":[0,0],"BoxDatas":[
        {"BoxType":0,"layers":[{"Value":[0,2,3]},{"Value":[]},{"Value":[1,-7,1000001]}]},
        {"BoxType":6,"layers":[{"Value":[1,2,-1]}]},
        {"BoxType":7,"layers":[{"Value":[1,1,2]}]}]})",
                                                "Level_9");
    Engine::RemoveLogListener(listener);

    std::vector<std::vector<int>> rows;
    for (const BoxData& box : level.BoxDatas) {
        for (const LevelLayerData& layer : box.layers)
            rows.push_back(layer.Value);
    }
    // RandomGoodsId has two entries: 1 and 2 stay, while 0, 3, -7 and 1000001 turn into -1. An
    // empty row is filled up to three slots, type 6 keeps just its first slot, and type 7 loses
    // even valid goods.
    EXPECT_EQ(rows, (std::vector<std::vector<int>>{{-1, 2, -1}, {-1, -1, -1}, {1, -1, -1}, {1}, {-1, -1, -1}}));
    ASSERT_EQ(warnings.size(), 1u);
    EXPECT_NE(warnings[0].find("Level_9"), std::string::npos) << warnings[0];
}

// As a server may send them: the board would take minutes to build.
TEST(LevelConfigTest, ThousandsOfShelvesAreNoLevel)
{
    std::string boxes = "{}";
    for (int i = 0; i < 10'000; ++i)
        boxes += ",{}";
    EXPECT_THROW(LevelConfig::Read(R"({"BoxDatas":[)" + boxes + "]}", "Level_1"), std::runtime_error);
}
