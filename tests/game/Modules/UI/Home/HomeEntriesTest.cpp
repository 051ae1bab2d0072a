/*
 * Shows entries of the home page, alone from a line of layout or within the whole HomeForm, and
 * checks when they are visible, where a tap leads and how they share a column. An entry follows
 * news from OnAddNotification until OnRemoveNotification. Time and levels are moved by hand, and a
 * few frames then let the entries catch up. TimedEntry gives the tests an entry whose end and lock
 * they set themselves.
 */
#include "engine/scene/Scene.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Model/DataTable/QelFunctionUnlockInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/View/EntryColumn.h"
#include "game/Modules/UI/Common/View/QelCommonEntBase.h"
#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"
#include "game/Modules/UI/Gift/Service/QelContPurService.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/Home/View/QelHomeForm.h"
#include "game/Modules/UI/Infinite/Service/QelInfiniteGiftService.h"
#include "game/Modules/UI/Permit/Service/QelPermitService.h"
#include "game/Modules/UI/Shop/Data/ShopMenubar.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/WorldCupGift/Service/QelWorldCupGiftService.h"
#include "host/Sight.h"
#include "kit/Localization.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;
using Qel::QelTimeUtils;

namespace {

constexpr std::int64_t Hour = 3'600'000, Day = 24 * Hour;

constexpr Qel::News<> RoundBegins{1, "RoundBegins"};

// An offer in rounds of three days.
class TimedEntry : public QelCommonEntBase
{
public:
    // Both values belong to the class and outlast a test. AnOfferCountsDown leaves isUnlocked
    // false, so whoever needs an open entry later has to set it, as TheLastOneWaits does.
    inline static std::int64_t end = 0;
    inline static bool isUnlocked = true;

    void OnCreated() override
    {
        QelCommonEntBase::OnCreated();
        // The news only makes the entry look again at IsUnlock and EndTime; it carries no data of
        // its own.
        Listen(RoundBegins, &TimedEntry::ShowBtn);
    }
    bool IsUnlock() override { return isUnlocked; }
    // An end of 0 means that the offer has no end: TheLastOneWaits expects such entries to be
    // visible.
    std::int64_t EndTime() override { return end; }
};
// The registered name is what lets a layout say entry='TimedEntry'.
const Engine::RegisteredComponent<TimedEntry> sTimed("TimedEntry");

class HomeEntriesTest : public ViewTest
{
};

}

TEST_F(HomeEntriesTest, AnOfferCountsDownLeavesWhenItIsOverAndComesBackWithItsNews)
{
    Qel::QelGameEntryBase::Localization->AddText("Time_Day", "d");
    Qel::QelGameEntryBase::Localization->AddText("Time_Hour", "h");
    // The extra 500 milliseconds outlast the 0.1 seconds of frames below; without them the text
    // would already be at 29 days and 23 hours.
    TimedEntry::end = QelTimeUtils::CurrentTimeMillis() + 30 * Day + 500; // more milliseconds than 32 bits hold
    auto* entry = Show("<Use part='HomeEntry' name='Offer' entry='TimedEntry'/>")
                      ->GetNode()
                      ->Find("Offer")
                      ->Get<QelCommonEntBase>();
    entry->OnAddNotification();
    Kit::Frame::Run(0.1f);
    EXPECT_EQ(Host::Sight::TextOf(entry->GetNode()->Find("mImg_Bg")), "30d 00h");

    const auto sleep = [](double hours) {
        PassHours(hours);
        Kit::Frame::Run(0.1f);
    };
    // 29 days and 1 hour taken from 30 days leave 23 hours. Below a day the text changes from days
    // and hours to a clock.
    sleep(29 * 24 + 1);
    EXPECT_EQ(Host::Sight::TextOf(entry->GetNode()->Find("mImg_Bg")), "23:00:00");
    // Six minutes are left after this, and the next 0.11 hours are 6.6 minutes, just past the end.
    sleep(22.9);
    EXPECT_TRUE(entry->GetNode()->IsActive());
    sleep(0.11);
    EXPECT_FALSE(entry->GetNode()->IsActive());

    TimedEntry::end = QelTimeUtils::CurrentTimeMillis() + Hour;
    // The entry is hidden at this point but still listens, so the news can bring it back with its
    // new end.
    RoundBegins.PushNow(nullptr);
    EXPECT_TRUE(entry->GetNode()->IsActive());

    entry->OnRemoveNotification(); // the page is closed
    TimedEntry::isUnlocked = false;
    // Nobody listens any more, so the entry stays visible although it is locked by now.
    RoundBegins.PushNow(nullptr);
    EXPECT_TRUE(entry->GetNode()->IsActive());
    // Adding the notifications also looks at the state at once, so the lock takes effect without
    // news or a frame.
    entry->OnAddNotification();
    EXPECT_FALSE(entry->GetNode()->IsActive());
}

