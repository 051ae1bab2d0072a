/*
 * Plays the daily challenge in the real game and shop, and compares what the purse gained with the
 * reward lists of the days. A test sets the date with ComeOn or LookInOn, plays with Begin and
 * Win, and reads the gain with Won, which empties the purse as well. ComeOn and LookInOn forget
 * the services, so what is expected after them has to come out of the stored record, while PlayOn
 * moves the clock under services that live on.
 */
#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"

#include "game/Model/DataTable/QelDailyDareInfo.h"
#include "game/Model/DataTable/QelMapLevelInfo.h"
#include "game/Model/DataTable/QelPhotoInfoDaily.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/DailyDare/Service/DareDraw.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "kit/Frame.h"
#include "kit/Tables.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

#include <algorithm>
#include <limits>
#include <map>
#include <random>
#include <set>

using namespace Lumara;

namespace {

constexpr int Pass = 1301; // the shop's item
constexpr int Monday = 0, Tuesday = 1, Sunday = 6;

struct Loot
{
    int gold = 0, diamonds = 0;
    bool operator==(const Loot&) const = default;

    Loot operator+(const Loot& other) const { return {gold + other.gold, diamonds + other.diamonds}; }
    friend void PrintTo(const Loot& loot, std::ostream* out)
    {
        *out << loot.gold << " gold, " << loot.diamonds << " diamonds";
    }
};

// Battles are played in the real game, and the pass comes from the real shop.
class QelDailyDareServiceTest : public PlayedShop
{
protected:
    void SetUp() override
    {
        PlayedShop::SetUp();
        ComeOn(Monday);
        // Empties the purse, so that the first Won() of a test leaves out what the player began
        // with.
        Won();
    }
    // At noon, so many days after the first Monday.
    void ComeOn(int day)
    {
        RestartShop();
        LookInOn(day);
    }
    // The same for whoever comes often: only the services begin anew.
    static void LookInOn(int day)
    {
        // Forgotten first, so that Shop() and Dare() below build new services that know only what
        // was stored.
        Qel::QelInstances::ForgetAll();
        // Noon itself lies on a Sunday, hence the one day more: day 0 is the first Monday, day 6
        // its Sunday and day 7 the next Monday.
        Qel::QelTimeUtils::SetNetTimeMillis(Noon + (day + 1) * Days::Day);
        Shop().OnInitData();
        Dare().Init();
        Shop().DeliverLatePurchases();
    }
    // This is the player who leaves the game open. ComeOn stops at noon, so 13 hours more lead to
    // one o'clock of the next day, and from a Sunday into the next week.
    static void PlayOn(double hours)
    {
        PassHours(hours);
        Kit::Frame::RunFor(1.1f);
    }

    static QelDailyDareService& Dare() { return QelDailyDareService::Instance(); }
    static QelGameService& Game() { return QelGameService::Instance(); }
    static void Begin(int weekday)
    {
        ASSERT_TRUE(Game().StartGame(Dare().PhotoOf(weekday)));
        Game().SetGameStatus(GameEnumStatus::GamePlaying);
    }
    // Kept apart from Begin, so that a test can put a purchase, a restart or midnight between the
    // two.
    static void Win() { Game().ChangeGameStatus(GameEnumStatus::GameWin, GameRestartType::None); }
    static void Win(int weekday)
    {
        Begin(weekday);
        Win();
    }

    // Since the last time.
    Loot Won()
    {
        const Loot won{int(Player().GetGold()), Player().GetProp(PropEnumType::Diamond)};
        // A second call right after this one gives Loot(), which is how the tests show that
        // nothing was paid twice.
        Own(0, 0);
        return won;
    }
    static Loot Free(int weekday) { return Sum(Dare().DailyDareData().at(std::size_t(weekday)).FreeRewardData); }
    static Loot High(int weekday) { return Sum(Dare().DailyDareData().at(std::size_t(weekday)).HighRewardData); }

private:
    static Loot Sum(const QelRewardDataList& rewards)
    {
        Loot sum;
        // Whatever isn't pid 20005 is added to the diamonds, so the sum holds for lists of these
        // two kinds only.
        for (const QelRewardData& reward : rewards)
            (reward.pid == 20005 ? sum.gold : sum.diamonds) += reward.count;
        return sum;
    }
};

}

TEST_F(QelDailyDareServiceTest, AWonDayPaysOnceAlsoWhenTheGameEndsRightAfterTheWin)
{
    Win(Monday);
    // The test lets no time pass after the win, so the payment must not depend on frames that
    // would still have run.
    ComeOn(Monday);
    EXPECT_EQ(Won(), Free(Monday));
    // Neither asking for the reward nor winning the same day once more may pay again.
    Dare().SendReward(Monday);
    Win(Monday);
    EXPECT_EQ(Won(), Loot());
}

TEST_F(QelDailyDareServiceTest, ABattleThatIsPlayedOnceMorePaysOnce)
{
    Begin(Monday);
    // Two wins come out of one StartGame, and they must pay like one.
    for (int i = 0; i < 2; ++i) {
        Game().RestartGame();
        Game().SetGameStatus(GameEnumStatus::GamePlaying);
        Win();
    }
    EXPECT_EQ(Won(), Free(Monday));
}

