/*
 * Takes the membership service and the lifetime offer through purchases, restarts and jumps of the
 * clock, and checks who is a member, for how long and with what benefits. Join pays through the
 * shop as a player would, while Report plays the store that tells what is owned already. A restart
 * between buying and checking proves that the result was stored and not merely remembered. The
 * clock moves only when a test or a running frame moves it, so the remaining days can be reckoned
 * exactly.
 */
#include "game/Modules/UI/VIP/Service/QelVipService.h"

#include "engine/base/Files.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Photo/Service/PhotoSaver.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/VIPPlus/Service/QelVIPPulsService.h"
#include "kit/Frame.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

using namespace Lumara;
using Qel::QelTimeUtils;
using P = VipPrivilegeType;
using C = QelVipService::VIPRewardClaimStatus;

namespace {

// The lifetime offer sells the first to those without a lifetime membership and the second to
// those who have one.
constexpr int ForLifeWithPhotos = 1011, PackForMembers = 1012;
constexpr std::int64_t Day = Days::Day;

class QelVipServiceTest : public PlayedShop
{
protected:
    static QelVipService& Club() { return QelVipService::Instance(); }
    static QelVIPPulsService& Offer() { return QelVIPPulsService::Instance(); }
    void Join(int tier)
    {
        Club().ToPay(*Club().GetVipData(tier));
        // The purchase is answered while frames run; without them the membership would be checked
        // too early.
        Kit::Frame::RunFor(0.1f);
    }
    // The store reports what the player owns; bought so many days ago, or without a date.
    void Report(int payId, double daysAgo)
    {
        // A negative number of days stands for a record without a date and is sent as time 0.
        const std::int64_t time = daysAgo < 0 ? 0 : QelTimeUtils::CurrentTimeMillis() - std::int64_t(daysAgo * Day);
        phone->Tell("RecheckReturnData", R"({"mType":2,"mStatus":1,"mPayId":)" + std::to_string(payId) +
                                             R"(,"mPurchaseTime":)" + std::to_string(time) + "}");
    }
    static std::int64_t DaysLeft(int tier)
    {
        // The added second makes up for the moments since the purchase: 7 days less 100 ms would
        // divide down to 6, with it the answer is 7.
        return (Club().GetVipData(tier)->EndTime() - QelTimeUtils::CurrentTimeMillis() + 1000) / Day;
    }
};

}

TEST_F(QelVipServiceTest, LastsToTheEndOfItsLastDay)
{
    EXPECT_FALSE(Club().IsVip());
    EXPECT_FALSE(Club().HasPrivilege(P::VipPrivilegeType_NULL));
    for (const auto& [tier, days] : {std::pair(VipType_7Days, 7), {VipType_30Days, 30}}) {
        Join(tier);
        EXPECT_EQ(Club().VipType(), tier);
        // The end is reckoned from the stored purchase and tried 10 ms before and after. The first
        // membership is over by then, so the second round starts without one.
        const std::int64_t end = Club().GetVipData(tier)->LastBuyTime() + days * Day;
        RestartShop();
        QelTimeUtils::SetNetTimeMillis(end - 10);
        EXPECT_TRUE(Club().IsVip()) << days;
        QelTimeUtils::SetNetTimeMillis(end + 10);
        EXPECT_FALSE(Club().IsVip()) << days;
    }
    Join(VipType_Lefttime);
    PassHours(24 * 365 * 20);
    EXPECT_EQ(Club().VipType(), VipType_Lefttime);
}

// Nobody may be sold for life what he has for life.
TEST_F(QelVipServiceTest, OfTwoThatOpenTheSameTheLongerOneCounts)
{
    Join(VipType_30Days);
    // The shorter one is bought last, so this would fail if the latest purchase simply took over.
    Join(VipType_7Days);
    EXPECT_EQ(Club().VipType(), VipType_30Days);
    Join(VipType_Lefttime);
    EXPECT_EQ(Club().VipType(), VipType_Lefttime);
    EXPECT_EQ(Offer().Item()->InfoId(), PackForMembers);
}