TEST_F(HomeEntriesTest, AnEntryShowsFromTheLevelOnThatOpensItsFeature)
{
    auto* entry = Show("<Use part='HomeEntry' name='Task' form='CheckInForm'/>")
                      ->GetNode()
                      ->Find("Task")
                      ->Get<QelCommonEntBase>();
    entry->OnAddNotification();
    EXPECT_FALSE(entry->GetNode()->IsActive());
    // Nineteen steps lead from level 1 to level 20, which is enough for CheckInForm to be
    // unlocked.
    for (int level = 1; level < 20; ++level)
        Player().LevelUp();
    Kit::Frame::Run(0.1f);
    ASSERT_TRUE(entry->GetNode()->IsActive());
    entry->GetNode()->Get<Engine::Button>()->Click();
    EXPECT_EQ(Opened(UIFormId::CheckInForm), 1);
}

TEST_F(HomeEntriesTest, WhatWasPaidForInPartIsThereWhateverTheLevel)
{
    QelShopService::Instance().OnInitData();
    while (Player().GetLevel() < 40)
        Player().LevelUp();
    // Called for its effect, as the answer is dropped. This and the first gift of the chain come
    // while the level is still 40, before it is lowered.
    QelContPurService::Instance().IsActivityOpen();
    QelInfiniteGiftService& chain = QelInfiniteGiftService::Instance();
    // The gift is handed over as a copy, not as a reference into the chain's own list.
    chain.SendReceive(QelInfiniteGiftData(chain.InfiniteGiftDataList().front()));
    Config().AddCustomData(Qel::QelConstant::Config::IsGM, true);
    // From 40 this leads back to level 1, where none of the four entries may show by level alone.
    Player().AddLevelUp(-39); // as if newer tables wanted higher ones
    ASSERT_TRUE(Open<QelHomeForm>("HomeForm", {}, "Home"));
    const struct
    {
        const char* entry;
        Seller& seller;
        int item;
    } cases[] = {{"TopLeftContent/Permit", QelPermitService::Instance(), 1201},
                 {"TopLeftContent/DailyDare", QelDailyDareService::Instance(), 1301},
                 {"TopRightContent/InfiniteGift", chain, 1401},
                 {"TopRightContent/ContPur", QelContPurService::Instance(), 1501}};
    for (const auto& [entry, seller, item] : cases) {
        // Looked at before the entry's own sale, so that a sale of one of the others cannot be
        // what reveals it.
        EXPECT_FALSE(Part(entry)->IsActive()) << entry;
        // The sale is reported straight to the seller, with the promise that the seller itself
        // makes for this item. No payment runs through the shop here.
        seller.OnSold({.shopId = item, .promise = seller.Promise(*QelShopService::Instance().GetShopData(item))});
        Player().AddLevelUp(0); // the page asks anew
        Kit::Frame::Run(0.1f);
        EXPECT_TRUE(Part(entry)->IsActive()) << entry;
    }
    Config().AddCustomData(Qel::QelConstant::Config::IsGM, false);
}

TEST_F(HomeEntriesTest, TheWheelIsAlwaysThereAndLeadsToItsTabOfTheShop)
{
    ASSERT_TRUE(Open<QelHomeForm>("HomeForm", {}, "Home"));
    Press("TopLeftContent/Wheel");
    // The tap leaves its goal with QelMainService: the form in formId, and the tab as a
    // ShopMenubar in userData.
    const MainFormData& way = QelMainService::Instance().mMainFormData;
    EXPECT_EQ(way.formId, UIFormId::ShopForm);
    EXPECT_EQ(*way.userData.Find<ShopMenubar>(), ShopMenubar::Wheel);
    EXPECT_EQ(Counted("Draw_enter"), 1);
}

TEST_F(HomeEntriesTest, TheRankingWaitsForWhatStillHasToIntroduceItself)
{
    ASSERT_TRUE(Open<QelHomeForm>("HomeForm", {}, "Home"));
    QelCommonUnlockService& unlocks = QelCommonUnlockService::Instance();
    // Climbs only until a first form is due to introduce itself; the bound of 20 ends the loop if
    // none ever is.
    for (int level = 1; unlocks.CheckPopUIForm().empty() && level < 20; ++level)
        Player().LevelUp();
    ASSERT_TRUE(unlocks.NextToIntroduce());
    // Switched on by hand, since the level reached above need not be one at which the ranking
    // shows.
    Part("TopLeftContent/Ranking")->SetActive(true);
    Press("TopLeftContent/Ranking");
    EXPECT_EQ(Opened(UIFormId::RankingOneGuideForm), 0);
    // OnIntroduced has to take the form off the waiting ones, or NextToIntroduce would name it
    // forever.
    while (const auto* next = unlocks.NextToIntroduce())
        unlocks.OnIntroduced(UIFormId(next->UIFormId));
    Press("TopLeftContent/Ranking");
    EXPECT_EQ(Opened(UIFormId::RankingOneGuideForm), 1);
}

