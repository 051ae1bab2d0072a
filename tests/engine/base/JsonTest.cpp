/*
 * Checks writing, strict reading and the rescue of damaged JSON with two small records. Animal and
 * Cat list their members in Describe, and how a member is listed decides which form carries it:
 * the expected texts show properties only in the object form, and the base's stored member only in
 * the plain one. FromJson throws on what doesn't fit, whereas RescueJson fills an existing record
 * with what can still be read and answers false where it finds nothing.
 */
#include "engine/base/Json.h"

#include "engine/base/Format.h"
#include "engine/base/Value.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

enum class Mood
{
    Calm = 1,
    Merry = 7
};

class Animal
{
public:
    int age = 0;
    static void Describe(auto& d)
    {
        d.Field("age", &Animal::age);
        d.Stored("mBirth", &Animal::mBirth);
    }

private:
    int mBirth = 3;
};

// Its weight stands under two names, and its legs can't be set.
class Cat : public Animal
{
public:
    double Weight() const { return mWeight; }
    void SetWeight(double weight) { mWeight = weight; }
    int Legs() const { return 4; }

    Mood mood = Mood::Calm;
    std::vector<std::string> names;
    OrderedMap<int, float> meals;
    std::optional<int> owner;
    int sleeping = 0;

    static void Describe(auto& d)
    {
        d.template Base<Animal>();
        d.Property("Weight", &Cat::Weight, &Cat::SetWeight);
        d.Property("Legs", &Cat::Legs);
        d.Field("mood", &Cat::mood);
        d.Field("names", &Cat::names);
        d.Field("meals", &Cat::meals);
        d.Field("owner", &Cat::owner);
        // Appears in neither form, so a copy that is read back has 0 here whatever the original
        // held.
        d.Hidden("sleeping", &Cat::sleeping);
        d.Stored("mWeight", &Cat::mWeight);
    }

private:
    double mWeight = 0;
};

TEST(JsonTest, ARecordHasTwoFormsAndComesBackFromBoth)
{
    Cat cat;
    cat.age = 2;
    cat.SetWeight(5);
    cat.mood = Mood::Merry;
    cat.names = {"Tom", "\"T\""};
    cat.meals = {{12, 4.99f}, {8, 1}};
    cat.sleeping = 1;

    const std::string object = ToJson(cat, JsonForm::Object);
    // Meals keep the order in which they were put in, 12 before 8, and their integer keys become
    // quoted names.
    EXPECT_EQ(object, R"({"Weight":5.0,"Legs":4,"age":2,"mood":7,"names":["Tom","\"T\""],)"
                      R"("meals":{"12":4.99,"8":1.0},"owner":null,"mWeight":5.0})");
    EXPECT_EQ(ToJson(cat, JsonForm::Plain),
              R"({"age":2,"mBirth":3,"mood":7,"names":["Tom","\"T\""],"owner":null,"mWeight":5.0})");

    const Cat copy = FromJson<Cat>(object);
    EXPECT_EQ(ToJson(copy), object);
    EXPECT_EQ(copy.sleeping, 0);
    EXPECT_EQ(FromJson<Cat>(ToJson(cat, JsonForm::Plain)).Weight(), 5);
}

TEST(JsonTest, ReadsWhatOthersWrote)
{
    // Unknown names, a value for a property without a setter and null for a list are no errors,
    // and 2.0 will do for an integer.
    const Cat cat = FromJson<Cat>(R"({"wings": [2], "Legs": 3, "Weight": 6, "names": null, "age": 2.0})");
    EXPECT_EQ(cat.Weight(), 6);
    EXPECT_EQ(cat.age, 2);
    for (const char* text : {"", "{", "[]", R"({"age": "old"})", R"({"age": 99999999999})", R"({"meals": {"x": 1}})",
                             R"({"age": 1e999})", R"({"meals": {"1": 1e300}})"})
        EXPECT_THROW(FromJson<Cat>(text), JsonError) << text;
    constexpr float largest = std::numeric_limits<float>::max();
    EXPECT_EQ(FromJson<float>(ToJson(largest)), largest);
    EXPECT_EQ(ToJson(FromJson<std::vector<int>>("[3,1]")), "[3,1]");
    EXPECT_EQ(FromJson<std::int64_t>("9223372036854775807"), INT64_MAX);
    // Just beyond the range, or far below it. The one with ".0" gets there by rounding: the
    // nearest double is 9223372036854775808.
    for (const char* text : {"9223372036854775808", "9223372036854775807.0", "-1e19"})
        EXPECT_THROW(FromJson<std::int64_t>(text), JsonError) << text;
    // Recursion without a limit would overflow the stack here and end the process instead of
    // throwing.
    const std::string pit = std::string(500000, '[') + std::string(500000, ']'); // deeper than any stack
    EXPECT_THROW(ParseJson(pit), JsonError);
    EXPECT_THROW(FromJson<int>(pit), JsonError);
    EXPECT_THROW(ParseJson("[" + std::string(16 << 20, ' ') + "]"), JsonError) << "longer than any memory";
}

