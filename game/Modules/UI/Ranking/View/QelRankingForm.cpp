/*
 * Runs the ranking screen: the photographs pick a series, the lists show its board, and a panel
 * moves between shown, hidden and away. OnInit binds children and listeners, and OnOpen resets the
 * state, fills the views and starts the guide. A new series or a score event ends in ShowView,
 * which gives the lists the series and the player's cell the board of the lists. Once mIsLeaving
 * is set, the ways out do nothing more and a gift form that is still due does not open.
 */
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
    // True asks the gift form to raise its tickets on opening; the gift button of the lists passes
    // false and gets the gifts alone.
    OnClick(top + "mImg_ShowBuy", [this] { OnClick_ShowGift(true); });
    OnClick(top + "Button_Guide", [this] {
        if (TakeClick())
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
    mScrollViewBg = Child("Content/mScrollViewBg");
    mRankProgCell = Child<QelRankProgCell>(panel + "RankingProgCell");
    Engine::Button* down = OnClick(panel + "mImg_status", &QelRankingForm::OnClick_MoveDown);
    // Ties the Photo step to the same button that Explain points at for it.
    RankingGuide::EndsWith(RankingStep::Photo, down);
    mImg_status = down->GetNode();
    mBtn_Next = OnClick(panel + "mBtn_Next", &QelRankingForm::OnClick_OpenNextAc)->GetNode();
    mImg_MenubarBg = Child(panel + "Box/mImg_MenubarBg");
    mTxt_Times = Child<Countdown>(panel + "Box/mImg_MenubarBg/Clock/mBtn_Times");
}

void QelRankingForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    // Still set if the form was left before. Unless cleared, both ways out would return at once
    // and Explain would give no pages.
    mIsLeaving = false;
    mImg_Bubble->GetNode()->SetActive(false);
    mPhotos->ShowPhotos();
    mLists->ShowFirst();
    mRankProgCell->SetClickAc({this, &QelRankingForm::ShowBubble});
    mRankNoticeCell->ShowNotice(this);
    ShowSeries();
    InitTimeView();
    // Explain gives pages for each step but Swipe only while the panel is Shown, so the move comes
    // before the guide starts.
    mPanel->Move(State::Shown, 0);
    StartRoutine(RankingGuide::Lead({Opening(), [this] { return Explain(); }}));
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
    // No series in view counts as id 0. The lists take the series first, because the next line
    // reads the board from them.
    mLists->ShowView(series ? series->Id() : 0);
    PermanentRankingCell->InitData(mLists->Board(), this);
}

// Nothing changes its place under the player's finger.
void QelRankingForm::OnBoardsChanged()
{
    // An event that comes during a move is skipped, not queued; the next call of ShowView draws
    // the lists again.
    if (!mLists->IsMoving())
        ShowView();
}

void QelRankingForm::ShowBubble(const QelRankingGiftInfo& info, const Engine::Node* place)
{
    mImg_Bubble->SetView(info, place, GetNode()->Name());
}

// --- Time

void QelRankingForm::InitTimeView()
{
    const bool isOpen = QelRankingService::Instance().IsActivityOpen();
    // While the activity is open the button waits for the callback given to the countdown; once it
    // is over the button is there from the start.
    mBtn_Next->SetActive(!isOpen);
    mTxt_Times->Run(isOpen ? QelRankingService::Instance().RankingStorageData().EndTime : 1,
                    {Opening(), [this] { mBtn_Next->SetActive(true); }}, TimeStyle::Short);
}

void QelRankingForm::OnClick_OpenNextAc()
{
    constexpr float Pause = 0.5f;
    // A click turned down for the pause of 0.5 ends here, before the sound and the request for the
    // rewards.
    if (!QelCommonService::Instance().IsTouchEndSimple(Pause))
        return;
    SoundExtension::PlayClick();
    QelRankingService::Instance().SendAcEndReward();
}

void QelRankingForm::OnRestarted()
{
    // A new round changes both the boards and the end time, so the lists and the clock are set up
    // again, and the next button is hidden if the activity is open.
    ShowSeries();
    InitTimeView();
}

// --- The panel

