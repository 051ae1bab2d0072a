#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"
#include "engine/base/Workers.h"
#include "engine/time/Clock.h"
#include "engine/time/PhoneTime.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Modules/UI/CheckIn/Service/QelCheckInService.h"
#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"
#include "game/Modules/UI/Gift/Service/QelContPurService.h"
#include "game/Modules/UI/Permit/Service/QelPermitService.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "game/Modules/UI/SevenDaysTask/Service/QelSevenDaysTaskService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "kit/Frame.h"
#include "tests/FromEnvironment.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"
#include "tests/game/Modules/UI/Shop/ShownOffers.h"

#include <cmath>
#include <map>
#include <regex>

using namespace Lumara;
using Qel::QelTimeUtils;

namespace {

constexpr double Day = 24, Week = 7 * Day, Month = 30 * Day, Year = 365 * Day;
constexpr double EmptyBattery = -1e6; // the date begins in 1970 whenever the phone is switched on

// Somebody whose phone's date is wrong by so many hours, and another time by others. He looks in now and then, when
// everything runs that can.
class WrongDatesTest : public PlayedShop
{
protected:
    struct Visit
    {
        double hours, error;   // since the last one; of the date
        bool wasOff = false;   // the phone, meanwhile
        double otherPhone = 0; // to which he has gone over, and which was on for so long
    };

    void SetUp() override
    {
        Engine::PhoneTime::Simulate([this] { return Phone(); });
        PlayedShop::SetUp();
        QelTimeUtils::CheckNowTime();
    }
    void TearDown() override
    {
        PlayedShop::TearDown();
        Engine::PhoneTime::Simulate(nullptr);
    }

    // --- The phone

    double Hours() const { return mHours + (Engine::Clock::RealTime() - mStart) / 3600; } // that really passed
    static std::int64_t Millis(double hours) { return std::int64_t(hours * double(QelTimeUtils::HourMillis)); }
    std::int64_t TrueDate() const { return Noon + Millis(Hours()); }
    Engine::PhoneTime Phone() const
    {
        const std::int64_t uptime = Millis(Hours() - mSwitchedOn);
        return {mError == EmptyBattery ? uptime : TrueDate() + Millis(mError), uptime, std::to_string(mBoots)};
    }
    void WhileClosed() override
    {
        Engine::Workers::Finish();
        if (std::exchange(mIsNew, false))
            std::filesystem::remove_all(Engine::Folders::Persistent());
        mHours += mNext.hours;
        mError = mNext.error;
        if (mNext.wasOff || mNext.otherPhone > 0) {
            ++mBoots;
            mSwitchedOn = Hours() - std::max(mNext.otherPhone, std::min(mNext.hours / 2, 0.5));
        }
    }
    void Glance(const Visit& visit)
    {
        mNext = visit;
        Restart();
    }
    void Look(const Visit& visit)
    {
        mNext = visit;
        RestartShop();
        QelRankingService::Instance().StartActivity();
        Kit::Frame::RunFor(0.1f);
    }
    // While the game runs, which goes on saving.
    void SetDate(double error)
    {
        mError = error;
        Player().AddProp(PropEnumType::Gold, 1, "");
    }
    // On a Monday at noon with a new phone, on which the date may be wrong from the first.
    void Begin(double error)
    {
        mIsNew = true;
        Look({Week + Day - std::fmod(Hours(), Week), error});
        while (Player().GetLevel() < 40)
            Player().LevelUp();
        AllThatRuns(); // begins now
    }

    // --- What runs

