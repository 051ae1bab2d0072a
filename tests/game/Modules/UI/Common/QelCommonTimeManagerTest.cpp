/*
 * Runs a QelCommonTimeManager on a node and checks its ticks, the seconds left in the day and the
 * two midnights. Actions from Note add a letter to mHeard, and Second runs one tick and returns
 * the letters, so a string gives the calls in their order.
 */
#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"
#include "engine/scene/Node.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "kit/Frame.h"
#include "tests/game/PlayedGame.h"

using namespace Lumara;

class QelCommonTimeManagerTest : public PlayedGame
{
protected:
    std::string Second()
    {
        Kit::Frame::RunFor(1.02f);
        return std::exchange(mHeard, {});
    }
    Engine::Action Note(char name)
    {
        return {&mOwner, [this, name] { mHeard += name; }};
    }

    Engine::Scope mOwner;
    std::string mHeard;
};

TEST_F(QelCommonTimeManagerTest, ActionsComeAndGoAtAnyTime)
{
    Engine::Node* node = Engine::Node::Create("Clock");
    QelCommonTimeManager& time = *node->Add<QelCommonTimeManager>();
    const Engine::Action a = Note('a'), b = Note('b');
    // The action removes itself by this variable, which therefore has to exist before the lambda
    // is made.
    Engine::Action once;
    once = {&mOwner, [&] {
                mHeard += '1';
                time.RemoveActionList(once);
                time.AddActionList(b);
            }};
    const Engine::Action broken(&mOwner, [] { throw std::runtime_error("a countdown without its text"); });
    time.AddActionList(a);
    time.AddActionList(a);
    time.AddActionList(broken);
    time.AddActionList(once);
    EXPECT_EQ(Second(), "1a"); // the latest first, each once, and one that fails harms nobody
    EXPECT_EQ(Second(), "ba");
    time.RemoveActionList(a);
    // Taken out and put back between two ticks, a keeps its place behind b.
    time.AddActionList(a);
    EXPECT_EQ(Second(), "ba");
    time.RemoveActionList(b);
    EXPECT_EQ(Second(), "a");
    node->Destroy();
}

TEST_F(QelCommonTimeManagerTest, KnowsHowLongTheDayIs)
{
    // The hours add up: 11.9999 from noon is 23:59:59.64 and leaves 0, and 0.0002 more, 0.72
    // seconds, is 00:00:00.36 with 86398 whole seconds left.
    for (const auto& [hours, seconds] : {std::pair{0.0, 43'199}, {11.9999, 0}, {0.0002, 86'398}}) {
        PassHours(hours);
        Engine::Node* node = Engine::Node::Create("Clock");
        EXPECT_EQ(node->Add<QelCommonTimeManager>()->EndOfDayTimestamp(), seconds);
        node->Destroy();
    }
}

TEST_F(QelCommonTimeManagerTest, OffersHaveAMidnightOfTheirOwn)
{
    Engine::Node* node = Engine::Node::Create("Clock");
    node->Add<QelCommonTimeManager>();
    MidnightPassed.Add(Note('m'));
    UtcMidnightPassed.Add(Note('u'));
    std::string heard;
    // Ticks come at 12, 16, 20, 0, 4 and 8 o'clock, so u at the last one puts UTC midnight between
    // 4 and 8.
    for (int hours = 0; hours < 24; hours += 4) { // from noon on
        heard += Second() + ' ';
        PassHours(4);
    }
    EXPECT_EQ(heard, "   m  u ");
    node->Destroy();
}
