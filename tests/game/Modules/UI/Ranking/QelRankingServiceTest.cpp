/*
 * Plays the ranking through its service: tickets pay for gifts, gifts raise the score and reach
 * milestones, and a round that is over gets settled by SendAcEndReward(), which also begins the
 * next one. The tests set the tickets, move the clock with PassHours() and often call Restart(),
 * after which the checks see what was saved. Some write the saved record or a table value
 * themselves and restart to have it taken up.
 */
#include "framework/Util/QelTimeUtils.h"
#include "game/Model/DataTable/QelCommonInfo.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "kit/Tables.h"
#include "tests/game/Modules/UI/Ranking/PlayedRanking.h"

#include <algorithm>

using namespace Lumara;

namespace {

class QelRankingServiceTest : public PlayedRanking
{
protected:
    static constexpr double Week = 7 * 24;

    static double HoursLeft()
    {
        return double(Ranking().RankingStorageData().EndTime - Qel::QelTimeUtils::CurrentTimeMillis()) / 3'600'000;
    }

    // Adds up props, diamonds and gold, so a reward of any of these shows as a rise; a fraction of
    // gold is cut off. It can't tell which of them grew, and tickets aren't in it.
    static int Props()
    {
        const QelUserData& player = Player().UserData();
        return player.ClearItem + player.MagicItem + player.FreezeItem + player.ShuffleItem + player.RocketItem +
               player.ClockItem + player.mDiamond + int(player.mGold);
    }
};

}

TEST_F(QelRankingServiceTest, AGiftCostsAndCountsInOnePiece)
{
    Tickets(4);
    EXPECT_FALSE(Ranking().SendGiftToSeries(Gift(55), Series)) << "it costs 5";
    EXPECT_EQ(Board().Me(), nullptr);

    Tickets(47);
    // The gift of 500 takes 40 tickets and that of 55 takes 5, so 2 of the 47 are left. The two
    // series keep 500 and 55 apart, while the invested score and the list of all add them up to
    // 555.
    EXPECT_TRUE(Ranking().SendGiftToSeries(Gift(500), Series));
    EXPECT_TRUE(Ranking().SendGiftToSeries(Gift(55), 3));
    Restart(); // all of it is kept
    EXPECT_EQ(Tickets(), 2);
    EXPECT_EQ(Board().Me()->Score(), 500);
    EXPECT_EQ(Board(3).Me()->Score(), 55);
    EXPECT_EQ(Ranking().RankingStorageData().UserInvestScore, 555);
    EXPECT_EQ(Ranking().RankingStorageData().SendGift_Count, 2);
    const auto& all = Ranking().GetRewardRankList();
    EXPECT_EQ(std::ranges::find_if(all, &QelRankRewardData::IsMe)->TotalScore, 555);

    PassHours(Week);
    EXPECT_FALSE(Ranking().SendGiftToSeries(Gift(10), Series)) << "it is over";
    EXPECT_EQ(Tickets(), 2);
}

TEST_F(QelRankingServiceTest, TicketsThatWerePaidForOutliveTheRanking)
{
    Tickets(0);
    // The purchase is set to arrive after a restart, and by then the week is over. As the count
    // began at 0, all 65 tickets come from it.
    phone->NextPurchase().AfterRestart();
    Buy(205);
    PassHours(Week);
    RestartShop();
    EXPECT_FALSE(Ranking().IsActivityOpen());
    EXPECT_EQ(Tickets(), 65);
}

TEST_F(QelRankingServiceTest, TheGuideMakesAPresentOfTheFirstGift)
{
    Tickets(0);
    Player().SetProp(PropEnumType::Gold, 0.f);
    const QelRankingGiftInfo& first = *Gifts().front();
    // With no tickets and no gold, the first gift is refused at every step before Send. A repeated
    // step counts once, or the index would end beyond Send + 1.
    for (int step = 0; step < int(RankingStep::Send); ++step) {
        EXPECT_FALSE(Ranking().SendGiftToSeries(first, Series));
        Ranking().AddGuideIndex(step);
        Ranking().AddGuideIndex(step); // a second tap
    }
    EXPECT_FALSE(Ranking().SendGiftToSeries(Gift(6000), Series));
    EXPECT_TRUE(Ranking().SendGiftToSeries(first, Series));
    EXPECT_FALSE(Ranking().SendGiftToSeries(first, Series));
    EXPECT_EQ(Ranking().RankingStorageData().GuideIndex, int(RankingStep::Send) + 1);
}