    void Join() { BuyAndWait(1002); }
    void BuyAndWait(int id) { BuyAndWait(id, TrueDate()); }
    void BuyAndWait(int id, std::int64_t date) // by the store
    {
        Order(id);
        Answer(id, date);
    }
    void Order(int id)
    {
        phone->NextPurchase().Never();
        Buy(id);
    }
    void Answer(int id, std::int64_t date)
    {
        phone->Tell("PaymentReturnData",
                    Engine::Format(R"({{"mPayId":{0},"mStatus":1,"mPurchaseTime":{1},"mOrderId":"STORE{2}"}})", id,
                                   date, ++mOrders));
        Kit::Frame::RunFor(0.1f);
    }
    static const QelVipData& Membership() { return *QelVipService::Instance().GetVipData(VipType_30Days); }
    static double HoursLeft(std::int64_t end)
    {
        return double(end - QelTimeUtils::CurrentTimeMillis()) / double(QelTimeUtils::HourMillis);
    }
    struct Running
    {
        std::int64_t which = 0;
        double left = 0;
    };
    static std::map<std::string, Running> AllThatRuns()
    {
        std::map<std::string, Running> all;
        const auto add = [&all](const char* name, std::int64_t which, std::int64_t end) {
            all[name] = HoursLeft(end) > 0 ? Running{which, HoursLeft(end)} : Running();
        };
        for (const ShownOffer& offer : ShownOffer::All()) {
            const std::int64_t end = offer.end();
            add(offer.name, end, end);
        }
        add("membership", Membership().LastBuyTime(), Membership().EndTime());
        const std::int64_t week = QelSevenDaysTaskService::Instance().EndTime();
        add("weekly tasks", week, week);
        QelRankingService::Instance().SendAcEndReward();
        const std::int64_t ranking = QelRankingService::Instance().RankingStorageData().EndTime;
        add("ranking", ranking, ranking);
        return all;
    }

    // --- What comes once a day. Answers what he got, greedy as he is.

    std::string Grab()
    {
        std::string got;
        QelCheckInService& checkIn = QelCheckInService::Instance();
        for (; checkIn.HasReward(); checkIn.Receive())
            got += " check-in";
        while (QelVipService::Instance().GetVipRewards())
            got += " package";
        for (const auto& [name, id] : {std::pair(" gold", 101), {" wheel", 1101}}) {
            for (; Item(id).TodayIsBuy(); Item(id).AddReceiveCount())
                got += name;
        }
        return std::string(Engine::Trim(got));
    }
    static constexpr const char* AllOfADay = "check-in package gold wheel";

private:
    double mStart = Engine::Clock::RealTime(), mHours = 0, mError = 0, mSwitchedOn = -5;
    int mBoots = 0, mOrders = 0;
    bool mIsNew = false;
    Visit mNext{};
};

// The same with a ledger of what he is still due, for somebody whose phone's date is hardly ever right.
class WrongDatesLedgerTest : public WrongDatesTest
{
protected:
    static constexpr double Glimpse = 0.01;

    static double DrawError()
    {
        constexpr double errors[] = {0, 0, 0, 1, -1, 5, -5, Day, -Day, Month, -Month, Year, -Year, EmptyBattery};
        return errors[Engine::RandomInt(0, int(std::size(errors)))];
    }
    Visit Draw()
    {
        const double hours = 0.5 + Engine::RandomInt(0, 300) / 10.0;
        const int what = Engine::RandomInt(0, 20);
        if (mLast.error == EmptyBattery && what < 10)
            return {hours, 0, what < 5};
        if (what == 0)
            return {hours, EmptyBattery, true};
        return {hours, what < 6 ? DrawError() : mLast.error, what > 14};
    }
    void ComeBack()
    {
        const Visit visit = Draw();
        const bool isOther =
            std::exchange(mIsOther, false) || visit.error != mLast.error || visit.error == EmptyBattery;
        mLast = visit;
        mStory +=
            Engine::Format("\n{0} h, wrong by {1} h{2}", visit.hours, visit.error, visit.wasOff ? ", was off" : "");
        // It isn't always known for how long a phone was off; and after another date the clock may go slowly for a day.
        for (auto& [name, due] : mDue)
            due.more += (isOther ? 3 * Day : 0) + (visit.wasOff ? visit.hours : 0);
        if (isOther && visit.wasOff)
            mTaken.clear();
        Look(visit);
        if (!Membership().IsValidity())
            Join();
        CheckRunning();
        CheckTaken(Grab());
        if (Engine::RandomInt(0, 10) == 0)
            ChangeDate();
    }
    // Joins while the date is wrong by so much, and again whenever another one makes the club seem over. Answers how
    // long he was a member for nothing: at most as long as the phone was off, and while the clock went slowly.
    double BeAMember(double error)
    {
        Look({1, error});
        Join();
        double end = Hours() + Month, wasOff = 0;
        while ((Membership().IsValidity() || Hours() < end) && !HasFailure()) {
            if (Hours() > end - Week)
                error = 0;
            else if (Engine::RandomInt(0, 5) == 0)
                error = DrawError();
            const Visit visit{0.5 + Engine::RandomInt(0, 300) / 10.0, error, Engine::RandomInt(0, 4) == 0,
                              Engine::RandomInt(0, 8) == 0 ? Engine::RandomInt(1, 20) * Day : 0};
            Glance(visit);
            wasOff += visit.wasOff || visit.otherPhone > 0 ? visit.hours : 0;
            const double due = end - Hours(), left = HoursLeft(Membership().EndTime());
            EXPECT_TRUE(error != 0 || left > due - Glimpse) << left << " hours instead of " << due;
            EXPECT_GT(due, -wasOff - Week) << "it never ends";
            if (left < 0 && due > 0) {
                Look({0, error});
                Join();
                end += Month;
            }
        }
        return Hours() - end;
    }

private:
    struct Due
    {
        std::int64_t which = 0;
        double end = 0, more = 0; // than that, at most
        double rest = 0;          // of the one before, at most, which maybe only seemed to be over
    };

