/*
 * Buys at random in all the ways the game offers and keeps a ledger beside it. Each action first
 * records what the button shows, then orders, and adds to the ledger whatever must come sooner or
 * later. In between, the game is killed, restarted, given other tables or moved through time. A
 * page of such actions starts from a known state in BeginPage and ends in Settle, which lets late
 * answers arrive and compares all that is owned with the ledger. Goods that come twice, or not at
 * all, show as a difference there.
 */
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/base/Workers.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Factory/QelInstance.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/AdActivity/Service/QelAdActivityService.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Gift/Service/QelContPurService.h"
#include "game/Modules/UI/Gift/Service/QelDailyGiftService.h"
#include "game/Modules/UI/IndDay/Service/QelIndDayGiftService.h"
#include "game/Modules/UI/Infinite/Service/QelInfiniteGiftService.h"
#include "game/Modules/UI/PastGift/Service/QelPastGiftService.h"
#include "game/Modules/UI/Permit/Service/QelPermitService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/PushGift/Service/QelPushGiftService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "game/Modules/UI/VIPPlus/Service/QelVIPPulsService.h"
#include "game/Modules/UI/WorldCupGift/Service/QelWorldCupGiftService.h"
#include "kit/Frame.h"
#include "kit/Tables.h"
#include "tests/FromEnvironment.h"
#include "tests/framework/FullDisk.h"
#include "tests/game/Modules/UI/Shop/NewerTables.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

#include <functional>
#include <set>

using namespace Lumara;
using Engine::RandomInt;
using F = UIFormId;
using Reply = Qel::PhoneReply;

namespace {

// Nothing of this run reaches the disk any more.
class Killed : public Qel::QelInstance<Killed>
{
    // The disk stays full for as long as the instance lives: creating it is the moment of death,
    // and the restart that drops the services ends it.
    FullDisk mDisk;
};

// Somebody buys whatever there is, while the store, the phone and the studio do what they do at their worst. A ledger
// of its own, which only knows the tables and what is on the buttons, says what must come of that. Videos are missing,
// as there is no screen to show them.
class EveryOrderTest : public PlayedShop
{
protected:
    using Goods = std::map<std::string, int>;

    // The tables are chosen by mNews, so a change to it shows once the shop is started again.
    Kit::Tables& Tables() const override { return NewerTables::After(mNews); }
    void SetUp() override
    {
        PlayedShop::SetUp();
        while (Player().GetLevel() < 40)
            Player().LevelUp();
    }

    // --- The ledger

    static std::string NameOf(const QelPropInfo& prop) { return Engine::Format("prop {0}", prop.PropEnum); }
    static void Add(const QelRewardDataList& rewards, Goods& to)
    {
        for (const QelRewardData& reward : rewards)
            to[NameOf(*reward.PropInfo())] += reward.count;
    }