TEST_F(QelRankingServiceTest, AMilestoneIsReachedAndClaimedOnce)
{
    const auto milestones = Ranking().Milestones().All(); // 20, 150, 600
    ASSERT_EQ(milestones.size(), 3u);
    Tickets(20);
    Ranking().SendGiftToSeries(Gift(240), Series);
    EXPECT_TRUE(Ranking().Milestones().IsReached(*milestones[0]) && Ranking().Milestones().IsReached(*milestones[1]));
    EXPECT_FALSE(Ranking().Milestones().IsReached(*milestones[2]));

    const int before = Props();
    Ranking().SendClaimReward(*milestones[2]);
    EXPECT_EQ(Props(), before);
    Ranking().SendClaimReward(*milestones[0]);
    const int after = Props();
    EXPECT_GT(after, before);
    Restart();
    Ranking().SendClaimReward(*milestones[0]);
    EXPECT_EQ(Props(), after);
}

TEST_F(QelRankingServiceTest, TheEndIsPaidOnceAlsoWhenTheGameWasClosed)
{
    Tickets(400);
    Ranking().SendGiftToSeries(Gift(6000), Series); // first, though nobody looks at the list any more
    const int before = Props();
    Ranking().SendAcEndReward();
    EXPECT_EQ(Props(), before) << "it isn't over";

    // Kept now, as the payout starts a round with an EndTime of its own.
    const std::int64_t end = Ranking().RankingStorageData().EndTime;
    PassHours(Week + 30);
    Restart();
    EXPECT_TRUE(Ranking().IsActivityOver());
    EXPECT_EQ(Props(), before);
    forms.clear();
    Ranking().SendAcEndReward();
    const int paid = Props();
    EXPECT_GT(paid, before);
    EXPECT_EQ(forms, std::vector{UIFormId::CommonRewardForm});
    EXPECT_EQ(Ranking().HighlightStorageData().OneScore, 6000);
    EXPECT_EQ(Ranking().HighlightStorageData().OneRank, 0);
    EXPECT_EQ(Ranking().HighlightStorageData().TotalTime, end);

    Ranking().SendAcEndReward();
    Restart();
    Ranking().SendAcEndReward();
    EXPECT_EQ(Props(), paid);
    EXPECT_TRUE(Ranking().IsActivityOpen());
    EXPECT_EQ(Board().Me(), nullptr);
    EXPECT_EQ(Ranking().RankingStorageData().UserInvestScore, 0);
    EXPECT_EQ(Ranking().RankingStorageData().Ranking_TotalScore, 6000);
    EXPECT_EQ(Ranking().RankingStorageData().RankingSelectSeriesInfoId, Series);
    // The new round begins at the payout, which came 30 hours late, and still has its full 168
    // hours; counted from the old end, 138 would be left.
    EXPECT_NEAR(HoursLeft(), Week, 0.001);
}

TEST_F(QelRankingServiceTest, AMilestoneThatNobodyTookIsPaidWithTheEnd)
{
    constexpr int Nowhere = 999; // a series without a list, so there is no place to be paid
    Tickets(20);
    Ranking().SendGiftToSeries(Gift(240), Nowhere);
    const auto milestones = Ranking().Milestones().All();
    Ranking().SendClaimReward(*milestones[0]);
    PassHours(Week);

    // A gift of 240 reaches 20 and 150. The first is claimed by hand before Props() is read, so
    // the end may add just the counts of the second.
    int expected = Props();
    for (const QelRewardData& reward : Rewards::Of(milestones[1]->Reward))
        expected += reward.count;
    Ranking().SendAcEndReward();
    EXPECT_EQ(Props(), expected) << "the first was taken, and the third not reached";
}

TEST_F(QelRankingServiceTest, OpponentsGoOnWhileAnotherProgramIsInFront)
{
    PlayMinutes(10);
    const auto sum = [] {
        float all = 0;
        for (const RankingUserData& user : Board().RankingStorage().RankingUserDataList)
            all += user.GiftValue;
        return all;
    };
    const float before = sum();
    // Twenty seconds away add nothing, eight hours do. The sum is read from the board again each
    // time.
    PassHours(20. / 3600); // a video
    Features::Run(&Feature::onGameResumed);
    EXPECT_EQ(sum(), before);
    PassHours(8);
    Features::Run(&Feature::onGameResumed);
    EXPECT_GT(sum(), before);
}

