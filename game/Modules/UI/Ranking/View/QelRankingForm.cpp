#include "game/Modules/UI/Ranking/View/QelRankingForm.h"

#include "engine/input/ScrollView.h"
#include "engine/motion/NodeTweens.h"
#include "framework/UI/QelScrollList.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Model/DataTable/QelRankingGiftInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/View/Countdown.h"
#include "game/Modules/UI/Common/View/QelCurrencyNode.h"
#include "game/Modules/UI/Common/View/QelSlideVideo.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/PhotoAlbum.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "game/Modules/UI/Ranking/View/QelRankProgCell.h"
#include "game/Modules/UI/Ranking/View/QelRankingCell.h"
#include "game/Modules/UI/Ranking/View/QelRankingIBegin.h"
#include "game/Modules/UI/Ranking/View/QelRankingMyCell.h"
#include "game/Modules/UI/Ranking/View/RankNoticeCell.h"
#include "game/Modules/UI/Ranking/View/RankingGiftFormData.h"
#include "game/Modules/UI/Ranking/View/RankingGuide.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<QelRankingForm> sRegistered("QelRankingForm");

static constexpr float SlideTime = 0.3f;
static constexpr std::size_t OfSeries = 0, OfAll = 1;

// --- Life

void QelRankingForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mQelSlideVideo = Child<QelSlideVideo>("SlideVideo");
    mQelSlideVideo->mCallback = {this, &QelRankingForm::OnPhotoTap};
    for (std::size_t page = 0; page < mPhotoNames.size(); ++page)
        mPhotoNames[page] = Child("SlideVideo/Layout/Move" + std::to_string(page) + "/Mask/NameDescribe");
    mRankNoticeCell = Child<RankNoticeCell>("NoticeCell/Notice");
    mImg_Bubble = Child<QelRankingBubble>("Content/RankingBubble");
    BindPanel();
    PermanentRankingCell = Child<QelRankingMyCell>("Content/PermanentRankingCell");
    PermanentRankingCell->onButton = {this, &QelRankingForm::OnClick_ShowRank};
    OnClick("Content/mAlbum_Btn", &QelRankingForm::OnClick_PhotoForm);

    const std::string top = "CommonTopCurrency/";
    Child<QelCurrencyNode>(top + "CurrencyNode")->SetTypeList({PropEnumType::Ranking_Score}, this);
    OnClick(top + "mImg_ShowBuy", [this] { OnClick_ShowGift(true); });
    OnClick(top + "Button_Guide", [this] {
        if (TakeClick())
            UIExtension::OpenUIForm(UIFormId::RankingGuideForm);
    });
    mBtn_Close = OnClick(top + "mBtn_Close", &QelRankingForm::OnCloseForm)->GetNode();

    Listen(PhotoShown, &QelRankingForm::OnPage);
    Listen(RankingScored, &QelRankingForm::OnBoardsChanged);
    Listen(RankingMoved, &QelRankingForm::OnBoardsChanged);
    Listen(RankingBegun, &QelRankingForm::OnRestarted);
    Listen(FormClosed, &QelRankingForm::OnFormClosed);
}

void QelRankingForm::BindPanel()
{
    const std::string panel = "Content/mScrollViewBg/";
    mScrollViewBg = Child("Content/mScrollViewBg");
    mRankProgCell = Child<QelRankProgCell>(panel + "RankingProgCell");
    mImg_status = OnClick(panel + "mImg_status", &QelRankingForm::OnClick_MoveDown)->GetNode();
    mBtn_Next = OnClick(panel + "mBtn_Next", &QelRankingForm::OnClick_OpenNextAc)->GetNode();
    mImg_MenubarBg = Child(panel + "Box/mImg_MenubarBg");
    mTxt_Times = Child<Countdown>(panel + "Box/mImg_MenubarBg/Clock/mBtn_Times");
    mScrollViewBox = Child(panel + "Box/Window/ScrollViewBox");
    BindList(OfSeries, "Host/HostScrollView", "Host/RankingCell");
    BindList(OfAll, "Rew/RewScrollView", "Rew/RankingCell2");
}

void QelRankingForm::BindList(std::size_t page, const std::string& list, const std::string& mine)
{
    const std::string box = "Content/mScrollViewBg/Box/";
    const std::string number = std::to_string(page);
    List& bound = mLists[page];
    bound.type = page == OfAll ? RankingTypeE::TipRanking : RankingTypeE::HostRanking;
    bound.list = Child<Qel::QelScrollList>(box + "Window/ScrollViewBox/" + list);
    bound.list->onCellForRowAtIndexPath = {this, [this, page](int index, Engine::Node*, Qel::UICell* cell) {
                                               ShowCell(page, index, static_cast<QelRankingCell&>(*cell));
                                           }};
    bound.swipe = bound.list->GetNode()->GetOrAdd<QelRankingIBegin>();
    bound.swipe->SetBox(mScrollViewBox);
    bound.swipe->onPage = {this, [this](int to) { ShowPage(std::size_t(to), SlideTime); }};
    bound.mine = Child<QelRankingMyCell>(box + "Window/ScrollViewBox/" + mine);
    bound.mine->onButton = {this, [this] { OnClick_ShowGift(false); }};
    bound.mark = Child(box + "mImg_MenubarBg/mBtn_Menu" + number + "/mImg_Menubar" + number);
    OnClick(box + "mImg_MenubarBg/mBtn_Menu" + number, [this, page] { OnClickMenu(page); });
}