TEST_F(QelDailyDareServiceTest, ThePassPaysForTheDaysThatWereWonBeforeIt)
{
    Win(Monday);
    ComeOn(Tuesday);
    Begin(Tuesday);
    Buy(Pass); // in the middle of a battle
    Win();
    // The free rewards of both days are dropped here. The loop then finds the rewards of the pass
    // still waiting to be fetched.
    Won();
    for (const int day : {Monday, Tuesday}) {
        Dare().SendReward(day);
        EXPECT_EQ(Won(), High(day));
        Dare().SendReward(day);
        EXPECT_EQ(Won(), Loot());
    }
}

TEST_F(QelDailyDareServiceTest, APassThatIsPaidAfterItsSundayIsForBothWeeks)
{
    Win(Monday);
    ComeOn(Sunday);
    Won();
    // The payment takes longer than the 1.1 seconds that PlayOn runs, so it is still open when the
    // week changes and arrives in the five seconds after the check for Monday.
    phone->NextPurchase().After(5);
    Buy(Pass);
    PlayOn(13);
    ASSERT_EQ(Dare().GetCurrentDayOfWeek(), Monday);
    Kit::Frame::RunFor(5);
    // The old week is over, so its reward comes without SendReward. The same pass then counts for
    // the week that has just begun.
    EXPECT_EQ(Won(), High(Monday));
    EXPECT_TRUE(Dare().IsBuyPass());
}

TEST_F(QelDailyDareServiceTest, WhoeverPaysTwiceHasItForTheNextWeekToo)
{
    ComeOn(Sunday);
    phone->NextPurchase().After(5);
    Buy(Pass);
    PlayOn(13);
    ASSERT_EQ(Dare().GetCurrentDayOfWeek(), Monday);
    Buy(Pass); // as nothing has come
    Kit::Frame::RunFor(5);
    EXPECT_EQ(Item(Pass).ShopStorageData().ReceiveCount(), 2);
    // The first purchase reaches from its own week into week 1, and the second adds week 2. Both
    // are asked on their Sundays, days 13 and 20, and day 21 is the first without a pass.
    for (const int week : {1, 2}) {
        ComeOn(7 * week + Sunday);
        EXPECT_TRUE(Dare().IsBuyPass()) << week;
    }
    ComeOn(7 * 3);
    EXPECT_FALSE(Dare().IsBuyPass());
}

TEST_F(QelDailyDareServiceTest, ABattleBelongsToTheWeekInWhichItWasBegun)
{
    ComeOn(Sunday);
    Begin(Sunday);
    Buy(Pass);
    PlayOn(13);
    ASSERT_EQ(Dare().GetCurrentDayOfWeek(), Monday);
    // The pass went to the week that ended at midnight, and it came in time, so the new week has
    // none.
    EXPECT_FALSE(Dare().IsBuyPass());
    Win();
    // Free and pass rewards come together at the win, as nobody can fetch anything from a week
    // that is over.
    EXPECT_EQ(Won(), Free(Sunday) + High(Sunday));
    // The new week has a Sunday of its own, which the late win must not mark.
    EXPECT_FALSE(Dare().GetData(Sunday)->IsBattle);
}

TEST_F(QelDailyDareServiceTest, APhotographThatNoDayHasPaysAsMondays)
{
    const auto photos = QelPhotoService::Instance().GetPhotoInfoByClass<QelPhotoInfoDaily>();
    // GetData gives null for a photograph that none of the seven days holds, and such a one is
    // wanted here.
    const auto other = std::ranges::find_if(photos, [](const QelPhotoData* photo) { return !Dare().GetData(photo); });
    ASSERT_NE(other, photos.end());
    ASSERT_TRUE(Game().StartGame(*other));
    Game().SetGameStatus(GameEnumStatus::GamePlaying);
    Win();
    EXPECT_EQ(Won(), Free(Monday));
    // Only the reward is borrowed from Monday. Monday itself stays open and can still be won.
    EXPECT_FALSE(Dare().GetData(Monday)->IsBattle);
}

TEST_F(QelDailyDareServiceTest, ADayWhosePhotographANewVersionLacksGetsAnother)
{
    QelGameDailyStorageData week = Dare().GameDailyStorageData();
    // Two kinds of damage at once: an id that no table row has, and a list of six days instead of
    // seven.
    week.List[Monday].PhotoId = 999'999;
    week.List.RemoveAt(Sunday); // as a damaged record may have it
    Qel::QelGameEntryBase::Setting->SetObject("QelGameDailyStorageKey", week);
    LookInOn(Monday);
    for (int day = Monday; day <= Sunday; ++day)
        EXPECT_TRUE(Dare().PhotoOf(day)) << day;
    // The repair touches only what is damaged, so a sound day keeps its photograph.
    EXPECT_EQ(Dare().GetData(Tuesday)->PhotoId, week.List[Tuesday].PhotoId);
}

