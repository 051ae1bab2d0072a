/*
 * Checks that a player keeps what he paid for when the designers' tables change between order and
 * payment, or after it. A test starts a fresh game with BeginAnew under the unchanged tables, buys
 * something, sets mNews and calls RestartShop, so that the shop goes on with the tables of that
 * change. The first test plays each item with and without news and compares the stored settings
 * key by key. The others ask a service whether a form is open, a photo collected or the membership
 * still lasting.
 */
#include "tests/game/Modules/UI/Shop/NewerTables.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"
#include "engine/base/Workers.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Definition/QelConstant.h"
#include "game/Model/DataTable/QelElementDevelopSeriesInfo.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Gift/Service/QelContPurService.h"
#include "game/Modules/UI/Infinite/Service/QelInfiniteGiftService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/PushGift/Service/QelPushGiftService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "kit/Frame.h"
#include "kit/Tables.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

#include <regex>

using namespace Lumara;
using Engine::Files;

namespace {

// Everything that can be bought for money is ordered, and paid for only after newer tables have come.
class NewerTablesTest : public PlayedShop
{
protected:
    using Belongings = std::map<std::string, std::string>; // all that is stored about the player

    Kit::Tables& Tables() const override { return NewerTables::After(mNews); }

    static std::vector<int> ItemsForMoney()
    {
        std::vector<int> ids;
        for (const auto& item : Shop().mQelShopDataList) {
            if (item->CostType() == ShopCostType::Money)
                ids.push_back(item->InfoId());
        }
        return ids;
    }

    // Calls TearDown and SetUp by hand, so one test can play many games in a row. mNews goes back
    // to None in between, or the new game would begin with the tables of the last one.
    void BeginAnew()
    {
        TearDown();
        mNews = Change::None;
        SetUp();
        // The same seed for each game; otherwise chance alone could make two runs differ that are
        // compared with each other.
        Engine::SeedRandom(1);
        Config().AddCustomData(Qel::QelConstant::Config::IsGM, true);
        Player().AddLevelUp(39);
        Config().AddCustomData(Qel::QelConstant::Config::IsGM, false);
        for (const Feature& feature : Features::All()) { // whatever offers there are begin now, and not after the news
            for (int look = 0; feature.isDue && look < 2; ++look)
                feature.isDue();
        }
    }
    // The order is placed under the unchanged tables and paid for after the restart, under those
    // of the change. With Change::None the same steps give the yardstick for the other runs.
    Belongings WhatComesOf(int item, Change change)
    {
        BeginAnew();
        Order(item);
        if (QelElementDevelopData* family = Item(item).CreatOtherRewardData())
            QelElementDevelopService::Instance().SendGainGameIcon(family->Info->Id()); // he wins it meanwhile
        mNews = change;
        RestartShop();
        Kit::Frame::RunFor(1);
        return Stored();
    }
    void Order(int id)
    {
        QelShopData& item = Item(id);
        // Such an item promises nothing by itself, so a push gift is set up that sells 500 of prop
        // 20005 for it. The doubled braces come out of Format as single ones.
        if (item.RewardData().empty() && QelReissueRegister::SellerOf(id) == "") { // the price of an offer
            phone->SetRemoteValue(
                "PushGift_Gold",
                Engine::Format(
                    R"([{{"ActivityId":1,"ActivityType":2,"ActivityShopId":{0},)"
                    R"("ActivityDurationTime":24,"ActivitCondtion":"QelCond.User_Pay == 0","reward":[{{"pid":20005,"count":500}}]}}])",
                    id));
            QelPushGiftService::Instance().PushGiftInfoHandle();
        }
        const std::string seller = QelReissueRegister::SellerOf(id);
        for (const int other : ItemsForMoney()) {
            // Without the check for an empty seller, all items that have none would count as one
            // seller's and be bought too.
            if (other != id && seller != "" && QelReissueRegister::SellerOf(other) == seller)
                Buy(other); // this one may complete them
        }
        // Set only after the purchases above, because it applies to the next one and would be
        // spent on another item.
        phone->NextPurchase().AfterRestart();
        Buy(id);
    }
    static Belongings Stored()
    {
        // Saving and waiting for the workers comes first, or the folder might still lack the
        // latest file.
        Qel::QelGameEntryBase::Setting->Save();
        Engine::Workers::Finish();
        std::filesystem::path newest;
        for (const auto& file : std::filesystem::directory_iterator(Engine::Folders::Persistent())) {
            const bool isSettings = file.path().stem() == "settings";
            // The extension is compared as a number, so settings.10 beats settings.9. The test for
            // an empty path has to come first, as substr(1) throws on an empty extension.
            if (isSettings && (newest.empty() || std::stoi(file.path().extension().string().substr(1)) >
                                                     std::stoi(newest.extension().string().substr(1))))
                newest = file.path();
        }
        // How often an item was bought is gone with it, and what is offered next may differ.
        static const std::regex ofItems("ShopStorageKey|KeptTime|QelPurchasesKey|QelPayDataListKey|"
                                        "DiscountStorageKey|BeginnerStorageKey");
        Belongings stored;
        for (const std::string& line : Engine::Split(Files::Read(newest), '\n')) {
            const std::vector<std::string> words = Engine::Split(line, ' '); // kind, two lengths, key, value, check sum
            // The value may contain spaces, so all that lies between the key and the last word is
            // joined again: of eight words, those at 4, 5 and 6.
            if (words.size() > 5 && !std::regex_search(words[3], ofItems))
                stored[words[3]] = Engine::Join({words.begin() + 4, words.end() - 1}, " ");
        }
        return stored;
    }