// Where each name were compared with all before, this would take minutes.
TEST(JsonTest, AnObjectMayHaveAnyNumberOfMembers)
{
    constexpr int Many = 200'000;
    std::string text = "{";
    for (int i = 0; i < Many; ++i)
        text += Format("\"{0}\":{0},", i);
    const Value document = ParseJson(text + "\"70000\":8}");
    // The repeated name replaces the earlier value, so the count stays at 200000.
    EXPECT_EQ(document.Find<ValueMap>()->Count(), Many);
    EXPECT_EQ(document["70000"].As<int>(), 8) << "the last word counts";
    EXPECT_EQ(document["199999"].As<int>(), 199'999);
}

TEST(JsonTest, TextsAndNumbersComeBackAsTheyWere)
{
    for (const char* text : {"", "tab\tand\nline", "\"C:\\\"", "\x01\x7F", "永远", "Zoë/😀"})
        EXPECT_EQ(FromJson<std::string>(ToJson(std::string(text))), text);
    // Two bytes of a three-byte UTF-8 character become a single U+FFFD.
    EXPECT_EQ(ToJson(std::string("cut \xE6\xB0")), "\"cut \uFFFD\"");
    for (const double number : {0.1, 1e300, 5e-324, -2.5e-7, 1e17, 123456789.0}) {
        EXPECT_EQ(FromJson<double>(ToJson(number)), number);
        // Capped at 1e30, since 1e300 doesn't fit into a float.
        EXPECT_EQ(FromJson<float>(ToJson(float(std::min(number, 1e30)))), float(std::min(number, 1e30)));
        // 1e17 is a whole number, yet has to be written so that it reads back as a double.
        EXPECT_TRUE(ParseJson(ToJson(Value(number))).Is<double>()) << "no integer: " << number;
    }
    EXPECT_EQ(ToJson(std::numeric_limits<float>::infinity()), "null");
}

// Usable values are converted, true to 1 and "7" to 7. An unusable one leaves its member as it
// was, though a list drops only the bad elements. Nothing after a break in the syntax is read:
// behind "#4" the mood stays 1 although a 7 follows.
TEST(JsonTest, WhatIsLeftOfADamagedRecordCounts)
{
    const std::pair<std::string, const char*> cases[] = {
        {R"({"age":true,"mood":"7","mBirth":4,"names":"Tom"})", R"({"age":1,"mBirth":4,"mood":7,"names":["Kit"]})"},
        {R"({"age":[2],"names":["Tom",{},8],"meals":{"x":1,"8":2}})",
         R"({"age":9,"mBirth":3,"mood":1,"names":["Tom","8"]})"},
        {R"({"age":12,"names":["Tom","Fe)", R"({"age":12,"mBirth":3,"mood":1,"names":["Tom"]})"},
        {R"({"mBirth":4,"age":12)", R"({"age":9,"mBirth":4,"mood":1,"names":["Kit"]})"}, // it may have been 120
        {R"({"age":1, "mBirth":#4, "mood":7})", R"({"age":1,"mBirth":3,"mood":1,"names":["Kit"]})"},
        {R"({"age":1,"na)" + std::string(9, '\0'), R"({"age":1,"mBirth":3,"mood":1,"names":["Kit"]})"},
    };
    for (const auto& [text, left] : cases) {
        Cat cat;
        // Set beforehand, so a member that the text doesn't fill is recognized by its old value.
        cat.age = 9;
        cat.mood = Mood::Calm;
        cat.names = {"Kit"};
        EXPECT_TRUE(RescueJson(TypeOf<Cat>(), text, &cat)) << text;
        const std::string found = ToJson(cat, JsonForm::Plain);
        // Cut before "owner" and closed again, as the cases leave out the members from there on.
        EXPECT_EQ(found.substr(0, found.find(",\"owner")) + "}", left) << text;
    }
    Cat cat;
    for (const char* nothing : {"", "\"", "[]", "nonsense"})
        EXPECT_FALSE(RescueJson(TypeOf<Cat>(), nothing, &cat)) << nothing;
}

}
