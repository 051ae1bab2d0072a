/*
 * Shows a single offer on a fixed card and several in a scroll list. OnOpen, the news of a change
 * and a countdown that ends all lead to ShowView, which fetches the offers anew and chooses
 * between the two again. ShowOffer fills either kind of card from mDataLists, so that list has to
 * be current before the scroll view asks for its items.
 */
#include "game/Modules/UI/PushGift/View/QelPushGiftForm.h"

#include "framework/UI/QelScrollList.h"
#include "game/Modules/UI/PushGift/Service/QelPushGiftService.h"
#include "game/Modules/UI/PushGift/View/QelPushGiftCell.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<QelPushGiftForm> sRegistered("QelPushGiftForm");

void QelPushGiftForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mScrollView = Child<Qel::QelScrollList>("Content/ScrollView");
    mScrollView->FillWith(this, &QelPushGiftForm::ShowOffer);
    mPushGiftCell = Child<QelPushGiftCell>("Content/PushGiftCell");
    ClosesWith("Content/mBtnClose");
    Listen(PushGiftChanged, &QelPushGiftForm::ShowView);
}

void QelPushGiftForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    ShowView();
}

void QelPushGiftForm::OnClose(bool isShutdown, const Engine::Value& userData)
{
    QelPushGiftService::Instance().SetIsOpenHomeFalse();
    UGuiForm::OnClose(isShutdown, userData);
}

void QelPushGiftForm::ShowView()
{
    mDataLists = QelPushGiftService::Instance().GetList();
    // Offers with IsOpenHome set come first. The sort is stable, so within both groups the order
    // of the service stays.
    std::ranges::stable_sort(mDataLists, std::ranges::greater(), &QelPushGiftDataItem::IsOpenHome);
    if (mDataLists.empty())
        return CloseWithClip();
    const bool isAlone = mDataLists.size() == 1;
    mPushGiftCell->GetNode()->SetActive(isAlone);
    Child("Content/mSpine")->SetActive(isAlone); // the postbox would be covered by the second letter
    mScrollView->GetNode()->SetActive(!isAlone);
    if (isAlone)
        return ShowOffer(0, *mPushGiftCell);
    mScrollView->SetChildCount(int(mDataLists.size()));
    mScrollView->RefreshViewItem();
    mScrollView->BackTop();
}

void QelPushGiftForm::ShowOffer(int index, QelPushGiftCell& cell)
{
    cell.ShowData(mDataLists.at(std::size_t(index)), {Opening(), [this] { ShowView(); }});
}

}
