/*
 * Opens the pass at a given level and reads from the nodes on screen what a player would see:
 * which levels are in view, and how each reward is marked. A tap on a stop goes through its
 * button, while a purchase is reported straight to the service, and the open form has to follow
 * both.
 */
#include "game/Modules/UI/Permit/View/QelPermitForm.h"
#include "engine/input/Button.h"
#include "framework/UI/QelScrollList.h"
#include "game/Modules/UI/Permit/Service/QelPermitService.h"
#include "game/Modules/UI/Permit/View/QelPermitCell.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "host/Sight.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;

namespace {

class QelPermitFormTest : public ViewTest
{
protected:
    // Levels only go up, so within a test the second look must be at a higher one. The shop's data
    // has to be there before the form opens.
    void Look(int level)
    {
        QelShopService::Instance().OnInitData();
        while (Player().GetLevel() < level)
            Player().LevelUp();
        ASSERT_TRUE(Open<QelPermitForm>("PermitForm", {}, "Permit"));
        Kit::Frame::RunFor(0.1f);
    }
    // The stops that can be seen, from above.
    std::vector<const Engine::Node*> Stops() const
    {
        std::vector<const Engine::Node*> stops;
        for (const Qel::UICell* cell : Part("Content/ScrollView")->Get<Qel::QelScrollList>()->ListCells())
            stops.push_back(cell->GetNode());
        // The order in which the list hands out its cells isn't relied on; the highest on screen
        // comes first.
        std::ranges::sort(stops, std::greater(), [](const Engine::Node* stop) { return stop->Position().y; });
        return stops;
    }
    std::string Levels() const
    {
        std::string all;
        for (const Engine::Node* stop : Stops())
            all += Host::Sight::TextOf(stop->Find("LVBg/LVText")) + " ";
        return all;
    }
    // What marks the level and its three rewards.
    static std::string Marks(const Engine::Node& stop)
    {
        // The next level is asked for first, so its picture decides even if the mask is active
        // too. A reward without a mark still gets its space, which is why "next:  locked locked"
        // has two after the colon.
        std::string marks = stop.Find("unlockImage")->IsActive()  ? "next:"
                            : stop.Find("unlockMask")->IsActive() ? "ahead:"
                                                                  : "reached:";
        for (const char* cell : {"Cell0/", "Cell1/", "Cell2/"}) {
            marks += " ";
            for (const auto& [part, mark] : {std::pair{"Check", "taken"}, {"RedPoint", "waits"}, {"Unlock", "locked"}})
                marks += stop.Find(std::string(cell) + part)->IsActive() ? mark : "";
        }
        return marks;
    }
};

}

TEST_F(QelPermitFormTest, ItOpensWhereThePlayerIsWithAsManyCellsAsCanBeSeen)
{
    Look(70);
    ASSERT_GE(QelPermitService::Instance().Levels().size(), 100u);
    // The list opens one level above the player's own, and eight stops are enough to fill the
    // view.
    EXPECT_EQ(Levels(), "69 70 71 72 73 74 75 76 ");
    mForm->Close(true);
    Look(80);
    EXPECT_EQ(Levels(), "79 80 81 82 83 84 85 86 ");
}

TEST_F(QelPermitFormTest, ItShowsWhatWaitsWhatWasTakenAndWhatIsLocked)
{
    Look(5);
    const std::vector<const Engine::Node*> stops = Stops(); // from level 4 on
    stops[0]->Get<Engine::Button>()->Click();
    Kit::Frame::RunFor(0.1f);
    EXPECT_EQ(Marks(*stops[0]), "reached: taken locked locked");
    EXPECT_EQ(Marks(*stops[1]), "reached: waits locked locked");
    EXPECT_EQ(Marks(*stops[2]), "next:  locked locked");
    EXPECT_EQ(Marks(*stops[3]), "ahead:  locked locked");

    QelPermitService::Instance().OnSold({.promise = Engine::ToJson(PermitType::High)});
    Kit::Frame::RunFor(2); // the locks fall
    // Of the two locks only that of the bought track falls. Its reward waits at level 4, which was
    // reached, but not at level 6, which has lost the lock and shows no mark yet.
    EXPECT_EQ(Marks(*stops[0]), "reached: taken waits locked");
    EXPECT_EQ(Marks(*stops[2]), "next:   locked");
}
