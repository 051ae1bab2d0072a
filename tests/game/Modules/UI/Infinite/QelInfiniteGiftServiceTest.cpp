/*
 * Plays the chain of gifts through its service as a player would: take the front step, let the
 * store or the video answer, then compare the purse, the step number and the counters. PlayedShop
 * supplies the purse, the phone that answers and the restarts. The record of the chain outlives a
 * restart and hours are passed by hand, so a chain can run out between a payment and its answer.
 * Once hours have passed, CheckGiftEndTime or a restart has to come before the new chain is looked
 * at.
 */
#include "game/Modules/UI/Infinite/Service/QelInfiniteGiftService.h"

#include "game/Model/DataTable/QelPhotoInfoLongTerm.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "kit/Frame.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

using namespace Lumara;

namespace {

// The steps of the table: 1 free, 2 for sale, 3 free, 4 a video, 5 a photograph for sale, 6 free, 7 two videos …
class QelInfiniteGiftServiceTest : public PlayedShop
{
protected:
    void SetUp() override
    {
        PlayedShop::SetUp();
        QelPhotoService::Instance().OnInit();
        while (Player().GetLevel() < 40)
            Player().LevelUp();
        Own(0, 0);
    }
    static QelInfiniteGiftService& Chain() { return QelInfiniteGiftService::Instance(); }
    static int Step() { return Chain().InfiniteGiftStorage().mCurrGiftInfoId; }
    // Serves free steps, purchases and videos alike. The two seconds let an ordinary answer
    // arrive; one that is held back with After(5) is still out when this returns.
    static void Take(const QelInfiniteGiftData& step)
    {
        Chain().SendUnlock();
        Chain().SendReceive(step);
        Kit::Frame::RunFor(2);
    }
    static void TakeNext() { Take(QelInfiniteGiftData(Chain().InfiniteGiftDataList().front())); }
    // Goes by the stored number and not by the takes, since step 7 alone needs two of them. The 20
    // tries end the loop if the chain is stuck.
    static void TakeUntil(int step)
    {
        for (int tries = 0; Step() < step && tries < 20; ++tries)
            TakeNext();
    }
    void RestartAll()
    {
        RestartShop();
        QelPhotoService::Instance().OnInit();
    }
    // A chain has at most 72 hours to run, so 73 outlast it from whatever moment they begin.
    void EndChain() { PassHours(73); }
};

}

TEST_F(QelInfiniteGiftServiceTest, EachStepIsTakenOnceAndInItsTurn)
{
    // A copy, so that the indexes keep their meaning while the chain moves on. Index 2 is step 3,
    // which isn't due yet, and the second take of index 0 adds nothing to the 150 gold.
    const auto steps = Chain().InfiniteGiftDataList();
    Take(steps[2]);
    EXPECT_EQ(Step(), 1);
    Take(steps[0]);
    Take(steps[0]);
    EXPECT_EQ(Purse(), "150 gold 0 diamonds");
    TakeNext();
    EXPECT_EQ(Purse(), "1050 gold 8 diamonds");
    TakeUntil(5);
    EXPECT_EQ(Purse(), "1300 gold 8 diamonds");
    TakeUntil(13);
    RestartAll();
    EXPECT_TRUE(Chain().InfiniteGiftDataList().empty());
    EXPECT_FALSE(Chain().IsShowPop());
}

TEST_F(QelInfiniteGiftServiceTest, EachVideoPaysAndTheLastLeadsOn)
{
    TakeUntil(7);
    const int before = Player().GetProp(PropEnumType::MagicItem);
    phone->NextVideo().Refused();
    TakeNext();
    EXPECT_EQ(Chain().InfiniteGiftStorage().mBuyCount, 0);
    TakeNext();
    EXPECT_EQ(Chain().InfiniteGiftStorage().mBuyCount, 1);
    phone->NextVideo().Twice();
    TakeNext();
    EXPECT_EQ(Step(), 8);
    EXPECT_EQ(Player().GetProp(PropEnumType::MagicItem), before + 4);
}

// The player paid or watched for a step of a chain that is over by the time of the answer.
TEST_F(QelInfiniteGiftServiceTest, WhatComesAfterMidnightIsGivenAndLeavesTheNewChainAlone)
{
    TakeUntil(4);
    phone->NextVideo().After(5);
    TakeNext();
    EndChain();
    Chain().CheckGiftEndTime();
    // The purse is emptied after the chain has ended, so the 250 gold below are the late pay for
    // the video of step 4.
    Own(0, 0);
    Kit::Frame::RunFor(6);
    EXPECT_EQ(Purse(), "250 gold 0 diamonds");
    EXPECT_EQ(Step(), 1);

    TakeUntil(2);
    phone->NextPurchase().AfterRestart();
    TakeNext();
    EndChain();
    forms.clear();
    RestartAll();
    Kit::Frame::RunFor(1);
    // The 250 gold from above, 150 for step 1 of the new chain, and 900 with 8 diamonds for the
    // purchase that is answered after the restart.
    EXPECT_EQ(Purse(), "1300 gold 8 diamonds");
    EXPECT_EQ(Step(), 1);
    EXPECT_EQ(std::ranges::count(forms, UIFormId::CommonRewardForm), 1) << "he sees it";
}

