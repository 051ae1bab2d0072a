#include "game/Modules/UI/Ranking/View/QelRankingForm.h"

#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Model/DataTable/QelRankingGiftInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/View/Countdown.h"
#include "game/Modules/UI/Common/View/QelCurrencyNode.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "game/Modules/UI/Ranking/View/QelRankProgCell.h"
#include "game/Modules/UI/Ranking/View/QelRankingMyCell.h"
#include "game/Modules/UI/Ranking/View/RankNoticeCell.h"
#include "game/Modules/UI/Ranking/View/RankingGiftFormData.h"
#include "game/Modules/UI/Ranking/View/RankingGuide.h"
#include "game/Modules/UI/Ranking/View/RankingLists.h"
#include "game/Modules/UI/Ranking/View/RankingPhotos.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelRankingForm> sRegistered("QelRankingForm");

using State = RankingPanel::State;

// --- Life

void QelRankingForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mPhotos = GetNode()->GetOrAdd<RankingPhotos>();
    mPhotos->onSeries = {this, &QelRankingForm::ShowSeries};
    mPhotos->onTap = {this, &QelRankingForm::OnPhotoTap};
    mRankNoticeCell = Child<RankNoticeCell>("NoticeCell/Notice");
    mImg_Bubble = Child<QelRankingBubble>("Content/RankingBubble");
    BindLists();
    PermanentRankingCell = Child<QelRankingMyCell>("Content/PermanentRankingCell");
    PermanentRankingCell->onButton = {this, &QelRankingForm::OnClick_ShowRank};
    OnClick("Content/mAlbum_Btn", &QelRankingForm::OnClick_PhotoForm);

    const std::string top = "CommonTopCurrency/";
    Child<QelCurrencyNode>(top + "CurrencyNode")->SetTypeList({PropEnumType::Ranking_Score}, this);
    OnClick(top + "mImg_ShowBuy", [this] { OnClick_ShowGift(true); });
    OnClick(top + "Button_Guide", [this] {
        if (!RankingGuide::IsHeldUntil(RankingStep::Choose) && TakeClick())
            UIExtension::OpenUIForm(UIFormId::RankingGuideForm);
    });
    OnClick(top + "mBtn_Close", &QelRankingForm::OnCloseForm);

    Listen(RankingScored, &QelRankingForm::OnBoardsChanged);
    Listen(RankingMoved, &QelRankingForm::OnBoardsChanged);
    Listen(RankingBegun, &QelRankingForm::OnRestarted);
    Listen(FormClosed, &QelRankingForm::OnFormClosed);
}

void QelRankingForm::BindLists()
{
    const std::string panel = "Content/mScrollViewBg/";
    mPanel = GetNode()->GetOrAdd<RankingPanel>();
    mLists = GetNode()->GetOrAdd<RankingLists>();
    mLists->onReward = {this, &QelRankingForm::ShowBubble};
    mLists->onGift = {this, [this] { OnClick_ShowGift(false); }};
    mLists->onTab = {this, &QelRankingForm::OnTab};
    mScrollViewBg = Child("Content/mScrollViewBg");
    mRankProgCell = Child<QelRankProgCell>(panel + "RankingProgCell");
    mImg_status = OnClick(panel + "mImg_status", &QelRankingForm::OnClick_MoveDown)->GetNode();
    mBtn_Next = OnClick(panel + "mBtn_Next", &QelRankingForm::OnClick_OpenNextAc)->GetNode();
    mImg_MenubarBg = Child(panel + "Box/mImg_MenubarBg");
    mTxt_Times = Child<Countdown>(panel + "Box/mImg_MenubarBg/Clock/mBtn_Times");
}

void QelRankingForm::OnOpen(const Engine::Value& userData)
{
    constexpr float Arrival = 0.4f;
    UGuiForm::OnOpen(userData);
    mIsLeaving = false;
    mImg_Bubble->GetNode()->SetActive(false);
    mPhotos->ShowPhotos();
    mLists->ShowFirst();
    mRankProgCell->SetClickAc({this, &QelRankingForm::ShowBubble});
    mRankNoticeCell->ShowNotice(this);
    ShowSeries();
    InitTimeView();
    mPanel->Move(State::Shown, 0);
    mGuide = Delay(Arrival, &QelRankingForm::ShowGuide);
}

// --- Lists

// Where the player is among those who gave to this place.
void QelRankingForm::ShowSeries()
{
    ShowView();
    mLists->ShowPlayer();
}

void QelRankingForm::ShowView()
{
    const QelPhotoSeriesInfo* series = mPhotos->Series();
    mLists->ShowView(series ? series->Id() : 0);
    PermanentRankingCell->InitData(mLists->Board(), this);
}

// Nothing changes its place under the player's finger.
void QelRankingForm::OnBoardsChanged()
{
    if (!mLists->IsMoving())
        ShowView();
}

void QelRankingForm::OnTab(RankingTypeE list)
{
    constexpr float Pause = 0.6f;
    if (list != RankingTypeE::TipRanking || !RankingGuide::IsAt(RankingStep::Tabs))
        return;
    RankingGuide::Hide();
    RankingGuide::Advance();
    mGuide = Delay(Pause, &QelRankingForm::ShowGuide);
}

void QelRankingForm::ShowBubble(const QelRankingGiftInfo& info, const Engine::Node* place)
{
    mImg_Bubble->SetView(info, place, GetNode()->Name());
}

// --- Time

void QelRankingForm::InitTimeView()
{
    const bool isOpen = QelRankingService::Instance().IsActivityOpen();
    mBtn_Next->SetActive(!isOpen);
    mTxt_Times->Run(isOpen ? QelRankingService::Instance().RankingStorageData().EndTime : 1,
                    {Opening(), [this] { mBtn_Next->SetActive(true); }}, TimeStyle::Short);
}

