/*
 * Leafs through a fan of cards by finger, by tap, by call and by itself, and checks which card is
 * on top and where the others lie. Make() builds a view with numbered cards and notes each change
 * of the top card in a string. Most checks rest on neighbours lying 100 units apart, so a card's x
 * is 100 times its distance from the current place. Movements need frames to finish, so Frames()
 * comes before the checks on where cards rest.
 */
#include "framework/Toolbox/UI/QelCardView.h"

#include "engine/input/Button.h"
#include "tests/framework/UI/TouchedLayout.h"

using namespace Engine;

class QelCardViewTest : public TouchedLayout
{
protected:
    void Make(const std::string& attributes, int count = 5)
    {
        Node* node = Show("<Node w=\"900\" h=\"400\" with=\"QelCardView\" template=\"Card\" " + attributes + R"(>
              <Image name="Card" w="90" h="300" ray="true"><Node name="Buy" with="Button"/></Image>
            </Node>)");
        view = node->Get<Qel::QelCardView>();
        for (int i = 0; i < count; ++i)
            view->Spawn(std::to_string(i));
        // Added only after the cards, so that spawning them isn't noted.
        view->onTopChanged.Add(node, [this](Node* card, int index) {
            EXPECT_TRUE(card->Name().ends_with(std::to_string(index)));
            told += card->Name();
        });
        Frames(1);
    }

    // The finger takes them there; they move by one for 100 units.
    void LeafTo(const std::string& card, float further)
    {
        view->BringUp(card);
        // Forgets the change made by BringUp(), so only the drag counts. The finger stays down
        // afterwards, and the caller has to release it.
        told.clear();
        Press({0, 0});
        Move({-100 * further, 0});
    }

    const Node* Card(int index) const { return view->GetCardByName(std::to_string(index)); }

    std::string Order() const // from the back
    {
        std::string order;
        // Later children are drawn in front, so the top card comes last; inactive ones are left
        // out.
        for (const Node* child : view->GetNode()->Children())
            order += child->IsActive() ? child->Name() : "";
        return order;
    }

    Qel::QelCardView* view = nullptr;
    std::string told;
};

TEST_F(QelCardViewTest, FansOutAroundTheTop)
{
    Make("scales=\"true\"");
    LeafTo("2", 0.3f);
    // The place is 2.3, so the distances are 2.3 for card 0, 1.7 for 4, 1.3 for 1, 0.7 for 3 and
    // 0.3 for 2. The farthest lies at the back.
    EXPECT_EQ(Order(), "04132");
    struct Case
    {
        int card;
        float x, scale, alpha;
    };
    // Card 0 is 2.3 away: x is -2.3 * 100 = -230 and the scale 1 - 2.3 * 0.2 = 0.54. Only the top
    // card is fully opaque and has a button that works.
    for (const Case& c : {Case{0, -230, 0.54f, 0.5f}, Case{2, -30, 0.94f, 1}, Case{3, 70, 0.86f, 0.7f}}) {
        EXPECT_NEAR(Card(c.card)->AnchoredPosition().x, c.x, 0.01f);
        EXPECT_NEAR(Card(c.card)->Scale().x, c.scale, 0.001f);
        EXPECT_EQ(Card(c.card)->Get<CanvasGroup>()->Alpha(), c.alpha);
        EXPECT_EQ(Card(c.card)->Find("Buy")->Get<Button>()->IsEnabled(), c.card == 2);
    }
    Release({-30, 0});
}

TEST_F(QelCardViewTest, RestsAtAWholeCard)
{
    Make("");
    for (const auto& [from, rest] : {std::pair(2, 2.0f), std::pair(3, 4.0f)}) { // halves go to the even one
        LeafTo(std::to_string(from), 0.5f);
        EXPECT_EQ(view->Current(), float(from) + 0.5f);
        Release({-50, 0});
        Frames(20);
        EXPECT_EQ(view->Current(), rest);
    }
    EXPECT_EQ(told, "4") << "once, though it was moved many times";
    // With card 4 at 0, the point 200 to the left is on card 2. Card 3 is passed on the way but
    // not told.
    Tap({-200, 0});
    Frames(20);
    EXPECT_EQ(told, "42") << "not those in between";
}

