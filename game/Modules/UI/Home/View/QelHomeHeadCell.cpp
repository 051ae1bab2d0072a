/*
 * Moves a box with the list of series down over the home page and up again, and decides which
 * series it holds. SetView supplies the form for the cells and the delegate that is called at the
 * start of either move. ShowList sorts the series into ready and closed and fills
 * mQelPhotoSeriesInfoList, from which the scroll list gets its cells by index; it runs again
 * whenever an offer or a series changes. One tween, mMove, does the moving, and the news
 * PlayButtonsShown keeps the Play buttons away while the box is open.
 */
#include "game/Modules/UI/Home/View/QelHomeHeadCell.h"

#include "engine/motion/NodeTweens.h"
#include "framework/Factory/QelListPool.h"
#include "framework/UI/QelScrollList.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Base/UGuiForm.h"
#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/Service/QelReviewService.h"
#include "game/Modules/UI/Home/View/QelHeadCell.h"
#include "game/Modules/UI/IndDay/Service/QelIndDayGiftService.h"
#include "game/Modules/UI/PastGift/Service/QelPastGiftService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/VIPPlus/Service/QelVIPPulsService.h"
#include "game/Modules/UI/WorldCupGift/Service/QelWorldCupGiftService.h"

#include <algorithm>

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelHomeHeadCell> sRegistered("QelHomeHeadCell");

using Series = const QelPhotoSeriesInfo*;

const QelPhotoMainData* FirstChapter(Series series)
{
    const QelPhotoService::Chapters& chapters = QelPhotoService::Instance().GetPhotoMainDataBySeriesId(series->Id());
    return chapters.empty() ? nullptr : chapters.front();
}

// What the player got first comes first.
std::pair<std::int64_t, int> ReadyRank(Series series)
{
    const QelPhotoMainData* chapter = FirstChapter(series);
    const bool hasPhoto = chapter && !chapter->GetPhotoDataList().empty();
    // Takes the time of the first photograph in the first chapter, and the id settles a tie.
    // Without a photograph the time is 0, so {0, 7} comes before {500, 2}, and that before {500,
    // 4}.
    return {hasPhoto ? chapter->GetPhotoDataList().front()->GetCollectTime() : 0, series->Id()};
}

std::pair<int, int> ClosedRank(Series series)
{
    const QelPhotoMainData* chapter = FirstChapter(series);
    // The lower UnlockId goes first, then the lower id: {3, 9} stands before {5, 1}. A series
    // without chapters counts as 0.
    return {chapter ? chapter->Info->UnlockId : 0, series->Id()};
}

}

void QelHomeHeadCell::OnCreated()
{
    mContent = Child("Content");
    mScrollListView = Child<Qel::QelScrollList>("Content/ScrollView");
    mScrollListView->onInitQelScrollList = {this, &QelHomeHeadCell::InitScrollList};
    mScrollListView->FillWith(this, &QelHomeHeadCell::OnHandleListShow);
    mReadyText = Child<Qel::QelUILocalization>("mReadyBox/Text");
    mReadyBox = OnClick("mReadyBox", &QelHomeHeadCell::OnClick_ShowHeadBox)->GetNode();
    OnClick("Content/mPullUpBtn", &QelHomeHeadCell::OnClick_HideHeadBox);
    Listen(PhotoShown, &QelHomeHeadCell::OnClick_HideHeadBox);
    Listen(LifetimeOfferChanged, &QelHomeHeadCell::ShowList);
    for (const Qel::News<>& seriesChanged : {SingleSeriesChanged, CarouselChanged, PastSeriesChanged})
        Listen(seriesChanged, &QelHomeHeadCell::ShowList);
}

void QelHomeHeadCell::SetView(UGuiForm* form, Engine::Delegate<void(bool)> action)
{
    mReadyBox->SetActive(!QelReviewService::Instance().isReview());
    mHomeBack = std::move(action);
    InitContentPosY();
    mUGuiForm = form;
    ShowList();
}

// --- Up and down

float QelHomeHeadCell::HiddenY() const
{
    constexpr float Beyond = 300;
    // A box 900 high rests at 1200, its own height and 300 more.
    return mContent->Size().y + Beyond;
}