void QelRankingForm::OnClick_OpenNextAc()
{
    constexpr float Pause = 0.5f;
    if (!QelCommonService::Instance().IsTouchEndSimple(Pause))
        return;
    SoundExtension::PlayClick();
    QelRankingService::Instance().SendAcEndReward();
}

void QelRankingForm::OnRestarted()
{
    ShowSeries();
    InitTimeView();
    ShowGuide();
}

// --- The panel

void QelRankingForm::OnPhotoTap()
{
    if (mPanel->Is(State::Shown))
        OnClick_MoveDown();
    else if (mPanel->Is(State::Hidden))
        OnClick_ShowRank();
}

void QelRankingForm::OnClick_MoveDown()
{
    if (RankingGuide::IsHeldUntil(RankingStep::Choose))
        return;
    SoundExtension::PlayClick();
    PermanentRankingCell->InitData(mLists->Board(), this);
    mPanel->Move(State::Hidden);
    if (RankingGuide::IsAt(RankingStep::Photo)) {
        RankingGuide::Hide();
        RankingGuide::Advance();
    }
    if (RankingGuide::IsAt(RankingStep::Swipe))
        UIExtension::OpenUIForm(UIFormId::MainNGuideForm);
}

void QelRankingForm::OnClick_ShowRank()
{
    if (RankingGuide::IsHeldUntil(RankingStep::Choose))
        return;
    SoundExtension::PlayClick();
    mPanel->Move(State::Shown);
}

void QelRankingForm::OnClick_ShowGift(bool isBuyForm)
{
    if (mPanel->Is(State::Away) || mIsLeaving ||
        RankingGuide::IsHeldUntil(isBuyForm ? RankingStep::Choose : RankingStep::Gift))
        return;
    SoundExtension::PlayClick();
    mGuide.Cancel();
    RankingGuide::Hide();
    if (RankingGuide::IsAt(RankingStep::Gift))
        RankingGuide::Advance();
    mPanel->Move(State::Away);
    const RankingGiftFormData data{mPhotos->Series(), mLists->Type(), isBuyForm};
    Delay(RankingPanel::SlideTime, [this, data] {
        if (!mIsLeaving)
            UIExtension::OpenUIForm(UIFormId::RankingGiftForm, data);
    });
}

// --- Ways out

void QelRankingForm::OnCloseForm()
{
    if (RankingGuide::IsHeldUntil(RankingStep::Back) || std::exchange(mIsLeaving, true))
        return;
    SoundExtension::PlayClick();
    mGuide.Cancel();
    RankingGuide::Hide();
    CloseWithClip();
}

void QelRankingForm::OnClick_PhotoForm()
{
    if (RankingGuide::IsHeldUntil(RankingStep::Choose) || std::exchange(mIsLeaving, true))
        return;
    SoundExtension::PlayClick();
    ShowAniCloseForm([this] {
        Close(true);
        QelMainService::Instance().ShowMain(UIFormId::PhotoForm);
    });
}

// --- The guide

void QelRankingForm::ShowGuide()
{
    if (mIsLeaving || !mPanel->Is(State::Shown) || !QelRankingService::Instance().IsActivityOpen())
        return;
    if (mPanel->IsMoving()) { // and with it all that could be pointed at
        mGuide = Delay(RankingPanel::SlideTime, &QelRankingForm::ShowGuide);
        return;
    }
    switch (RankingStep(RankingGuide::Step())) {
    case RankingStep::Rules:
        UIExtension::OpenUIForm(UIFormId::RankingGuideForm);
        break;
    case RankingStep::Board:
        RankingGuide::Show({{.target = mScrollViewBg,
                             .key = "Rank_Guide_2",
                             .finger = mLists->TabOfSeries(),
                             .from = TipDir::VBottom,
                             .text = Child("GuideTips1"),
                             .endsAnywhere = true}});
        break;
    case RankingStep::Tabs:
        RankingGuide::Show({{.target = mImg_MenubarBg, .key = "Rank_Guide_3", .finger = mLists->TabOfAll()}});
        break;
    case RankingStep::Gift:
    case RankingStep::Choose: // the game was left among the gifts
    case RankingStep::Send:
        RankingGuide::Show({{.target = mLists->GiftButton(),
                             .key = "Rank_Guide_4",
                             .from = TipDir::VBottom,
                             .text = Child("GuideTips2")}});
        break;
    case RankingStep::Photo:
        RankingGuide::Show({{.target = mImg_status, .key = "Rank_Guide_8"}});
        break;
    default:
        break;
    }
}

void QelRankingForm::OnFormClosed(UGuiForm* form)
{
    if (!form || mIsLeaving)
        return;
    if (form->IsForm(UIFormId::RankingGiftForm)) {
        mPanel->Move(State::Shown);
        mLists->ShowPlayer();
        mGuide = Delay(RankingPanel::SlideTime, &QelRankingForm::ShowGuide);
    } else if (form->IsForm(UIFormId::RankingGuideForm)) {
        ShowGuide();
    } else if (form->IsForm(UIFormId::NewGuideForm) && RankingGuide::IsAt(RankingStep::Board)) {
        mImg_Bubble->GetNode()->SetActive(false); // the tap may have opened it, over the tabs that come next
        RankingGuide::Advance();
        ShowGuide();
    } else if (form->IsForm(UIFormId::MainNGuideForm) && RankingGuide::IsAt(RankingStep::Swipe)) {
        RankingGuide::Advance();
    } else if (!mGuide.IsRunning() && !UIExtension::HasUIForm(UIFormId::NewGuideForm)) {
        mGuide = Delay(RankingPanel::SlideTime, &QelRankingForm::ShowGuide); // it may have lain in the guide's way
    }
}

}
