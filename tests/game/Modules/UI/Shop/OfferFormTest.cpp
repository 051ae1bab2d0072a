/*
 * Opens an offer form from a template written in the test, offers it shop item 101 and moves the
 * clock to see its countdown, its rewards, its purchase hook and its closing. PackForm lays the
 * form's members open and counts purchases; it is registered under the tag that the template uses,
 * so the form opened by name is a PackForm. The pack test needs no form: it fills a RewardRow over
 * two named nodes and reads back which places are active.
 */
#include "game/Modules/UI/Shop/View/OfferForm.h"

#include "engine/text/Text.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Data/OfferWindow.h"
#include "game/Modules/UI/Common/Data/QelRewardSerializeData.h"
#include "game/Modules/UI/Common/View/Countdown.h"
#include "game/Modules/UI/Common/View/QelCommonPropAndAmount.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;
using Qel::QelTimeUtils;

namespace {

class PackForm : public OfferForm
{
public:
    using OfferForm::mRewards;
    using OfferForm::mTime;
    using OfferForm::Offer;
    int bought = 0;

private:
    void OnBought() override { ++bought; }
};
const Engine::RegisteredComponent<PackForm> sPackForm("OfferTestForm");

class OfferFormTest : public ViewTest
{
protected:
    void SetUp() override
    {
        ViewTest::SetUp();
        // The test looks item 101 up in the service, which needs its data loaded first.
        QelShopService::Instance().OnInitData();
    }
    static PackForm* Open()
    {
        Engine::Templates::Define("OfferTest", R"(
            <OfferTestForm anchor="Fill"><Node name="Clock"><Text name="Time" with="Countdown"/></Node><Use part="ShopBtn"/>
              <Use part="PropAndAmount"/><Use part="PropAndAmount"/><Use part="PropAndAmount"/></OfferTestForm>)");
        Kit::Forms& forms = *Qel::QelGameEntryBase::UI;
        return dynamic_cast<PackForm*>(forms.Find(forms.Open("OfferTest", "Top")));
    }
};

}

TEST_F(OfferFormTest, ShowsTheItemAndLeavesWhenItsTimeIsOver)
{
    PackForm* form = Open();
    QelShopData* item = QelShopService::Instance().GetShopData(101);
    form->Offer(item);
    EXPECT_FALSE(form->GetNode()->Find("Clock")->IsActive()) << "it has no end";
    // The odd 1500 ms leave about 1.4 seconds after the frame below, so the text reads 27:00:01.
    // Hours run on past 24 instead of turning into days.
    form->Offer(item, QelTimeUtils::CurrentTimeMillis() + 27 * Days::Hour + 1500);
    Kit::Frame::Run(0.1f);
    EXPECT_TRUE(form->GetNode()->Find("Clock")->IsActive());
    EXPECT_EQ(form->mTime->GetNode()->Get<Engine::Text>()->GetText(), "27:00:01");
    std::size_t shown = 0;
    for (const QelCommonPropAndAmount* place : form->mRewards.Places())
        shown += place->GetNode()->IsActive();
    // Holds as long as the item has no more rewards than the template has places, which is three.
    EXPECT_EQ(shown, item->RewardData().size());

    // Paid through the service and not by the form's button, so the form has to notice the sale of
    // its item by itself.
    QelShopService::Instance().ToPay(item, UIFormId::ShopForm);
    EXPECT_EQ(form->bought, 1);

    // Two days are more than the 27 hours offered, so the next frame finds the offer over.
    QelTimeUtils::SetNetTimeMillis(QelTimeUtils::CurrentTimeMillis() + 2 * Days::Day); // the phone slept
    Kit::Frame::Run(0.1f);
    EXPECT_FALSE(form->IsOpen());
}

TEST_F(OfferFormTest, APacksGroupsStandApartAsLongAsAllFindRoom)
{
    const std::string place = "<Use part='PropAndAmount'/>";
    Show("<Node name='Large'>" + place + place + "</Node><Node name='Small'>" + place + place + place + place +
         "</Node>");
    RewardRow row(mForm->GetNode());
    const struct
    {
        int pack;
        // One digit for each place, the two of Large before the four of Small. Groups of 1 and 1
        // start in separate nodes, "10 1000", while a single group of 3 runs on from Large into
        // Small, "11 1000".
        const char *groups, *seen;
    } cases[] = {{1611, "1 and 1", "10 1000"}, {502, "2 and 4", "11 1111"}, {2121, "3", "11 1000"}, {0, "", "00 0000"}};
    for (const auto& [pack, groups, seen] : cases) {
        // The same row serves all cases, so showing a pack must also hide what the one before it
        // left; pack 0 clears the row.
        row.ShowPack(pack, "View");
        std::string shown;
        for (const QelCommonPropAndAmount* thing : row.Places())
            shown += thing->GetNode()->IsActive() ? '1' : '0';
        EXPECT_EQ(shown.insert(2, " "), seen) << groups;
    }
}

TEST(OfferWindowTest, LastsAnHourAtLeast)
{
    EXPECT_TRUE(OfferWindow::FromNow(0).IsOpen());
}
