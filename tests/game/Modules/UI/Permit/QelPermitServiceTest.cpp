/*
 * Plays the pass through its service: levels are reached, tracks bought with the phone's store,
 * and rewards collected by trying each level in turn. What came of it is read from the reward
 * forms that were opened, from the purse and from the red points of the three tracks.
 */
#include "game/Modules/UI/Permit/Service/QelPermitService.h"

#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "kit/Frame.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

using namespace Lumara;

namespace {

constexpr int High = 1201, Ultra = 1202;

class QelPermitServiceTest : public PlayedShop
{
protected:
    static QelPermitService& Pass() { return QelPermitService::Instance(); }

    static void ReachLevel(int level)
    {
        while (Player().GetLevel() < level)
            Player().LevelUp();
        Kit::Frame::Run(0.1f);
    }
    // Taps all levels, and says how many had something: "5" for five.
    int CollectAll()
    {
        // The forms are emptied first, so that those of earlier rewards don't count. Levels with
        // nothing to give are tried as well and must open no form.
        forms.clear();
        for (QelPermitInfoData& level : Pass().Levels())
            Pass().SendCollect(level);
        return int(std::ranges::count(forms, UIFormId::CommonRewardForm));
    }
    // One sign for each track, in the order free, High, Ultra: "!" where something waits, so ".!."
    // means High alone.
    static std::string Marks()
    {
        std::string marks;
        for (const RedPointType mark : {RedPointType::Permit_Free_RedPoint, RedPointType::Permit_High_RedPoint,
                                        RedPointType::Permit_Ultra_RedPoint})
            marks += QelRedPointService::Instance().GetRedPointState(mark) ? "!" : ".";
        return marks;
    }
};

}

TEST_F(QelPermitServiceTest, ATrackThatIsBoughtLaterPaysAllLevelsThatWereReached)
{
    EXPECT_EQ(CollectAll(), 0);
    EXPECT_EQ(Marks(), "...");
    ReachLevel(6);
    EXPECT_EQ(Marks(), "!..");
    EXPECT_EQ(CollectAll(), 5) << "levels 2 to 6";
    EXPECT_EQ(Marks(), "...");

    Buy(High);
    Kit::Frame::RunFor(1);
    EXPECT_EQ(Marks(), ".!.");
    // The free rewards of levels 2 to 6 are in the purse by now. Emptying it leaves just what the
    // bought track pays for the same five levels.
    Own(0, 0);
    EXPECT_EQ(CollectAll(), 5);
    EXPECT_EQ(Purse(), "400 gold 6 diamonds") << "what was collected on the free track doesn't come again";

    RestartShop();
    EXPECT_TRUE(Pass().IsHavePermit(PermitType::Ultra));
    EXPECT_EQ(CollectAll(), 0);
    ReachLevel(7);
    EXPECT_EQ(CollectAll(), 1);
}

TEST_F(QelPermitServiceTest, ATrackIsHisHoweverLateTheStoreAnswers)
{
    phone->NextPurchase().After(5);
    Buy(High);
    phone->NextPurchase().AfterRestart();
    Kit::Frame::RunFor(6);
    EXPECT_FALSE(Pass().IsHavePermit(PermitType::High));
    Buy(Ultra);
    Kit::Frame::RunFor(1);
    EXPECT_TRUE(Pass().IsHavePermit(PermitType::Ultra));
    RestartShop();
    phone->TellWhatWasBought();
    EXPECT_FALSE(Pass().IsHavePermit(PermitType::High) || Pass().IsHavePermit(PermitType::Ultra));
}

TEST_F(QelPermitServiceTest, TheTicketsOfARankingComeWithATrackOnce)
{
    ReachLevel(8);
    QelRankingService::Instance().StartActivity();
    // The expected number is read from the item itself, once the ranking runs, so the test holds
    // for whatever the table grants. A second payout would double the difference below.
    const QelRewardDataList tickets = Item(High).ExtraScoreReward();
    ASSERT_EQ(tickets.size(), 1u);
    const int before = Player().GetProp(PropEnumType::Ranking_Score);
    Buy(High);
    Kit::Frame::RunFor(1);
    EXPECT_EQ(Player().GetProp(PropEnumType::Ranking_Score) - before, tickets.front().count);
}
