/*
 * Slides a panel of tickets up from below when opened and back down before it closes. Both closing
 * buttons share one handler, and OnOpen relies on the nodes found in OnInit.
 */
#include "game/Modules/UI/Ranking/View/QelRankingBuyScoreForm.h"

#include "engine/motion/NodeTweens.h"
#include "game/Modules/UI/Ranking/View/TicketPanel.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelRankingBuyScoreForm> sRegistered("QelRankingBuyScoreForm");

static constexpr float SlideTime = 0.3f;

void QelRankingBuyScoreForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mScrollViewBg = Child("Content/mScrollViewBg");
    mTickets = Child<TicketPanel>("Content/mScrollViewBg/Panel");
    OnClick("mClose", &QelRankingBuyScoreForm::OnClick_Close);
    OnClick("Content/mScrollViewBg/mBtn_Close", &QelRankingBuyScoreForm::OnClick_Close);
}

void QelRankingBuyScoreForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    mTickets->ShowView();
    // Starts one panel height below its resting place, whatever that height is.
    mScrollViewBg->SetAnchoredPosition({0, -mScrollViewBg->Size().y});
    Play(AnchoredMoveYTo(mScrollViewBg, 0, SlideTime)).SetEase(Engine::Ease::OutCubic);
}

void QelRankingBuyScoreForm::OnClick_Close()
{
    if (!TakeClick())
        return;
    // The form closes only once the slide is done; closing at once would cut the movement off.
    Play(AnchoredMoveYTo(mScrollViewBg, -mScrollViewBg->Size().y, SlideTime))
        .SetEase(Engine::Ease::InQuad)
        .OnComplete({Opening(), [this] { Close(true); }});
}

}
