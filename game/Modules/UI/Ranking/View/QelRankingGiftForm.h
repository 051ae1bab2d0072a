#pragma once

#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/Ranking/View/RankingGiftFormData.h"
#include "game/Modules/UI/Ranking/View/RankingGuide.h"

#include <array>

namespace Qel {
class QelScrollList;
}

namespace Lumara {

class QelRankingBubble;
class QelRankingGiftCell;
class QelRankingGiftInfo;
class QelRankingMyCell;
class QelRankProgCell;
class TicketPanel;

// Sends gifts to a series. Whoever lacks tickets for one finds them in a second panel.
class QelRankingGiftForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    // --- Gifts
    void ShowView();
    void ShowCell(int index, QelRankingGiftCell& cell);
    void OnSelect(const QelRankingGiftInfo& info);
    void OnSend(const QelRankingGiftInfo& info, const QelRankingGiftCell& cell);
    bool CanPay(const QelRankingGiftInfo& info);
    void Fly(const QelRankingGiftInfo& info, Engine::Vec2 from);
    void ShowBubble(const QelRankingGiftInfo& info, const Engine::Node* place);

    // --- Panels
    void RaiseTickets(const QelRankingGiftInfo* wanted);
    void Slide(Engine::Node* panel, bool isUp, Engine::Action then = {});
    void OnClick_Close(); // the way back, panel by panel
    void OnCloseForm();   // leaves the ranking

    // --- The guide
    RankingGuide::Pages Explain() const;
    const QelRankingGiftCell* CellOfFirst() const;
    static bool IsFirstGiftDue(); // a present of the house
    void OnGuideAdvanced();

    QelRankingBubble* mBubble = nullptr;
    QelRankingMyCell* mMyRankingCell = nullptr;
    QelRankProgCell* mRankProgCell = nullptr;
    TicketPanel* mTickets = nullptr;
    Qel::QelScrollList* mScrollView = nullptr;
    Engine::Node *mScrollViewBg = nullptr, *mScrollViewScore = nullptr, *GuideNode0 = nullptr;
    Engine::Node* mBloomPlace = nullptr;
    std::array<Engine::Node*, 3> E_GiftTail{}, E_GiftBloom{}; // by how grand a gift is

    RankingGiftFormData mData;
    const QelRankingGiftInfo* mSelectInfo = nullptr;
    bool mIsLeaving = false;
};

}
