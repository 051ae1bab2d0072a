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
#include "tests/framework/FullDisk.h"
#include "tests/game/GameTables.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

#include <cstdlib>
#include <set>

using namespace Lumara;
using Engine::RandomInt;
using F = UIFormId;
using Reply = Qel::PhoneReply;

namespace {

// Nothing of this run reaches the disk any more.
class Killed : public Qel::QelInstance<Killed>
{
    FullDisk mDisk;
};

// Somebody buys whatever there is, while the store and the phone do what they do at their worst. A ledger of its own,
// which only knows the tables and what is on the buttons, says what must come of that. Videos are missing, as there is
// no screen to show them.
class EveryOrderTest : public PlayedShop
{
protected:
    using Goods = std::map<std::string, int>;

    Kit::Tables& Tables() const override { return GameTables::OfDesigners(); }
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
        Goods owned;
        for (const QelPropInfo& prop : GameEntry::DataTable->All<QelPropInfo>())
            owned[NameOf(prop)] = Player().GetProp(PropEnumType(prop.PropEnum));
        owned["prop 1"] = int(Player().GetGold());
        for (const char* other : {"prop 3", "prop 4", "prop 1000", "prop 2000"}) // the jar, the level, and the families
            owned.erase(other);
        for (const int tier : {1, 2})
            owned[Engine::Format("membership {0}", tier)] = QelVipService::Instance().GetVipData(tier)->ReceiveCount();
        owned["for life"] = QelVipService::Instance().VipType() == VipType_Lefttime;
        owned["with a series"] = QelVIPPulsService::Instance().IsBuyVipPlus();
        owned["high track"] = !QelPermitService::Instance().IsHavePermit(PermitType::High);
        owned["ultra track"] = !QelPermitService::Instance().IsHavePermit(PermitType::Ultra);
        owned["single series"] = QelWorldCupGiftService::Instance().IsBuy();
        for (const int id : {9, 10})
            owned[Engine::Format("series {0}", id)] = QelIndDayGiftService::Instance().IsBuySeriesId(id);
        const std::vector<int>& past = QelPastGiftService::Instance().PastGiftData().PastBuyList;
        for (const int id : {11, 20})
            owned[Engine::Format("series {0}", id)] = int(std::ranges::count(past, id));
        return owned;
    }
    static void Once(Goods& goods, const std::string& what) { goods[what] = 1; }

    void BeginPage()
    {
        for (const char* key : {"PastGiftKeys", "QelWorldCupGiftKey", "IndDayGiftKeys", "PermitStorageKey",
                                "QelVIPPulsKey", "QelVipKey1", "QelVipKey2", "QelVipKey3"})
            GameEntry::Setting->RemoveSetting(key); // so that all of it can be had again
        RestartShop();
        Own(100'000, 10'000);
        GameEntry::Setting->Save();
        mExpected = Owned();
        mPhotos.clear(), mPending.clear(), mStory.clear();
    }
    void Settle()
    {
        PassHours(0.5);
        RestartShop();
        Kit::Frame::RunFor(0.5f);
        phone->TellWhatWasBought();
        Kit::Frame::RunFor(0.5f);
        EXPECT_EQ(Owned(), mExpected) << mStory;
        for (const auto& [kind, id] : mPhotos)
            EXPECT_TRUE(QelPhotoService::Instance().GetPhotoInfoByType_Id(kind, id)->IsCollect()) << id << mStory;
        EXPECT_EQ(QelDailyDareService::Instance().IsBuyPass(), mPasses.contains(DareWeeks::Monday())) << mStory;
    }

    // --- What there is to buy

    // The form that sells it; its price is its own.
    static F FormOf(int id)
    {
        static const std::map<int, F> firsts = {
            {101, F::ShopForm},        {701, F::DailyGiftForm},     {801, F::GoldGiftForm}, {901, F::NoADSForm},
            {911, F::PiggyGForm},      {1001, F::VipForm},          {1011, F::VIPPulsForm}, {1101, F::ShopForm},
            {1201, F::PermitForm},     {1301, F::DailyDareForm},    {1501, F::ContPurForm}, {1601, F::AdActivityForm},
            {1801, F::IndDayGiftForm}, {1811, F::WorldCupGiftForm}, {1901, F::ShopForm}};
        return std::prev(firsts.upper_bound(id))->second;
    }
    // Wheels are luck, and the others only name prices.
    static bool IsThing(int id)
    {
        return id < 1101 || (id > 1199 && id < 1401) || (id > 1499 && id < 1701) || id > 1800;
    }

    void BuyItem()
    {
        const auto& items = Shop().mQelShopDataList;
        QelShopData& item = *items[std::size_t(RandomInt(0, int(items.size())))];
        const int id = item.InfoId();
        if (!IsThing(id) || id > 2000 || !item.TodayIsBuy() || item.CostType() == ShopCostType::Video)
            return;
        // Where what it brings depends on the moment, or others have the same price, it is paid in any case.
        const bool isSure = (id > 700 && id < 900) || (id > 910 && id < 1000) || (id > 1300 && id < 1800);
        if (Pay(item, FormOf(id), isSure || id == 301, [&] { Shop().ToPay(&item, FormOf(id)); }))
            Expect(item, mExpected);
    }