TEST_F(QelVipServiceTest, WhatTheClubPromisesIsKeptWhereItMatters)
{
    QelGameService& game = QelGameService::Instance();
    const QelElementDevelopData& family = *QelElementDevelopService::Instance().SeriesDataList().front();
    const auto revives = [&] {
        // The count belongs to a level, so a new one has to be started after joining to see the
        // difference.
        game.StartGame(QelPhotoService::Instance().GetGuidePhoto());
        return game.CurrentReviveCount();
    };
    const auto timesGold = [&] {
        game.StartGame(QelPhotoService::Instance().GetGuidePhoto());
        game.SetGameStatus(GameEnumStatus::GamePlaying);
        // The power is filled up before the win is declared. What remains is the gold divided by
        // the plain reward: 1 for everybody, 2 for members.
        game.SetCurrentPower(game.LevelPower());
        game.ChangeGameStatus(GameEnumStatus::GameWin, GameRestartType::None);
        return game.GameSuccessData.Gold / game.GameSuccessData.GameRewards.front().count;
    };
    // These have to be read before anybody joins, as the later checks compare with them.
    const int combo = game.MaxCombNum();
    const float price = family.GetVipCost(100);
    EXPECT_EQ(revives(), 0);
    EXPECT_FALSE(PhotoSaver::IsPictureFree());
    EXPECT_EQ(timesGold(), 1);

    Join(VipType_30Days);
    EXPECT_GT(game.MaxCombNum(), combo);
    EXPECT_LT(family.GetVipCost(100), price);
    EXPECT_EQ(revives(), 1);
    EXPECT_TRUE(PhotoSaver::IsPictureFree());
    EXPECT_EQ(timesGold(), 2);
    phone->hasVideos = false;
    // What was heard so far is thrown away, since the text below is compared as a whole. With no
    // videos to be had, the item can only come through the privilege named in the call.
    Heard();
    Shop().ToPay(&Item(102), UIFormId::ShopForm, ButtonType::ButtonType_Normal, {}, P::VipPrivilegeType_Chests_ADFree);
    EXPECT_EQ(Heard(), "told 102 ") << "no video was needed";
}

TEST_F(QelVipServiceTest, ThePackageComesOnceADay)
{
    EXPECT_EQ(Club().IsVipRewardClaimed(), C::VIPRewardClaimStatus_NULL);
    EXPECT_FALSE(Club().GetVipRewards());
    Join(VipType_30Days);
    // Counting starts from nothing after joining, so the four days must show 3, 6, 9 and 12
    // diamonds. The refused second call of a day may add none.
    Own(0, 0);
    for (int day = 1; day <= 4; ++day) {
        EXPECT_TRUE(Club().GetVipRewards()) << day;
        EXPECT_FALSE(Club().GetVipRewards()) << day;
        EXPECT_EQ(Player().GetProp(PropEnumType::Diamond), 3 * day);
        PassHours(24);
        if (day == 2)
            RestartShop(); // on the other days the game was left open
    }
}

// The store may answer so late that somebody has bought it again by then.
TEST_F(QelVipServiceTest, WhoeverPaysTwiceHasItTwiceAsLong)
{
    Join(VipType_7Days);
    PassHours(24);
    Join(VipType_7Days);
    // One of the first 7 days is used up; the 6 that are left and the 7 new ones make 13.
    EXPECT_EQ(DaysLeft(VipType_7Days), 13);
    RestartShop();
    Join(VipType_7Days);
    EXPECT_EQ(DaysLeft(VipType_7Days), 20);
    // 21 days are more than the 20 that were left, so the next purchase counts from its own day.
    PassHours(24 * 21);
    Join(VipType_7Days);
    EXPECT_EQ(DaysLeft(VipType_7Days), 7) << "nothing is left of those before";
}

