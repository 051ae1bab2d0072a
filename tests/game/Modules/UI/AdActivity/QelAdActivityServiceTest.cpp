/*
 * Plays the ladder of videos at its service and reads the outcome from the purse, the record and
 * the list of steps still to climb. Most tests call Begin for a ladder that has just opened and an
 * empty purse, then mix videos, purchases, hours and restarts. They check that steps and prize are
 * paid once, whether an answer comes in time, after the end or after a restart.
 */
#include "game/Modules/UI/AdActivity/Service/QelAdActivityService.h"

#include "framework/Component/QelConfigComponent.h"
#include "framework/Component/QelConfigDocument.h"
#include "kit/Frame.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

#include <algorithm>

using namespace Lumara;

namespace {

constexpr int FirstOffer = 1601, SecondOffer = 1602; // what skips the ladder

class QelAdActivityServiceTest : public PlayedShop
{
protected:
    static QelAdActivityService& Ladder() { return QelAdActivityService::Instance(); }
    static const QelAdActivityStorageData& Record() { return Ladder().AdActivityStorageData(); }

    // A player who has come far enough, on the day after he first might have seen it.
    void Begin()
    {
        // The level is reached first, so that the day alone keeps the ladder closed in the check
        // below.
        while (Player().GetLevel() < 7)
            Player().LevelUp();
        EXPECT_FALSE(Ladder().IsOpen()) << "on the first day";
        PassHours(24);
        ASSERT_TRUE(Ladder().IsOpen());
        Own(0, 0);
    }
    static void Watch(int videos = 1)
    {
        for (int i = 0; i < videos; ++i) {
            // The answer comes while frames run, so a video delayed beyond these 3 seconds is
            // still open when Watch goes on.
            Ladder().SendADPlay(Ladder().AdActivityDatas().at(0));
            Kit::Frame::RunFor(3);
        }
    }
    void BuyAll(int item = FirstOffer)
    {
        Buy(item);
        Kit::Frame::RunFor(1);
    }
    std::size_t Offers() const { return std::size_t(std::ranges::count(forms, UIFormId::AdActivityNoAdsForm)); }
};

}

TEST_F(QelAdActivityServiceTest, ItIsForThoseWhoRarelyWatchAndHardlyPay)
{
    const struct
    {
        const char* key;
        Engine::Value value;
        bool isFor;
    } limits[] = {{"rv_times", -1, false},
                  {"rv_times", "many", true},
                  {"activity_day", 3, false},
                  {"activity_day", 2, true},
                  {"phurchase_price", -1, false}};
    while (Player().GetLevel() < 7)
        Player().LevelUp();
    EXPECT_FALSE(Ladder().IsOpen());
    PassHours(24);
    for (const auto& [key, value, isFor] : limits) {
        // Cleared for each row, so that one limit at a time decides.
        Config().RemoteConfigDic().Clear();
        Qel::QelConfigDocument::ApplyConfig(Engine::ValueMap{{key, value}});
        EXPECT_EQ(Ladder().CheckActivityData(), isFor) << key << " " << value.ToText();
    }
    Ladder().ResetData(); // the last of them still holds
    // The hiding stands in the record by now, so lifting the limit afterwards does not bring the
    // ladder back.
    EXPECT_TRUE(Record().IsPermanentHide);
    Config().RemoteConfigDic().Clear();
    EXPECT_FALSE(Ladder().CheckActivityData()) << "for good";
}

TEST_F(QelAdActivityServiceTest, AStepPaysOnceAfterItsVideosAlsoWhenTheGameEndsBetweenThem)
{
    Begin();
    Watch(2); // a step each
    EXPECT_EQ(Record().InfoIndex, 2);
    EXPECT_EQ(Record().Score, 25);
    EXPECT_EQ(Purse(), "80 gold 0 diamonds");

    phone->NextVideo().Refused();
    Watch();
    EXPECT_EQ(Ladder().AdPlayCount(), 0) << "he left before its end";
    Watch();
    EXPECT_EQ(Ladder().AdPlayCount(), 1) << "it takes two";
    Watch();
    // 80 from before and 150 for the third step.
    EXPECT_EQ(Purse(), "230 gold 0 diamonds");
    EXPECT_EQ(Ladder().AdPlayCount(), 0) << "the next begins anew";

    Watch();
    Restart();
    EXPECT_EQ(Record().InfoIndex, 3);
    EXPECT_EQ(Ladder().AdPlayCount(), 1);
    EXPECT_TRUE(Ladder().IsOpen());
}