    void Expect(const QelShopData& item, Goods& goods)
    {
        const int id = item.InfoId();
        Add(item.RewardData(), goods);
        if (item.CostType() == ShopCostType::Gold || item.CostType() == ShopCostType::GoldOrVideo)
            goods["prop 1"] -= int(item.Info().Cost);
        if (item.CostType() == ShopCostType::Diamonds)
            goods["prop 2"] -= int(item.Info().Cost);
        if (id > 700 && id < 705)
            Add(mOnButton, goods);
        if (id == 911)
            goods["prop 1"] += QelCommonService::Instance().GetIntCommonValue("Piggy_Buy_coins") + 2 * mJar;
        if (id == 1001 || id == 1002)
            ++goods[Engine::Format("membership {0}", id - 1000)];
        if (id == 1003 || id == 1011)
            Once(goods, "for life");
        if (id == 1011 || id == 1012)
            Once(goods, "with a series");
        if (id == 1201 || id == 1202)
            Once(goods, id == 1201 ? "high track" : "ultra track");
        if (id == 1301)
            mPasses.insert(mWeek);
        if (id > 1500 && id < 1504 && (mPacks[mRound].insert(id), mPacks[mRound].size() == 3))
            mPhotos.emplace(QelPhotoModules::ActivityGift, mRoundPhoto);
        if (id == 1601 || id == 1602)
            Add(mOnButton, goods);
        if (id == 1801 || id == 1802)
            Once(goods, id == 1801 ? "series 9" : "series 10");
        if (id == 1811)
            Once(goods, "single series");
    }

    // What the player sees when he taps.
    void LookAt(const QelShopData& item)
    {
        mOnButton.clear();
        mJar = Player().GetProp(PropEnumType::PiggyGold);
        mWeek = DareWeeks::Monday();
        QelContPurService& packs = QelContPurService::Instance();
        packs.IsActivityOpen();
        mRound = packs.ContPurStorageData().ActivityStartTime;
        mRoundPhoto = packs.ContPurStorageData().Period;
        const QelDailyGiftService& daily = QelDailyGiftService::Instance();
        for (const QelDailyGiftData& pack : QelDailyGiftService::Instance().ListData()) {
            const bool isLeft = !pack.IsClaim() || daily.IsClaimAll();
            if (pack.ShopData() == &item || (item.InfoId() == 704 && !pack.IsForAll() && isLeft))
                mOnButton.insert(mOnButton.end(), pack.Reward().begin(), pack.Reward().end());
        }
        QelAdActivityService& ladder = QelAdActivityService::Instance();
        if (item.InfoId() == 1601 || item.InfoId() == 1602) {
            Config().AddRemoteConfigDic("phurchase_price", {Qel::QelGroup::DataType::Int, "", 1 << 30, ""});
            if (ladder.RewardsLeft().empty())
                ladder.ResetData();
            mOnButton = ladder.RewardsLeft();
        }
    }

    void BuyPushed()
    {
        const int prices[] = {2001, 2002, 301}; // the last one lies in the shop too
        phone->SetRemoteValue("PushGift_Gold",
                              Engine::Format(R"([{{"ActivityId":{0},"ActivityType":2,"ActivityShopId":{1},)"
                                             R"("ActivityDurationTime":24,"reward":[{{"pid":20005,"count":{2}}}]}}])",
                                             RandomInt(1, 99), prices[RandomInt(0, 3)], RandomInt(1, 9) * 100));
        QelPushGiftService::Instance().PushGiftInfoHandle();
        const auto offers = QelPushGiftService::Instance().GetList();
        if (offers.empty())
            return;
        const QelPushGiftDataItem& offer = offers.front();
        QelShopData& item = Item(offer.ActivityShopId);
        if (!Pay(item, F::PushGiftForm, true, [&] { QelPushGiftService::Instance().SendPay(offer); }))
            return;
        Add(item.RewardData(), mExpected);
        Add(offer.ActivityReward, mExpected);
    }

    // The two have the same price.
    void BuyPast()
    {
        const int id = RandomInt(0, 2) ? 11 : 20;
        QelPastGiftService& past = QelPastGiftService::Instance();
        const QelPastGiftInfo* pack = past.GetInfo(id);
        const std::string name = Engine::Format("series {0}", id);
        const QelShopData& item = *past.Item(*pack);
        if (past.IsBuy(id) || mPending.contains(name) || !Pay(item, F::PastGiftForm, true, [&] { past.SendBuy(id); }))
            return;
        mPending.insert(name);
        Add(item.RewardData(), mExpected);
        Once(mExpected, name);
    }

