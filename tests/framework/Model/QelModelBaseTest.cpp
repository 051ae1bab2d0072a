/*
 * Checks how records become JSON and are read back, together with the lists, dictionaries and
 * values they are built from. A record has two written forms with a reader each: Create reads what
 * Serialization2 writes, and Deserialization reads the shorter text of Serialization. The other
 * tests go to the edges: places outside a list, lists of unequal length, and answers that lack
 * members.
 */
#include "framework/Model/QelModelBase.h"
#include "framework/Model/QelGroup.h"
#include "framework/Model/QelSerializableDictionary.h"
#include "framework/Model/QelSerializableList.h"
#include "framework/Model/QelValue.h"

#include <gtest/gtest.h>

using namespace Qel;

namespace {

class Album : public QelModelBase
{
public:
    int level = 0;
    QelSerializableList<int> Ids;
    QelSerializableDictionary<int, std::string> names;
    // The members of the base come first in the text, then these in the order given here.
    MEMBERS_AND_BASE(Album, QelModelBase, level, Ids, names)
};

}

TEST(QelModelBaseTest, ARecordIsStoredInTwoFormsAndReadBackFromBoth)
{
    Album album;
    album.level = 7;
    album.SetErrorCode(-404);
    album.Ids = QelSerializableList<int>({3, 7, 9});
    album.names = {{5, "lake"}, {12, "harbour"}};

    const std::string stored = QelModelBase::Serialization2(album);
    EXPECT_EQ(stored, R"({"Id":0,"ErrorCode":-404,"level":7,"Ids":{"Count":3,"IsReadOnly":false,"list":[3,7,9]},)"
                      R"("names":{"5":"lake","12":"harbour"}})");
    const auto read = QelModelBase::Create<Album>(stored);
    EXPECT_EQ(read.ErrorCode(), -404);
    EXPECT_TRUE(Engine::AreEqual(read, album));

    const std::string plain = QelModelBase::Serialization(album); // without properties and maps
    EXPECT_EQ(plain, R"({"level":7,"Ids":{"list":[3,7,9]}})");
    EXPECT_EQ(QelModelBase::Deserialization<Album>(plain).Ids.IndexOf(9), 2);
}

TEST(QelSerializableDictionaryTest, TakesItsPairsFromTwoLists)
{
    QelSerializableDictionary<int, std::string> names{{1, "old"}};
    // Three keys meet two values, so the 9 without a partner is dropped. The pairs replace what
    // was there before, including the 1.
    names._keys = {5, 12, 9};
    names._values = {"lake", "harbour"};
    names.OnAfterDeserialize();
    EXPECT_EQ(Engine::ToJson(names), R"({"5":"lake","12":"harbour"})");
    // A key that comes twice is an error; the later value doesn't quietly win.
    names._keys = {5, 5};
    EXPECT_THROW(names.OnAfterDeserialize(), std::invalid_argument);
}

TEST(QelSerializableListTest, RefusesPlacesThatItDoesNotHave)
{
    QelSerializableList<int> list({1, 2, 3, 4});
    // Takes two elements from place 1, which leaves 1 and 4. Inserting at 2, just behind the last
    // one, is allowed and appends the 5.
    list.RemoveRange(1, 2);
    list.Insert(2, 5);
    EXPECT_EQ(std::vector<int>(list.begin(), list.end()), (std::vector<int>{1, 4, 5}));
    EXPECT_FALSE(list.Remove(9));
    EXPECT_THROW(list[3], std::out_of_range);
    EXPECT_THROW(list[-1], std::out_of_range);
    // Starts inside the list of three but would reach beyond its end; the range is refused as a
    // whole.
    EXPECT_THROW(list.RemoveRange(2, 2), std::out_of_range);
}

TEST(QelValueTest, AnswersAreReadFromWhateverMembersTheyHave)
{
    // An answer without mValue gives an empty array, not an error.
    const auto none = QelModelBase::Create<QelArray<int>>(R"({"mType":2})");
    EXPECT_EQ(none.Type(), 2);
    EXPECT_EQ(none.Count(), 0);
    EXPECT_EQ(QelModelBase::Deserialization<QelArray<int>>(R"({"mValue":[4,5],"mError":3})")[1], 5);
    EXPECT_EQ(QelModelBase::Deserialization<QelIntValue>(R"({"mValue":8,"mError":3})").Error(), 3);
    EXPECT_EQ(QelModelBase::Deserialization<QelStringValue>(R"({"mValue":"now"})").Value(), "now");
}

TEST(QelGroupTest, ANewTypeEmptiesAllButTheText)
{
    QelGroup group(QelGroup::DataType::Int, "a2b", 60, "");
    group.SetStrValue("kept");
    // Changing the type sets the number back to 0, while the text and the name stay.
    group.SetType(QelGroup::DataType::Bool);
    EXPECT_EQ(group.Int(), 0);
    EXPECT_EQ(group.StrValue(), "kept");
    EXPECT_EQ(group.Name(), "a2b");
    EXPECT_THROW(QelGroup(QelGroup::DataType::Bool, "gm", 1, ""), std::invalid_argument);
}