    Change mNews = Change::None;
};

}

TEST_F(NewerTablesTest, WhoeverHasPaidGetsWhatWasOnTheButton)
{
    // The numbers are collected once, before the first game begins anew, so they stay those of the
    // unchanged tables although the shop restarts inside the loop.
    for (const int item : ItemsForMoney()) {
        const Belongings expected = WhatComesOf(item, Change::None);
        for (const Change change : {Change::OtherNumbers, Change::OtherItems, Change::HalfFigures}) {
            const Belongings stored = WhatComesOf(item, change);
            // Only keys from the run without news are checked. One that is missing in the other
            // run reads as "nothing" and fails, while an additional one goes unnoticed.
            for (const auto& [key, value] : expected) {
                const auto place = stored.find(key);
                EXPECT_EQ(place == stored.end() ? "nothing" : place->second, value)
                    << item << " " << int(change) << " " << key;
            }
        }
    }
}

TEST_F(NewerTablesTest, WhatGoesOnAfterThePaymentStaysOpen)
{
    // In which form something goes on that was paid for; in none where it comes at once.
    const std::map<std::string, UIFormId> places = {{"AdActivity", {}},
                                                    {"BeginnerGift", {}},
                                                    {"ContPur", UIFormId::ContPurForm},
                                                    {"DailyDare", UIFormId::DailyDareForm},
                                                    {"DailyGift", {}},
                                                    {"IndDay", {}},
                                                    {"InfiniteGift", UIFormId::InfiniteGiftForm},
                                                    {"Ledger", {}}, // of another test
                                                    {"NoAds", {}},
                                                    {"PastGift", {}},
                                                    {"Permit", UIFormId::PermitForm},
                                                    {"PiggyG", {}},
                                                    {"tickets", UIFormId::RankingForm},
                                                    {"VIP", {}}, // whose page is always open
                                                    {"VIPPlus", {}},
                                                    {"WorldCupGift", {}}};
    std::map<std::string, int> items; // one of each seller
    for (const int item : ItemsForMoney())
        items.emplace(QelReissueRegister::SellerOf(item), item);
    items.erase("");
    items["tickets"] = 1904; // buy gifts
    for (const auto& [seller, item] : items) {
        const auto place = places.find(seller);
        // A seller that is not in places ends the test here, so whoever adds one has to decide
        // which form belongs to it.
        ASSERT_NE(place, places.end()) << "where goes on what " << seller << " sells?";
        if (place->second == UIFormId())
            continue;
        BeginAnew();
        QelInfiniteGiftService& chain = QelInfiniteGiftService::Instance();
        chain.SendReceive(QelInfiniteGiftData(chain.InfiniteGiftDataList().front())); // is free, the next one for sale
        Buy(item);
        mNews = Change::HigherLevels;
        RestartShop();
        EXPECT_TRUE(QelCommonUnlockService::Instance().CheckFunctionUnLock(place->second)) << seller;
    }
}

