/*
 * Joins the parts of the home page: the entries in its two upper corners, the sliding photographs
 * and the box of series. OnInit finds them once, OnOpen fills them and lets the entries listen,
 * and OnClose ends that listening. The box gets HeadBack as a delegate and calls it to clear the
 * corners before it comes down and to bring them back when it goes up.
 */
#include "game/Modules/UI/Home/View/QelHomeForm.h"

#include "game/Component/QelAnalyticsService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/View/QelCommonEntBase.h"
#include "game/Modules/UI/Common/View/QelCommonTopCurrency.h"
#include "game/Modules/UI/Common/View/QelSlideVideo.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Home/Data/MainFormData.h"
#include "game/Modules/UI/Home/View/QelHomeHeadCell.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelHomeForm> sRegistered("QelHomeForm");

void QelHomeForm::OnInit(const Engine::Value& userData)
{
    MainPage::OnInit(userData);
    mTopRightContent = Child("TopRightContent");
    mTopLeftContent = Child("TopLeftContent");
    for (const Engine::Node* corner : {mTopRightContent, mTopLeftContent}) {
        for (const Engine::Node* child : corner->Children()) {
            if (auto* entry = child->Get<QelCommonEntBase>()) {
                mQelHomeEntBase.push_back(entry);
                // The list keeps every entry, the map just the first for each form id, since
                // try_emplace doesn't overwrite. Two entries for one form are both refreshed, but
                // GetQelCommonEntBase finds the one that came first, with the right corner before
                // the left.
                mDicHomeEntBase.try_emplace(entry->uIFormId, entry);
            }
        }
    }
    mFreeStrip = Child("FreeStrip");
    // Both places are read before HeadBack moves the strip for the first time; afterwards its
    // place on the page couldn't be told from the node.
    mFreeOnPage = mFreeStrip->AnchoredPosition();
    mFreeInBox = Child("FreeInBox")->AnchoredPosition();
    mQelSlideVideo = Child<QelSlideVideo>("SlideVideo");
    mQelSlideVideo->mCallback = {this, &QelHomeForm::OnClick_MoveDown};
    mQelHomeHeadCell = Child<QelHomeHeadCell>("HeadBox");
    Listen(PropChanged, [this](PropEnumType kind) {
        if (kind == PropEnumType::Level)
            RefreshBtn();
    });
    mCommonTopCurrency = Child<QelCommonTopCurrency>("CommonTopCurrency");
    mCommonTopCurrency->SetTypeList({PropEnumType::Gold, PropEnumType::Power}, this);
}

void QelHomeForm::OnOpen(const Engine::Value& userData)
{
    constexpr float SwipeDelay = 0.5f;
    MainPage::OnOpen(userData);
    QelAnalyticsService::Instance().SendEnterStageEvent("main");
    MainFormData* const* data = userData.Find<MainFormData*>();
    // In the guide the first screen leaves before the photographs and entries are filled. The
    // stage event above has been sent by then.
    if (data && (*data)->IsPre && QelGameService::Instance().mGameData.mIsGuide)
        return HideForm();
    mQelSlideVideo->InitData(QelPhotoService::Instance().TempHomeData, this, -1, SwipeDelay);
    for (QelCommonEntBase* entry : mQelHomeEntBase)
        entry->OnAddNotification();
    RefreshBtn();
    mQelHomeHeadCell->SetView(this, {this, &QelHomeForm::HeadBack});
}

void QelHomeForm::OnClose(bool isShutdown, const Engine::Value& userData)
{
    MainPage::OnClose(isShutdown, userData);
    for (QelCommonEntBase* entry : mQelHomeEntBase)
        entry->OnRemoveNotification();
}

void QelHomeForm::ShowForm(MainFormData*)
{
    // Comes before the early return because InitHeadPos puts the photographs to rest without
    // making the page inactive.
    mQelSlideVideo->SetIsResting(false);
    if (GetNode()->IsActive())
        return;
    GetNode()->SetActive(true);
    // A page that was inactive goes through the whole opening again. The empty data carries no
    // IsPre, so the way out for the guide can't be taken here.
    OnOpen({});
}

void QelHomeForm::InitHeadPos()
{
    mQelSlideVideo->SetIsResting(true);
    mQelHomeHeadCell->InitContentPosY();
    // InitContentPosY puts the box away without calling the delegate, so the corners and the strip
    // have to be brought back here.
    HeadBack(true);
}

void QelHomeForm::RefreshBtn()
{
    for (QelCommonEntBase* entry : mQelHomeEntBase)
        entry->ShowData();
}

QelCommonEntBase* QelHomeForm::GetQelCommonEntBase(UIFormId id) const
{
    const auto found = mDicHomeEntBase.find(id);
    return found == mDicHomeEntBase.end() ? nullptr : found->second;
}

void QelHomeForm::HeadBack(bool isShow)
{
    mTopRightContent->SetActive(isShow);
    mTopLeftContent->SetActive(isShow);
    // The strip isn't hidden with the corners but moves to the place that the FreeInBox node
    // marks, so notes can still be shown while the box is down.
    mFreeStrip->SetAnchoredPosition(isShow ? mFreeOnPage : mFreeInBox);
}

void QelHomeForm::OnClick_MoveDown(TriggerStatus status)
{
    // A slide reports other states as well, and only a finished click may put the box away.
    if (status != TriggerStatus::ClickUp)
        return;
    mQelHomeHeadCell->OnClick_HideHeadBox();
    HeadBack(true);
}

}
