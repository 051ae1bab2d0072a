#include "game/Modules/UI/Permit/View/QelPermitForm.h"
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
    // What stands on the stops that can be seen, from above.
    std::string Levels() const
    {
        std::map<float, std::string> levels;
        for (const Qel::UICell* cell : Part("Content/ScrollView")->Get<Qel::QelScrollList>()->ListCells())
            levels[-cell->GetNode()->Position().y] = Host::Sight::TextOf(cell->GetNode()->Find("LVBg/LVText"));
        std::string all;
        for (const auto& [place, level] : levels)
            all += level + " ";
        return all;
    }
};

}

TEST_F(QelPermitFormTest, ItOpensWhereThePlayerIsWithAsManyCellsAsCanBeSeen)
{
    QelShopService::Instance().OnInitData();
    ASSERT_GE(QelPermitService::Instance().Levels().size(), 100u);
    while (Player().GetLevel() < 70)
        Player().LevelUp();
    ASSERT_TRUE(Open<QelPermitForm>("PermitForm", {}, "Permit"));
    Kit::Frame::RunFor(0.1f);
    EXPECT_EQ(Levels(), "69 70 71 72 73 74 75 76 ");
}
