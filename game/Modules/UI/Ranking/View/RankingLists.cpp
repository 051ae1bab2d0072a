/*
 * Keeps two ranking lists next to each other in one wide box and slides that box to show one of
 * them. OnCreated binds each list to its cells, swipe, gift button and tab. ShowView then builds a
 * board for both, and the scroll lists ask ShowCell for the rows. Tabs, swipes, ShowFirst and a
 * resized screen all end in ShowPage, which alone sets CurMenu, and with it what Board, Type and
 * GiftButton answer.
 */
#include "game/Modules/UI/Ranking/View/RankingLists.h"

#include "engine/input/ScrollView.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/Screen.h"
#include "framework/UI/QelScrollList.h"
#include "framework/UI/QelUGuiFormBase.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Ranking/View/QelRankingCell.h"
#include "game/Modules/UI/Ranking/View/QelRankingIBegin.h"
#include "game/Modules/UI/Ranking/View/QelRankingMyCell.h"
#include "game/Modules/UI/Ranking/View/RankingGuide.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<RankingLists> sRegistered("RankingLists");

void RankingLists::OnCreated()
{
    mScrollViewBox = Child("Content/mScrollViewBg/Box/Window/ScrollViewBox");
    mLists[OfSeries].type = RankingTypeE::HostRanking;
    mLists[OfAll].type = RankingTypeE::TipRanking;
    BindList(OfSeries, "Host/HostScrollView", "Host/RankingCell");
    BindList(OfAll, "Rew/RewScrollView", "Rew/RankingCell2");
    Engine::Screen::Resized().Add(this, &RankingLists::OnResized);
}

void RankingLists::BindList(std::size_t page, const std::string& list, const std::string& mine)
{
    // The page number is part of the tab's node names, so page 1 looks for mBtn_Menu1 and, inside
    // it, mImg_Menubar1.
    const std::string box = "Content/mScrollViewBg/Box/Window/ScrollViewBox/";
    const std::string number = std::to_string(page);
    const std::string tab = "Content/mScrollViewBg/Box/mImg_MenubarBg/mBtn_Menu" + number;
    List& bound = mLists[page];
    bound.list = Child<Qel::QelScrollList>(box + list);
    bound.list->onCellForRowAtIndexPath = {this, [this, page](int index, Engine::Node*, Qel::UICell* cell) {
                                               // The cast is unchecked: the cells of both lists
                                               // have to be QelRankingCell.
                                               ShowCell(page, index, static_cast<QelRankingCell&>(*cell));
                                           }};
    // The swipe sits on the node of the scroll view itself, as it looks there for the view whose
    // scrolling it stops.
    auto* swipe = bound.list->GetNode()->GetOrAdd<QelRankingIBegin>();
    swipe->SetBox(mScrollViewBox);
    // A swipe reports 0 or 1, the same numbers as OfSeries and OfAll.
    swipe->onPage = {this, [this](int to) { ShowPage(std::size_t(to)); }};
    bound.mine = Child<QelRankingMyCell>(box + mine);
    bound.mine->onButton = {this, [this] { onGift(); }};
    // Done for both lists, so the step ends with whichever gift button is in view.
    RankingGuide::EndsWith(RankingStep::Gift, bound.mine->Button()->Get<Engine::Button>());
    bound.mark = Child(tab + "/mImg_Menubar" + number);
    Engine::Button* button = OnClick(tab, [this, page] { OnClickMenu(page); });
    // Only the tab of all series ends this step; a click on the other one, where the player
    // starts, does not.
    if (page == OfAll)
        RankingGuide::EndsWith(RankingStep::Tabs, button);
}

Qel::QelUGuiFormBase* RankingLists::Form() const
{
    return GetNode()->Get<Qel::QelUGuiFormBase>();
}

const Engine::Node* RankingLists::GiftButton() const
{
    return mLists[CurMenu].mine->Button();
}

// --- What they show

void RankingLists::ShowView(int seriesId)
{
    // Both lists are filled, also the one out of view, so that a swipe finds it ready.
    for (List& page : mLists) {
        // The new board goes in first, because refreshing the list reads its rows through
        // ShowCell.
        page.board = RankingBoard(page.type, seriesId);
        page.list->SetChildCount(int(page.board.Rows().size()));
        page.list->RefreshViewItem();
        page.mine->InitData(page.board, Form());
    }
}

void RankingLists::ShowCell(std::size_t page, int index, QelRankingCell& cell)
{
    const List& list = mLists[page];
    // The list may still ask for a row that a shorter board no longer has.
    if (index < int(list.board.Rows().size()))
        cell.ShowView(list.board.Rows()[std::size_t(index)], list.type, index, Form(), onReward);
}

void RankingLists::ShowPlayer()
{
    constexpr float Middle = 0.5f;
    for (const List& page : mLists) {
        // First place (0) and no place (-1) both go to the top. From index 1 on the row is brought
        // to the middle, which leaves the one ahead in sight.
        if (page.board.MyPlace() > 0)
            page.list->JumpToViewItem(page.board.MyPlace(), Middle);
        else
            page.list->BackTop();
    }
}

bool RankingLists::IsMoving() const
{
    constexpr float Resting = 1;
    return std::ranges::any_of(mLists, [](const List& page) {
        const Engine::ScrollView* scroll = page.list->ScrollView();
        // A list that coasts on after the finger has left counts as moving until its speed falls
        // to 1 or less, up or down. One without a scroll view counts as resting.
        return scroll && (scroll->IsDragging() || std::abs(scroll->Velocity().y) > Resting);
    });
}

// --- From one to the other

void RankingLists::ShowFirst()
{
    // Completing the tween at once puts the box in place without a visible slide.
    ShowPage(OfSeries).Complete();
}

void RankingLists::OnResized()
{
    // The offset depends on the width of the box, so the same page needs a new one.
    ShowPage(CurMenu).Complete();
}

Engine::Tween RankingLists::ShowPage(std::size_t page)
{
    constexpr float Way = 0.3f;
    // Set before the slide, so Board and GiftButton already speak of the new page while the box is
    // on its way.
    CurMenu = page;
    for (std::size_t i = 0; i < mLists.size(); ++i)
        mLists[i].mark->SetActive(i == page);
    // A slide still under way to the other page would fight with the new one.
    Engine::Tween::KillAll(mScrollViewBox);
    // Half the box is one page: at a width of 2000 the second page lies at -1000.
    const float x = page == OfAll ? -mScrollViewBox->Size().x / 2 : 0;
    return Form()->Play(AnchoredMoveXTo(mScrollViewBox, x, Way)).SetEase(Engine::Ease::OutCubic);
}

void RankingLists::OnClickMenu(std::size_t page)
{
    SoundExtension::PlayClick();
    ShowPage(page);
}

}