    // What can be had only once is 1 from then on.
    static Goods Owned()
    {
        // All that can be owned becomes a number under a name, so one comparison of two maps
        // covers everything, including goods that nobody expected to change.
        Goods owned;
        for (const QelPropInfo& prop : GameEntry::DataTable->All<QelPropInfo>())
            owned[NameOf(prop)] = Player().GetProp(PropEnumType(prop.PropEnum));
        // Gold is kept apart from the props, so its entry is written over with the real amount.
        owned["prop 1"] = int(Player().GetGold());
        for (const char* other : {"prop 3", "prop 4", "prop 1000", "prop 2000"}) // the jar, the level, and the families
            owned.erase(other);
        for (const int tier : {1, 2})
            owned[Engine::Format("membership {0}", tier)] = QelVipService::Instance().GetVipData(tier)->ReceiveCount();
        owned["for life"] = QelVipService::Instance().VipType() == VipType_Lefttime;
        owned["with a series"] = QelVIPPulsService::Instance().IsBuyVipPlus();
        // Turned round, as 1 has to stand for a track that was bought, the same value that the
        // purchase writes into the ledger.
        owned["high track"] = !QelPermitService::Instance().IsHavePermit(PermitType::High);
        owned["ultra track"] = !QelPermitService::Instance().IsHavePermit(PermitType::Ultra);
        owned["weekly pass"] = Item(1301).ShopStorageData().ReceiveCount();
        owned["single series"] = QelWorldCupGiftService::Instance().IsBuy();
        for (const int id : {9, 10})
            owned[Engine::Format("series {0}", id)] = QelIndDayGiftService::Instance().IsBuySeriesId(id);
        const std::vector<int>& past = QelPastGiftService::Instance().PastGiftData().PastBuyList;
        // Counts the entries instead of asking whether there is one, so a series that was booked
        // twice shows up as 2.
        for (const int id : {11, 20})
            owned[Engine::Format("series {0}", id)] = int(std::ranges::count(past, id));
        return owned;
    }
    static std::function<void(int, Goods&)> Once(const std::string& what)
    {
        // Sets the entry instead of adding to it: a second payment for the same thing leaves it at
        // 1.
        return [what](int, Goods& goods) { goods[what] = 1; };
    }

    void BeginPage()
    {
        for (const char* key : {"PastGiftKeys", "QelWorldCupGiftKey", "IndDayGiftKeys", "PermitStorageKey",
                                "QelVIPPulsKey", "QelVipKey1", "QelVipKey2", "QelVipKey3"})
            GameEntry::Setting->RemoveSetting(key); // so that all of it can be had again
        // The keys are removed before the restart, because the services read their state anew
        // then.
        RestartShop();
        Own(100'000, 10'000);
        GameEntry::Setting->Save();
        // What he has now is the base of the ledger; each later purchase is added to or taken from
        // it. It must therefore be read after the goods were handed out.
        mExpected = Owned();
        // The end of the pass and the packs of each round stay, as what they describe is not reset
        // with the page.
        mPhotos.clear(), mOrdered.clear(), mStory.clear();
    }
    void Settle()
    {
        // Time and a restart bring the answers that wait for the next start. Then the phone names
        // all that was bought once more, which must deliver what is still missing and nothing a
        // second time.
        PassHours(0.5);
        RestartShop();
        Kit::Frame::RunFor(0.5f);
        phone->TellWhatWasBought();
        Kit::Frame::RunFor(0.5f);
        EXPECT_EQ(Owned(), mExpected) << mStory;
        for (const auto& [kind, id] : mPhotos)
            EXPECT_TRUE(QelPhotoService::Instance().GetPhotoInfoByType_Id(kind, id)->IsCollect()) << id << mStory;
        // The pass is checked against the clock and not kept in the map, since it can run out
        // within a page.
        const bool hasPass = Qel::QelTimeUtils::CurrentTimeMillis() < mPassEnd;
        EXPECT_EQ(QelDailyDareService::Instance().IsBuyPass(), hasPass) << mStory;
    }
    // Each weekly pass is for a week of its own.
    void OnDelivery(const QelShopData& item) override
    {
        // The exchange clears the flag, so one order kills the game once, at the very moment its
        // goods arrive.
        if (std::exchange(mDiesAtDelivery, false))
            Killed::Instance();
        // What is delivered to a dying game isn't saved and has to be delivered again after the
        // restart; counting it here would add a second week for one order.
        if (Killed::HasInstance())
            return;
        // The first pass runs to the end of this week. Another one bought in the same week starts
        // where that one ends and adds seven more days; one bought after a gap starts from the
        // current Monday.
        if (item.InfoId() == 1301)
            mPassEnd = std::max(mPassEnd, DareWeeks::Monday()) + Days::Week;
    }

    // --- What there is to buy

