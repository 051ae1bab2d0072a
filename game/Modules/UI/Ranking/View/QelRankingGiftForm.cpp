/*
 * Lists the gifts, sends the chosen one to the series the form was opened for and plays its
 * flight. A first tap ends in OnSelect, which redraws the list; the send button ends in OnSend,
 * which checks the pause, the activity and the price before it asks the service to send. If
 * tickets are short, CanPay raises a second panel with them. OnOpen resets the data, the choice
 * and the leaving flag, while the step of the guide decides whether the first gift is free and the
 * back button is shown.
 */
#include "game/Modules/UI/Ranking/View/QelRankingGiftForm.h"

#include "engine/base/Random.h"
#include "engine/draw/Image.h"
#include "engine/motion/NodeTweens.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/UI/QelScrollList.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Model/DataTable/QelRankingGiftInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/View/QelCurrencyNode.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "game/Modules/UI/Ranking/View/QelRankProgCell.h"
#include "game/Modules/UI/Ranking/View/QelRankingGiftCell.h"
#include "game/Modules/UI/Ranking/View/QelRankingMyCell.h"
#include "game/Modules/UI/Ranking/View/TicketPanel.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"

using Engine::Vec2;

namespace Lumara {

static const Engine::RegisteredComponent<QelRankingGiftForm> sRegistered("QelRankingGiftForm");

static constexpr float SlideTime = 0.3f;

// The list holds pointers, and their addresses tell the gifts apart: ShowCell and CellOfFirst
// compare them, not the contents.
static const auto& Gifts()
{
    return QelRankingService::Instance().GetRankRewardList(RankingRewardE::Rank_Gift);
}

void QelRankingGiftForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mScrollViewBg = Child("Content/mScrollViewBg");
    mScrollViewScore = Child("Content/mScrollViewScore");
    mBubble = Child<QelRankingBubble>("Content/RankingBubble");
    mMyRankingCell = Child<QelRankingMyCell>("Content/mScrollViewBg/MyRankingCell");
    mMyRankingCell->onButton = {this, &QelRankingGiftForm::OnClick_Close};
    mRankProgCell = Child<QelRankProgCell>("Content/mScrollViewBg/RankingProgCell");
    mTickets = Child<TicketPanel>("Content/mScrollViewScore/Panel");
    mScrollView = Child<Qel::QelScrollList>("Content/mScrollViewBg/ScrollView");
    mScrollView->FillWith(this, &QelRankingGiftForm::ShowCell);
    mBloomPlace = Child("Flights/Bloom");
    for (std::size_t i = 0; i < E_GiftTail.size(); ++i) {
        // Node names count from 1 and the arrays from 0, so E_Gift_Tail_1 lies at index 0. The
        // tails stay hidden, as they are patterns for Fly to clone.
        const std::string gear = std::to_string(i + 1);
        E_GiftTail[i] = Child("Flights/E_Gift_Tail_" + gear);
        E_GiftBloom[i] = Child("Flights/E_Gift_Bloom_" + gear);
        E_GiftTail[i]->SetActive(false);
    }
    Engine::Button* back = OnClick("Content/GuideNode0", &QelRankingGiftForm::OnClick_Close);
    RankingGuide::EndsWith(RankingStep::Back, back);
    GuideNode0 = back->GetNode();
    OnClick("mBtn_HideList", &QelRankingGiftForm::OnClick_Close);
    const std::string top = "CommonTopCurrency/";
    Child<QelCurrencyNode>(top + "CurrencyNode")->SetTypeList({PropEnumType::Ranking_Score}, this);
    OnClick(top + "mImg_ShowBuy", [this] { RaiseTickets(nullptr); });
    OnClick(top + "Button_Guide", [this] {
        if (TakeClick())
            UIExtension::OpenUIForm(UIFormId::RankingGuideForm);
    });
    OnClick(top + "mBtn_Close", &QelRankingGiftForm::OnCloseForm);
    Listen(RankingScored, &QelRankingGiftForm::ShowView);
    Listen(RankingGuideAdvanced, &QelRankingGiftForm::OnGuideAdvanced);
}

void QelRankingGiftForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    const auto* data = userData.Find<RankingGiftFormData>();
    mData = data ? *data : RankingGiftFormData{};
    // Cleared before the list is refreshed below, or ShowCell would still mark the gift chosen at
    // the last opening.
    mSelectInfo = nullptr;
    mIsLeaving = false;
    GuideNode0->SetActive(RankingGuide::IsAt(RankingStep::Back));
    for (Engine::Node* bloom : E_GiftBloom)
        bloom->SetActive(false);
    mRankProgCell->SetClickAc({this, &QelRankingGiftForm::ShowBubble});
    mScrollView->SetChildCount(int(Gifts().size()));
    mScrollView->RefreshViewItem();
    mScrollView->BackTop();
    ShowView();

    for (Engine::Node* panel : {mScrollViewBg, mScrollViewScore}) {
        // A slide left from the last opening would go on moving the panel, so it is stopped before
        // the start is set. The start is one panel height down: a height of 600 gives -600, and
        // the slide up ends at 0.
        Engine::Tween::KillAll(panel);
        panel->SetAnchoredPosition({0, -panel->Size().y});
    }
    // The active flag also tells RaiseTickets and OnClick_Close whether the tickets are up, so it
    // has to start off.
    mScrollViewScore->SetActive(false);
    Slide(mScrollViewBg, true);
    if (mData.IsBuyForm && !IsFirstGiftDue()) // which costs none
        RaiseTickets(nullptr);
    StartRoutine(RankingGuide::Lead({Opening(), [this] { return Explain(); }}));
}

// --- Gifts

void QelRankingGiftForm::ShowView()
{
    // No series counts as id 0, the same rule as in OnSend, so the player's cell shows the board
    // the gift goes to.
    const int series = mData.mSeriesInfo ? mData.mSeriesInfo->Id() : 0;
    mMyRankingCell->InitData(RankingBoard(mData.mRankingTypeE, series), this);
}

void QelRankingGiftForm::ShowCell(int index, QelRankingGiftCell& cell)
{
    const QelRankingGiftInfo& gift = *Gifts().at(std::size_t(index));
    // Free is what the service calls a present, and also the first gift while the guide waits for
    // it to be chosen. OnSend asks the service alone.
    const bool isFree =
        QelRankingService::Instance().IsPresent(gift) || (index == 0 && RankingGuide::IsAt(RankingStep::Choose));
    cell.InitData(gift, mSelectInfo == &gift, isFree, this);
    cell.onSelect = {this, [this, index](const QelRankingGiftInfo& info, QelRankingGiftCell&) {
                         OnSelect(info);
                         // Comes after OnSelect, which redraws the list while the guide is still
                         // at Choose; advanced sooner, the first gift would lose the rule that
                         // makes it free in that redraw.
                         if (index == 0)
                             RankingGuide::Advance(RankingStep::Choose);
                         GuideStepDue.Push(this);
                     }};
    cell.onSend = {this, [this](const QelRankingGiftInfo& info, QelRankingGiftCell& from) { OnSend(info, from); }};
}

void QelRankingGiftForm::OnSelect(const QelRankingGiftInfo& info)
{
    SoundExtension::PlayClick();
    mSelectInfo = &info;
    // The redraw marks the new choice and also clears the old one, since ShowCell compares each
    // gift with mSelectInfo.
    mScrollView->RefreshViewItem();
}

