/*
 * Checks the rounds in which three daily packs together bring a photograph. Time, purchases and
 * restarts are played through the shop fixture, and the service is asked which round, day and
 * photograph it is at. Much of it concerns answers from the store that arrive after a restart or
 * in a later round. Such an answer must count for the round in which the pack was ordered.
 */
#include "game/Modules/UI/Gift/Service/QelContPurService.h"

#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "kit/Frame.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

using namespace Lumara;

namespace {

class QelContPurServiceTest : public PlayedShop
{
protected:
    // 72 hours of selling, 96 of pause and one more to be past the border, 169 in all.
    static constexpr double Round = 72 + 96 + 1; // hours, with the pause after it

    static QelContPurService& Packs() { return QelContPurService::Instance(); }

    void BeginFirstRound()
    {
        EXPECT_FALSE(Packs().IsActivityOpen()) << "too early";
        while (Player().GetLevel() < 40)
            Player().LevelUp();
        ASSERT_TRUE(Packs().IsActivityOpen());
    }
    // One that shows the same photograph as an earlier one.
    static void BeginRoundFor(int photo)
    {
        // At least one round passes, even if the present one already shows this photograph. The
        // photograph must still be uncollected and others may come before it; once no round opens,
        // the assertion ends the search.
        do {
            PassHours(Round);
            ASSERT_TRUE(Packs().IsActivityOpen());
        } while (Packs().ContPurStorageData().Period != photo);
    }
    void BuyAndLook(int id)
    {
        Buy(id);
        Kit::Frame::RunFor(0.5f);
    }
    // The store answers for the third pack only after a restart.
    void BuyWithALateThird()
    {
        for (const int id : {1501, 1502})
            BuyAndLook(id);
        phone->NextPurchase().AfterRestart();
        Buy(1503);
    }
    auto Celebrated() const { return std::ranges::count(forms, UIFormId::CommonRewardPhotoForm); }
    // Counts the records in the album, so a photograph given twice would show.
    static int Owned() { return QelPhotoService::Instance().PhotoAlbumStorageDataList().Count(); }
};

}

TEST_F(QelContPurServiceTest, TheThirdPackBringsThePhotographOnce)
{
    BeginFirstRound();
    const QelPhotoData* photo = Packs().PhotoData();
    for (const int day : {1, 2, 3}) {
        EXPECT_EQ(Packs().GetCurrDay(), day);
        EXPECT_FALSE(photo->IsCollect());
        BuyAndLook(1500 + day);
        // A day passes after the first two packs but not after the third, so the last checks fall
        // within the same round.
        PassHours(day < 3 ? 24 : 0);
    }
    EXPECT_TRUE(Packs().isBuyAll());
    EXPECT_TRUE(photo->IsCollect());
    EXPECT_EQ(Celebrated(), 1);

    const int owned = Owned();
    // Neither buying the last pack again nor a restart may add a record or celebrate once more.
    BuyAndLook(1503);
    RestartShop();
    Kit::Frame::RunFor(0.5f);
    EXPECT_EQ(Owned(), owned);
    EXPECT_EQ(Celebrated(), 1);
}

TEST_F(QelContPurServiceTest, APurchaseThatOutlivesTheGameCountsWhateverWasSold)
{
    // The list replaces the packs by position. 201 becomes the first, the unknown 999999 leaves
    // 1502 in second place, and there is no fourth.
    phone->SetRemoteValue("ContPur_ShopIds", R"([{"ShopIds":"201,999999,1503","Condition":"QelCond.User_Pay == 0"}])");
    Kit::Frame::RunFor(0.1f);
    BeginFirstRound();
    Packs().GetFBData();
    EXPECT_EQ(Packs().Pack(1)->InfoId(), 201);
    EXPECT_EQ(Packs().Pack(2)->InfoId(), 1502) << "nobody knows the other one";
    EXPECT_EQ(Packs().Pack(4), nullptr);

    // The list is emptied before the answer comes, and the 5 seconds outlast the restart. The
    // purchase of 201 must count although 201 is no longer in the list.
    phone->SetRemoteValue("ContPur_ShopIds", "[]");
    phone->NextPurchase().After(5);
    Shop().ToPay(&Item(201), UIFormId::ContPurForm);
    RestartShop();
    Kit::Frame::RunFor(6);
    EXPECT_EQ(Packs().BoughtCount(), 1);
}