    struct Product
    {
        std::vector<int> ids;
        F form{};                                              // none for luck, and for the price of something else
        bool isAnswered = false;                               // the store says sooner or later whether it was paid
        std::function<void(int id, Goods& goods)> brings = {}; // besides the rewards of its row
    };
    // It does for those that bring what the moment decides, or cost the same as something else: an order that stays
    // open may be taken for another one.
    const std::vector<Product> mProducts = {
        {{101, 102, 103, 201, 202, 203, 204, 205, 206, 212, 213, 214}, F::ShopForm},
        {{301}, F::ShopForm, true},
        {{302, 303, 304, 305, 313, 314}, F::ShopForm},
        {{410, 411, 412, 413, 414, 415}, F::ShopForm},
        {{501, 502, 503, 512, 513}, F::ShopForm},
        {{601, 602, 603}, F::ShopForm},
        {{701, 702, 703, 704}, F::DailyGiftForm, true, [this](int, Goods& goods) { Add(mOnButton, goods); }},
        {{801, 802, 803, 804, 805, 806}, F::GoldGiftForm, true},
        {{901}, F::NoADSForm},
        {{911}, F::PiggyGForm, true, [this](int, Goods& goods) { goods["prop 1"] += mBreakingPays; }},
        {{912}, F::PiggyGForm},
        {{1001, 1002},
         F::VipForm,
         false,
         [](int id, Goods& goods) { ++goods[Engine::Format("membership {0}", id - 1000)]; }},
        {{1003}, F::VipForm, false, Once("for life")},
        {{1011}, F::VIPPulsForm, false, [](int, Goods& goods) { goods["for life"] = goods["with a series"] = 1; }},
        {{1012}, F::VIPPulsForm, false, Once("with a series")},
        {{1101, 1102, 1111, 1112, 1121, 1122}},
        {{1201}, F::PermitForm, false, Once("high track")},
        {{1202}, F::PermitForm, false, Once("ultra track")},
        {{1301}, F::DailyDareForm, true, [](int, Goods& goods) { ++goods["weekly pass"]; }},
        {{1401, 1402, 1403, 1404}},
        {{1501, 1502, 1503},
         F::ContPurForm,
         true,
         [this](int id, Goods&) {
             // A set, so a pack that is paid twice counts once: 1501, 1501 and 1502 are two packs,
             // and the photo comes with the third different one. Rounds are kept apart, because an
             // answer may come after a new one has begun.
             mPacks[mRound].insert(id);
             if (mPacks[mRound].size() == 3)
                 mPhotos.emplace(QelPhotoModules::ActivityGift, mRoundPhoto);
         }},
        {{1601, 1602}, F::AdActivityForm, true, [this](int, Goods& goods) { Add(mOnButton, goods); }},
        {{1701, 1702, 1703, 1704}},
        {{1801}, F::IndDayGiftForm, false, Once("series 9")},
        {{1802}, F::IndDayGiftForm, false, Once("series 10")},
        {{1811}, F::WorldCupGiftForm, false, Once("single series")},
        {{1901, 1902, 1903, 1904, 1905, 1906}, F::ShopForm},
        {{2001, 2002, 2003, 2004, 2005}},
        {{40001}},
    };
    const Product& ProductOf(int id) const
    {
        const auto sells = [id](const Product& product) { return std::ranges::count(product.ids, id) > 0; };
        const auto product = std::ranges::find_if(mProducts, sells);
        // An item that isn't in the list throws, so a new row in the shop's table can't slip by
        // without somebody saying what it brings.
        if (product == mProducts.end())
            throw std::runtime_error(Engine::Format("what does {0} bring, and who sells it?", id));
        return *product;
    }