void QelRankingGiftForm::OnSend(const QelRankingGiftInfo& info, const QelRankingGiftCell& cell)
{
    constexpr float Pause = 0.5f;
    if (!QelCommonService::Instance().IsTouchEndSimple(Pause))
        return;
    SoundExtension::PlayClick();
    // The activity can end while this form is open. OnClick_Close then takes down the tickets if
    // they are up, otherwise the whole form.
    if (!QelRankingService::Instance().IsActivityOpen()) {
        UIExtension::ShowTip("Rank_Activity_End");
        return OnClick_Close();
    }
    QelRankingService& ranking = QelRankingService::Instance();
    // A present skips CanPay, so it needs neither price nor tickets.
    if (!ranking.IsPresent(info) && !CanPay(info))
        return;
    // The flight is played only if the service reports the gift as sent.
    if (ranking.SendGiftToSeries(info, mData.mSeriesInfo ? mData.mSeriesInfo->Id() : 0))
        Fly(info, cell.Place());
}

// Whoever can't is led to what he is short of.
bool QelRankingGiftForm::CanPay(const QelRankingGiftInfo& info)
{
    const QelRewardData price = QelRankingService::Instance().PriceOf(info);
    const QelPropInfo* prop = price.PropInfo();
    // Without a prop there is no currency to check the price against, so the gift isn't sent.
    if (!prop)
        return false;
    const auto kind = PropEnumType(prop->PropEnum);
    if (QelShopService::Instance().CheckCost(price.count, kind))
        return true;
    // A lack of any other currency ends here. Only missing tickets are recorded and answered with
    // the ticket panel, which learns what gift they are for.
    if (kind != PropEnumType::Ranking_Score)
        return false;
    const std::string series = mData.mSeriesInfo ? mData.mSeriesInfo->Name : "";
    const int score = QelRankingService::Instance().RankingStorageData().RankingScoreInfoId;
    QelAnalyticsService::Instance().SendRanking_Gift_Action(info.Id(), false, series, score);
    RaiseTickets(&info);
    return false;
}

// Up to the photograph, each time to another place.
void QelRankingGiftForm::Fly(const QelRankingGiftInfo& info, Vec2 from)
{
    constexpr float Flight = 0.45f, After = 0.7f;
    // Gear counts from 1: with three tails, 1 to 3 pass and become index 0 to 2. For other gears
    // the gift is sent but nothing flies.
    if (info.Gear < 1 || info.Gear > int(E_GiftTail.size()))
        return;
    const auto gear = std::size_t(info.Gear - 1);
    // Each flight has a clone of its own, so gifts sent in quick succession don't take the tail
    // from each other. The bloom is shared by all gifts of a gear.
    Engine::Node* tail = E_GiftTail[gear]->Clone(E_GiftTail[gear]->Parent());
    tail->SetActive(true);
    tail->SetPosition(from);
    auto* gift = tail->Find("Gift")->Get<Engine::Image>();
    gift->SetSpriteName("Ranking/" + info.BigUrl);
    const Vec2 to = mBloomPlace->Position() + Vec2{Engine::RandomFloat(-250, 250), Engine::RandomFloat(-50, 50)};
    ScaleTo(tail, 1.5f, Flight);
    Engine::Node* bloom = E_GiftBloom[gear];
    MoveTo(tail, to, Flight).SetEase(Engine::Ease::OutQuad).OnComplete({tail, [tail, bloom, to] {
                                                                            // The bloom may still be on from an earlier gift of
                                                                            // this gear. Off, moved and on again, it is
                                                                            // activated afresh at the new place and isn't seen
                                                                            // to jump.
                                                                            bloom->SetActive(false);
                                                                            bloom->SetPosition(to);
                                                                            bloom->SetActive(true);
                                                                            // The picture goes on arrival, while the rest of the
                                                                            // tail stays for another 0.7 and is then destroyed
                                                                            // with the clone.
                                                                            tail->Find("Gift")->SetActive(false);
                                                                            tail->DestroyAfter(After);
                                                                        }});
}

void QelRankingGiftForm::ShowBubble(const QelRankingGiftInfo& info, const Engine::Node* place)
{
    mBubble->SetView(info, place, GetNode()->Name());
}

// --- Panels

