/*
 * Shows won items page by page and sends the coins among them to the purse. OnOpen copies the
 * rewards and the callback, and ShowPage lays out the front of mRewards in two rows. Each tap on
 * close collects from the visible cells, erases that page from mRewards, and shows the next page
 * or closes. The callback is moved out of mCallBack before it is called, by Leave if coins are
 * flying and otherwise by OnClose, so it can't run twice for one opening.
 */
#include "game/Modules/UI/Common/View/QelCommonRewardForm.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/layout/LineGroup.h"
#include "engine/scene/Scene.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Extension/SoundExtension.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Modules/UI/Common/View/QelCommonRewardCell.h"
#include "game/Modules/UI/Common/View/QelCommonTopCurrency.h"
#include "game/Modules/UI/Common/View/QelCurrencyCell.h"

#include <algorithm>

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelCommonRewardForm> sRegistered("QelCommonRewardForm");

constexpr float BetweenCells = 0.2f; // seconds
constexpr float FamilyScale = 1.6f;  // their pictures are smaller than those of props
constexpr float Gap = 20;
constexpr float BeforeCounting = 0.15f; // so that the purse is ready when the last coin lands

}

void QelCommonRewardForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mBox = Child<Engine::VerticalGroup>("LayoutBox");
    Layout0 = Child<Engine::HorizontalGroup>("LayoutBox/Layout0");
    Layout1 = Child<Engine::HorizontalGroup>("LayoutBox/Layout1");
    mCell0List = Layout0->GetNode()->GetAllInChildren<QelCommonRewardCell>(true);
    mCell1List = Layout1->GetNode()->GetAllInChildren<QelCommonRewardCell>(true);
    mCommonTopCurrency = Child<QelCommonTopCurrency>("CommonTopCurrency");
    mCommonTopCurrency->SetTypeList({PropEnumType::Gold}, this);
    mCommonTopCurrency->GetNode()->GetOrAdd<Engine::CanvasGroup>()->SetBlocksRays(false); // a tap there collects, too
    mPurse = Child<QelCurrencyCell>("CommonTopCurrency/CurrencyNode/Layout/CurrencyCell0");
    DecTF = Child<Qel::QelUILocalization>("DecTF");
    OnClick("mBtn_Close", &QelCommonRewardForm::OnCloseClick);
}

void QelCommonRewardForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    SoundExtension::PlaySound(SoundId::Reward);
    const auto* given = userData.Find<CommonRewardFormData>();
    const CommonRewardFormData data = given ? *given : CommonRewardFormData();
    mRewards = data.RewardList;
    mCallBack = data.CallBack;

    const bool isRanking = data.SourceForm == UIFormId::RankingForm;
    const bool isWeeklyTask = data.SourceForm == UIFormId::SevenDaysTaskForm;
    DecTF->GetNode()->SetActive(isRanking || isWeeklyTask);
    if (isRanking || isWeeklyTask)
        DecTF->SetKey(isRanking ? "Rank_Activity_End_Dec" : "SevenDaysTask_ReclaimTips");
    ShowPurse();
    ShowPage();
}

// It covers the one of the screen below, and looks the same, so that nothing jumps. The gold that was won isn't counted
// before it flies.
void QelCommonRewardForm::ShowPurse()
{
    int gold = 0;
    for (const QelRewardData& reward : mRewards) {
        const QelPropInfo* prop = reward.PropInfo();
        // Sums over all pages, not just the first: gold rewards of 50 and 30 hold back 80. A
        // reward without a table row adds nothing.
        gold += prop && PropEnumType(prop->PropEnum) == PropEnumType::Gold ? reward.count : 0;
    }
    mPurse->HoldBack(gold);

    bool hasPlus = false;
    // The search covers the whole scene and so finds this form's own purse, too, which is left
    // out. If no other purse shows gold, there is no plus.
    for (const QelCurrencyCell* purse : Engine::Scene::Root().GetAllInChildren<QelCurrencyCell>()) {
        if (purse != mPurse && purse->Shows(PropEnumType::Gold))
            hasPlus = purse->HasPlus(); // of the last, which lies in front
    }
    mPurse->SetHasPlus(hasPlus);
}

void QelCommonRewardForm::OnClose(bool isShutdown, const Engine::Value& userData)
{
    UGuiForm::OnClose(isShutdown, userData);
    // Empty by now if Leave has called it already. On shutdown it is dropped without a call.
    const Engine::Action callBack = std::exchange(mCallBack, {});
    if (!isShutdown)
        callBack();
}

// --- A page

int QelCommonRewardForm::PageCount() const
{
    // 23 rewards make pages of 10, 10 and 3, since OnCloseClick erases as many as this returns.
    return std::min(int(mRewards.size()), MAX_PAGE_COUNT);
}