    void ChangeDate()
    {
        mLast.error = DrawError();
        mIsOther = true;
        mStory += Engine::Format("\nthen wrong by {0} h", mLast.error);
        SetDate(mLast.error);
        CheckRunning();
        EXPECT_EQ(Grab(), "") << mStory;
    }
    void CheckRunning()
    {
        for (const auto& [name, running] : AllThatRuns()) {
            Due& due = mDue[name];
            const double left = due.end - Hours();
            if (running.which == due.which) {
                EXPECT_GE(running.left, left - Glimpse) << name << mStory;
                EXPECT_LE(running.left, std::max(left, 0.0) + due.more + due.rest + Glimpse) << name << mStory;
                continue;
            }
            EXPECT_LE(left, Glimpse) << name << " was over too early" << mStory;
            if (running.which != 0)
                due = {running.which, Hours() + running.left, Day, name == "membership" ? due.more : 0};
        }
    }
    // Between one and the next but one lies a whole day, and nobody waits longer than two.
    void CheckTaken(const std::string& got)
    {
        for (const std::string& what : Engine::Split(AllOfADay, ' ')) {
            std::vector<double>& taken = mTaken[what];
            const std::size_t first = got.find(what);
            if (first == std::string::npos) {
                EXPECT_TRUE(taken.empty() || Hours() - taken.back() < 2 * Day) << what << mStory;
                continue;
            }
            EXPECT_EQ(got.find(what, first + 1), std::string::npos) << what << mStory;
            for (std::size_t i = 0; i < taken.size(); ++i)
                EXPECT_GE(Hours() - taken[i], double(taken.size() - i - 1) * Day - Glimpse) << what << mStory;
            taken.push_back(Hours());
        }
    }

    Visit mLast{};
    bool mIsOther = false; // the date, since the last visit began
    std::map<std::string, Due> mDue;
    std::map<std::string, std::vector<double>> mTaken;
    std::string mStory;
};

}