    void BuyItem()
    {
        const auto& items = Shop().mQelShopDataList;
        QelShopData& item = *items[std::size_t(RandomInt(0, int(items.size())))];
        const Product& product = ProductOf(item.InfoId());
        // Pay stands last because it places the order; whatever rules an item out has to be asked
        // before. The items without a form are left to the other ways of buying.
        if (product.form == F{} || !item.TodayIsBuy() || item.CostType() == ShopCostType::Video ||
            !Pay(item, product.form, product.isAnswered, [&] { Shop().ToPay(&item, product.form); }))
            return;
        // Booked as soon as it is certain that the goods will come, even if the answer is still on
        // its way. Settle is the first to compare.
        Add(item.RewardData(), mExpected);
        // Only game currency is taken off here. Money isn't part of the ledger.
        if (item.CostType() == ShopCostType::Gold || item.CostType() == ShopCostType::GoldOrVideo)
            mExpected["prop 1"] -= int(item.Info().Cost);
        if (item.CostType() == ShopCostType::Diamonds)
            mExpected["prop 2"] -= int(item.Info().Cost);
        if (product.brings)
            product.brings(item.InfoId(), mExpected);
    }

    // What the player sees when he taps.
    void LookAt(const QelShopData& item)
    {
        // All of this is read before the tap, since a prompt answer changes it: the jar is
        // emptied, packs count as claimed and the ladder moves on.
        mOnButton.clear();
        // A fixed sum and two for each coin in the jar: 500 coins bring 1000 on top of the sum.
        mBreakingPays = QelCommonService::Instance().GetIntCommonValue("Piggy_Buy_coins") +
                        2 * Player().GetProp(PropEnumType::PiggyGold);
        QelContPurService& packs = QelContPurService::Instance();
        // Asked for its effect and not for its answer: the start time and the period below must
        // belong to the round that is open at the tap.
        packs.IsActivityOpen();
        mRound = packs.ContPurStorageData().ActivityStartTime;
        mRoundPhoto = packs.ContPurStorageData().Period;
        const QelDailyGiftService& daily = QelDailyGiftService::Instance();
        for (const QelDailyGiftData& pack : QelDailyGiftService::Instance().ListData()) {
            const bool isLeft = !pack.IsClaim() || daily.IsClaimAll();
            // Item 704 brings all the single packs that are left. With one of three claimed it
            // brings the other two; when all are claimed, it brings all three again.
            if (pack.ShopData() == &item || (item.InfoId() == 704 && !pack.IsForAll() && isLeft))
                mOnButton.insert(mOnButton.end(), pack.Reward().begin(), pack.Reward().end());
        }
        QelAdActivityService& ladder = QelAdActivityService::Instance();
        if (item.InfoId() == 1601 || item.InfoId() == 1602) {
            Config().AddRemoteConfigDic("phurchase_price", {Qel::QelGroup::DataType::Int, "", 1 << 30, ""});
            // A ladder with nothing left starts over first, so that there is something on the
            // button.
            if (ladder.RewardsLeft().empty())
                ladder.ResetData();
            mOnButton = ladder.RewardsLeft();
        }
    }

    void BuyPushed()
    {
        const int prices[] = {2001, 2002, 301}; // the last one lies in the shop too
        // The offer arrives as the phone would send it, as remote text with a random id, one of
        // three items and 100 to 800 of the reward. Doubled braces stand for single ones in the
        // format.
        phone->SetRemoteValue("PushGift_Gold",
                              Engine::Format(R"([{{"ActivityId":{0},"ActivityType":2,"ActivityShopId":{1},)"
                                             R"("ActivityDurationTime":24,"reward":[{{"pid":20005,"count":{2}}}]}}])",
                                             RandomInt(1, 99), prices[RandomInt(0, 3)], RandomInt(1, 9) * 100));
        QelPushGiftService::Instance().PushGiftInfoHandle();
        const auto offers = QelPushGiftService::Instance().GetList();
        // The service may turn the offer down, and then there is nothing to buy.
        if (offers.empty())
            return;
        const QelPushGiftDataItem& offer = offers.front();
        QelShopData& item = Item(offer.ActivityShopId);
        if (!Pay(item, F::PushGiftForm, true, [&] { QelPushGiftService::Instance().SendPay(offer); }))
            return;
        // Both parts are due: the rewards in the row of the shop item and those the offer adds.
        Add(item.RewardData(), mExpected);
        Add(offer.ActivityReward, mExpected);
    }

