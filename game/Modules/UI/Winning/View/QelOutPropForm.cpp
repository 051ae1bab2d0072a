/*
 * Runs the choice of props before a level and the ways out of it: start with the player's own
 * props, start after a video, or leave. Start and video both end in Begin, which closes the form
 * and asks QelWinningService to play; closing goes through Leave. The selection and the video
 * reward live in QelWinningService, from where the cells draw them. mIsStarting and mIsLeaving
 * keep a second way from being taken while one is under way.
 */
#include "game/Modules/UI/Winning/View/QelOutPropForm.h"

#include "engine/motion/NodeTweens.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/QelDebug.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"
#include "game/Modules/UI/Winning/View/QelOutPropCell.h"
#include "game/Modules/UI/Winning/View/QelWinningRunItem.h"

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelOutPropForm> sRegistered("QelOutPropForm");

constexpr float TimeToLook = 1;
constexpr float StartBesideVideo = -212;

}

void QelOutPropForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    level_txt = Child<Qel::QelUILocalization>("CommonDialog/Ribbon/Text");
    winningRunItem = Child<QelWinningRunItem>("CommonDialog/Content/WinningRunItem");
    propcell1 = Child<QelOutPropCell>("CommonDialog/Content/prop1Cell0");
    propcell2 = Child<QelOutPropCell>("CommonDialog/Content/prop1Cell1");
    OnClick("CommonDialog/Content/prop1Cell0", [this] { OnCellClick(propcell1); });
    OnClick("CommonDialog/Content/prop1Cell1", [this] { OnCellClick(propcell2); });
    start_btn = OnClick("CommonDialog/Content/start_Btn", &QelOutPropForm::OnStartClick)->GetNode();
    vedio_btn = OnClick("CommonDialog/Content/vedio_Btn", &QelOutPropForm::OnVideoClick)->GetNode();
    mdec_Txt2 = Child("CommonDialog/Content/vedio_Btn/dec_Txt2");
    OnClick("CommonDialog/mBtn_Close", &QelOutPropForm::OnCloseClick);
    // Refresh runs on every ItemChanged, so the cells follow the stock while the form is open.
    Listen(ItemChanged, &QelOutPropForm::Refresh);
}

void QelOutPropForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    // A start by video leaves mIsStarting set and a close leaves mIsLeaving set, so an opening has
    // to clear both, or the buttons would stay dead. The video reward is cleared before Refresh,
    // as the cells would otherwise still be drawn as taken.
    mIsStarting = mIsLeaving = false;
    QelWinningService::Instance().SetIsVideoReward(false);
    Refresh();
    // This comes after Refresh, which moves the start button to the middle for the guide; Explain
    // reads the button's position.
    if (QelWinningService::Instance().IsShowGuide())
        QelNewGuideService::Instance().ShowNewGuide({Opening(), [this] { return Explain(); }});
    // The pulse loops without end between 1 and 1.15, half a second each way, so the scale is set
    // back to 1 first in case an earlier opening left it somewhere between.
    mdec_Txt2->SetScale(1);
    Engine::Tween pulse = ScaleTo(mdec_Txt2, 1.15f, 0.5f);
    Play(pulse.SetEase(Engine::Ease::InOutSine).SetLoops(-1, Engine::LoopMode::BackAndForth).SetReal());
}

void QelOutPropForm::Refresh()
{
    level_txt->SetKey("OffGame_NowLevel", QelPlayerService::Instance().GetLevel());
    propcell1->Refresh();
    propcell2->Refresh();
    winningRunItem->RefreshView();
    const bool isGuide = QelWinningService::Instance().IsShowGuide();
    vedio_btn->SetActive(!isGuide);
    // The guide hides the video button, so the start button moves to x = 0; otherwise it stands at
    // -212 beside it. Its y is kept.
    start_btn->SetAnchoredPosition({isGuide ? 0 : StartBesideVideo, start_btn->AnchoredPosition().y});
}

NGStepsData QelOutPropForm::Explain() const
{
    NewGuideData step = QelNewGuideService::PointAt(start_btn, "NewGuide_OffGame", GuideIntensity::strong);
    // The holes that PointAt made are replaced by three: the two cells and the start button. The
    // arrow still points at the start button alone.
    step.holeDatas.clear();
    for (const Engine::Node* node : {propcell1->GetNode(), propcell2->GetNode(), start_btn})
        step.holeDatas.push_back({node->WorldRect().Center(), node->WorldRect().Size()});
    const Engine::Vec2 start = start_btn->Position();
    step.tipData = GdTipImgData{TipShape::Arrow, TipDir::Top, start.x, start.y};
    return {{step}};
}