TEST_F(NewerTablesTest, WhatIsNotSoldAnyMoreNeedNotBeBought)
{
    for (const int boughtBefore : {0, 1, 2}) {
        BeginAnew();
        // Noted before the first purchase, so that a later change of Period can't turn the check
        // to another photo.
        const int photo = QelContPurService::Instance().ContPurStorageData().Period;
        for (const int day : {1, 2, 3}) {
            // With boughtBefore 0 the news comes before the first purchase, with 1 between the
            // packs, and with 2 only on day 3, when two days of buying are over. A day without a
            // pack is passed over.
            if (day == boughtBefore + 1) {
                mNews = Change::TwoDays;
                RestartShop();
            }
            if (QelShopData* pack = QelContPurService::Instance().Pack(day))
                Buy(pack->InfoId());
        }
        EXPECT_TRUE(
            QelPhotoService::Instance().GetPhotoInfoByType_Id(QelPhotoModules::ActivityGift, photo)->IsCollect())
            << boughtBefore;
    }
}

TEST_F(NewerTablesTest, ForEverIsForEver)
{
    for (const int item : {1003, 1011}) { // alone, and with photographs
        for (const bool isPaidLater : {false, true}) {
            BeginAnew();
            // In this case the order is older than the news, but the payment arrives when the
            // tables already say 365 instead of -1.
            if (isPaidLater)
                phone->NextPurchase().AfterRestart();
            Buy(item);
            mNews = Change::AYear;
            RestartShop();
            // 400 days are more than the 365 of the newer tables, so a membership measured by
            // those would have run out by now.
            PassHours(400 * 24);
            EXPECT_EQ(QelVipService::Instance().VipType(), VipType_Lefttime) << item << " " << isPaidLater;
        }
    }
}

// One game kept no end, the next one an end before the beginning.
TEST_F(NewerTablesTest, ForEverIsForEverAlsoInTheRecordsOfOlderGames)
{
    for (const bool hasEnd : {false, true}) {
        for (const Change first : {Change::None, Change::AYear}) {
            BeginAnew();
            const std::int64_t now = Qel::QelTimeUtils::CurrentTimeMillis(), end = now - Days::Day;
            Qel::QelSettingHelper& settings = *Qel::QelGameEntryBase::Setting;
            // Put in place before RestartShop, so that the restarted game finds a record in the
            // old form.
            settings.SetString("QelVipKey3", Engine::Format("{0}#0#1", now));
            if (hasEnd)
                settings.SetString("QelVipPaidKey3", Engine::Format(R"({{"Moment":{0},"Date":{0},"Guessed":0}})", end));
            // With None first, the old record meets the unchanged tables before the news comes;
            // with AYear first, it meets the newer ones at once. The second restart goes on from
            // whatever the first one left behind.
            for (const Change news : {first, Change::AYear}) {
                mNews = news;
                RestartShop();
                EXPECT_EQ(QelVipService::Instance().VipType(), VipType_Lefttime) << hasEnd << int(first);
            }
            PassHours(400 * 24);
            EXPECT_EQ(QelVipService::Instance().VipType(), VipType_Lefttime) << hasEnd << int(first);
        }
    }
}
