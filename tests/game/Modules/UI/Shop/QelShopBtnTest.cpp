/*
 * Builds the shop button from its real part, binds it to shop items and reads back what it shows:
 * the price, the index of the icon and whether it is grey. The first test changes the purse and
 * the supply of videos, the second uses up a daily limit, and the third keeps the store busy with
 * another item.
 */
#include "game/Modules/UI/Shop/View/QelShopBtn.h"

#include "engine/draw/Image.h"
#include "engine/layout/Template.h"
#include "engine/text/Text.h"
#include "framework/Util/Control/QelImageList.h"
#include "kit/Frame.h"
#include "kit/Localization.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

using namespace Lumara;

namespace {

class QelShopBtnTest : public PlayedShop
{
protected:
    void SetUp() override
    {
        PlayedShop::SetUp();
        // The expected "Free" comes from this text.
        Qel::QelGameEntryBase::Localization->AddText("Common_Free", "Free");
        // Has to be set before the template below is instantiated, as that is where ShopBtn is
        // looked up.
        Engine::Templates::SetPartsFolder("Assets/GameMain/CResources/Modules/Common/Parts");
        Engine::Templates::Define("Cell", R"(<Use part="ShopBtn"/>)");
        mNode = Engine::Templates::Instantiate("Cell", nullptr);
        Kit::Frame::Run(0.01f);
    }
    void TearDown() override
    {
        // The button goes while the game it works with is still there.
        mNode->Destroy();
        PlayedShop::TearDown();
    }

    QelShopBtn& Button() { return *mNode->Get<QelShopBtn>(); }
    void Press() { mNode->Find("mBtn")->Get<Engine::Button>()->Click(); }

    // "100 icon 0 grey"
    std::string View()
    {
        const Engine::Node* line = mNode->Find("mBtn/VLayout/HLayout");
        std::string view = line->Find("mText_Price")->Get<Engine::Text>()->GetText();
        // A hidden icon is left out, so "Free" and "Free icon 2" are different views. Grey is told
        // by the button's image having a material.
        if (const Engine::Node* icon = line->Find("mImage_Icon"); icon->IsActive())
            view += " icon " + std::to_string(icon->Get<Qel::QelImageList>()->Index());
        return mNode->Find("mBtn")->Get<Engine::Image>()->GetMaterial() ? view + " grey" : view;
    }

private:
    Engine::Ref<Engine::Node> mNode;
};

}

TEST_F(QelShopBtnTest, ShowsWhatThePlayerCanPay)
{
    constexpr ButtonType Gold = ButtonType::ButtonType_Normal, Video = ButtonType::ButtonType_ADS;
    const struct
    {
        int id;
        ButtonType type;
        // Rich is 1000 gold, 100 diamonds and a video at hand; poor is none of these. Items for
        // money and free ones look the same to both. Without a video, 102 stays as it is while the
        // video button of 410 turns grey.
        const char *rich, *poor;
    } cases[] = {
        {201, Gold, "0.99", "0.99"},
        {101, Gold, "Free", "Free"},
        {1901, Gold, "500 icon 0", "500 icon 0 grey"},
        {102, Gold, "Free icon 2", "Free icon 2"},
        {410, Gold, "150 icon 0", "150 icon 0 grey"},
        {410, Video, "Free icon 2", "Free icon 2 grey"},
        {206, Gold, "10 icon 1", "10 icon 1 grey"},
    };
    for (const auto& [id, type, rich, poor] : cases) {
        Own(1000, 100);
        phone->hasVideos = true;
        Button().SetShopData(&Item(id), UIFormId::ShopForm, type);
        EXPECT_EQ(View(), rich) << id;
        Own(0, 0);
        phone->hasVideos = false;
        // Bound again, so that the button draws itself for the empty purse.
        Button().SetShopData(&Item(id), UIFormId::ShopForm, type);
        EXPECT_EQ(View(), poor) << id;
    }
}

TEST_F(QelShopBtnTest, BuysAndShowsWhatIsLeft)
{
    Press(); // bound to nothing yet
    Button().SetShopData(&Item(101), UIFormId::ShopForm, ButtonType::ButtonType_Normal);
    EXPECT_EQ(View(), "Free");
    Press();
    EXPECT_EQ(Heard(), "told 101 ");
    EXPECT_EQ(View(), "Free grey"); // one a day
    // The limit is reached: this press brings a hint and no sale.
    Press();
    EXPECT_EQ(forms.back(), UIFormId::MsgTip);
    // A whole day crosses midnight whatever the hour the test began at; the two seconds after it
    // let the button follow.
    PassHours(24);
    Kit::Frame::RunFor(2);
    EXPECT_EQ(View(), "Free") << "the next day";
}

TEST_F(QelShopBtnTest, IsGreyWhileTheStoreIsAtWork)
{
    Button().SetShopData(&Item(201), UIFormId::ShopForm, ButtonType::ButtonType_Normal);
    // Has to be planned before Buy, which uses it up. The refusal comes after five seconds, so the
    // six below outlast it.
    phone->NextPurchase().After(5).Refused();
    // Another item than the button's, since one purchase at work blocks the buttons of the others
    // too.
    Buy(301);
    Kit::Frame::Run(0.01f);
    EXPECT_EQ(View(), "0.99 grey");
    Kit::Frame::RunFor(6);
    EXPECT_EQ(View(), "0.99");
}