TEST_F(QelContPurServiceTest, RoundsFollowEachOtherWhileThereArePhotographs)
{
    BeginFirstRound();
    const QelPhotoData* first = Packs().PhotoData();
    for (const int id : {1501, 1502, 1503})
        BuyAndLook(id);
    // 73 hours end the round, and 96 more make 169, when the next one is open.
    PassHours(73);
    EXPECT_FALSE(Packs().IsActivityOpen());
    PassHours(96);
    Kit::Frame::RunFor(1.5f); // midnights pass
    EXPECT_TRUE(Packs().IsActivityOpen());
    EXPECT_NE(Packs().PhotoData(), first);
    EXPECT_EQ(Packs().BoughtCount(), 0);
    // The finished round is remembered here, while BoughtCount starts again from 0.
    EXPECT_EQ(Packs().ContPurStorageData().BuyCount, 1);

    for (const int id : {1501, 1502, 1503})
        BuyAndLook(id);
    PassHours(24 * 30);
    EXPECT_FALSE(Packs().IsActivityOpen()) << "he has them all";
    // Taken after the service has answered once, because asking again must not report anything
    // further.
    const auto told = phone->Asked("onTrack").size();
    EXPECT_FALSE(Packs().IsActivityOpen());
    EXPECT_EQ(phone->Asked("onTrack").size(), told);
}

TEST_F(QelContPurServiceTest, ALateAnswerFinishesTheRoundInWhichItWasAskedFor)
{
    BeginFirstRound();
    // Period names the photograph of this round and has to be kept now, since the next round
    // replaces it.
    const int photo = Packs().ContPurStorageData().Period;
    BuyWithALateThird();
    PassHours(Round);
    EXPECT_TRUE(Packs().IsActivityOpen());
    RestartShop();
    EXPECT_TRUE(QelPhotoService::Instance().GetPhotoInfoByType_Id(QelPhotoModules::ActivityGift, photo)->IsCollect());
    EXPECT_EQ(Packs().BoughtCount(), 0);
}

TEST_F(QelContPurServiceTest, ALateAnswerTakesNoPhotographFromTheNextRound)
{
    BeginFirstRound();
    const int photo = Packs().ContPurStorageData().Period;
    BuyWithALateThird();
    BeginRoundFor(photo);
    // The restart delivers the third pack of the earlier round while the same photograph is on
    // show again. It must stay uncollected until this round's own three packs are bought.
    RestartShop();
    const QelPhotoData* shown = Packs().PhotoData();
    EXPECT_FALSE(shown->IsCollect());
    for (const int id : {1501, 1502, 1503}) {
        PassHours(id > 1501 ? 24 : 0);
        BuyAndLook(id);
    }
    EXPECT_TRUE(shown->IsCollect());
}

TEST_F(QelContPurServiceTest, NothingIsSoldOnceALateAnswerHasBroughtTheLastPhotograph)
{
    BeginFirstRound();
    // The first photograph is collected in the usual way, which leaves one for the late answer.
    for (const int id : {1501, 1502, 1503})
        BuyAndLook(id);
    PassHours(Round);
    ASSERT_TRUE(Packs().IsActivityOpen());
    const int last = Packs().ContPurStorageData().Period;
    BuyWithALateThird();
    BeginRoundFor(last);
    // The answer now collects the photograph on show, and with none left the round has to close at
    // once.
    RestartShop();
    EXPECT_FALSE(Packs().IsActivityOpen());
}