TEST_F(QelCardViewTest, RingHasNoEnd)
{
    Make("loops=\"true\"");
    EXPECT_EQ(Card(1)->AnchoredPosition().x, 100);
    EXPECT_EQ(Card(4)->AnchoredPosition().x, -100);
    EXPECT_EQ(Card(3)->AnchoredPosition().x, -200);
    told.clear();
    // Card 4 lies there as the left neighbour of 0. One step back leaves 0 at 100; four steps
    // forward would have left it elsewhere.
    Tap({-100, 0});
    Frames(20);
    EXPECT_EQ(told, "4");
    EXPECT_EQ(Card(0)->AnchoredPosition().x, 100) << "it took the short way";

    for (const int count : {1, 2, 3}) { // small rings too always have one on top
        Make("loops=\"true\"", count);
        // Each round leafs on by one card, so eight go round even the ring of three more than
        // twice.
        for (int i = 0; i < 8; ++i) {
            Press({0, 0});
            Move({-30, 0});
            // Half the distance between two cards is 50, so the nearest one can't be farther off
            // than that, bar rounding.
            EXPECT_LT(std::abs(view->GetTop()->AnchoredPosition().x), 51) << count;
            Move({-60, 0});
            EXPECT_LT(std::abs(view->GetTop()->AnchoredPosition().x), 51) << count;
            Release({-60, 0});
            Frames(20);
            EXPECT_EQ(view->GetTop()->AnchoredPosition().x, 0);
        }
    }
}

TEST_F(QelCardViewTest, ChangesByItselfToAndFro)
{
    Make("changesByItself=\"true\"", 0); // what it shows without cards of its own
    ASSERT_EQ(view->Cards().size(), 3u);
    std::string seen;
    for (int i = 0; i < 5; ++i) {
        // Each round is long enough for one change and for the card to settle. From 0 it goes to 1
        // and 2, turns at the last card, and turns again at 0.
        Frames(60 * 5 + 20);
        seen += view->GetTop()->Name().back();
    }
    EXPECT_EQ(seen, "12101");
}

TEST_F(QelCardViewTest, TakesTheTopCardOutAndBack)
{
    Make("");
    view->BringUp("2");
    view->Move({300, 500}, 2, 0.1f);
    Frames(10);
    // The other cards are hidden while the top one is out.
    EXPECT_EQ(Order(), "2");
    EXPECT_EQ(Card(2)->Position(), (Vec2{300, 500}));
    // A drag of 100 would otherwise leaf on by a whole card.
    Press({300, 500});
    Move({200, 500});
    Release({200, 500});
    EXPECT_EQ(Card(2)->Position(), (Vec2{300, 500})) << "it isn't leafed away meanwhile";
    view->MoveBack(0.1f);
    Frames(10);
    EXPECT_EQ(Card(2)->Position(), (Vec2{0, 0}));
    EXPECT_EQ(Order().size(), 5u);
}

TEST_F(QelCardViewTest, RemovedCardsAreUsedAgain)
{
    Make("");
    view->BringUp("2");
    const Node* removed = Card(0);
    // Card 2 stays on top, but with one card fewer before it its index falls from 2 to 1.
    view->Remove("0");
    EXPECT_EQ(view->GetTop(), Card(2));
    EXPECT_EQ(view->Current(), 1);
    EXPECT_EQ(view->Spawn("New"), removed);
    view->ClearToCache();
    EXPECT_EQ(view->GetTop(), nullptr);
    view->Move({}, 1, 1); // nothing to move
    EXPECT_EQ(Order(), "");
}