void QelOutPropForm::OnCellClick(QelOutPropCell* cell)
{
    if (IsBusy())
        return;
    SoundExtension::PlayClick();
    // Without stock there is nothing to select, so the click leads to buying this very prop and
    // the selection stays as it is.
    if (!cell->HasProp()) {
        UIExtension::OpenUIForm(UIFormId::GameBuyPropForm, cell->prop);
        return;
    }
    cell->SetIsSelected(!cell->IsSelected());
    cell->Refresh();
}

// --- Into the level

bool QelOutPropForm::HasPhoto()
{
    if (QelWinningService::Instance().GetOutPropData().photoData)
        return true;
    Qel::QelDebug::Error("open OutPropForm QelWinningService.Instance.GetOutPropData is null");
    return false;
}

void QelOutPropForm::OnStartClick()
{
    if (mIsStarting || !TakeClick())
        return;
    // HasPhoto comes first because Begin closes the form: without photo data the form stays open.
    // The guide is ended only once the level has really begun, so a failed start leaves it to be
    // shown again.
    if (!HasPhoto() || !Begin())
        return;
    if (!QelWinningService::Instance().IsShowGuide())
        return;
    QelWinningService::Instance().SetShowGuide(false);
    QelNewGuideService::End();
}

bool QelOutPropForm::Begin()
{
    // The form is closed even where Play then fails and false is returned. MenusLeave is pushed
    // only for a form that was opened by way of Start.
    Close();
    const QelWinningService& winning = QelWinningService::Instance();
    if (!winning.Play())
        return false;
    if (winning.GetOutPropData().openWay == OutPropOpenWay::Start)
        MenusLeave.Push(this);
    return true;
}

void QelOutPropForm::OnVideoClick()
{
    if (mIsStarting || !TakeClick())
        return;
    const int ad = QelCommonService::Instance().GetIntCommonValue("OutProp_AD_ID", 20);
    const Engine::Delegate<bool()> begin{Opening(), [this] { return BeginWithBoosts(); }};
    // The reward must not be lost when the video can't lead into a level any more. If begin
    // returns false, because a start or a close is already under way or the photo data is gone,
    // the boosts are given to the player instead.
    const auto onVideo = [begin] {
        if (!begin())
            QelWinningService::GiveBoosts();
        return true;
    };
    Rewards::ForVideo(ad, {&QelWinningService::Instance(), onVideo});
}

bool QelOutPropForm::BeginWithBoosts()
{
    if (mIsStarting || mIsLeaving || !HasPhoto())
        return false;
    // The reward is set before Refresh so that both cells appear as taken. The player gets
    // TimeToLook, one second of real time, to see that, and mIsStarting blocks the clicks until
    // Begin runs.
    QelWinningService::Instance().SetIsVideoReward(true);
    mIsStarting = true;
    Refresh();
    Engine::Timer::AfterReal(TimeToLook, {Opening(), [this] { Begin(); }});
    return true;
}

// --- Back

void QelOutPropForm::OnCloseClick()
{
    if (mIsStarting || !TakeClick())
        return;
    // Set before the closing animation, so that a video reward arriving during it makes
    // BeginWithBoosts refuse and the boosts are given instead.
    mIsLeaving = true;
    ShowAniCloseForm([this] { Leave(); });
}

void QelOutPropForm::Leave()
{
    const UGuiForm* level = UIExtension::GetUIForm(UIFormId::GameForm);
    // Read before Close, so that closing this form can't influence the answer. Without an active
    // level behind it, closing is all there is to do.
    const bool isInLevel = level && level->GetNode()->IsActiveInTree();
    Close();
    if (!isInLevel)
        return;
    QelGameService& game = QelGameService::Instance();
    if (!game.IsOver()) // else it isn't given up, it was over before
        QelTaskService::Instance().TaskProgressInit(CommonTaskType::Task_ContinuousSuccess);
    game.CloseGameForm(UIFormId::HomeForm);
}

}