// Older games have only noted which step it was. Another table may have come since, and some step may cost as much.
TEST_F(QelInfiniteGiftServiceTest, WhoPaidInAnOlderGameGetsHisStepOrTheOneAtThatPrice)
{
    // The number goes before the price: step 2 is given although the table sells it as item 1401
    // and not 1403. Step 77 isn't there and step 6 is free, so for both the item that was paid
    // decides.
    const std::pair<const char*, const char*> notes[] = {
        {R"({"id":2,"end":1})", "900 gold 8 diamonds"},
        {R"({"id":77,"end":1})", "2500 gold 20 diamonds"},
        {R"({"id":6,"end":1})", "2500 gold 20 diamonds"},
    };
    for (const auto& [promise, purse] : notes) {
        Own(0, 0);
        Chain().OnSold({.shopId = 1403, .promise = promise});
        EXPECT_EQ(Purse(), purse) << promise;
    }
    EXPECT_THROW(Chain().OnSold({.shopId = 201, .promise = R"({"id":77,"end":1})"}), std::runtime_error);
}

TEST_F(QelInfiniteGiftServiceTest, WhoStandsBelowTheFirstStepOfANewTableBeginsThere)
{
    TakeUntil(3);
    const std::string key = QelInfiniteGiftService::InfiniteGiftStorageKey;
    auto record = Chain().InfiniteGiftStorage();
    record.mCurrGiftInfoId = 0;
    Qel::QelGameEntryBase::Setting->SetObject(key, record);
    Restart();
    TakeNext();
    EXPECT_EQ(Step(), 2);
}

TEST_F(QelInfiniteGiftServiceTest, PhotographsAreNewOrPaidForInGold)
{
    const auto& photos = QelPhotoService::Instance().GetPhotoInfoByClass<QelPhotoInfoLongTerm>();
    ASSERT_EQ(photos.size(), 3);
    photos[0]->RequestCollect();
    Chain().CheckGiftEndTime();
    EXPECT_EQ(Chain().InfiniteGiftDataList()[4].PhotoList(), QelInfiniteGiftData::Photos{photos[1]});
    TakeUntil(6);
    EXPECT_TRUE(photos[1]->IsCollect());
    TakeUntil(9);
    TakeNext();
    EXPECT_FALSE(photos[2]->IsCollect()) << "two more videos";
    TakeUntil(10);
    EXPECT_TRUE(photos[2]->IsCollect());
    TakeUntil(11);
    Own(0, 0);
    TakeNext();
    EXPECT_EQ(Purse(), "5000 gold 0 diamonds");
}

// A step a day, now and then none; once a week the game is closed after it.
TEST_F(QelInfiniteGiftServiceTest, AQuarterOfAYear)
{
    // 99 is above any step, so the first day counts as a chain. Later ones show by the number
    // falling back: 90 days hold 30 chains of three days, and the one begun before them makes 31.
    int chains = 0, lastStep = 99;
    for (int day = 0; day < 90; ++day) {
        PassHours(24);
        if (day % 7 == 0)
            RestartAll();
        Chain().CheckGiftEndTime();
        chains += Step() < lastStep;
        if (day % 11 != 0)
            TakeNext();
        lastStep = Step();
        const double hoursLeft =
            double(Chain().InfiniteGiftStorage().mGiftTimesEnd - Qel::QelTimeUtils::CurrentTimeMillis()) / 3'600'000;
        EXPECT_GT(hoursLeft, 0) << day;
        EXPECT_LE(hoursLeft, 72) << day;
    }
    EXPECT_EQ(chains, 31) << "three days each, the first from the midnight before it";
    EXPECT_GE(Chain().InfiniteGiftStorage().mTotalBuyCount, 27) << "those that came as far as a step for sale";
}

TEST_F(QelInfiniteGiftServiceTest, RemoteItemsReplaceThePriceOfWhomTheyName)
{
    const auto price = [] { return Chain().ShopData(Chain().InfiniteGiftDataList()[1])->InfoId(); };
    const auto hear = [this](const std::string& value) {
        phone->SetRemoteValue("InfiniteGiftShopIds", value);
        RestartAll();
        Chain().CheckGiftEndTime();
    };
    // The first four entries must be passed over without spoiling the fifth, which is for players
    // who have paid. At first he hasn't, and 1401 stays; buying step 2 below makes it 1403 in the
    // next chain.
    hear(R"([{"Id":2,"ShopId":77777},{"Id":"two"},5,{"Id":2,"ShopId":1403,"Condition":"QelCond.Nobody > 1"},
             {"Id":2,"ShopId":1403,"Condition":"QelCond.User_Pay > 0"}])");
    EXPECT_EQ(price(), 1401);
    TakeUntil(3);
    EndChain();
    Chain().CheckGiftEndTime();
    EXPECT_EQ(price(), 1403);
    Own(0, 0);
    TakeUntil(3);
    EXPECT_EQ(Purse(), "1050 gold 8 diamonds") << "the price changes, and not the gift";
}
