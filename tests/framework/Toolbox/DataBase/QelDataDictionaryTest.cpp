/*
 * Checks that records kept under a key, and data kept as a single instance, outlive the memory
 * they sit in. A dictionary saves its records as one JSON list under its own name, and another
 * dictionary of that name reads them back. HatBox is written by the player data component instead,
 * when it is told of a pause or of quitting. Restart() or Reset() stands between writing and
 * reading, so that what is checked comes from the settings.
 */
#include "framework/Toolbox/DataBase/QelDataDictionary.h"

#include "framework/DataBase/Data.h"
#include "framework/DataBase/QelGamePlayerData.h"
#include "tests/framework/FreshGame.h"

using namespace Qel;

namespace {

class HatData : public QelDataBase<int>
{
public:
    HatData() = default;
    HatData(int id, std::string color) : Color(std::move(color)) { SetId(id); }

    std::string Color;
    MEMBERS_AND_BASE(HatData, QelDataBase<int>, Color)
};
using Hats = QelDataDictionary<int, HatData>;

class HatBox : public Data<HatBox>
{
public:
    int hats = 0;
    std::string name() const override { return "HatBox"; }
    MEMBERS(HatBox, hats)
};

using QelDataDictionaryTest = FreshGame;

}

TEST_F(QelDataDictionaryTest, KeepsItsRecordsInTheirOrder)
{
    Hats hats("Hats");
    hats.Add(std::make_unique<HatData>(7, "red"));
    hats.Add(std::make_unique<HatData>(3, "blue"));
    hats.Add(std::make_unique<HatData>(5, "green"));
    EXPECT_THROW(hats.Add(std::make_unique<HatData>(3, "grey")), std::invalid_argument);
    // Removal goes by the object itself and not by its id or content, so the stored 7 stays.
    hats.Remove(HatData(7, "red")); // it only looks the same
    hats.Remove(hats[5]);
    hats[3].SetIsAcquire(true);
    hats.SaveData();
    // The order is that of adding, 7 before 3, and not that of the keys; 5 was removed before
    // saving.
    EXPECT_EQ(QelGameEntryBase::Setting->GetString("Hats"),
              R"([{"Id":7,"IsAcquire":false,"mId":7,"Color":"red"},{"Id":3,"IsAcquire":true,"mId":3,"Color":"blue"}])");

    Restart();
    Hats stored("Hats");
    EXPECT_EQ(stored.Count(), 2);
    EXPECT_EQ(stored[3].Color, "blue");
    EXPECT_TRUE(stored[3].IsAcquire());
    // Asking for a missing key throws and doesn't add an empty record.
    EXPECT_THROW(stored[5], std::out_of_range);
    stored.CleanAlData(true);
    EXPECT_EQ(stored.Count(), 0);
    EXPECT_EQ(Hats("").Count(), 0);
}

TEST_F(QelDataDictionaryTest, ADoubleInWhatIsStoredCostsNothingElse)
{
    // The second record repeats id 1 and is dropped, so the first keeps its "red". Id 2 after it
    // is still read, which makes two.
    QelGameEntryBase::Setting->SetString("Hats", R"([{"mId":1,"Color":"red"},{"mId":1},{"mId":2}])");
    Hats hats("Hats");
    EXPECT_EQ(hats.Count(), 2);
    EXPECT_EQ(hats[1].Color, "red");
}

TEST_F(QelDataDictionaryTest, RecordsAreSavedWhenThePlayerTurnsAway)
{
    HatBox::Instance().hats = 3;
    QelGamePlayerData component;
    component.OnPause(false);
    EXPECT_FALSE(QelGameEntryBase::Setting->HasSetting("HatBox"));
    component.OnPause(true);
    // This 4 comes after the save, so dropping the instance brings back the stored 3.
    HatBox::Instance().hats = 4;
    HatBox::Reset();
    EXPECT_EQ(HatBox::Instance().hats, 3);

    HatBox::Instance().hats = 5;
    component.OnQuit();
    Restart();
    EXPECT_EQ(HatBox::Instance().hats, 5);
}
