#include "engine/text/Text.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;

namespace {

class QelMsgTipTest : public ViewTest
{
protected:
    bool Shows(const std::string& words) const
    {
        return IsOpen() && Part("Image/MessageTxt")->Get<Engine::Text>()->GetText() == words;
    }
};

}

// Whoever taps one locked thing after the other reads the last answer, and no rest of another below it.
TEST_F(QelMsgTipTest, ANewLineTakesThePlaceOfTheLast)
{
    const Engine::Ref<UGuiForm> first = Open("MsgTip", std::string("Waits in the three-day offer"));
    Kit::Frame::RunFor(0.5f);
    Open("MsgTip", std::string("Opens at level 8"));
    Kit::Frame::RunFor(0.4f);
    EXPECT_FALSE(first->IsOpen());
    EXPECT_TRUE(Shows("Opens at level 8"));
    Kit::Frame::RunFor(0.9f);
    EXPECT_TRUE(Shows("Opens at level 8")) << "it has its own time";
    Kit::Frame::RunFor(1);
    EXPECT_FALSE(IsOpen());
}