void QelRankingForm::OnPhotoTap()
{
    // Toggles between Shown and Hidden. While the panel is Away the tap does nothing, so it can't
    // bring the panel back among the gifts.
    if (mPanel->Is(State::Shown))
        OnClick_MoveDown();
    else if (mPanel->Is(State::Hidden))
        OnClick_ShowRank();
}

void QelRankingForm::OnClick_MoveDown()
{
    SoundExtension::PlayClick();
    // The board is asked for at this moment, so the player's cell matches what the lists hold as
    // the panel goes down.
    PermanentRankingCell->InitData(mLists->Board(), this);
    mPanel->Move(State::Hidden);
}

void QelRankingForm::OnClick_ShowRank()
{
    SoundExtension::PlayClick();
    mPanel->Move(State::Shown);
}

void QelRankingForm::OnClick_ShowGift(bool isBuyForm)
{
    // Away means that the gifts are due or already open, so a second click must not start them
    // again.
    if (mPanel->Is(State::Away) || mIsLeaving)
        return;
    SoundExtension::PlayClick();
    mPanel->Move(State::Away);
    // Series and list are fixed at the click. The timer's function holds its own copy, as this
    // local is gone by the time it runs.
    const RankingGiftFormData data{mPhotos->Series(), mLists->Type(), isBuyForm};
    mGifts = Delay(RankingPanel::SlideTime, [this, data] {
        // The player can leave during the wait, and the gifts must not open then.
        if (!mIsLeaving)
            UIExtension::OpenUIForm(UIFormId::RankingGiftForm, data);
    });
}

// The gifts have made room.
void QelRankingForm::OnFormClosed()
{
    // Other forms can close too, so the panel comes back only if it is Away, the timer has run out
    // and the gift form is gone. Without the timer check, a form that closes during the slide
    // would bring the panel back, as the gift form isn't open yet at that point.
    if (mIsLeaving || !mPanel->Is(State::Away) || mGifts.IsRunning() ||
        UIExtension::HasUIForm(UIFormId::RankingGiftForm))
        return;
    mPanel->Move(State::Shown);
    mLists->ShowPlayer();
}

// --- Ways out

void QelRankingForm::OnCloseForm()
{
    // Sets the flag and tests its old value in one step, so a second click on either way out
    // returns at once.
    if (std::exchange(mIsLeaving, true))
        return;
    SoundExtension::PlayClick();
    CloseWithClip();
}

void QelRankingForm::OnClick_PhotoForm()
{
    if (std::exchange(mIsLeaving, true))
        return;
    SoundExtension::PlayClick();
    ShowAniCloseForm([this] {
        Close(true);
        QelMainService::Instance().ShowMain(UIFormId::PhotoForm);
    });
}

// --- The guide

RankingGuide::Pages QelRankingForm::Explain() const
{
    const RankingStep step = RankingGuide::Step();
    // Swipe points at the player's cell, the other steps at nodes of the lists and their panel. If
    // the panel isn't in the state a step needs, no page is given.
    const State place = step == RankingStep::Swipe ? State::Hidden : State::Shown;
    if (mIsLeaving || !mPanel->Is(place))
        return {};
    switch (step) {
    case RankingStep::Rules:
        return {{.target = mScrollViewBg, .form = UIFormId::RankingGuideForm}};
    case RankingStep::Board:
        return {{.target = mScrollViewBg,
                 .key = "Rank_Guide_2",
                 .finger = mLists->TabOfSeries(),
                 .from = TipDir::VBottom,
                 .text = Child("GuideTips1"),
                 .endsAnywhere = true}};
    case RankingStep::Tabs:
        return {{.target = mImg_MenubarBg, .key = "Rank_Guide_3", .finger = mLists->TabOfAll()}};
    case RankingStep::Gift:
    case RankingStep::Choose: // the game was left among the gifts
    case RankingStep::Send:
        return {{.target = mLists->GiftButton(),
                 .key = "Rank_Guide_4",
                 .from = TipDir::VBottom,
                 .text = Child("GuideTips2")}};
    case RankingStep::Photo:
        return {{.target = mImg_status, .key = "Rank_Guide_8"}};
    case RankingStep::Swipe:
        return {{.target = PermanentRankingCell->GetNode(), .form = UIFormId::MainNGuideForm}};
    // Steps that belong to the gift form, such as Back, have no page here.
    default:
        return {};
    }
}

}
