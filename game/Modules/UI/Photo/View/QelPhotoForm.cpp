/*
 * Keeps a carousel of photographs and a list of series on the same series, with
 * mCurrShowSeriesInfo as the shared state. A swipe comes in through OnPage and a tap in the list
 * through OnSeriesTap; both go through Choose, which renews the ranking and the marks, and the tap
 * also turns the carousel. Enter leads on to the form for chapters or for single photographs, or
 * tells why a series is closed. Apart from that, mIsHide says whether the panel is away, and
 * PlacePanel derives all positions from it.
 */
#include "game/Modules/UI/Photo/View/QelPhotoForm.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/Screen.h"
#include "framework/UI/QelScrollList.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/View/QelCommonTopCurrency.h"
#include "game/Modules/UI/Common/View/QelSlideVideo.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/PhotoAlbum.h"
#include "game/Modules/UI/Photo/View/QelPhotoCell.h"
#include "game/Modules/UI/Ranking/View/QelHomeEnt_Ranking.h"
#include "game/Modules/UI/Ranking/View/RankingBox.h"

#include <algorithm>
#include <utility>

namespace Lumara {

static const Engine::RegisteredComponent<QelPhotoForm> sRegistered("QelPhotoForm");

// Above the panel there is room for the middle of a photograph: so far it rises, in parts of the panel's height.
static constexpr float MiddleOfSight = 0.42f;

void QelPhotoForm::OnInit(const Engine::Value& userData)
{
    MainPage::OnInit(userData);
    mQelSlideVideo = Child<QelSlideVideo>("SlideVideo");
    mQelSlideVideo->mCallback = {this, &QelPhotoForm::OnPhotoTap};
    mRankBox = Child<RankingBox>("RankCell");
    RankBtn = Child<QelCommonEntBase>("Ranking");
    // The series is read at the time of the tap, so the ranking opens for the one shown then.
    OnClick("Ranking", [this] {
        SoundExtension::PlayClick();
        QelHomeEnt_Ranking::Open("album", mCurrShowSeriesInfo);
    });
    mScrollViewBg = Child("Content/mScrollViewBg");
    mImg_status = OnClick("Content/mImg_status", &QelPhotoForm::TogglePanel)->GetNode();
    mBtn_Enter = OnClick("Content/mBtn_Enter", &QelPhotoForm::OnClick_Enter)->GetNode();
    mScrollView = Child<Qel::QelScrollList>("Content/mScrollViewBg/ScrollView");
    mScrollView->FillWith(this, &QelPhotoForm::OnCell);
    mScrollView->onInitQelScrollList = {this, &QelPhotoForm::ScrollToCurrent};
    Child<QelCommonTopCurrency>("CommonTopCurrency")->SetTypeList({PropEnumType::Gold, PropEnumType::Power}, this);
    Engine::Screen::Resized().Add(this, &QelPhotoForm::OnResized);
    Listen(PhotoShown, &QelPhotoForm::OnPage);
    Listen(FormOpened, [this](UGuiForm* form) { OnFormAbove(form, true); });
    Listen(FormClosed, [this](UGuiForm* form) { OnFormAbove(form, false); });
}

void QelPhotoForm::OnOpen(const Engine::Value& userData)
{
    MainPage::OnOpen(userData);
    if (!IsAsked(userData))
        return HideForm();
    // Each opening starts with the panel up, whatever state it was left in, and without a slide.
    // PlacePanel reads the flag, so it is cleared first.
    mIsHide = false;
    PlacePanel(0);
    // The pages come before the series: ShowPages settles the current series, which ShowSeries
    // then ranks, marks and scrolls to.
    ShowPages();
    ShowSeries();
    RankBtn->OnAddNotification();
}

void QelPhotoForm::OnClose(bool isShutdown, const Engine::Value& userData)
{
    MainPage::OnClose(isShutdown, userData);
    RankBtn->OnRemoveNotification();
}

// A tab may be tapped while the tabs still slide away with the panel. The other pages need them.
void QelPhotoForm::HideForm()
{
    // The tabs are given back only if the panel was away. Clearing the flag in the same step keeps
    // a second call from pushing again; the panel itself is put back by OnOpen.
    if (std::exchange(mIsHide, false))
        TabsHidden.Push(this, false);
    MainPage::HideForm();
}

// --- Photographs

// What the last level has won lies on top; without anything new it is what the home page shows.
void QelPhotoForm::ShowPages()
{
    constexpr float SwipeDelay = 0.1f;
    const QelPhotoService& photos = QelPhotoService::Instance();
    QelPhotoData* won = QelPhotoService::Instance().TakeWon();
    QelPhotoService::Photos pages = PhotoAlbum::Pages();
    if (pages.empty())
        return;
    // A negative index counts as 0. One past the end of the home photographs, such as 2 of 2,
    // falls back to the first page.
    const auto home = std::size_t(std::max(photos.HomeSelectPhotoIndex, 0));
    const QelPhotoData* wanted = won ? won : home < photos.TempHomeData.size() ? photos.TempHomeData[home] : pages[0];
    // A series without a page gives a negative number, which becomes page 0.
    const int page = std::max(PhotoAlbum::PageOf(pages, wanted->GetPhotoSeriesInfo()), 0);
    // The won photograph takes the place of the one that stands for its series. The check matters
    // when the search fell back to page 0, which may belong to another series and must keep its
    // own photograph.
    if (won && pages[std::size_t(page)]->SeriesId() == won->SeriesId())
        pages[std::size_t(page)] = won;
    mTempShowlist = std::move(pages);
    mCurrShowSeriesInfo = mTempShowlist[std::size_t(page)]->GetPhotoSeriesInfo();
    mQelSlideVideo->InitData(mTempShowlist, this, page, SwipeDelay);
}

// Other carousels tell of their pages too.
void QelPhotoForm::OnPage(int index)
{
    // An index that isn't our carousel's present page came from elsewhere. The size is checked as
    // well, since such an index could match by chance before our list is filled.
    if (index == mQelSlideVideo->CurrDataIndex() && index < int(mTempShowlist.size()))
        Choose(mTempShowlist[std::size_t(index)]->GetPhotoSeriesInfo());
}

// A photograph in full covers all others.
void QelPhotoForm::OnFormAbove(UGuiForm* form, bool isOpen)
{
    if (form && form->IsForm(UIFormId::PhotoDetailsForm))
        mQelSlideVideo->SetIsResting(isOpen);
}

// --- Series

void QelPhotoForm::ShowSeries()
{
    PhotoSeriesInfo = PhotoAlbum::ShownSeries();
    mScrollView->SetChildCount(int(PhotoSeriesInfo.size()));
    mRankBox->ShowRankList(mCurrShowSeriesInfo);
    ScrollToCurrent();
}

void QelPhotoForm::ScrollToCurrent()
{
    // Rows are compared by address. If the current series isn't in the list, the list stays where
    // it is.
    const auto place = std::ranges::find(PhotoSeriesInfo, mCurrShowSeriesInfo);
    if (place != PhotoSeriesInfo.end())
        mScrollView->JumpToViewItem(int(place - PhotoSeriesInfo.begin()), 0.5f);
}

void QelPhotoForm::OnCell(int index, QelPhotoCell& cell)
{
    cell.SetData(*PhotoSeriesInfo.at(std::size_t(index)), this, {this, &QelPhotoForm::OnSeriesTap});
    // A cell that is filled after Choose has run gets its mark here.
    cell.ShowMark(mCurrShowSeriesInfo);
}

void QelPhotoForm::Choose(const QelPhotoSeriesInfo* series)
{
    mCurrShowSeriesInfo = series;
    mRankBox->ShowRankList(series);
    for (Qel::UICell* cell : mScrollView->ListCells())
        static_cast<QelPhotoCell*>(cell)->ShowMark(series);
}

// The first tap shows a series, the second leads into it.
void QelPhotoForm::OnSeriesTap(const QelPhotoSeriesInfo& series)
{
    constexpr float Pause = 0.15f;
    SoundExtension::PlayClick();
    if (!QelCommonService::Instance().IsTouchEndSimple(Pause))
        return;
    // A closed series goes to Enter at the first tap, so its tip appears while the carousel and
    // the mark stay where they are.
    if (&series == mCurrShowSeriesInfo || !PhotoAlbum::StateOf(series).isOpen)
        return Enter(series);
    Choose(&series);
    mQelSlideVideo->ChangeDataView(std::max(PhotoAlbum::PageOf(mTempShowlist, &series), 0));
}

void QelPhotoForm::OnClick_Enter()
{
    if (mCurrShowSeriesInfo)
        Enter(*mCurrShowSeriesInfo);
}

// One that is closed says when it opens.
void QelPhotoForm::Enter(const QelPhotoSeriesInfo& series)
{
    if (PhotoAlbum::StateOf(series).isOpen) {
        const bool hasChapters = series.PhotoModules == int(QelPhotoModules::Main);
        // The address goes along as a pointer to a const row, the type under which both list forms
        // look for it.
        UIExtension::OpenUIForm(hasChapters ? UIFormId::PhotoSeriesListForm : UIFormId::PhotoThemeListForm, &series);
        return;
    }
    // A text in the row itself goes before the general lock text. If neither gives a key, no tip
    // is shown.
    const LockText lock = series.Language.empty() ? PhotoAlbum::LockOf(series) : LockText{series.Language};
    if (!lock.key.empty())
        UIExtension::ShowTip(lock.key, lock.value);
}

// --- The panel

void QelPhotoForm::OnPhotoTap(TriggerStatus status)
{
    if (status == TriggerStatus::ClickUp)
        TogglePanel();
}

void QelPhotoForm::TogglePanel()
{
    constexpr float Seconds = 0.5f;
    // The flag turns first, because PlacePanel and the tabs both take the new state.
    mIsHide = !mIsHide;
    PlacePanel(Seconds);
    TabsHidden.Push(this, mIsHide);
}

void QelPhotoForm::OnResized()
{
    PlacePanel(0);
}

void QelPhotoForm::PlacePanel(float seconds)
{
    // The height is read at each call, so a resize needs nothing but a new placing. In a parent
    // 1000 high, hiding moves the panel from 0 to -1000, the status button from -26 to -910, the
    // enter button from 100 to -790 and the carousel from 420 to 0.
    const float height = mScrollViewBg->Parent()->Size().y;
    const auto move = [&](Engine::Node* node, float shown, float hidden) {
        // A slide still under way would go on pulling the node to its old goal.
        Engine::Tween::KillAll(node);
        const float y = mIsHide ? hidden : shown;
        if (seconds > 0)
            Play(AnchoredMoveYTo(node, y, seconds).SetEase(Engine::Ease::OutSine));
        else
            node->SetAnchoredPosition({node->AnchoredPosition().x, y});
    };
    move(mScrollViewBg, 0, -height);
    move(mImg_status, -26, 90 - height);
    move(mBtn_Enter, 100, 210 - height); // below the name of its series
    move(mQelSlideVideo->GetNode(), height * MiddleOfSight, 0);
    // The icon is turned upside down while the panel is away.
    mImg_status->Find("Icon")->SetScale({1, mIsHide ? -1.0f : 1.0f});
}

}
