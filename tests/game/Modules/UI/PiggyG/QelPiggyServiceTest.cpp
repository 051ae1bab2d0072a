/*
 * Fills the piggy bank, then empties it by a watched video or breaks it by a purchase, and checks
 * the gold paid. Fill sets purse and jar together, so the player's gold afterwards is the payout
 * alone. The remaining tests delay or repeat the answers of store and video.
 */
#include "game/Modules/UI/PiggyG/Service/QelPiggyService.h"

#include "kit/Frame.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

using namespace Lumara;

namespace {

class QelPiggyServiceTest : public PlayedShop
{
protected:
    static QelPiggyService& Piggy() { return QelPiggyService::Instance(); }
    void Fill(int jar)
    {
        Own(0, 0);
        Player().SetProp(PropEnumType::PiggyGold, jar);
    }
};

}

TEST_F(QelPiggyServiceTest, PaysByWhatIsInIt)
{
    const struct
    {
        // A video pays nothing below 100 and at most 300, and takes that much out. Breaking pays
        // 500 plus twice the jar: 800 gives 500 + 1600 = 2100. A jar of 9000 counts as 2000, so a
        // video leaves 1700 and breaking gives 4500.
        int jar, mood, video, left, broken;
    } cases[] = {
        {0, 1, 0, 0, 500},          {99, 1, 0, 99, 698},        {100, 2, 100, 0, 700},
        {250, 2, 250, 0, 1000},     {300, 3, 300, 0, 1100},     {800, 3, 300, 500, 2100},
        {2000, 3, 300, 1700, 4500}, {9000, 3, 300, 1700, 4500}, // it holds no more than 2000
    };
    for (const auto& row : cases) {
        Fill(row.jar);
        EXPECT_EQ(Piggy().MoodAt(Piggy().Jar()), row.mood) << row.jar;
        Shop().VideoSuccess(&Item(Piggy().Piggy_ads_id), UIFormId::PiggyGForm, {});
        EXPECT_EQ(Player().GetGold(), float(row.video)) << row.jar;
        EXPECT_EQ(Piggy().Jar(), row.left) << row.jar;

        // The video has changed both jar and purse, so both are set again before the purchase.
        Fill(row.jar);
        Buy(Piggy().Piggy_buy_id);
        Kit::Frame::RunFor(1);
        EXPECT_EQ(Player().GetGold(), float(row.broken)) << row.jar;
        EXPECT_EQ(Piggy().Jar(), 0) << row.jar;
    }
}

TEST_F(QelPiggyServiceTest, BreaksOnceHoweverTheStoreAnswers)
{
    Fill(1200);
    phone->NextPurchase().After(5).Twice();
    Buy(Piggy().Piggy_buy_id);
    RestartShop();
    Kit::Frame::RunFor(6);
    phone->TellWhatWasBought();
    // 500 + 2 * 1200 = 2900, once, although the answer comes twice, after a restart, and is told
    // yet again.
    EXPECT_EQ(Player().GetGold(), 2900);
    EXPECT_EQ(std::ranges::count(forms, UIFormId::CommonRewardForm), 1) << "he sees it without the form that sold it";
}

TEST_F(QelPiggyServiceTest, BothButtonsKeepTheirWordWhenOneIsQuicker)
{
    Fill(800);
    phone->NextPurchase().After(2);
    phone->NextVideo().After(5);
    // Both are asked for while the jar still holds 800. The purchase empties it after 2 seconds,
    // and the video that ends after 5 still has to pay its 300.
    for (const int id : {Piggy().Piggy_buy_id, Piggy().Piggy_ads_id})
        Shop().ToPay(&Item(id), UIFormId::PiggyGForm);
    Kit::Frame::RunFor(10);
    EXPECT_EQ(Player().GetGold(), 2100 + 300);
    EXPECT_EQ(std::ranges::count(forms, UIFormId::CommonRewardForm), 2) << "he sees both";
}

TEST_F(QelPiggyServiceTest, ATableWithoutAJarDividesByNothing)
{
    Piggy().mPiggy_Maxmum_gold_coins = 0;
    EXPECT_EQ(Piggy().PartOfJar(50), 0);
}