TEST_F(WrongDatesTest, WhatRunsGoesOnAndNothingComesTwice)
{
    const struct
    {
        const char* what;
        double first; // wrong by so much when all began
        std::vector<Visit> visits;
    } cases[] = {
        {"always right", 0, {{1, 0}, {1, 0, true}}},
        {"an hour on, for good", 0, {{1, 1}, {1, 1}, {1, 1, true}}},
        {"five hours ahead, then right", 5, {{1, 5}, {1, 0}, {1, 0, true}}},
        {"a day back for one start", 0, {{1, -Day}, {1, 0}}},
        {"a day on for one start", 0, {{1, Day}, {1, 0}}},
        {"a month on for good", 0, {{1, Month}, {1, Month, true}, {1, Month}}},
        {"a month behind, then right", -Month, {{1, -Month}, {1, 0}, {1, 0, true}}},
        {"a year back, then on", 0, {{1, -Year}, {1, Year}, {1, 0}}},
        {"an empty battery, then right", 0, {{1, EmptyBattery, true}, {1, 0}}},
        {"new with an empty battery", EmptyBattery, {{1, EmptyBattery}, {1, 0}, {1, 0, true}}},
        {"an empty battery, off again, then right", 0, {{1, EmptyBattery, true}, {1, EmptyBattery}, {1, 0, true}}},
    };
    for (const auto& [what, first, visits] : cases) {
        SCOPED_TRACE(what);
        Begin(first);
        Join();
        BuyAndWait(1501);
        BuyAndWait(1201);
        EXPECT_EQ(Grab(), AllOfADay);
        const auto before = AllThatRuns();
        const double since = Hours();
        for (const Visit& visit : visits) {
            Look(visit);
            EXPECT_EQ(Grab(), "");
            for (const auto& [name, running] : AllThatRuns()) {
                const double due = before.at(name).left - (Hours() - since);
                if (due <= 0)
                    continue;
                EXPECT_GE(running.left, due - 0.01) << name;
                EXPECT_LE(running.left, due + Hours() - since) << name;
            }
            EXPECT_EQ(QelContPurService::Instance().BoughtCount(), 1);
            EXPECT_FALSE(QelPermitService::Instance().IsHavePermit(PermitType::High)) << "it is his";
        }
        const double error = visits.back().error;
        Look({Day, error});
        Look({Day, error});
        EXPECT_EQ(Grab(), AllOfADay) << "nobody waits longer than two days";
        Look({Month, error});
        EXPECT_FALSE(QelVipService::Instance().IsVip());
    }
}

// Whether the phone was off for a month or has a wrong date, nobody knows until that is put right.
TEST_F(WrongDatesTest, WhatWasPaidForLastsAsLongAsWasBought)
{
    const struct
    {
        const char* what;
        std::function<void()> happens;
    } cases[] = {
        {"a month ahead, right again while the game is closed",
         [this] {
             Look({1, Month, true});
             EXPECT_FALSE(QelVipService::Instance().IsVip());
             Look({1, 0});
         }},
        {"a month ahead, right again while the phone is off",
         [this] {
             Look({1, Month, true});
             Look({1, 0, true});
         }},
        {"a month ahead, right again while the game runs",
         [this] {
             Look({1, Month, true});
             SetDate(0);
             Look({1, 0});
         }},
        {"six days behind, right again, off for the night",
         [this] {
             Look({1, -6 * Day});
             Look({8, 0, true});
         }},
        {"to another phone and back",
         [this] {
             Look({1, 0, false, 10 * Day});
             Look({1, 0, false, 20 * Day});
         }},
        {"to another phone whose date is a little behind",
         [this] {
             Look({1, -2, false, 10 * Day});
             Look({1, 0});
         }},
        {"bought in an older game",
         [this] {
             const std::int64_t start = Membership().LastBuyTime();
             Qel::QelGameEntryBase::Setting->SetString("QelVipKey2", Engine::Format("{0}#0#1", start));
             Qel::QelGameEntryBase::Setting->RemoveSetting("QelVipPaidKey2");
             Look({1, 0});
             EXPECT_TRUE(QelVipService::Instance().IsVip());
             Look({1, Month, true});
             Look({1, 0});
         }},
    };
    for (const auto& [what, happens] : cases) {
        SCOPED_TRACE(what);
        Begin(0);
        Join();
        BuyAndWait(1301);
        BuyAndWait(1501);
        const double now = Hours(), round = HoursLeft(QelContPurService::Instance().EndTime());
        happens();
        const double passed = Hours() - now;
        EXPECT_GE(HoursLeft(Membership().EndTime()), Month - passed - 0.01);
        EXPECT_LE(HoursLeft(Membership().EndTime()), Month - passed + 1);
        EXPECT_TRUE(QelDailyDareService::Instance().IsBuyPass());
        EXPECT_TRUE(QelContPurService::Instance().IsActivityOpen());
        EXPECT_EQ(QelContPurService::Instance().BoughtCount(), 1);
        EXPECT_GE(HoursLeft(QelContPurService::Instance().EndTime()), round - passed - 0.01);
        for (int night = 0; night < 20; ++night)
            Look({Day, 0, true});
        EXPECT_NEAR(HoursLeft(Membership().EndTime()), Month - (Hours() - now), Day) << "after twenty nights";
        EXPECT_FALSE(QelDailyDareService::Instance().IsBuyPass());
        EXPECT_TRUE(QelContPurService::Instance().IsActivityOpen());
        EXPECT_EQ(QelContPurService::Instance().BoughtCount(), 0);
    }
}