void QelRankingForm::OnOpen(const Engine::Value& userData)
{
    constexpr float Arrival = 0.4f;
    UGuiForm::OnOpen(userData);
    mIsLeaving = false;
    mImg_Bubble->GetNode()->SetActive(false);
    ShowPhotos();
    ShowPage(OfSeries, 0);
    mRankProgCell->SetClickAc({this, &QelRankingForm::ShowBubble});
    mRankNoticeCell->ShowNotice(this);
    ShowView();
    ShowPlayer();
    InitTimeView();
    Move(Panel::Shown, 0);
    mGuide = Delay(Arrival, &QelRankingForm::ShowGuide);
}

// --- Photographs

void QelRankingForm::ShowPhotos()
{
    constexpr float SwipeDelay = 0.1f;
    mTempShowlist = PhotoAlbum::Pages();
    mCurrShowSeriesInfo = nullptr;
    if (mTempShowlist.empty())
        return;
    const int selected = QelRankingService::Instance().RankingStorageData().RankingSelectSeriesInfoId;
    const int page =
        std::max(PhotoAlbum::PageOf(mTempShowlist, QelPhotoService::Instance().GetSeriesInfo(selected)), 0);
    mCurrShowSeriesInfo = mTempShowlist[std::size_t(page)]->GetPhotoSeriesInfo();
    mQelSlideVideo->InitData(mTempShowlist, this, page, SwipeDelay);
}

// Other carousels tell of their pages too.
void QelRankingForm::OnPage(int index)
{
    if (index != mQelSlideVideo->CurrDataIndex() || index >= int(mTempShowlist.size()))
        return;
    const QelPhotoSeriesInfo* series = mTempShowlist[std::size_t(index)]->GetPhotoSeriesInfo();
    if (!series || series == mCurrShowSeriesInfo)
        return;
    mCurrShowSeriesInfo = series;
    QelRankingService::Instance().SetCurSelectSeriesId(series->Id());
    ShowView();
    ShowPlayer();
}

void QelRankingForm::OnPhotoTap(TriggerStatus status)
{
    if (status != TriggerStatus::ClickUp)
        return;
    if (mPanel == Panel::Shown)
        OnClick_MoveDown();
    else if (mPanel == Panel::Hidden)
        OnClick_ShowRank();
}

// --- Lists

void QelRankingForm::ShowView()
{
    for (List& page : mLists) {
        page.board = RankingBoard(page.type, mCurrShowSeriesInfo ? mCurrShowSeriesInfo->Id() : 0);
        page.list->SetChildCount(int(page.board.Rows().size()));
        page.list->RefreshViewItem();
        page.mine->InitData(page.board, this);
    }
    PermanentRankingCell->InitData(mLists[CurMenu].board, this);
}

// Nothing changes its place under the player's finger.
void QelRankingForm::OnBoardsChanged()
{
    constexpr float Resting = 1;
    for (const List& page : mLists) {
        const Engine::ScrollView* scroll = page.list->ScrollView();
        if (scroll && (scroll->IsDragging() || std::abs(scroll->Velocity().y) > Resting))
            return;
    }
    ShowView();
}

// The lists begin where the player is, with somebody just ahead.
void QelRankingForm::ShowPlayer()
{
    constexpr float Middle = 0.5f;
    for (const List& page : mLists) {
        if (page.board.MyPlace() > 0)
            page.list->JumpToViewItem(page.board.MyPlace(), Middle);
        else
            page.list->BackTop();
    }
}

void QelRankingForm::ShowCell(std::size_t page, int index, QelRankingCell& cell)
{
    const List& list = mLists[page];
    if (index < int(list.board.Rows().size()))
        cell.ShowView(list.board.Rows()[std::size_t(index)], list.type, index, this,
                      {this, &QelRankingForm::ShowBubble});
}

void QelRankingForm::ShowPage(std::size_t page, float seconds)
{
    CurMenu = page;
    for (std::size_t i = 0; i < mLists.size(); ++i)
        mLists[i].mark->SetActive(i == page);
    Engine::Tween::KillAll(mScrollViewBox);
    const float x = page == OfAll ? -mScrollViewBox->Size().x / 2 : 0;
    if (seconds > 0)
        Play(AnchoredMoveXTo(mScrollViewBox, x, seconds)).SetEase(Engine::Ease::OutCubic);
    else
        mScrollViewBox->SetAnchoredPosition({x, 0});
}

