/*
 * Opens the reward form with lists of rewards and reads back what its two rows show, page by page.
 * Taps turn the pages, and a tap on the last one closes the form and calls the caller back, which
 * must happen once per opening. Gold also has to fly into the purse at the top, which is checked
 * against the text of its cell and against the purse of the form below.
 */
#include "game/Modules/UI/Common/View/QelCommonRewardForm.h"

#include "engine/input/Button.h"
#include "engine/text/Text.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/View/QelCommonRewardCell.h"
#include "game/Modules/UI/Common/View/QelCommonTopCurrency.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;

namespace {

constexpr int Gold = 20005, Family = 20018, Ticket = 20021;

class QelCommonRewardFormTest : public ViewTest
{
protected:
    void Open(const QelRewardDataList& rewards)
    {
        const CommonRewardFormData data{rewards, {&mCaller, [this] { ++mCalls; }}, UIFormId::ShopForm};
        ASSERT_TRUE(ViewTest::Open("CommonRewardForm", data));
    }
    // The amounts of both rows as they are seen, as in "x1 x2 / x3".
    std::string Seen()
    {
        std::string seen;
        for (const char* row : {"LayoutBox/Layout0", "LayoutBox/Layout1"}) {
            const Engine::Node* layout = Part(row);
            // A row without rewards is hidden and left out, so a single row gives a text without a
            // slash.
            if (!layout->IsActive())
                continue;
            seen += seen.empty() ? "" : "/ ";
            for (const QelCommonRewardCell* cell : layout->GetAllInChildren<QelCommonRewardCell>())
                seen += cell->GetNode()->Find("cell/mTxt_Time")->Get<Engine::Text>()->GetText() + " ";
        }
        return seen;
    }
    void Tap() { Press("mBtn_Close"); }

    int mCalls = 0;

private:
    Engine::Scope mCaller;
};

}

TEST_F(QelCommonRewardFormTest, PagesThroughAllRewardsAndCallsBackOnce)
{
    QelRewardDataList rewards;
    // 23 rewards make pages of 10, 10 and 3, so two taps lead to the last. Its three are split
    // into one above and two below.
    for (int i = 1; i <= 23; ++i)
        rewards.emplace_back(Ticket, i);
    Open(rewards);
    EXPECT_EQ(Seen(), "x1 x2 x3 x4 x5 / x6 x7 x8 x9 x10 ");
    Tap();
    // No frame runs between the taps: a page can be turned before its cells have appeared.
    Tap();
    EXPECT_EQ(Seen(), "x21 / x22 x23 ");
    // The second cell of the lower row is reward 23, the last to grow from nothing to its full
    // scale of 0.9.
    const auto* last = Part("LayoutBox/Layout1/Cell1");
    Kit::Frame::RunFor(0.3f);
    EXPECT_EQ(last->Scale().x, 0) << "it waits for its turn";
    Kit::Frame::RunFor(0.5f);
    EXPECT_FLOAT_EQ(last->Scale().x, 0.9f);
    EXPECT_EQ(mCalls, 0);
    Tap();
    Kit::Frame::RunFor(0.6f);
    EXPECT_EQ(mCalls, 1);

    // The same form again, with nothing of the last opening.
    ViewTest::Open("CommonRewardForm");
    // This opening brought no data. If the form kept the old callback, mCalls would rise to 2.
    Kit::Frame::RunFor(0.4f);
    Tap();
    Kit::Frame::RunFor(0.6f);
    EXPECT_EQ(mCalls, 1);
}

TEST_F(QelCommonRewardFormTest, GoldFliesToThePurseBeforeTheFormCloses)
{
    // The gold belongs to the player before the form opens. The purse must nevertheless start 150
    // short, so that it can count up when the coins arrive.
    QelPlayerService::Instance().AddProp(PropEnumType::Gold, 150);
    Open({{Gold, 150}, {Family, 3, 1}});
    EXPECT_EQ(Seen(), "x150 x1 ") << "a family comes once";
    Kit::Frame::RunFor(1);
    const auto* purse = Part("CommonTopCurrency/CurrencyNode/Layout/CurrencyCell0/Text")->Get<Engine::Text>();
    const int before = std::stoi(purse->GetText());
    Tap();
    // The second tap must neither cut the flight short nor cause a second call.
    Tap(); // in a hurry
    EXPECT_EQ(mCalls, 0);
    // The callback is due while the gold still flies; the purse has its full amount only later.
    Kit::Frame::RunFor(0.3f);
    EXPECT_EQ(mCalls, 1) << "the page below answers by now, and has to know what was sold";
    Kit::Frame::RunFor(0.7f);
    EXPECT_EQ(mCalls, 1);
    EXPECT_EQ(std::stoi(purse->GetText()), before + 150) << "it counts what flies in";
}

TEST_F(QelCommonRewardFormTest, ThePurseLooksLikeTheOneItCovers)
{
    const std::string plus = "CommonTopCurrency/CurrencyNode/Layout/CurrencyCell0/mImg_Puls";
    for (const bool hasPlus : {true, false}) {
        UGuiForm* below =
            Show(hasPlus ? "<Use part='CommonTopCurrency'/>" : "<Use part='CommonTopCurrency' plus='false'/>");
        // The purse below needs its list before the reward form opens, since that form takes over
        // whether a plus is shown.
        below->GetNode()
            ->Find("CommonTopCurrency")
            ->Get<QelCommonTopCurrency>()
            ->SetTypeList({PropEnumType::Gold}, below);
        Open({{Gold, 150}});
        EXPECT_EQ(Part(plus)->IsActive(), hasPlus);
        // Closed here so that the next round opens the form anew over the other kind of purse.
        mForm->Close(true);
    }
}