    // The two have the same price: who pays twice for one, as nothing has come, has both.
    void BuyPast()
    {
        // The two ids add up to 31, so 31 less one of them is the other: 31 - 11 = 20.
        const int id = RandomInt(0, 2) ? 11 : 20, other = 31 - id;
        QelPastGiftService& past = QelPastGiftService::Instance();
        const QelPastGiftInfo* pack = past.GetInfo(id);
        const QelShopData& item = *past.Item(*pack);
        if (past.IsBuy(id) || !Pay(item, F::PastGiftForm, true, [&] { past.SendBuy(id); }))
            return;
        Add(item.RewardData(), mExpected);
        // The service may still say that a series isn't bought while the ledger has it at 1, when
        // an earlier order is on its way. The second payment then stands for the other series:
        // with 11 at 1, paying for 11 again sets 20 to 1.
        int& expected = mExpected[Engine::Format("series {0}", id)];
        (expected == 0 ? expected : mExpected[Engine::Format("series {0}", other)]) = 1;
    }

    void TakeStep()
    {
        QelInfiniteGiftService& chain = QelInfiniteGiftService::Instance();
        chain.CheckGiftEndTime();
        if (chain.InfiniteGiftDataList().empty())
            return;
        // A copy, because the chain moves on when the step is received and its rewards and photos
        // are read after that.
        const QelInfiniteGiftData step = chain.InfiniteGiftDataList().front();
        if (step.Kind() == ChainStep::Video)
            Rewards::CreditVideo(); // there is no screen to show it
        chain.SendUnlock();
        // A step without a shop item isn't paid for with money, so its goods are expected at once
        // and no answer has to be awaited.
        if (!chain.ShopData(step)) {
            Note(Engine::Format("step {0}", step.Id()));
            chain.SendReceive(step);
            Add(step.ShowRewardData(), mExpected);
            // The photos belong to a step that is done; while the chain still stands on it, they
            // aren't due yet.
            if (!chain.IsCurrent(step))
                AddPhotos(step);
            return;
        }
        if (!Pay(*chain.ShopData(step), F::InfiniteGiftForm, true, [&] { chain.SendReceive(step); }))
            return;
        Add(step.ShowRewardData(), mExpected);
        AddPhotos(step);
    }
    void AddPhotos(const QelInfiniteGiftData& step)
    {
        for (const QelPhotoData* photo : step.PhotoList())
            mPhotos.emplace(QelPhotoModules::LongTerm, photo->PhotoInfoId());
    }

    // --- How it is paid

    // Whether it is, sooner or later.
    bool Pay(const QelShopData& item, F form, bool isAnswered, const std::function<void()>& tap)
    {
        // One order at a time: while the last one is open, nothing is tapped and nothing goes into
        // the ledger.
        if (GameEntry::Platform->IsPaying())
            return false;
        static const std::pair<const char*, Reply> replies[] = {{"at once", Reply()},
                                                                {"twice", Reply().Twice()},
                                                                {"late", Reply().After(0.5f)},
                                                                {"later", Reply().After(2).Twice()},
                                                                {"in a list", Reply().AsList()},
                                                                {"next time", Reply().AfterRestart()},
                                                                {"to a dying game", Reply()},
                                                                {"refused", Reply().Refused()},
                                                                {"refused twice", Reply().Refused().Twice()},
                                                                {"failed", Reply().Refused(Reply::Status::CALL_FALIED)},
                                                                {"never", Reply().Never()}};
        // The bool counts as 1 and cuts off the end of the list. Of eleven replies an answered
        // product can get the first ten, so "never" has to stay last.
        const auto& [name, reply] = replies[RandomInt(0, int(std::size(replies)) - isAnswered)];
        if (item.CostType() == ShopCostType::Money) {
            // The reply is laid ready before the tap, as the order uses the next one. Purchases
            // for gold or diamonds don't ask the phone at all, and a reply left for them would
            // fall to a later order.
            phone->NextPurchase() = reply;
            mOrdered.insert(item.InfoId());
            // The comparison needs a std::string on one side; two plain pointers would be compared
            // by address.
            mDiesAtDelivery = name == std::string("to a dying game");
        }
        LookAt(item);
        Note(Engine::Format("{0} in {1} {2}", item.InfoId(), Engine::NameOf(form), name));
        tap();
        // If nothing was delivered during the tap, the flag must not stay, or some later order
        // would kill the game.
        mDiesAtDelivery = false;
        // Anything but money is paid on the spot. Money counts if the phone answers at some time
        // and says yes, so late, doubled and postponed answers are all true, and refused or silent
        // ones false.
        return item.CostType() != ShopCostType::Money ||
               (!reply.isSilent && reply.status == Reply::Status::CALL_SUCCESS);
    }