QelCommonRewardForm::LayoutConfig QelCommonRewardForm::LayoutFor(int count, int roomInFirstRow)
{
    // Indexed by count - 1. Seven things, for example, take {0.7f, 4}: scale 0.7, four in the
    // first row and the other three in the second.
    static constexpr LayoutConfig layouts[MAX_PAGE_COUNT] = {{1, 1},    {1, 2},    {0.9f, 1}, {0.85f, 2}, {0.8f, 3},
                                                             {0.8f, 3}, {0.7f, 4}, {0.7f, 4}, {0.6f, 5},  {0.6f, 5}};
    // With nothing to show the index would be -1, so an empty page gets full scale and a first row
    // as long as its cells.
    return count > 0 ? layouts[count - 1] : LayoutConfig{1, roomInFirstRow};
}

void QelCommonRewardForm::ShowPage()
{
    const int count = PageCount();
    const LayoutConfig layout = LayoutFor(count, int(mCell0List.size()));
    int place = 0;
    // The place runs on from the first row to the second. With seven things the first call stops
    // at 4 and the second fills places 4 to 6; cells beyond the end are switched off.
    const auto fill = [&](const Cells& row, int end) {
        for (QelCommonRewardCell* cell : row) {
            // Unseen until its own tween begins: the fourth cell, at place 3, waits 0.6 seconds.
            cell->GetNode()->SetScale(0);
            cell->GetNode()->SetActive(place < end);
            if (place >= end)
                continue;
            cell->SetRewardObj(&mRewards[std::size_t(place)], "x", FamilyScale, true);
            cell->ShowPlay(float(place++) * BetweenCells, layout.Scale);
        }
    };
    fill(mCell0List, std::min(count, layout.FirstRowCount));
    fill(mCell1List, count);
    // One or two things fit into the first row, so the second would only take up room.
    Layout1->GetNode()->SetActive(count > 2);

    // The groups count with cells of full size, which most pages don't have.
    const Engine::Vec2 size = mCell0List.empty() ? Engine::Vec2() : mCell0List.front()->GetNode()->Size();
    // Scaling doesn't change the size a group counts with, so the spacing gives back what the
    // cells lost. At a width of 200 and scale 0.6 it is 20 - 80 = -60: cells stand 140 apart, are
    // 120 wide, and 20 remain between them.
    for (Engine::LineGroup* row : {Layout0, Layout1})
        row->SetSpacing(Gap - size.x * (1 - layout.Scale));
    mBox->SetSpacing(Gap - size.y * (1 - layout.Scale));
}

void QelCommonRewardForm::OnCloseClick()
{
    if (IsLock())
        return;
    SoundExtension::PlayClick();
    // Has to come before ShowPage, which gives the cells new rewards and sets their scale to zero.
    const float flight = CollectCurrency();
    if (flight > 0)
        Delay(BeforeCounting, [this] { mPurse->HoldBack(0); });
    mRewards.erase(mRewards.begin(), mRewards.begin() + PageCount());
    if (!mRewards.empty())
        return ShowPage();
    // Without a flight nothing has to be waited for, and the callback is left to OnClose.
    if (flight == 0)
        return CloseWithClip();
    // The form stays open until the coins have landed; the lock makes OnCloseClick ignore taps
    // meanwhile.
    Lock(flight);
    ShowAniCloseForm([this] { Leave(); });
    Delay(flight, [this] { QelUGuiFormBase::Close(true); });
}

// Only the coins can be seen by now. The page below answers already, so it has to know what was sold.
void QelCommonRewardForm::Leave()
{
    // Emptied here, so that OnClose, which follows after the flight, doesn't run it again.
    std::exchange(mCallBack, {})();
    FormClosed.Push(this, this);
}

// Coins fly to the purse, which waits for nothing else. Answers for how long.
float QelCommonRewardForm::CollectCurrency()
{
    float seconds = 0;
    for (const Cells* row : {&mCell0List, &mCell1List}) {
        for (const QelCommonRewardCell* cell : *row) {
            // Cells that are switched off keep the PropInfo of an earlier page, so that alone
            // doesn't tell whether they belong to this one.
            if (!cell->GetNode()->IsActiveInTree() || !cell->PropInfo())
                continue;
            const Engine::Vec2 from = cell->Cell()->Icon()->GetNode()->Position();
            // The flights start together, so the longest counts and not the sum: 0.8 and 1.1
            // seconds give 1.1.
            seconds = std::max(seconds, mCommonTopCurrency->Collect(PropEnumType(cell->PropInfo()->PropEnum), from));
        }
    }
    return seconds;
}

}
