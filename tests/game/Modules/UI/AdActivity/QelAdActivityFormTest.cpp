/*
 * Climbs the ladder of videos through its form, with the service and the shop behind it. The
 * fixture resets the ladder before each test; the tests then press nodes by path, let frames run
 * for the movements and read the visible steps back from the scene. One goes up to the prize, the
 * other buys its way past the ladder.
 */
#include "game/Modules/UI/AdActivity/View/QelAdActivityForm.h"

#include "engine/text/Text.h"
#include "game/Modules/UI/AdActivity/Service/QelAdActivityService.h"
#include "game/Modules/UI/AdActivity/View/AdActivityNoAdsForm.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

#include <map>

using namespace Lumara;

namespace {

class QelAdActivityFormTest : public ViewTest
{
protected:
    void SetUp() override
    {
        ViewTest::SetUp();
        QelShopService::Instance().OnInitData();
        Ladder().ResetData();
    }
    static QelAdActivityService& Ladder() { return QelAdActivityService::Instance(); }

    // The points of the steps that can be seen, from below.
    std::string Steps() const
    {
        // The height is the key, so the map sorts the cells from the lowest up, whatever their
        // order as children. Cells that are inactive or scaled to 0.9 or less are left out.
        std::map<float, std::string> points;
        const Engine::Node* all = Part("Content/ListLayout");
        for (int i = 0; i < all->ChildCount(); ++i) {
            const Engine::Node* cell = all->ChildAt(i);
            if (cell->IsActive() && cell->Scale().x > 0.9f)
                points[cell->AnchoredPosition().y] =
                    cell->Find("bg/Points/mTxt_Count")->Get<Engine::Text>()->GetText() + " ";
        }
        std::string text;
        for (const auto& [height, score] : points)
            text += score;
        return text;
    }
    static void Climb(int videos)
    {
        // The first entry is fetched anew for each video, as a finished step leaves the list;
        // at(0) throws once none is left.
        for (int i = 0; i < videos; ++i) {
            Ladder().SendADPlay(Ladder().AdActivityDatas().at(0));
            Kit::Frame::RunFor(4);
        }
    }
};

}

TEST_F(QelAdActivityFormTest, StepsComeDownOneAfterTheOtherUntilOnlyThePrizeIsLeft)
{
    ASSERT_TRUE(Open<QelAdActivityForm>("AdActivityForm", {}, "AdActivity"));
    EXPECT_EQ(Steps(), "10 15 20 25 ");
    Press("Content/ListLayout/Cell1/bg");
    EXPECT_EQ(Opened(UIFormId::MsgTip), 1) << "not yet";
    Press("Content/ListLayout/Cell0/bg");
    // Waits until the cell's scale has left 1, so that the next two presses fall into the
    // movement.
    while (Part("Content/ListLayout/Cell0")->Scale().x == 1)
        Kit::Frame::RunFor(0.1f);
    Press("Content/ListLayout/Cell0/bg");
    Press("Content/ListLayout/Cell1/bg");
    EXPECT_EQ(Opened(UIFormId::MsgTip), 1) << "they are on their way";
    Kit::Frame::RunFor(4);
    EXPECT_EQ(Steps(), "15 20 25 30 ");
    // The press and these 8 videos make 9, which leaves the last step; 3 more finish it.
    Climb(8);
    EXPECT_EQ(Steps(), "40 ");
    Climb(3);
    EXPECT_EQ(Steps(), "");
    ASSERT_TRUE(IsOpen());
    Press("Content/House/mBtn_ClaimPrize");
    Kit::Frame::RunFor(2);
    EXPECT_TRUE(Ladder().AdActivityStorageData().isClaimPrize);
    EXPECT_FALSE(IsOpen());
}

TEST_F(QelAdActivityFormTest, OnlyItsOwnItemSkipsTheLadder)
{
    QelShopService& shop = QelShopService::Instance();
    ASSERT_TRUE(Open<AdActivityNoAdsForm>("AdActivityNoAdsForm", 1601, "AdActivity"));
    // Item 201 is another purchase: it must neither close the form nor empty the ladder.
    shop.ToPay(shop.GetShopData(201), UIFormId::ShopForm);
    Kit::Frame::RunFor(2);
    EXPECT_TRUE(IsOpen());
    EXPECT_FALSE(Ladder().AdActivityDatas().empty());
    shop.ToPay(shop.GetShopData(1601), UIFormId::ShopForm);
    Kit::Frame::RunFor(2);
    EXPECT_FALSE(IsOpen());
    EXPECT_TRUE(Ladder().AdActivityDatas().empty());
}
