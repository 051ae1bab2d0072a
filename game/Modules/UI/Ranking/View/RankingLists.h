#pragma once

#include "engine/time/Tween.h"
#include "game/Modules/UI/Ranking/View/QelRankingBubble.h"
#include "game/Modules/UI/Ranking/View/RankingBoard.h"

#include <array>

namespace Qel {
class QelScrollList;
class QelUGuiFormBase;
}

namespace Lumara {

class QelRankingCell;
class QelRankingMyCell;

// The two lists of the ranking, side by side: that of a series, and that of all series. Below each lies the player's
// own place. A tab or a swipe leads from one to the other.
class RankingLists : public Qel::WithChildren<Engine::Component>
{
public:
    QelRankingBubble::Show onReward; // somebody asks what a place wins
    Engine::Delegate<void()> onGift; // the player wants to send one

    void ShowView(int seriesId);
    void ShowPlayer(); // both lists where he is, with somebody just ahead
    void ShowFirst();  // the list of the series, at once
    bool IsMoving() const;

    // --- The list in view
    const RankingBoard& Board() const { return mLists[CurMenu].board; }
    RankingTypeE Type() const { return mLists[CurMenu].type; }
    const Engine::Node* GiftButton() const;

    const Engine::Node* TabOfSeries() const { return mLists[OfSeries].mark; }
    const Engine::Node* TabOfAll() const { return mLists[OfAll].mark; }

    void OnCreated() override;

private:
    static constexpr std::size_t OfSeries = 0, OfAll = 1;

    struct List
    {
        RankingTypeE type{};
        Qel::QelScrollList* list = nullptr;
        QelRankingMyCell* mine = nullptr;
        Engine::Node* mark = nullptr; // on its tab
        RankingBoard board;
    };

    void BindList(std::size_t page, const std::string& list, const std::string& mine);
    void ShowCell(std::size_t page, int index, QelRankingCell& cell);
    Engine::Tween ShowPage(std::size_t page);
    void OnResized();
    void OnClickMenu(std::size_t page);
    Qel::QelUGuiFormBase* Form() const;

    Engine::Node* mScrollViewBox = nullptr; // two pages wide
    std::array<List, 2> mLists;
    std::size_t CurMenu = OfSeries;
};

}