void QelRankingGiftForm::RaiseTickets(const QelRankingGiftInfo* wanted)
{
    // Done even if the panel is already up, so that it follows the latest wish; the sound and the
    // slide are for a panel that was down.
    mTickets->ShowView(wanted);
    if (mScrollViewScore->IsActive())
        return;
    SoundExtension::PlayClick();
    mScrollViewScore->SetActive(true);
    Slide(mScrollViewScore, true);
}

void QelRankingGiftForm::Slide(Engine::Node* panel, bool isUp, Engine::Action then)
{
    // Two slides on one panel would pull it both ways, so the older one is stopped first.
    Engine::Tween::KillAll(panel);
    Play(AnchoredMoveYTo(panel, isUp ? 0 : -panel->Size().y, SlideTime))
        .SetEase(isUp ? Engine::Ease::OutCubic : Engine::Ease::InQuad)
        .OnComplete(std::move(then));
}

void QelRankingGiftForm::OnClick_Close()
{
    if (mIsLeaving)
        return;
    // The tickets go first and the form stays, so the leaving flag isn't set yet. The node is
    // switched off only after the slide, or it would vanish before it is down.
    if (mScrollViewScore->IsActive())
        return Slide(mScrollViewScore, false, {Opening(), [this] { mScrollViewScore->SetActive(false); }});
    mIsLeaving = true;
    Slide(mScrollViewBg, false, {Opening(), [this] { Close(true); }});
}

void QelRankingGiftForm::OnCloseForm()
{
    SoundExtension::PlayClick();
    // The ranking form is closed along with this one, each with its own animation. If it isn't
    // there, only this form closes.
    if (UGuiForm* ranking = UIExtension::GetUIForm(UIFormId::RankingForm))
        ranking->ShowAniCloseForm([ranking] { ranking->Close(true); });
    CloseWithClip();
}

// --- The guide

RankingGuide::Pages QelRankingGiftForm::Explain() const
{
    if (mIsLeaving)
        return {};
    if (RankingGuide::IsAt(RankingStep::Back))
        return {{.target = GuideNode0, .key = "Rank_Guide_7"}};
    const QelRankingGiftCell* first = IsFirstGiftDue() ? CellOfFirst() : nullptr;
    // With the first gift scrolled out of view there is nothing to point at, so the guide gets no
    // pages.
    if (!first)
        return {};
    // Both pages point at the same cell. The finger of the second is on the send button, which the
    // cell shows once its gift is chosen.
    return {{.target = first->GetNode(), .key = "Rank_Guide_5", .from = TipDir::Bottom},
            {.target = first->GetNode(), .key = "Rank_Guide_6", .finger = first->Send()}};
}

// None once it has scrolled away.
const QelRankingGiftCell* QelRankingGiftForm::CellOfFirst() const
{
    for (const Qel::UICell* shown : mScrollView->ListCells()) {
        // The cast relies on FillWith having been given ShowCell, which takes cells of this type.
        const auto* cell = static_cast<const QelRankingGiftCell*>(shown);
        // A cell that is switched off can still hold the gift it showed last, so the match alone
        // isn't enough.
        if (cell->GetNode()->IsActive() && cell->Shows(*Gifts().front()))
            return cell;
    }
    return nullptr;
}

bool QelRankingGiftForm::IsFirstGiftDue()
{
    // Covers the time from the choice to the sending, in which OnOpen keeps the tickets down and
    // Explain points at the first gift.
    return RankingGuide::IsAt(RankingStep::Choose) || RankingGuide::IsAt(RankingStep::Send);
}

// The gift is on its way, and from now on has its price. What it brings is seen before it is explained.
void QelRankingGiftForm::OnGuideAdvanced()
{
    const bool isSent = RankingGuide::IsAt(RankingStep::Back);
    // Shown at Back alone, so moving on to any other step hides it again.
    GuideNode0->SetActive(isSent);
    if (!isSent)
        return;
    QelNewGuideService::End();
    // Runs ShowCell again, since a cell drawn at Choose would otherwise go on showing the first
    // gift as free.
    mScrollView->RefreshViewItem();
}

}