TEST_F(WrongDatesTest, WhoeverPaysWhileTheDateIsBehindHasAllOfIt)
{
    for (const double error : {-0.5, -5., -6 * Day, -Month, -Year, EmptyBattery}) {
        for (const double first : {0., error}) {
            for (const double hours : {0.05, 8.}) {
                SCOPED_TRACE(
                    Engine::Format("wrong by {0} h, at first by {1} h, then off for {2} h", error, first, hours));
                Begin(first);
                Look({1, error, error == EmptyBattery});
                Join();
                BuyAndWait(1301);
                Look({hours, 0, true});
                EXPECT_GE(HoursLeft(Membership().EndTime()), Month - hours - 0.01);
                EXPECT_LE(HoursLeft(Membership().EndTime()), Month + 1);
                EXPECT_TRUE(QelDailyDareService::Instance().IsBuyPass());
            }
        }
    }
}

TEST_F(WrongDatesTest, TheStoreKnowsTheDateWhereThePhonesIsBehind)
{
    Begin(0);
    Look({1, -Month});
    Join();
    const auto calendar = [] { return double(QelTimeUtils::ToCalendar(QelTimeUtils::CurrentTimeMillis())); };
    for (int day = 0; day < 5; ++day) {
        EXPECT_NEAR(calendar(), double(TrueDate()), 1000) << "after " << day << " days";
        Look({Day, -Month});
    }
    Look({1, 0, true});
    EXPECT_NEAR(calendar(), double(TrueDate()), 1000);
    const auto before = AllThatRuns();
    for (const std::int64_t date :
         {std::int64_t(0), Noon - Millis(Year), Noon / 1000, Noon * 1000, Noon * 2, INT64_MIN, INT64_MAX}) {
        BuyAndWait(205, date);
        EXPECT_NEAR(calendar(), double(TrueDate()), 1000) << date;
    }
    Look({1, 0, true});
    for (const auto& [name, running] : AllThatRuns())
        EXPECT_NEAR(running.left, std::max(before.at(name).left - 1, 0.), 0.01) << name;
}

// Nothing of his changes by that, so nobody else saves anything.
TEST_F(WrongDatesTest, TimePassesAlsoForWhoeverOnlyLooksIn)
{
    Begin(0);
    Look({1, EmptyBattery, true});
    const std::int64_t before = QelTimeUtils::CurrentTimeMillis();
    for (int day = 0; day < 5; ++day)
        Glance({Day, 0, true});
    EXPECT_GT(QelTimeUtils::CurrentTimeMillis() - before, 4 * QelTimeUtils::DayMillis);
}

TEST_F(WrongDatesTest, WhoeverJoinsAgainTooEarlyHasTheRestAsWell)
{
    Begin(0);
    Join();
    Look({Day, Month, true});
    EXPECT_FALSE(QelVipService::Instance().IsVip());
    Join();
    EXPECT_NEAR(HoursLeft(Membership().EndTime()), Month, 1) << "as far as anybody can tell";
    Look({1, 0});
    EXPECT_NEAR(HoursLeft(Membership().EndTime()), 2 * Month - Day, 2);
    Look({2 * Month, 0, true});
    EXPECT_FALSE(QelVipService::Instance().IsVip());
}

TEST_F(WrongDatesTest, WhoeverJoinsAgainAndAgainTooEarlyHasTheRestOfEach)
{
    static const std::regex rests(R"("Rests":\[(\{[^}]*\})\],"Rest":\{[^}]*\})");
    Begin(0);
    Join();
    for (const double error : {Month, 3 * Month, 6 * Month}) {
        Look({Day, error, true});
        EXPECT_FALSE(QelVipService::Instance().IsVip());
        Join();
        // As an older game wrote it, which kept only one.
        Qel::QelSettingHelper& settings = *Qel::QelGameEntryBase::Setting;
        const std::string paid = settings.GetString("QelVipPaidKey2");
        EXPECT_EQ(std::regex_search(paid, rests), error == Month);
        settings.SetString("QelVipPaidKey2", std::regex_replace(paid, rests, R"("Rest":$1)"));
    }
    Look({1, 0});
    EXPECT_NEAR(HoursLeft(Membership().EndTime()), 4 * Month - 1.5 * Day, 1.6 * Day) << "not counting while it was off";
    Look({4 * Month + Day, 0});
    EXPECT_FALSE(QelVipService::Instance().IsVip());
}

