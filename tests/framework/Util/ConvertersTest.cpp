/*
 * Checks how loosely typed values are converted, read out of decoded JSON objects and merged. A
 * missing value gives the caller's default, whereas a number or flag that is there but can't be
 * read throws. Merging works on maps key by key and on lists of maps place by place.
 */
#include "engine/base/Json.h"
#include "framework/Toolbox/Util/QelDictionaryConvert.h"

#include <gtest/gtest.h>

using namespace Qel;
using Engine::Value;

TEST(QelObjectConvertTest, ConvertsNumbersFlagsAndTexts)
{
    struct Case
    {
        Value value;
        const char *toInt, *toBool, *toText; // "-" for what throws
    };
    // Halves go to the even neighbour: 2.5 becomes 2, but 3.5 becomes 4. Spaces around a text
    // don't matter, yet "12.0" is no whole number and throws. So does 1 << 40, which is too large
    // for an int. As a flag, a number in a text isn't accepted, only the word is.
    const Case cases[] = {
        {Value(), "7", "True", "none"},
        {true, "1", "True", "True"},
        {2.5, "2", "True", "2.5"},
        {3.5, "4", "True", "3.5"},
        {-2.5f, "-2", "True", "-2.5"},
        {0, "0", "False", "0"},
        {" 12 ", "12", "-", " 12 "},
        {"12.0", "-", "-", "12.0"},
        {" true ", "-", "True", " true "},
        {std::int64_t(1) << 40, "-", "True", "1099511627776"},
        {'a', "97", "-", "a"},
    };
    // Turns results into text and exceptions into "-", so that one table can hold what is expected
    // of all three conversions.
    const auto attempt = [](auto read) -> std::string {
        try {
            return Value(read()).ToText();
        } catch (const std::exception&) {
            return "-";
        }
    };
    for (const Case& c : cases) {
        EXPECT_EQ(attempt([&] { return QelObjectConvert::toInt(c.value, 7); }), c.toInt) << c.value.Describe();
        EXPECT_EQ(attempt([&] { return QelObjectConvert::toBool(c.value, true); }), c.toBool) << c.value.Describe();
        EXPECT_EQ(attempt([&] { return QelObjectConvert::toString(c.value, "none"); }), c.toText) << c.value.Describe();
    }
    EXPECT_THROW(QelObjectConvert::toVector2(Engine::Vec3{1, 2, 3}), std::invalid_argument);
    // Only a missing value gives the default.
    EXPECT_TRUE(QelObjectConvert::toDictionary(Engine::ValueList{1}, Engine::ValueMap{{"a", 1}}).IsNone());
    EXPECT_EQ(Engine::ToJson(QelObjectConvert::toObjectList(5)), "[5]");
}

TEST(QelObjectConvertTest, MergesInDepthAndInPlace)
{
    const auto merge = [](const char* into, const char* from) {
        Value a = Engine::ParseJson(into);
        // The copy shares its map with a, so it shows whether the merge changed that map in place
        // or put a new one there.
        const Value sameMap = a;
        QelObjectConvert::replaceValue(a, Engine::ParseJson(from));
        if (sameMap.Is<Engine::ValueMap>()) {
            EXPECT_EQ(Engine::ToJson(sameMap), Engine::ToJson(a));
        }
        return Engine::ToJson(a);
    };
    // Both sides have a map under n, so its entries are merged and j survives; x is new and goes
    // to the end.
    EXPECT_EQ(merge(R"({"n":{"j":3},"y":4})", R"({"x":1,"n":{"k":2}})"), R"({"n":{"j":3,"k":2},"y":4,"x":1})");
    // The new list takes the old one's place without its null. A plain 5 can't be merged into a
    // map and changes nothing, while null gives way to the map.
    EXPECT_EQ(merge("[1]", R"(["x",null,"z"])"), R"(["x","z"])");
    EXPECT_EQ(merge(R"({"a":1})", "5"), R"({"a":1})");
    EXPECT_EQ(merge("null", R"({"a":1})"), R"({"a":1})");
}

TEST(QelDictionaryConvertTest, ReadsWhatADecodedObjectHolds)
{
    using D = QelDictionaryConvert;
    const Value d = Engine::ParseJson(R"({"a":5,"b":"7","c":null,"d":2.5,"list":[1,"2",null,3.5],"pairs":[[1,2],[3]],
                                          "mixed":[[1],2],"map":{"1":10,"01":20},"one":[3],"yes":"yes"})");
    EXPECT_EQ(D::intValue(d, "a"), 5);
    EXPECT_EQ(D::intValue(d, "b"), 7);
    // A null counts as missing here and gives the default, although containsKey finds its key.
    EXPECT_EQ(D::intValue(d, "c", 9), 9);
    EXPECT_EQ(D::intValue(d, "d"), 2);
    EXPECT_EQ(D::intValue(d, "z", 9), 9);
    EXPECT_EQ(D::intValue(Value(), "a", 9), 9);
    EXPECT_EQ(D::stringValue(d, "a"), "5");
    EXPECT_THROW(D::boolValue(d, "yes"), std::invalid_argument);
    EXPECT_TRUE(D::containsKey(d, "c"));
    // Inside a list null becomes 0 instead of being left out, which keeps the places of the
    // others; 3.5 rounds to 4.
    EXPECT_EQ(D::intListValue(d, "list"), (std::vector<int>{1, 2, 0, 4}));
    EXPECT_EQ(D::intListValue(d, "a"), std::vector<int>());
    EXPECT_EQ(D::intListListValue(d, "pairs"), (std::vector<std::vector<int>>{{1, 2}, {3}}));
    // A number among the inner lists throws, whereas asking for a plain list where there is a
    // number gives an empty one.
    EXPECT_THROW(D::intListListValue(d, "mixed"), std::invalid_argument);
    // The keys "1" and "01" both read as 1, and the later entry wins.
    EXPECT_EQ(D::intDictValue(d, "map"), (Engine::OrderedMap<int, int>{{1, 20}}));
    EXPECT_EQ(D::vector2ListValue(d, "one"), (Engine::Vec2{3, 0}));

    Engine::OrderedMap<std::string, int> counts{{"a", 1}, {"b", 2}};
    // Leaves out the keys marked true: b goes, a stays, and c makes no difference because counts
    // doesn't have it.
    EXPECT_EQ(D::getKeys(D::filterBy(counts, Engine::OrderedMap<std::string, bool>{{"b", true}, {"c", true}})),
              std::vector<std::string>{"a"});
}

TEST(QelListConvertTest, JoinsListsOfMapsPlaceByPlace)
{
    const auto join = [](const char* list, const char* other) {
        return Engine::ToJson(QelListConvert::addList(Engine::ParseJson(list), Engine::ParseJson(other)));
    };
    // Maps at the same place are joined, and the second list's value wins for a. What lies beyond
    // the end of the shorter list is kept.
    EXPECT_EQ(join(R"([{"a":1},{"b":2}])", R"([{"a":3}])"), R"([{"a":3},{"b":2}])");
    // Neither 5 nor 7 is a map, so the first place vanishes and the result is shorter than the
    // list.
    EXPECT_EQ(join(R"([5,{"b":2}])", "[7]"), R"([{"b":2}])");
    EXPECT_EQ(join("[]", "null"), "null");
    EXPECT_EQ(QelListConvert::indexOfInt(Engine::ParseJson("[null,5,0]"), 5), 1);
    // A place past the end reads as 0 and doesn't throw.
    EXPECT_EQ(QelListConvert::intValue(Engine::ParseJson("[7]"), 1), 0);
}