TEST_F(QelRankingServiceTest, TicketsMayTurnIntoGoldAtTheEnd)
{
    const auto& values = Qel::QelGameEntryBase::DataTable->All<QelCommonInfo>();
    const auto rate = std::ranges::find(values, "Rank_Ticket_Convert", &QelCommonInfo::Key);
    ASSERT_NE(rate, values.end());
    std::string& text = const_cast<std::string&>(rate->Value); // all tests share the tables
    const std::string before = text;
    // Each case writes the rate before Restart() and plays a whole round. With 7 tickets, 0.5
    // gives 3.5, cut to 3 gold, and uses all tickets up; 0 uses them up for nothing; -1 leaves
    // them alone.
    for (const auto& [written, gold, left] : {std::tuple("-1", 0, 7), {"0.5", 3, 0}, {"0", 0, 0}}) {
        text = written;
        Restart();
        Tickets(7);
        const int owned = int(Player().GetGold());
        PassHours(Week);
        Ranking().SendAcEndReward();
        EXPECT_EQ(int(Player().GetGold()) - owned, gold) << written;
        EXPECT_EQ(Tickets(), left) << written;
    }
    text = before;
}

TEST_F(QelRankingServiceTest, NothingHappensBeforeItBegins)
{
    Qel::QelSettingHelper& settings = *Qel::QelGameEntryBase::Setting;
    // Without a record no round is running, and neither playing nor asking for the end reward
    // begins one: EndTime stays 0.
    settings.RemoveSetting("RankingStorageKey");
    Restart();
    PlayMinutes(5);
    Ranking().SendAcEndReward();
    EXPECT_EQ(Ranking().RankingStorageData().EndTime, 0);
    EXPECT_TRUE(Ranking().CheckActivityOpen(55).empty()) << "no tickets for a ranking that isn't there";
    Ranking().StartActivity();
    EXPECT_EQ(Ranking().CheckActivityOpen(55).size(), 1u);
}

TEST_F(QelRankingServiceTest, GoesOnAfterADamagedRecord)
{
    // Readable JSON, but EndTime is text instead of a number. Unlike a missing record, which
    // leaves EndTime at 0, this one leads to a fresh round at the restart.
    Qel::QelGameEntryBase::Setting->SetString("RankingStorageKey", R"({"GuideIndex":10,"EndTime":"?"})");
    Restart();
    EXPECT_GT(HoursLeft(), Week - 1) << "nobody else would begin a round for him";
}

TEST_F(QelRankingServiceTest, AMilestoneOfNewerTablesNeedsNoFurtherGift)
{
    const std::string end = std::to_string(Ranking().RankingStorageData().EndTime);
    // The running round's own EndTime keeps it from counting as over. A score of exactly 20 makes
    // the first milestone due, while the second needs 150.
    const std::string record = "{\"EndTime\":" + end + ",\"UserInvestScore\":20}";
    Qel::QelGameEntryBase::Setting->SetString("RankingStorageKey", record);
    Restart();
    const auto& milestones = Ranking().Milestones().All();
    EXPECT_TRUE(Ranking().Milestones().IsDue(*milestones.at(0)));
    EXPECT_FALSE(Ranking().Milestones().IsDue(*milestones.at(1)));
}

TEST_F(QelRankingServiceTest, TheBannerShowsWhatMattersFirst)
{
    const QelPhotoSeriesInfo &mine = Board().SeriesInfo(), &other = Board(3).SeriesInfo();
    RankNotices& notices = Ranking().Notices();
    // Sixteen notices go in and the list stays at Room, yet the last four come out ahead of the
    // crowd: the player's own, then the big gift in another series, then those in his series, b
    // before a.
    for (int i = 0; i < 12; ++i)
        notices.AddNoticeReward("somebody", 5, other, false);
    notices.AddNoticeReward("a", 10, mine, false);
    notices.AddNoticeReward("b", 12, mine, false);
    notices.AddNoticeReward("rich", 2200, other, false);
    notices.AddNoticeReward("me", 5, mine, true);
    EXPECT_EQ(notices.RankNoticeList().size(), RankNotices::Room);
    std::string order;
    for (int i = 0; i < 5; ++i)
        order += notices.RemoveNoticeReward()->Name + " ";
    EXPECT_EQ(order, "me rich b a somebody ");

    // The nearest value wins: 7 is 2 away from 5 and 3 from 10, while 21 is 11 away from both 10
    // and 32 and takes the dearer. A score beyond either end of the table gets the gift at that
    // end.
    const struct
    {
        int score, gift;
    } nearest[] = {{1, 5}, {7, 5}, {8, 10}, {21, 32}, {9999, 6000}};
    for (const auto& row : nearest)
        EXPECT_EQ(RankNotices::FindClosestReward(Gifts(), row.score)->GiftValue, row.gift) << row.score;
}