// In each of these months the phone is off for a while.
TEST_F(WrongDatesTest, WhoeverPutsTheDateBackHasNoOldMonthsOnceMore)
{
    Begin(0);
    for (int month = 0; month < 8; ++month) {
        Join();
        Look({15 * Day, 0, true});
        Look({14 * Day, 0});
    }
    Look({1, -Year});
    EXPECT_LT(HoursLeft(Membership().EndTime()), Month);
}

// On a Monday, and again on the Thursday that a wrong date shows.
TEST_F(WrongDatesTest, WhoeverBuysThePassAgainTooEarlyHasItForTheNextWeekAsWell)
{
    Begin(0);
    BuyAndWait(1301);
    Look({Day, Month, true});
    EXPECT_FALSE(QelDailyDareService::Instance().IsBuyPass());
    BuyAndWait(1301);
    for (int day = 0; day < 9; ++day) {
        Look({day == 0 ? 1 : Day, 0});
        EXPECT_TRUE(QelDailyDareService::Instance().IsBuyPass()) << "after " << day << " days";
    }
    Look({Week, 0});
    EXPECT_FALSE(QelDailyDareService::Instance().IsBuyPass());
}

TEST_F(WrongDatesTest, WhoeverBuysThePassAgainOnceTheDateIsRightHasAllWeeks)
{
    Begin(0);
    BuyAndWait(1301);
    BuyAndWait(1301);
    Look({1, Month, true});
    EXPECT_FALSE(QelDailyDareService::Instance().IsBuyPass());
    SetDate(0);
    BuyAndWait(1301);
    for (int day = 0; day < 20; ++day) {
        Look({day == 0 ? 1 : Day, 0});
        EXPECT_TRUE(QelDailyDareService::Instance().IsBuyPass()) << "after " << day << " days";
    }
}

TEST_F(WrongDatesTest, ThreeDaysThatSeemedOverWhenTheStoreAnsweredComeBack)
{
    QelContPurService& (*days)() = &QelContPurService::Instance;
    Begin(0);
    EXPECT_TRUE(days().IsActivityOpen());
    Order(1501);
    const std::int64_t date = TrueDate();
    Look({1, Month, true});
    EXPECT_TRUE(days().IsActivityOpen());
    Answer(1501, date);
    Look({1, 0});
    EXPECT_TRUE(days().IsActivityOpen());
    EXPECT_EQ(days().BoughtCount(), 1);
}

TEST_F(WrongDatesTest, WhoeverBeginsOtherThreeDaysTooEarlyCanFinishTheFirstOnesAfterwards)
{
    QelContPurService& (*days)() = &QelContPurService::Instance;
    Begin(0);
    BuyAndWait(1501);
    const int first = days().ContPurStorageData().Period;
    Look({Day, Month, true});
    EXPECT_TRUE(days().IsActivityOpen());
    EXPECT_EQ(days().BoughtCount(), 0);
    BuyAndWait(1501);
    const int second = days().ContPurStorageData().Period;
    Look({1, 0});
    EXPECT_EQ(days().ContPurStorageData().Period, second);
    Look({3 * Day, 0});
    EXPECT_TRUE(days().IsActivityOpen());
    EXPECT_EQ(days().ContPurStorageData().Period, first);
    EXPECT_EQ(days().BoughtCount(), 1);
    EXPECT_NEAR(HoursLeft(days().EndTime()), 2 * Day, 2);
    Look({2 * Day, 0});
    EXPECT_TRUE(days().IsActivityOpen());
    EXPECT_EQ(days().BoughtCount(), 0) << "others have begun";
}

