/*
 * Follows the offer of photo series through its rounds, its purchases and restarts in between.
 * OnOffer lists the series that can still be bought, so a purchase shows as an id that is missing
 * there. A payment carries a promise that names its series, which keeps it valid when the player
 * looks on or the table changes before the answer comes. Most answers need frames to arrive, so
 * the list is read after RunFor.
 */
#include "game/Modules/UI/IndDay/Service/QelIndDayGiftService.h"

#include "engine/base/Files.h"
#include "engine/base/Strings.h"
#include "game/Model/DataTable/QelDataTableNameList.h"
#include "game/Model/DataTable/QelPhotoGiftSeriesInfo.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "kit/Frame.h"
#include "kit/TableReader.h"
#include "kit/Tables.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

using namespace Lumara;

namespace {

// The first two are ids of series, the others items of the shop. ClubWithPalaces is sold elsewhere
// but brings the series Palaces along.
constexpr int Palaces = 9, Night = 10, PalacesPack = 1801, NightPack = 1802, ClubWithPalaces = 1011;

class QelIndDayGiftServiceTest : public PlayedShop
{
protected:
    void SetUp() override
    {
        PlayedShop::SetUp();
        while (Player().GetLevel() < 40)
            Player().LevelUp();
    }
    static QelIndDayGiftService& Carousel() { return QelIndDayGiftService::Instance(); }
    static std::vector<int> OnOffer()
    {
        std::vector<int> ids;
        for (const QelPhotoGiftSeriesInfo* row : Carousel().ListPhotoGiftSeriesInfo())
            ids.push_back(row->Id());
        return ids;
    }
    void BuyAndSee(int item)
    {
        Buy(item);
        Kit::Frame::RunFor(1);
    }
};

// Both series are sold as the same item.
class OnePriceForAllTest : public QelIndDayGiftServiceTest
{
protected:
    Kit::Tables& Tables() const override
    {
        // Filled by the first test and used by the later ones. It is created with new and never
        // deleted, so no destructor runs on it at the end of the program.
        static Kit::Tables& tables = *new Kit::Tables;
        if (tables.Count() > 0)
            return tables;
        for (const std::string& name : QelDataTableNameList::DataTableNames) {
            const std::string file = PROJECT_FOLDER "/Assets/GameMain/CResources/DataTables/Txt/" + name + ".txt";
            const std::string rows = Engine::Files::Read(file);
            // Only this one table is changed: 1802 becomes 1801 in its text, so both rows name the
            // same item.
            Kit::ReadTable(file, name == "PhotoGiftSeriesInfo" ? Engine::Replace(rows, "1802", "1801") : rows,
                           *tables.Create("Lumara.Qel" + name));
        }
        return tables;
    }
};

}

// Three days, then two of rest; whoever looks first begins the next round and sees it from his second look on.
TEST_F(QelIndDayGiftServiceTest, ComesAndGoesForAQuarterOfAYear)
{
    EXPECT_EQ(Carousel().EndTimesStr(), "");
    EXPECT_EQ(Carousel().EndTimesStr(), "72:00:00");
    // Each round adds 71.5, 1, 47 and 0.5 hours, together 120 or five days, and 18 of them make 90
    // days. Restarts fall into every second sale and every third rest, so the times must not
    // depend on a running game.
    for (int round = 0; round < 18; ++round) {
        PassHours(71.5);
        if (round % 2 == 0)
            Restart();
        ASSERT_EQ(Carousel().EndTimesStr(), "00:30:00") << "round " << round;
        PassHours(1);
        ASSERT_EQ(Carousel().EndTimesStr(), "");
        if (round % 3 == 0)
            Restart();
        PassHours(47);
        ASSERT_EQ(Carousel().EndTimesStr(), "");
        PassHours(0.5);
        // The first look after the rest only begins the round, so its answer is not checked.
        Carousel().EndTimesStr();
        ASSERT_EQ(Carousel().EndTimesStr(), "72:00:00");
    }
}

TEST_F(QelIndDayGiftServiceTest, WhatIsBoughtLeavesItWhateverIsInTheMiddle)
{
    EXPECT_EQ(OnOffer(), (std::vector{Palaces, Night}));
    // The answer takes 5 seconds and the shop restarts before it, so the purchase has to be
    // completed by the shop that comes after.
    phone->NextPurchase().After(5);
    Buy(NightPack);
    RestartShop();
    Kit::Frame::RunFor(6);
    EXPECT_EQ(OnOffer(), std::vector{Palaces});
    BuyAndSee(PalacesPack);
    EXPECT_TRUE(Carousel().IsAllBuy());
    Restart();
    EXPECT_TRUE(Carousel().IsAllBuy());
}

TEST_F(QelIndDayGiftServiceTest, TheFirstPhotographComesWithThePurchase)
{
    const auto hasCover = [](int series) {
        const auto& chapters = QelPhotoService::Instance().GetPhotoMainDataBySeriesId(series);
        // The cover is the first photograph of the first chapter, and IsCollect answers with a
        // pointer that is null while it is not owned.
        return chapters.front()->GetPhotoDataList().front()->IsCollect() != nullptr;
    };
    EXPECT_FALSE(hasCover(Palaces) || hasCover(Night)) << "they are for sale";
    BuyAndSee(PalacesPack);
    EXPECT_TRUE(hasCover(Palaces));
    EXPECT_FALSE(hasCover(Night));
}

TEST_F(QelIndDayGiftServiceTest, NobodyPaysTwiceForASeries)
{
    // The club's item already contains Palaces, so that series must leave the offer without a
    // purchase of its own.
    BuyAndSee(ClubWithPalaces);
    EXPECT_EQ(OnOffer(), std::vector{Night});
}

TEST_F(OnePriceForAllTest, TheSeriesInTheMiddleIsBought)
{
    Carousel().SetInTheMiddle(Night);
    // The delay of one second leaves time to turn to the other series before the answer comes.
    phone->NextPurchase().After(1);
    Shop().ToPay(&Item(PalacesPack), UIFormId::IndDayGiftForm);
    Carousel().SetInTheMiddle(Palaces); // he looks on
    Kit::Frame::RunFor(2);
    // Night was in the middle when the payment began, so Night is gone and Palaces is left. The
    // item alone could not tell, as both share it.
    EXPECT_EQ(OnOffer(), std::vector{Palaces});
    BuyAndSee(PalacesPack);
    EXPECT_TRUE(Carousel().IsAllBuy());
}

// Seasons change the table while a payment is on its way.
TEST_F(QelIndDayGiftServiceTest, APaymentOutlivesTheRowThatItWasFor)
{
    constexpr int InNoRow = 201;
    // The item leads to no row, but the promise 9 is the id of Palaces, and that is enough to take
    // it off the offer.
    Carousel().OnSold({.shopId = InNoRow, .promise = "9"});
    EXPECT_EQ(OnOffer(), std::vector{Night});
    Own(0, 0);
    // Here no row can give a series for the promise. The goods of the item still arrive, and the
    // offer stays as it was.
    Shop().ToPay(&Item(InNoRow), UIFormId::IndDayGiftForm);
    Kit::Frame::RunFor(1);
    EXPECT_EQ(Purse(), "500 gold 0 diamonds");
    EXPECT_EQ(OnOffer(), std::vector{Night});
}
