/*
 * Runs the carousel of series on offer. OnOpen asks the service for the list and closes at once if
 * it is empty; otherwise ShowPages brings the cells in line with the list and moves to a page.
 * Page changes come back through OnPage, which lets just the page in the middle play. When a form
 * has closed, the list is read again, and the pages are rebuilt if it differs. mCells and
 * mDataList have to match index by index after each change.
 */
#include "game/Modules/UI/IndDay/View/QelIndDayGiftForm.h"

#include "engine/input/ScrollView.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelPhotoGiftSeriesInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/View/Countdown.h"
#include "game/Modules/UI/Common/View/QuorlPageScale.h"
#include "game/Modules/UI/IndDay/View/QelIndDayGiftCell.h"
#include "game/Modules/UI/IndDay/View/SwipeHint.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelIndDayGiftForm> sRegistered("QelIndDayGiftForm");

void QelIndDayGiftForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    ClosesWith("Content/mClose");
    mTime = Child<Countdown>("Content/Clock/mText_Times");
    Finger = Child<SwipeHint>("Content/Finger");
    mPages = Child<QuorlPageScale>("Content/Pages");
    mPages->OnPageChanged = {this, &QelIndDayGiftForm::OnPage};
    mCells = {Child<QelIndDayGiftCell>("Content/Pages/Strip/IndDayGiftCell")};
    // What part of a page a finger has to go for the next one.
    const float part = QelCommonService::Instance().GetCommonValue("Video_Drag_Max").ToFloat();
    // A part of 0.2 gives 1.5, and 0.5 gives 0. Values that aren't positive are replaced by 0.2,
    // which also avoids a division by zero.
    mPages->sensitivity = 0.5f / (part > 0 ? part : 0.2f) - 1;
    Listen(FormClosed, &QelIndDayGiftForm::OnFormClosed);
}

void QelIndDayGiftForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    QelIndDayGiftService& offer = QelIndDayGiftService::Instance();
    mDataList = offer.ListPhotoGiftSeriesInfo();
    if (mDataList.empty())
        return Close(true);
    offer.CheckUnlock();
    const std::int64_t end = offer.IndDayGiftData().EndTimes;
    Child("Content/Clock")->SetActive(end > 0);
    if (end > 0)
        mTime->Run(end, {Opening(), [this] { CloseWithClip(); }});
    ShowPages(0);
    QelAnalyticsService::Instance().SendPopStageEvent("rescue_nolva");
    QelAnalyticsService::Instance().Sendpack_featured_enter(std::to_string(mDataList.front()->Id()));
}

// --- Pages

void QelIndDayGiftForm::ShowPages(int index)
{
    FillPages();
    mPages->GetNode()->SetActive(false); // it finds them anew when it comes up
    mPages->GetNode()->SetActive(true);
    const int last = int(mDataList.size()) - 1;
    // The position runs from 0 to 1: the middle one of three pages is at 0.5. A single page would
    // divide by zero, so it stays at 0.
    mPages->GetNode()->Get<Engine::ScrollView>()->SetHorizontalPosition(last > 0 ? float(index) / float(last) : 0);
    mPages->SetPageIndex(index);
}

void QelIndDayGiftForm::FillPages()
{
    // The first cell is the pattern for the others. It is never removed, because an empty list
    // closes the form before it gets here.
    while (mCells.size() < mDataList.size())
        mCells.push_back(mCells[0]->GetNode()->Clone(mCells[0]->GetNode()->Parent())->Get<QelIndDayGiftCell>());
    while (mCells.size() > mDataList.size()) {
        Engine::Node* surplus = mCells.back()->GetNode();
        surplus->SetParent(GetNode()); // it leaves the strip at once
        surplus->Destroy();
        mCells.pop_back();
    }
    for (std::size_t i = 0; i < mCells.size(); ++i)
        mCells[i]->SetData(this, *mDataList[i]);
}

void QelIndDayGiftForm::OnPage(int index)
{
    for (int i = 0; i < int(mCells.size()); ++i)
        mCells[std::size_t(i)]->SetIsPlaying(i == index);
    QelIndDayGiftService::Instance().SetInTheMiddle(mDataList.at(std::size_t(index))->Id());
    // A single page has nowhere to go, the first one points right and the others point left.
    Finger->SetWay(mCells.size() < 2 ? 0 : index == 0 ? 1 : -1);
}

// What was bought leaves once its rewards were seen.
void QelIndDayGiftForm::OnFormClosed()
{
    const QelIndDayGiftService::Series left = QelIndDayGiftService::Instance().ListPhotoGiftSeriesInfo();
    if (left == mDataList)
        return;
    mDataList = left;
    if (left.empty())
        return CloseWithClip();
    // The page is kept where possible. If the last of three was bought, index 2 becomes 1.
    ShowPages(std::min(mPages->CurrentPage(), int(left.size()) - 1));
}

}