TEST_F(HomeEntriesTest, StatisticsHearOfEveryTap)
{
    const auto* home = Open<QelHomeForm>("HomeForm", {}, "Home");
    // With true the search includes hidden entries, and each is switched on before its click.
    for (const QelCommonEntBase* entry : home->GetNode()->GetAllInChildren<QelCommonEntBase>(true)) {
        entry->GetNode()->SetActive(true);
        // Clicks on earlier entries are in the count as well, so only the rise by one tells about
        // this entry.
        const int before = Counted("Click_icon");
        entry->GetNode()->Get<Engine::Button>()->Click();
        EXPECT_EQ(Counted("Click_icon"), before + 1) << entry->GetNode()->Name();
    }
}

TEST_F(HomeEntriesTest, TheLastOneWaitsUntilAPlaceIsFree)
{
    TimedEntry::end = 0;
    TimedEntry::isUnlocked = true;
    std::string layout = "<Node name='Column' with='EntryColumn'>";
    for (int i = 0; i < EntryColumn::Places; ++i)
        layout += Engine::Format("<Use part='HomeEntry' name='{0}' entry='TimedEntry'/>", i);
    // New goes in before the entry named 3 and so becomes the fourth child. The column now has one
    // child more than it has places.
    layout.insert(layout.find("<Use part='HomeEntry' name='3'"),
                  "<Use part='HomeEntry' name='New' form='CheckInForm'/>");
    const Engine::Node* column = Show(layout + "</Node>")->GetNode()->Find("Column");
    for (QelCommonEntBase* entry : column->GetAllInChildren<QelCommonEntBase>(true))
        entry->OnAddNotification();
    // Children count from 0, so the index Places is the one child beyond the number of places.
    const Engine::Node *last = column->ChildAt(EntryColumn::Places), *other = column->Find("New");
    // New is still locked and takes no place, which leaves room for the last. Once it unlocks at
    // level 20, it comes earlier in the column and the last has to wait.
    EXPECT_TRUE(last->IsActive() && !other->IsActive());
    for (int level = 1; level < 20; ++level)
        Player().LevelUp();
    Kit::Frame::Run(0.1f);
    EXPECT_TRUE(!last->IsActive() && other->IsActive());
}

TEST_F(HomeEntriesTest, ThePackForNewPlayersMakesRoomForSeriesThatAreForSale)
{
    QelShopService::Instance().OnInitData();
    ASSERT_TRUE(Open<QelHomeForm>("HomeForm", {}, "Home"));
    const Engine::Node *pack = Part("TopRightContent/BeginnerGift"), *series = Part("TopRightContent/WorldCupGift");
    bool wasShown = false;
    for (int level = 1; level < 40 && !series->IsActive(); ++level) {
        // Noted before each new level. Without it, the final check would also pass if the pack had
        // never been visible.
        wasShown = wasShown || pack->IsActive();
        Player().LevelUp();
        QelWorldCupGiftService::Instance().CheckUnlock(); // as after each level
        Kit::Frame::Run(0.1f);
    }
    EXPECT_TRUE(wasShown);
    ASSERT_TRUE(series->IsActive());
    EXPECT_FALSE(pack->IsActive());
}

TEST_F(HomeEntriesTest, SixteenFindRoomBesideTheShortestPhotograph)
{
    constexpr float TitleOfPhotograph = 670; // from below
    constexpr int AtOnce = EntryColumn::Places;
    Engine::Scene::SetCanvasSize({1080, 1920});
    ASSERT_TRUE(Open<QelHomeForm>("HomeForm", {}, "Home"));
    for (const char* corner : {"TopLeftContent", "TopRightContent"}) {
        Engine::Node* column = Part(corner);
        // Fills the column up with copies of its first child. The loop after it leaves exactly
        // AtOnce of them visible, whatever the levels would show.
        while (column->ChildCount() < AtOnce)
            column->ChildAt(0)->Clone(column);
        for (int i = 0; i < column->ChildCount(); ++i)
            column->ChildAt(i)->SetActive(i < AtOnce);
        // The copies get their positions here, so this must come before WorldRect is read.
        Engine::Scene::ResolveLayouts();
        const Engine::Node* last = column->ChildAt(AtOnce - 1);
        // World coordinates have their origin in the middle of the canvas, so half of 1920 is
        // added to measure from below. A y of -290 gives 670 and is the lowest that passes.
        EXPECT_GE(last->WorldRect().y + 960, TitleOfPhotograph) << corner;
    }
}