    void TakeStep()
    {
        QelInfiniteGiftService& chain = QelInfiniteGiftService::Instance();
        chain.CheckGiftEndTime();
        if (chain.InfiniteGiftDataList().empty() || mPending.contains("chain"))
            return;
        const QelInfiniteGiftData step = chain.InfiniteGiftDataList().front();
        if (step.Kind() == ChainStep::Video)
            return;
        chain.SendUnlock();
        if (!chain.ShopData(step)) {
            Note(Engine::Format("step {0}", step.Id()));
            chain.SendReceive(step);
            return Add(step.ShowRewardData(), mExpected);
        }
        if (!Pay(*chain.ShopData(step), F::InfiniteGiftForm, true, [&] { chain.SendReceive(step); }))
            return;
        mPending.insert("chain");
        Add(step.ShowRewardData(), mExpected);
        for (const QelPhotoData* photo : step.PhotoList())
            mPhotos.emplace(QelPhotoModules::LongTerm, photo->PhotoInfoId());
    }

    // --- How it is paid

    // Whether it is, sooner or later.
    bool Pay(const QelShopData& item, F form, bool isSure, const std::function<void()>& tap)
    {
        if (GameEntry::Platform->IsPaying())
            return false;
        static const std::pair<const char*, Reply> replies[] = {{"at once", Reply()},
                                                                {"twice", Reply().Twice()},
                                                                {"late", Reply().After(0.5f)},
                                                                {"later", Reply().After(2).Twice()},
                                                                {"in a list", Reply().AsList()},
                                                                {"next time", Reply().AfterRestart()},
                                                                {"refused", Reply().Refused()},
                                                                {"failed", Reply().Refused(Reply::Status::CALL_FALIED)},
                                                                {"never", Reply().Never()}};
        const auto& [name, reply] = replies[RandomInt(0, int(std::size(replies)) - (isSure ? 3 : 0))];
        if (item.CostType() == ShopCostType::Money)
            phone->NextPurchase() = reply;
        LookAt(item);
        Note(Engine::Format("{0} in {1} {2}", item.InfoId(), Engine::NameOf(form), name));
        tap();
        return item.CostType() != ShopCostType::Money ||
               (!reply.isSilent && reply.status == Reply::Status::CALL_SUCCESS);
    }

    // For money that was spent on another phone.
    void BuyElsewhere()
    {
        static int orders = 0;
        const int items[] = {205, 305, 501};
        const int id = items[RandomInt(0, 3)];
        Note(Engine::Format("{0} elsewhere", id));
        Add(Item(id).RewardData(), mExpected);
        phone->Tell("PaymentReturnData",
                    Engine::Format(R"({{"mPayId":{0},"mStatus":1,"mOrderId":"ELSEWHERE{1}"}})", id, ++orders));
    }

    void Restore()
    {
        Note("restored");
        GameEntry::Platform->RestorePurchases({});
    }

    void Kill()
    {
        Note("killed");
        Engine::Workers::Finish();
        Killed::Instance();
        RestartShop();
    }

    void DoAnything()
    {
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
        else if (what < 92)
            Wait();
        else
            Kill();
        for (int frame = RandomInt(0, 4); frame > 0; --frame)
            Kit::Frame::Run(0.1f);
    }
    void Wait()
    {
        const double hours[] = {0.01, 0.01, 0.01, 1, 5, 24, 80};
        const double pause = hours[RandomInt(0, int(std::size(hours)))];
        Note(Engine::Format("{0} h", pause));
        PassHours(pause);
        Kit::Frame::RunFor(1.1f); // midnight may have passed
    }
    void Note(const std::string& what) { mStory += "\n" + what; }

    Goods mExpected;
    std::set<std::pair<QelPhotoModules, int>> mPhotos;
    std::set<std::int64_t> mPasses;               // weeks
    std::map<std::int64_t, std::set<int>> mPacks; // by round
    std::set<std::string> mPending;               // that he wouldn't buy twice
    std::string mStory;

    QelRewardDataList mOnButton;
    int mJar = 0, mRoundPhoto = 0;
    std::int64_t mWeek = 0, mRound = 0;
};

}

// ORDERS=100000 goes on for so many, ORDERS_SEED=17 has other ideas.
TEST_F(EveryOrderTest, BringsWhatWasOnTheButtonOnce)
{
    const auto number = [](const char* name, int otherwise) {
        const char* text = std::getenv(name);
        return text ? std::atoi(text) : otherwise;
    };
    const int orders = number("ORDERS", 150), seed = number("ORDERS_SEED", 1);
    constexpr int OnPage = 15;
    SCOPED_TRACE(Engine::Format("ORDERS_SEED={0}", seed));
    Engine::SeedRandom(std::uint64_t(seed));
    for (int page = 0; page < orders / OnPage && !HasFailure(); ++page) {
        BeginPage();
        for (int i = 0; i < OnPage; ++i)
            DoAnything();
        Settle();
    }
}