TEST_F(QelDailyDareServiceTest, AnotherPhotographCostsDiamondsAndGivesTodaysBattlesBack)
{
    const int price = Dare().RefreshPrice();
    Own(0, price + price / 2);
    // One and a half prices are there. The first change takes a whole price, the second fails with
    // half a price left, and with the pass that half is enough and leaves nothing.
    const std::pair<bool, int> steps[] = {{true, price / 2}, {false, price / 2}, {true, 0}};
    for (const auto& [isPaid, left] : steps) {
        const int before = Dare().GetData(Monday)->PhotoId;
        Begin(Monday);
        Dare().SendRefreshPhoto(Monday);
        EXPECT_EQ(Player().GetProp(PropEnumType::Diamond), left);
        EXPECT_EQ(Dare().GetData(Monday)->PhotoId != before, isPaid);
        // A refused change leaves the battle just begun as spent, so one is missing. The third
        // step gives back two, the one from the refused step and its own.
        EXPECT_EQ(Dare().BattlesLeft(), Dare().BattleLimit() - !isPaid);
        if (!isPaid)
            Buy(Pass); // with which half is enough
    }
}

// Nobody pays for one that he has without being told.
TEST_F(QelDailyDareServiceTest, AnotherPhotographIsNewUntilThePlayerHasThemAll)
{
    Own(0, 1000);
    while (Dare().IsRefreshNew()) {
        // Collecting the present photograph makes the next one have to differ, and it brings the
        // end of the loop nearer. Should the diamonds run out, the collected one would stay and
        // the ASSERT would stop the test.
        Dare().PhotoOf(Monday)->RequestCollect();
        Dare().SendRefreshPhoto(Monday);
        ASSERT_FALSE(Dare().PhotoOf(Monday)->IsCollect());
    }
    // With nothing new left the change still goes through, and it brings one that he has.
    Dare().SendRefreshPhoto(Monday);
    EXPECT_TRUE(Dare().PhotoOf(Monday)->IsCollect());
}

TEST_F(QelDailyDareServiceTest, ABattleGoesNoFurtherThanTheLevelsDo)
{
    const auto& levels = Qel::QelGameEntryBase::DataTable->All<QelMapLevelInfo>();
    const int highest = std::ranges::max(levels, {}, &QelMapLevelInfo::Id).Id();
    QelDailyDareInfo day;
    // The loop reaches to the largest int, so both the number of levels and the ids must be cut to
    // the table before anything is counted up or reserved.
    day.LoopLevelIds = {1, std::numeric_limits<int>::max()};
    for (const int count : {3, 50'000'000}) {
        day.LevelCount = count;
        EXPECT_LE(DareDraw::Levels(day).back(), highest) << count;
    }
}

// The other side of the books: which days of which week were won, and whether that week had the pass.
TEST_F(QelDailyDareServiceTest, AYearPaysWhatWasWon)
{
    // A set, because winning a day twice pays once. The pass counts for the whole week, so it also
    // covers days won before it was bought.
    struct Week
    {
        std::set<int> won;
        bool hasPass = false;
    };
    const Qel::QelSettingHelper::Step spareTheDisk(*Qel::QelGameEntryBase::Setting);
    std::map<int, Week> weeks;
    // The fixed seed plays the same year at each run, so a difference in the books can be found
    // again.
    std::mt19937 chance(7);
    const auto oneIn = [&chance](unsigned n) { return chance() % n == 0; };
    for (int day = 0; day < 365; ++day) {
        if (oneIn(4))
            continue; // he has no time

        LookInOn(day);
        Week& week = weeks[day / 7];
        if (oneIn(12) && !week.hasPass) {
            Buy(Pass);
            week.hasPass = true;
        }
        for (int battle = 0; battle < 2; ++battle) {
            // Only days up to today can be played: on day 9, a Wednesday, 9 % 7 + 1 gives three
            // choices, 0 to 2.
            const int weekday = int(chance() % unsigned(day % 7 + 1));
            Begin(weekday);
            if (oneIn(3))
                continue; // he gives up
            // From noon this leads to half past midnight, on a Sunday into the next week. The win
            // below still goes into the week in which the battle was begun.
            if (battle == 1 && oneIn(3))
                PlayOn(12.5);
            Win();
            week.won.insert(weekday);
        }
        // Fetching at random, even for days that weren't won, may change when something is paid
        // but not how much.
        if (oneIn(3))
            Dare().SendReward(int(chance() % 7));
    }
    // Day 364 was the last that could be played, in week 52. Day 400 lies in week 57, so whatever
    // nobody fetched has to be paid by now.
    LookInOn(400);

    Loot due;
    for (const auto& [number, week] : weeks) {
        for (const int day : week.won)
            due = due + Free(day) + (week.hasPass ? High(day) : Loot());
    }
    EXPECT_EQ(Won(), due);
    // Keeps two empty books from passing as equal.
    EXPECT_GT(due.diamonds, 0);
}