TEST_F(QelVipServiceTest, TheStoreKnowsBest)
{
    // 65 days are two full months of 30 and 5 days of the third, which leaves 25.
    Report(1002, 65);
    EXPECT_EQ(DaysLeft(VipType_30Days), 25) << "its third month has begun";
    // Renewed while the game was away, and reported before anybody asked for memberships.
    Join(VipType_7Days);
    PassHours(24 * 10);
    Restart();
    // The 7 days bought before the restart ended 3 days ago. A purchase made 10 days ago that the
    // store still reports must have been renewed, and 3 days into its second week 4 are left.
    Report(1001, 10);
    Shop().OnInitData();
    EXPECT_EQ(DaysLeft(VipType_7Days), 4);

    Report(1003, -1);
    EXPECT_EQ(Club().VipType(), VipType_Lefttime) << "a record without a date";
}

TEST_F(QelVipServiceTest, ADamagedRecordIsNoMembership)
{
    for (const char* text : {"", "12", "x#1#2", "1#2", "99999999999999999999#0#0"}) {
        // The text is written before the restart, which makes the service read it. Some have too
        // few parts, one begins with a letter, and the twenty nines are more than 64 bits can
        // hold.
        Qel::QelGameEntryBase::Setting->SetString("QelVipKey1", text);
        RestartShop();
        EXPECT_FALSE(Club().IsVip()) << text;
    }
}

TEST_F(QelVipServiceTest, TheClubSaysHowManyPhotographsAreFree)
{
    const std::string most = QelCommonService::Instance().GetCommonValue("DownVideo_Vip_Limit").ToText();
    const std::filesystem::path texts =
        std::filesystem::path(PROJECT_FOLDER) / "Assets/GameMain/CResources/Localization";
    for (const auto& language : std::filesystem::directory_iterator(texts)) {
        std::string line = Engine::Files::Read(language.path() / "Dictionaries/Default.json");
        // Cuts out the line that begins with the key, so the number has to stand in that very
        // text. A dictionary without the key fails too, as substr throws for a position past the
        // end.
        line = line.substr(line.find("VIP_Privilege_Save"));
        line = line.substr(0, line.find('\n'));
        EXPECT_NE(line.find(most), std::string::npos) << line;
    }
}

// --- Membership for life with photographs

TEST_F(QelVipServiceTest, TheLifetimeOfferIsGrantedOnceAndOutlivesThePhone)
{
    // The answer comes after the restart below, and it comes twice. One receipt and one reward
    // form show that the second answer granted nothing more.
    phone->NextPurchase().After(5).Twice();
    Buy(ForLifeWithPhotos);
    EXPECT_FALSE(Offer().IsBuyVipPlus());
    RestartShop();
    Kit::Frame::RunFor(6);
    EXPECT_TRUE(Offer().IsBuyVipPlus());
    EXPECT_EQ(Club().VipType(), VipType_Lefttime);
    EXPECT_EQ(Club().GetVipData(VipType_Lefttime)->ReceiveCount(), 1);
    EXPECT_EQ(std::ranges::count(forms, UIFormId::CommonRewardPhotoForm), 1);

    Qel::QelGameEntryBase::Setting->RemoveAllSettings(); // a new phone
    RestartShop();
    EXPECT_FALSE(Club().IsVip());
    Report(ForLifeWithPhotos, 100);
    Offer().ReCheckPay();
    EXPECT_TRUE(Offer().IsBuyVipPlus());
    EXPECT_EQ(Club().VipType(), VipType_Lefttime);
}

TEST_F(QelVipServiceTest, TheLifetimeOfferBeginsAnewWhenItIsOver)
{
    Offer().CheckUnlock();
    EXPECT_FALSE(Offer().IsOffered()) << "too early";
    while (Player().GetLevel() < 40)
        Player().LevelUp();
    // Nobody calls CheckUnlock between the last level and this line, so reaching the level must
    // have started the offer.
    const std::int64_t end = Offer().EndTimes();
    EXPECT_NEAR(double(end - QelTimeUtils::CurrentTimeMillis()), 48.0 * 3'600'000, 1000);
    PassHours(47);
    Offer().CheckUnlock();
    EXPECT_EQ(Offer().EndTimes(), end);
    // 47 and 2 hours are 49, one more than the offer lasts, so the next check has to set a later
    // end.
    PassHours(2);
    Offer().CheckUnlock();
    EXPECT_GT(Offer().EndTimes(), end);
}