TEST_F(WrongDatesTest, OfSeveralThreeDaysThatSeemedOverEachComesBack)
{
    QelContPurService& (*days)() = &QelContPurService::Instance;
    Begin(0);
    std::map<std::int64_t, int> visits; // by the round's beginning
    for (const double error : {Month, 3 * Month, 6 * Month}) {
        EXPECT_TRUE(days().IsActivityOpen());
        BuyAndWait(1501);
        visits[days().ContPurStorageData().ActivityStartTime] = 0;
        Look({Day, error, true});
    }
    for (int visit = 0; visit < 20; ++visit) {
        Look({Day / 2, 0});
        if (days().IsActivityOpen() && days().BoughtCount() == 1)
            ++visits[days().ContPurStorageData().ActivityStartTime];
    }
    EXPECT_EQ(visits.size(), 3u);
    for (const auto& [round, count] : visits)
        EXPECT_GE(count, 3) << round;
}

// He would be in 1970 otherwise, and everything he has would last for decades.
TEST_F(WrongDatesTest, ADamagedClockTakesThePhonesDate)
{
    Begin(0);
    Qel::QelGameEntryBase::Setting->SetString("KeptTime", "{\"Moment\":17");
    QelTimeUtils::GoOn(*Qel::QelGameEntryBase::Setting);
    EXPECT_NEAR(double(QelTimeUtils::CurrentTimeMillis()), double(Phone().Date), 1000);
}

TEST_F(WrongDatesTest, DaysBeginWithThoseOfThePhone)
{
    for (const double error : {5., -5., Day + 1, -Month}) {
        Begin(error);
        for (int day = 0; day < 3; ++day)
            Look({Day, 0});
        const std::int64_t date = Phone().Date, now = QelTimeUtils::CurrentTimeMillis();
        EXPECT_NEAR(std::remainder(double(date - now), double(QelTimeUtils::DayMillis)), 0, 1000) << error;
        EXPECT_NEAR(double(QelTimeUtils::FromCalendar(date) - now), 0, 1000) << "when the store says that it was now";
        SetDate(Month);
        EXPECT_NEAR(double(QelTimeUtils::FromCalendar(Phone().Date) - now), 0, 1000) << "after he has changed it";
    }
}

TEST_F(WrongDatesTest, SummerTimeByHandCostsNobodyADay)
{
    Begin(0);
    Join();
    Look({8, 0});
    Grab();
    for (int evening = 1; evening < 5; ++evening) {
        Look({Day, 1});
        EXPECT_EQ(Grab(), AllOfADay) << evening;
    }
}

// WRONG_DATES=5000 goes on for so many visits, WRONG_DATES_SEED=17 has other dates.
TEST_F(WrongDatesLedgerTest, EverybodyGetsWhatHeIsDueOnce)
{
    const int seed = FromEnvironment("WRONG_DATES_SEED", 1);
    SCOPED_TRACE(Engine::Format("WRONG_DATES_SEED={0}", seed));
    Engine::SeedRandom(std::uint64_t(seed));
    Begin(0);
    for (int visits = FromEnvironment("WRONG_DATES", 200); visits > 0 && !HasFailure(); --visits)
        ComeBack();
}

// Each changes his date again and again. Half of them join while it is right, the others while it is behind, as it may
// have been from the first. MEMBERS=500 follows so many, and prints what was given away.
TEST_F(WrongDatesLedgerTest, NoMemberLosesAnHour)
{
    constexpr double behind[] = {-Day, -6 * Day, -Month, -Year};
    const int first = FromEnvironment("WRONG_DATES_SEED", 1), members = FromEnvironment("MEMBERS", 8);
    double mostGiven = 0;
    for (int seed = first; seed < first + members && !HasFailure(); ++seed) {
        SCOPED_TRACE(Engine::Format("WRONG_DATES_SEED={0}", seed));
        Engine::SeedRandom(std::uint64_t(seed));
        const double error = seed % 2 == 0 ? behind[Engine::RandomInt(0, int(std::size(behind)))] : 0;
        Begin(seed % 4 == 0 ? error : DrawError());
        mostGiven = std::max(mostGiven, BeAMember(error));
    }
    std::printf("at most %.1f days were given away\n", mostGiven / Day);
}