void QelRankingForm::OnClickMenu(std::size_t page)
{
    constexpr float Pause = 0.6f;
    SoundExtension::PlayClick();
    ShowPage(page, SlideTime);
    if (page != OfAll || !RankingGuide::IsAt(RankingStep::Tabs))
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
    ShowView();
    ShowPlayer();
    InitTimeView();
}

// --- The panel

void QelRankingForm::Move(Panel panel, float seconds)
{
    constexpr float Below = 30, CellRest = 20;
    constexpr float MiddleOfSight = 0.42f; // above the panel there is room for the middle of a photograph
    mPanel = panel;
    const auto move = [&](Engine::Node* node, float y) {
        Engine::Tween::KillAll(node);
        if (seconds > 0)
            Play(AnchoredMoveYTo(node, y, seconds)).SetEase(Engine::Ease::OutCubic);
        else
            node->SetAnchoredPosition({node->AnchoredPosition().x, y});
    };
    const float height = mScrollViewBg->Size().y + mBtn_Next->Size().y * 2;
    move(mQelSlideVideo->GetNode(), panel == Panel::Hidden ? 0 : mScrollViewBg->Size().y * MiddleOfSight);
    for (Engine::Node* name : mPhotoNames)
        name->SetActive(panel == Panel::Hidden); // else it would lie behind the lists
    Engine::Node* mine = PermanentRankingCell->GetNode();
    move(mScrollViewBg, panel == Panel::Shown ? 0 : -height);
    move(mine, panel == Panel::Hidden ? CellRest : -mine->Size().y - Below);
}

void QelRankingForm::OnClick_MoveDown()
{
    SoundExtension::PlayClick();
    PermanentRankingCell->InitData(mLists[CurMenu].board, this);
    Move(Panel::Hidden, SlideTime);
    if (RankingGuide::IsAt(RankingStep::Photo)) {
        RankingGuide::Hide();
        RankingGuide::Advance();
    }
    if (RankingGuide::IsAt(RankingStep::Swipe))
        UIExtension::OpenUIForm(UIFormId::MainNGuideForm);
}

void QelRankingForm::OnClick_ShowRank()
{
    SoundExtension::PlayClick();
    Move(Panel::Shown, SlideTime);
}

void QelRankingForm::OnClick_ShowGift(bool isBuyForm)
{
    if (mPanel == Panel::Away || mIsLeaving)
        return;
    SoundExtension::PlayClick();
    mGuide.Cancel();
    RankingGuide::Hide();
    if (RankingGuide::IsAt(RankingStep::Gift))
        RankingGuide::Advance();
    Move(Panel::Away, SlideTime);
    const RankingGiftFormData data{mCurrShowSeriesInfo, mLists[CurMenu].type, isBuyForm};
    Delay(SlideTime, [data] { UIExtension::OpenUIForm(UIFormId::RankingGiftForm, data); });
}

// --- Ways out

void QelRankingForm::OnCloseForm()
{
    if (std::exchange(mIsLeaving, true))
        return;
    SoundExtension::PlayClick();
    mGuide.Cancel();
    RankingGuide::Hide();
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

void QelRankingForm::ShowGuide()
{
    if (mIsLeaving || mPanel != Panel::Shown)
        return;
    const Engine::Node* gift = mLists[CurMenu].mine->Button();
    switch (RankingStep(RankingGuide::Step())) {
    case RankingStep::Rules:
        UIExtension::OpenUIForm(UIFormId::RankingGuideForm);
        break;
    case RankingStep::Board:
        RankingGuide::Show(
            {{.target = mScrollViewBg, .key = "Rank_Guide_2", .text = Child("GuideTips1"), .endsAnywhere = true}},
            mBtn_Close);
        break;
    case RankingStep::Tabs:
        RankingGuide::Show({{.target = mImg_MenubarBg, .key = "Rank_Guide_3", .finger = mLists[OfAll].mark}},
                           mBtn_Close);
        break;
    case RankingStep::Gift:
        RankingGuide::Show({{.target = gift, .key = "Rank_Guide_4"}}, mBtn_Close);
        break;
    case RankingStep::Photo:
        RankingGuide::Show({{.target = mImg_status, .key = "Rank_Guide_8"}}, mBtn_Close);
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
        Move(Panel::Shown, SlideTime);
        ShowPlayer();
        mGuide = Delay(SlideTime, &QelRankingForm::ShowGuide);
    } else if (form->IsForm(UIFormId::RankingGuideForm)) {
        ShowGuide();
    } else if (form->IsForm(UIFormId::NewGuideForm) && RankingGuide::IsAt(RankingStep::Board)) {
        RankingGuide::Advance();
        ShowGuide();
    } else if (form->IsForm(UIFormId::MainNGuideForm) && RankingGuide::IsAt(RankingStep::Swipe)) {
        RankingGuide::Advance();
    } else if (!mGuide.IsRunning() && !UIExtension::HasUIForm(UIFormId::NewGuideForm)) {
        mGuide = Delay(SlideTime, &QelRankingForm::ShowGuide); // it may have lain in the guide's way
    }
}

}
