/*
 * Gives the service for breaks its policy as a remote value and writes down what a row of moments
 * brings, one letter for each. Begin sets the value, lets frames run and only then calls Init.
 * Moments tells breaks by the phone's record of ShowConfigAd and offers by the forms that were
 * opened.
 */
#include "game/Modules/UI/Gift/Service/QelNoAdsService.h"

#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "kit/Frame.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

using namespace Lumara;

namespace {

constexpr int AfterLevel = 300;

class QelNoAdsServiceTest : public PlayedShop
{
protected:
    static QelNoAdsService& Breaks() { return QelNoAdsService::Instance(); }

    void Begin(const std::string& policy = R"([{"AdCd":30,"AdCondtion":"QelCond.User_Pay == 0"},{}])")
    {
        phone->SetRemoteValue("InterstitialAd", policy);
        Kit::Frame::RunFor(0.1f);
        Breaks().Init();
    }
    // What each of these moments brings: "." nothing, "b" a break, "O" a break and the offer.
    std::string Moments(int count, int secondsBetween = 60)
    {
        std::string all;
        for (int i = 0; i < count; ++i) {
            // The surplus of 0.036 seconds keeps rounding from leaving a wait just short of the
            // interval.
            PassHours(secondsBetween / 3600.0 + 0.00001);
            forms.clear();
            // The phone's record keeps growing, so a break shows only as a rise over this count.
            const std::size_t shown = phone->Asked("ShowConfigAd").size();
            Breaks().PlayIns(AfterLevel);
            const bool isOffered = std::ranges::count(forms, UIFormId::NoADSForm) > 0;
            const bool isShown = phone->Asked("ShowConfigAd").size() > shown;
            all += isOffered ? "O" : isShown ? "b" : ".";
            Kit::Frame::RunFor(0.1f);
        }
        return all;
    }
};

}

TEST_F(QelNoAdsServiceTest, TheOfferComesWithTheFirstBreakThenOnceADayWithEveryFourth)
{
    Begin();
    // AdCd is 30: at 20 seconds it is too early, at 40 the break comes, and at 60 only 20 have
    // passed since.
    EXPECT_EQ(Moments(3, 20), ".O.") << "half a minute apart";
    EXPECT_EQ(Moments(8), "bbbbbbbb");
    PassHours(25);
    Restart();
    Begin();
    // The fourth break of the new day carries the offer, the eighth does not, because one was made
    // that day.
    EXPECT_EQ(Moments(9), "bbbObbbbb");
}

TEST_F(QelNoAdsServiceTest, OnlyWhomTheRemoteValueNamesHasBreaks)
{
    // Where an entry can be read, AdCd is 0, so that no waiting time can be the reason for the
    // silence.
    for (const char* policy : {"", "[]", "no list", R"([{"AdCd":0,"AdCondtion":"QelCond.Unknown > 1"}])",
                               R"([{"AdCd":0}])", R"([{"AdCd":0,"AdCondtion":"QelCond.User_Pay > 0"}])"}) {
        Begin(policy);
        EXPECT_EQ(Moments(2), "..") << policy;
        // A value of no use must also go by without being reported as an error.
        EXPECT_FALSE(std::ranges::any_of(phone->Asked("onTrack"), [](const auto& arguments) {
            return arguments[0].ToText() == "Pack_ContError";
        })) << policy;
        EXPECT_FALSE(QelShopService::OnShelf(Item(901)).IsOpen()) << policy;
        Restart();
        Shop().OnInitData();
    }
}

TEST_F(QelNoAdsServiceTest, WhoeverBuysTheOfferHasPeace)
{
    Begin();
    EXPECT_TRUE(QelShopService::OnShelf(Item(901)).IsOpen());
    Buy(901);
    EXPECT_EQ(Moments(3), "...");
    EXPECT_FALSE(QelShopService::OnShelf(Item(901)).IsOpen());
}

TEST_F(QelNoAdsServiceTest, EachReturnToTheGameIsAMomentForOneAlsoInALevel)
{
    Begin();
    QelGameService::Instance().SetGameStatus(GameEnumStatus::GameReady);
    const auto shownAfter = [&](double hours) {
        PassHours(hours);
        Features::Of(UIFormId::NoADSForm).onGameResumed();
        return phone->Asked("ShowConfigAd").size();
    };
    EXPECT_EQ(shownAfter(1), 1);
    // 0.005 hours are 18 seconds, less than the 30 of the policy, so the return from a break does
    // not bring another.
    EXPECT_EQ(shownAfter(0.005), 1) << "that was the end of the first";
    EXPECT_EQ(shownAfter(1), 2);
}