void QelHomeHeadCell::InitContentPosY()
{
    // A move still under way would carry the box off again from where the next line puts it.
    mMove.Kill();
    mContent->SetAnchoredPosition({0, HiddenY()});
    ShowPlayButtons(true);
}

void QelHomeHeadCell::OnClick_ShowHeadBox()
{
    mHomeBack(false);
    // Starts at the box's own height and not at HiddenY, so none of the time is spent on the extra
    // distance. A box 900 high travels from 900 to 0, not from 1200.
    mContent->SetAnchoredPosition({0, mContent->Size().y});
    Move(0);
    ShowPlayButtons(false);
}

void QelHomeHeadCell::OnClick_HideHeadBox()
{
    mHomeBack(true);
    Move(HiddenY());
    // Has to follow Move, which replaces mMove with a new tween. The buttons return when the box
    // has gone, whereas opening takes them away at once.
    mMove.OnComplete({this, [this] { ShowPlayButtons(true); }});
}

void QelHomeHeadCell::Move(float y)
{
    constexpr float Seconds = 0.3f;
    // Ends the earlier tween first, so that two never pull the box to different heights.
    mMove.Kill();
    mMove = AnchoredMoveYTo(mContent, y, Seconds).SetEase(Engine::Ease::OutSine);
}

void QelHomeHeadCell::ShowPlayButtons(bool isShow)
{
    PlayButtonsShown.Push(this, isShow);
}

// --- The list

void QelHomeHeadCell::InitScrollList()
{
    mScrollListView->BackTop();
}

void QelHomeHeadCell::OnHandleListShow(int index, QelHeadCell& cell)
{
    cell.SetData(mQelPhotoSeriesInfoList.at(std::size_t(index)), mUGuiForm);
}

void QelHomeHeadCell::ShowList()
{
    auto ready = Qel::QelListPool<Series>::Spawn(), closed = Qel::QelListPool<Series>::Spawn();
    Series last = nullptr;
    for (Series series : QelPhotoService::Instance().GetSeriesInfos()) {
        if (!QelPhotoService::IsSeriesShown(series, UIFormId::UserHeadForm) ||
            series->PhotoModules != int(QelPhotoModules::Main))
            continue;
        // Remembered before the state is known, so that a finished series can fill the box if
        // nothing else does.
        last = series;
        const State state = StateOf(series->Id());
        if (state != State::Done)
            (state == State::Ready ? ready : closed).push_back(series);
    }
    // Counted before the finished series may be added below. With everything done the list has one
    // row, but the text says 0 ready.
    const int count = int(ready.size());
    if (ready.empty() && closed.empty() && last)
        ready.push_back(last); // everything is done, but the box isn't empty
    std::ranges::sort(ready, {}, ReadyRank);
    std::ranges::sort(closed, {}, ClosedRank);
    // Copies the rows, which must happen before the pooled lists are given back. All ready series
    // stand before the closed ones.
    mQelPhotoSeriesInfoList = ready;
    mQelPhotoSeriesInfoList.insert(mQelPhotoSeriesInfoList.end(), closed.begin(), closed.end());
    Qel::QelListPool<Series>::Despawn(std::move(ready));
    Qel::QelListPool<Series>::Despawn(std::move(closed));
    // The rows must be in place by now, because OnHandleListShow looks them up by index with at(),
    // which throws for an index outside the list.
    mScrollListView->SetChildCount(int(mQelPhotoSeriesInfoList.size()));
    mScrollListView->RefreshViewItem();
    mReadyText->SetKey("Home_Ready", count);
}

// The first chapter that isn't finished decides.
QelHomeHeadCell::State QelHomeHeadCell::StateOf(int seriesId)
{
    for (const QelPhotoMainData* chapter : QelPhotoService::Instance().GetPhotoMainDataBySeriesId(seriesId)) {
        // Chapters that pass this check are skipped. If the first passes and the second is open
        // but incomplete, the answer is Ready and the third isn't looked at; if the second is
        // locked, it is Closed.
        if (chapter->CheckIsAllCollectByHeadShow())
            continue;
        if (!chapter->IsUnlock())
            return State::Closed;
        if (!chapter->IsAllCollect())
            return State::Ready;
    }
    // Also reached by a series without chapters, which is then left out like a finished one.
    return State::Done;
}

}