    // For money that was spent on another phone.
    void BuyElsewhere()
    {
        // Static, so that each order gets an id of its own across all pages; a repeated id could
        // pass for an order that was already delivered.
        static int orders = 0;
        // None of these brings anything that LookAt records, as no button is looked at here.
        const int items[] = {205, 305, 501, 602, 901, 1002, 1003, 1012, 1201, 1202, 1301, 1801, 1811};
        const int id = items[RandomInt(0, int(std::size(items)))];
        if (mOrdered.contains(id)) // the store can't say which of the two is paid
            return;
        Note(Engine::Format("{0} elsewhere", id));
        Add(Item(id).RewardData(), mExpected);
        if (const Product& product = ProductOf(id); product.brings)
            product.brings(id, mExpected);
        phone->Tell("PaymentReturnData",
                    Engine::Format(R"({{"mPayId":{0},"mStatus":1,"mOrderId":"ELSEWHERE{1}"}})", id, ++orders));
    }

    void Restore()
    {
        Note("restored");
        // Nothing goes into the ledger: what is restored is his already, so the goods must not
        // grow.
        GameEntry::Platform->RestorePurchases({});
    }

    void Kill()
    {
        Note("killed");
        // Waits for writing that has begun, so the disk holds all that happened so far. From the
        // next line on nothing is added to it, not even by the restart, which is what a sudden end
        // looks like.
        Engine::Workers::Finish();
        Killed::Instance();
        RestartShop();
    }

    // For a while he plays a version of the game that knows other tables, or none of those who sold.
    void PlayNewerTables()
    {
        constexpr Change all[] = {Change::OtherItems, Change::HalfFigures, Change::HigherLevels};
        mNews = all[RandomInt(0, int(std::size(all)))];
        Note(Engine::Format("newer tables {0}", int(mNews)));
        // The first start meets the other tables with the orders that are still open, the second
        // returns to the usual ones. The ledger stays as it is, so neither start may lose or
        // repeat an order.
        RestartShop();
        mNews = Change::None;
        RestartShop();
    }
    void PlayWithoutSellers()
    {
        Note("nobody sells");
        // The backslashes belong to the text that is searched for, as the orders are JSON inside a
        // JSON string. The second rewriting takes off exactly what the first put in front of the
        // name.
        RewriteOrders(R"(soldBy\":\")", R"(soldBy\":\"Nobody)");
        RestartShop();
        RewriteOrders(R"(soldBy\":\"Nobody)", R"(soldBy\":\")");
        RestartShop();
    }

