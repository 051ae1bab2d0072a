/*
 * Checks how counts set in the red point service reach parent marks, listeners and a QelRedPoint
 * component on a node. Setting a count takes effect in the service at once, but the notices about
 * it go out when a frame runs. The tests therefore set counts first and run a frame before they
 * look at what was told or shown.
 */
#include "game/Modules/UI/Common/View/QelRedPoint.h"
#include "engine/scene/Node.h"
#include "framework/Notification/QelNotification.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "kit/Frame.h"
#include "tests/game/Model/Content.h"
#include "tests/game/PlayedGame.h"

using namespace Lumara;
using R = RedPointType;

namespace {

class QelRedPointTest : public PlayedGame
{
protected:
    static QelRedPointService& Marks() { return QelRedPointService::Instance(); }

    // The marks that have told of a change since the last time.
    std::vector<R> Changed()
    {
        std::vector<R> changed;
        Engine::Scope listener;
        // The listener is added after the counts were set and still hears of them, because the
        // notices wait for the next frame.
        Qel::QelNotification::AddNotification(Common_EventId,
                                              {&listener, [&](Engine::Object* sender, Kit::EventArgs&) {
                                                   changed.push_back(dynamic_cast<NoticeRedPointData*>(sender)->mType);
                                               }});
        Kit::Frame::Run(0.01f);
        return changed;
    }
};

}

TEST_F(QelRedPointTest, AParentShowsWhileAChildDoes)
{
    // Both parents are told before the mark itself. A parent doesn't add up what is below it: 5 on
    // the wheel gives 1 on the shop.
    Marks().SetRedPointCount(R::ShopWheelFreeRedPoint, 5);
    EXPECT_EQ(Changed(), (std::vector{R::ShopRedPoint, R::ShopWheelPageRedPoint, R::ShopWheelFreeRedPoint}));
    EXPECT_EQ(Marks().GetRedPointCount(R::ShopWheelFreeRedPoint), 5);
    EXPECT_EQ(Marks().GetRedPointCount(R::ShopRedPoint), 1);
    Marks().SetRedPointCount(R::ShopPageRedPoint, 1);
    Marks().SetRedPointCount(R::ShopPageRedPoint, 0);
    // The second 0 changes nothing, so three calls give two notices. The shop isn't told, as it
    // stays shown throughout.
    Marks().SetRedPointCount(R::ShopPageRedPoint, 0);
    EXPECT_EQ(Changed(), (std::vector{R::ShopPageRedPoint, R::ShopPageRedPoint}));
    EXPECT_TRUE(Marks().GetRedPointState(R::ShopRedPoint));
    // NoneRedPoint takes no count, so a node left at that type stays without a mark.
    Marks().SetRedPointCount(R::NoneRedPoint, 1);
    EXPECT_FALSE(Marks().GetRedPointState(R::NoneRedPoint));
}

// In a place of its own, or in that of a mark which shows with it.
TEST_F(QelRedPointTest, EachMarkIsSeenSomewhere)
{
    for (const Engine::EnumName& mark : Engine::NamesOf<R>()) {
        Marks().SetRedPointCount(R(mark.number), 1);
        const bool isSeen = std::ranges::any_of(Engine::NamesOf<R>(), [](const Engine::EnumName& shown) {
            return Marks().GetRedPointState(R(shown.number)) && Content::IsInLayouts(std::string(shown.name));
        });
        EXPECT_EQ(isSeen, R(mark.number) != R::NoneRedPoint) << mark.name;
        // Without this the mark would still show in the next rounds and could make another one
        // pass.
        Marks().SetRedPointCount(R(mark.number), 0);
    }
}

TEST_F(QelRedPointTest, AHiddenMarkComesBack)
{
    Engine::Ref<Engine::Node> node = Engine::Node::Create("Mark");
    node->Add<QelRedPoint>()->mRedPointType = R::PiggyRedPoint;
    node->Get<QelRedPoint>()->SetRedPoint();
    EXPECT_FALSE(node->IsActive());
    // The node is inactive by now, so the component has to hear of changes while it is hidden.
    Marks().SetRedPointCount(R::PiggyRedPoint, 1);
    Kit::Frame::Run(0.01f);
    EXPECT_TRUE(node->IsActive());
    node->Destroy();
}
