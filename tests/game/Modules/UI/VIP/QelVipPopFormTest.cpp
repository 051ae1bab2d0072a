/*
 * Opens the membership pop-up with a wished tier and checks which card stands out, what price it
 * names, which links it offers and what joining pays out. The fixture reads the choice from the
 * scene itself, by the scale of the cards, so a test can open, press, close and open again through
 * the same helpers. Prices and purchases go straight to the shop and membership services, and the
 * form is judged by what it makes of them.
 */
#include "game/Modules/UI/VIP/View/QelVipPopForm.h"

#include "framework/Definition/QelConstant.h"
#include "framework/Platform/QelPayData.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "host/Sight.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;

namespace {

class QelVipPopFormTest : public ViewTest
{
protected:
    // The membership that stands out.
    int Chosen(int wish)
    {
        Open<QelVipPopForm>("VipPopForm", wish, "VIP");
        return Chosen();
    }
    int Chosen() const
    {
        // Tiers count from 1 and the cards from 0, so tier 2 is Cards[1], the one for 30 days. A
        // scale of exactly 1 marks the chosen card; if none has it the answer is 0, which is no
        // tier.
        for (int tier = 1; tier <= 3; ++tier) {
            if (Part(Cards[tier - 1] + std::string("/Body"))->Scale().x == 1)
                return tier;
        }
        return 0;
    }
    void Leave()
    {
        mForm->Close(true);
        Kit::Frame::RunFor(90); // until the closed form is given up
    }

    static constexpr const char* Cards[] = {"Contain/SubscribeGroups/7Days", "Contain/SubscribeGroups/30Days",
                                            "Contain/SubscribeGroups/Lifetime"};
};

}

TEST_F(QelVipPopFormTest, WhatThePlayerHasLookedAtIsShownAgain)
{
    EXPECT_EQ(Chosen(2), 2);
    Press(Cards[0]);
    EXPECT_EQ(Chosen(), 1);
    Leave();
    EXPECT_EQ(Chosen(2), 1);
    Leave();
    EXPECT_EQ(Chosen(3), 3) << "only the one for life takes its place";
}

TEST_F(QelVipPopFormTest, AnOfferOfTheStoreIsToldInThePlayersLanguage)
{
    Qel::QelPayData price;
    price.mPrice = "$20";
    price.mPriceAmountMicros = 20'000'000;
    price.mOfferPrice = "$15";
    price.mOfferPriceAmountMicros = 15'000'000;
    QelShopService::Instance().OnInitData();
    // The price is handed over before the form opens. 15,000,000 of 20,000,000 micros is a quarter
    // off, hence the saving label expected below.
    QelShopService::Instance().AddPayData(QelVipService::Instance().GetVipData(3)->AppShopData()->InfoId(), price);
    Chosen(3);
    const auto* saving = Part("Contain/ButtonOprNode/Button_Subscribe/mSpine/mText_Dis");
    ASSERT_TRUE(saving->IsActiveInTree());
    EXPECT_EQ(saving->Get<Qel::QelUILocalization>()->Key(), "Common_Off");
    EXPECT_EQ(Host::Sight::TextOf(Part(Cards[2] + std::string("/Body/price"))), "$15");
}

TEST_F(QelVipPopFormTest, PrivacyAndTermsAreThereWhereThePhoneCanOpenThem)
{
    for (const std::string page : {"", "https://lumara.example"}) {
        // Both buttons are judged by this one answer, so the terms come and go with the privacy
        // page.
        phone->SetAnswer(Qel::QelConstant::ActionName::PrivacyPolicy, page);
        Chosen(1);
        for (const char* button : {"Contain/Btn_Privacy", "Contain/Btn_Terms"})
            EXPECT_EQ(Part(button)->IsActiveInTree(), !page.empty()) << button;
        Leave();
    }
}

TEST_F(QelVipPopFormTest, WhoeverJoinsGetsHisFirstPackageAtOnceAlsoWhenHisLastMembershipRanOutThere)
{
    QelShopService::Instance().OnInitData();
    Chosen(2);
    for (const char* time : {"first", "second"}) {
        const int diamonds = Player().GetProp(PropEnumType::Diamond);
        QelVipService::Instance().PayVipSuccess(VipType_30Days);
        Kit::Frame::RunFor(5);
        EXPECT_GT(Player().GetProp(PropEnumType::Diamond), diamonds) << time;
        // 31 days outlast the 30 that were paid for, and the form stays open meanwhile.
        PassHours(31 * 24);
        Kit::Frame::RunFor(2);
    }
}