TEST_F(QelAdActivityServiceTest, ThePrizeComesOnceAndThenTheLadderGoes)
{
    Begin();
    Ladder().ClaimPrizeReward();
    EXPECT_FALSE(Record().isClaimPrize) << "too early";
    Watch(12);
    EXPECT_TRUE(Ladder().AdActivityDatas().empty());
    EXPECT_TRUE(Ladder().IsOpen()) << "the prize still waits";
    Own(0, 0);
    Ladder().ClaimPrizeReward();
    Ladder().ClaimPrizeReward();
    EXPECT_EQ(Purse(), "1200 gold 20 diamonds");
    EXPECT_FALSE(Ladder().IsOpen());
    RestartShop();
    Ladder().ClaimPrizeReward();
    EXPECT_EQ(Purse(), "1200 gold 20 diamonds");
}

TEST_F(QelAdActivityServiceTest, APrizeThatNobodyTookIsPaidWithTheEnd)
{
    Begin();
    Watch(12);
    Own(0, 0);
    PassHours(24 * 10); // the next ladder stands by then
    // The first start pays the prize that was left; the second must add nothing to it.
    for (int start = 0; start < 2; ++start) {
        RestartShop();
        EXPECT_TRUE(Ladder().IsOpen());
        EXPECT_EQ(Purse(), "1200 gold 20 diamonds");
    }
}

TEST_F(QelAdActivityServiceTest, ALateAnswerLeavesTheNextLadderAlone)
{
    Begin();
    // The store answers only after a restart, when another ladder stands. It must pay by the state
    // at the purchase: 630 gold and 4 diamonds for all six steps, 1200 and 20 for the prize,
    // though two steps were climbed since.
    phone->NextPurchase().AfterRestart();
    BuyAll();
    Watch(2); // what was to be had by paying stays as it was
    PassHours(24 * 10);
    ASSERT_TRUE(Ladder().IsOpen());
    Own(0, 0);
    RestartShop();
    EXPECT_EQ(Purse(), "1830 gold 24 diamonds");
    EXPECT_EQ(Ladder().AdActivityDatas().size(), 6u);
}

TEST_F(QelAdActivityServiceTest, WhoPaysGetsAllThatIsLeftBesideAVideoThatComesLate)
{
    Begin();
    Watch(); // 80 gold
    // Longer than Watch and BuyAll wait together, so the purchase overtakes the video.
    phone->NextVideo().After(20);
    Watch();
    BuyAll();
    Kit::Frame::RunFor(30);
    // 80 came from the first step and 1750 with the purchase; the late video adds nothing.
    EXPECT_EQ(Purse(), "1830 gold 24 diamonds");
    EXPECT_TRUE(Ladder().AdActivityDatas().empty());
    EXPECT_FALSE(Ladder().IsOpen());

    BuyAll(SecondOffer);
    // The ladder is used up, so this purchase brings 1200 gold and 20 diamonds on top.
    EXPECT_EQ(Purse(), "3030 gold 44 diamonds") << "the store was asked twice, and he has paid twice";
}

TEST_F(QelAdActivityServiceTest, AnAnswerAfterTheEndStillCountsAndTheNextLadderBeginsAnew)
{
    Begin();
    Watch();
    phone->NextVideo().After(20);
    Watch();
    PassHours(49);
    Ladder().CheckActivityEnd();
    EXPECT_FALSE(Ladder().IsOpen());
    Kit::Frame::RunFor(30);
    // The late video completes the second step of the ladder that is over.
    EXPECT_EQ(Record().InfoIndex, 2);

    // 49 and 70 make 119 hours since Begin, still closed; at 121 the next ladder is open.
    PassHours(70);
    EXPECT_FALSE(Ladder().IsOpen()) << "there is a pause";
    PassHours(2);
    EXPECT_TRUE(Ladder().IsOpen());
    EXPECT_EQ(Record().InfoIndex, 0);
    EXPECT_EQ(Record().Score, 0);
    EXPECT_EQ(Ladder().AdActivityDatas().size(), 6);
}

TEST_F(QelAdActivityServiceTest, TheWayWithoutVideosIsOfferedAtFirstSightAndAfterSomeOfThem)
{
    Begin();
    Ladder().OpenInitNoAdsForm();
    Ladder().OpenInitNoAdsForm();
    EXPECT_EQ(Offers(), 1);
    // Offers come with the first and the sixth video, besides the one at first sight.
    Watch();
    EXPECT_EQ(Offers(), 2);
    Watch(4);
    EXPECT_EQ(Offers(), 2);
    Watch();
    EXPECT_EQ(Offers(), 3);
}