    void DoAnything()
    {
        // The limits add up, so each share is the distance to the one before: 45 in 100 buy in the
        // shop, 10 take a pushed offer, and the last 6 kill the game.
        const int what = RandomInt(0, 100);
        if (what < 45)
            BuyItem();
        else if (what < 55)
            BuyPushed();
        else if (what < 62)
            BuyPast();
        else if (what < 70)
            TakeStep();
        else if (what < 74)
            BuyElsewhere();
        else if (what < 76)
            Restore();
        else if (what < 80)
            Player().SetProp(PropEnumType::PiggyGold, RandomInt(0, 2001));
        else if (what < 88)
            Wait();
        else if (what < 90)
            AlmostMidnight();
        else if (what < 92)
            PlayNewerTables();
        else if (what < 94)
            PlayWithoutSellers();
        else
            Kill();
        // The game may have died during a delivery. It has to start again before the next action,
        // or all that follows would happen without being saved.
        if (Killed::HasInstance())
            RestartShop();
        // None to three frames of 0.1 s, less than a late answer takes, so answers also arrive in
        // the middle of later actions.
        for (int frame = RandomInt(0, 4); frame > 0; --frame)
            Kit::Frame::Run(0.1f);
    }
    void AlmostMidnight()
    {
        Note("midnight");
        const std::int64_t left = Days::Midnight() + Days::Day - Qel::QelTimeUtils::CurrentTimeMillis();
        // Stops 200 ms short of midnight, so that the next steps can fall on either side of it.
        // PassHours wants hours, hence the division.
        PassHours(double(left - 200) / double(Days::Hour));
    }
    void Wait()
    {
        // A short pause stands three times among seven, so about three in seven waits last 36
        // seconds and orders stay close together. The long ones reach past a midnight or several
        // days.
        const double hours[] = {0.01, 0.01, 0.01, 1, 5, 24, 80};
        const double pause = hours[RandomInt(0, int(std::size(hours)))];
        Note(Engine::Format("{0} h", pause));
        PassHours(pause);
        Kit::Frame::RunFor(1.1f); // midnight may have passed
    }
    // Collects the steps of the page in order. The checks print it when they fail, which tells how
    // the state came about.
    void Note(const std::string& what) { mStory += "\n" + what; }

    Change mNews = Change::None;
    bool mDiesAtDelivery = false;

    Goods mExpected;
    std::set<std::pair<QelPhotoModules, int>> mPhotos;
    std::map<std::int64_t, std::set<int>> mPacks; // by round
    std::set<int> mOrdered;                       // on this phone
    std::string mStory;

    // What LookAt saw at the last tap; it holds until the next one, and the entries of mProducts
    // read it when they add their goods.
    QelRewardDataList mOnButton;
    int mBreakingPays = 0, mRoundPhoto = 0;
    std::int64_t mRound = 0, mPassEnd = 0;
};

}

TEST_F(EveryOrderTest, KnowsAllThatIsForSale)
{
    // Goes through the whole shop, so a gap in the list fails here each time and not just when
    // chance picks that item.
    for (const auto& item : Shop().mQelShopDataList)
        EXPECT_NO_THROW(ProductOf(item->InfoId()));
}

// ORDERS=100000 goes on for so many, ORDERS_SEED=17 has other ideas.
TEST_F(EveryOrderTest, BringsWhatWasOnTheButtonOnce)
{
    // 150 orders make ten pages of fifteen. What doesn't fill a page is dropped, so fewer than
    // fifteen play none.
    const int orders = FromEnvironment("ORDERS", 150), seed = FromEnvironment("ORDERS_SEED", 1);
    constexpr int OnPage = 15;
    // Puts the seed into each failure message, so the same run can be had again.
    SCOPED_TRACE(Engine::Format("ORDERS_SEED={0}", seed));
    Engine::SeedRandom(std::uint64_t(seed));
    // Stops after the first page that fails, since the pages behind it would start from a state
    // that is already wrong.
    for (int page = 0; page < orders / OnPage && !HasFailure(); ++page) {
        BeginPage();
        for (int i = 0; i < OnPage; ++i)
            DoAnything();
        Settle();
    }
}
