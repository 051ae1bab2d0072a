/*
 * Sells a pack for each of three days over a photograph whose mist thins as packs are bought.
 * ShowRewardView redraws the offer, the price and the day buttons after a choice or a purchase.
 * DaySeen starts ShowEffect, a routine that flies a heart, fills it, and ends with the video if a
 * photograph was won. While it runs isClick is false, which keeps the form open and a second
 * routine from starting.
 */
#include "game/Modules/UI/Gift/View/QelContPurForm.h"

#include "engine/draw/Image.h"
#include "engine/motion/Bow.h"
#include "engine/motion/NodeTweens.h"
#include "engine/motion/Skeleton.h"
#include "framework/Util/Control/QelImageList.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelDownloadResourceService.h"
#include "game/Modules/UI/Common/View/Countdown.h"
#include "game/Modules/UI/Common/View/QelEraseDraw.h"
#include "game/Modules/UI/Common/View/QelSlideVideoMask.h"
#include "game/Modules/UI/Gift/Service/QelContPurService.h"
#include "game/Modules/UI/Gift/View/QelContPurDayBtn.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Shop/View/QelShopBtn.h"

#include <algorithm>

using Engine::Vec2;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelContPurForm> sRegistered("QelContPurForm");

QelContPurService& Packs()
{
    return QelContPurService::Instance();
}

}

void QelContPurForm::OnInit(const Engine::Value& userData)
{
    OfferForm::OnInit(userData);
    ClosesWith("Content/mBtn_Close");
    mQelSlideVideoMask = Child<QelSlideVideoMask>("Content/Frame/Window/Mask");
    mImg_Girl = Child<Engine::Image>("Content/Frame/Window/mImg_Girl");
    // On the same node as the mist, which is why ShowImage reloads it when that picture arrives.
    mEraseDraw = Child<QelEraseDraw>("Content/Frame/Window/mImg_Girl");
    mBtn_Purchased = Child("Content/mBtn_Purchased");
    mLoveSpine = Child<Engine::Skeleton>("Content/LoveSpine");
    mLove = Child("Content/Love");
    for (std::size_t i = 0; i < mLoveList.size(); ++i) {
        mLoveList[i] = Child<Qel::QelImageList>("Content/mImg_Love" + std::to_string(i));
        mDayBtnList[i] = Child<QelContPurDayBtn>("Content/Days/mBtn_Day" + std::to_string(i));
        // The nodes are numbered from 0 and the days from 1.
        mDayBtnList[i]->SetData(int(i) + 1, [this](int day) { OnClick_Day(day); });
    }
    Listen(DayBought, &QelContPurForm::ShowRewardView);
    Listen(DaySeen, &QelContPurForm::OnSeen);
}

void QelContPurForm::OnOpen(const Engine::Value& userData)
{
    OfferForm::OnOpen(userData);
    // ShowEffect leaves this false after a photograph was won, so each opening has to set it
    // again.
    isClick = true;
    mLove->SetActive(false);
    Day = Packs().GetCurrDay();
    if (QelPhotoData* photo = Packs().PhotoData()) {
        QelPhotoService::Instance().PreLoadPhoto(photo, 0);
        mQelSlideVideoMask->SetData(photo, this, true, true, true);
    }
    ShowImage();
    ShowLove(false);
    ShowRewardView();
}

// A day may begin while the player looks.
void QelContPurForm::OnUpdate(float seconds, float realSeconds)
{
    OfferForm::OnUpdate(seconds, realSeconds);
    // mOpenDays is the number drawn last, and ShowDays brings it up to date, so the buttons are
    // redrawn once per new day and not in each frame. The chosen day stays as it is.
    if (mOpenDays != Packs().GetCurrDay())
        ShowDays();
}

// --- The day that was chosen

void QelContPurForm::OnClick_Day(int day)
{
    if (day == Day)
        return;
    Day = day;
    ShowRewardView();
}

void QelContPurForm::ShowRewardView()
{
    // When the activity is closed, an end of 0 is handed on in place of its time.
    const std::int64_t end = Packs().IsActivityOpen() ? Packs().EndTime() : 0;
    Offer(Packs().Pack(Day), end, TimeStyle::Short);
    const bool isBought = Packs().IsBought(Day);
    mBtn_Purchased->SetActive(isBought);
    mPrice->GetNode()->SetActive(!isBought);
    ShowDays();
}

void QelContPurForm::ShowDays()
{
    mOpenDays = Packs().GetCurrDay();
    for (QelContPurDayBtn* button : mDayBtnList)
        button->SetBtnState(Day);
}

// --- The photograph

void QelContPurForm::ShowImage()
{
    const QelPhotoData* photo = Packs().PhotoData();
    const bool isThere = photo && photo->IsResExistImage(true);
    mImg_Girl->GetNode()->SetActive(isThere);
    if (!isThere)
        return;
    const auto onLoaded = [this](bool, const std::string&) { mEraseDraw->ReLoad(); };
    QelDownloadResourceService::Instance().LoadingImage(GetNode()->Name(), mImg_Girl, photo->GetImageUrl(true),
                                                        photo->IsLocal(), {Opening(), onLoaded});
}

void QelContPurForm::ShowLove(bool isE)
{
    // One entry more than there are hearts, for nothing bought yet. After one pack the mist has
    // 0.4 left, after two it is gone.
    constexpr std::array<float, 4> Mist = {0.7f, 0.4f, 0, 0}; // by what was bought
    constexpr float Clearing = 0.3f;
    // The limit keeps both the hearts and the index into Mist in range.
    const std::size_t count = std::min(std::size_t(Packs().BoughtCount()), mLoveList.size());
    for (std::size_t i = 0; i < mLoveList.size(); ++i) {
        mLoveList[i]->SetIndex(i < count ? 0 : 1);
        // The glow belongs to the newest heart: with two bought it is the one at index 1. With
        // none bought no heart matches.
        mLoveList[i]->GetNode()->Find("E_UI_Love")->SetActive(isE && i + 1 == count);
    }
    // On opening the fade takes no time, so the mist doesn't move until something is bought.
    Play(Engine::FadeTo(mImg_Girl, Mist[count], isE ? Clearing : 0));
}

// --- After a purchase

void QelContPurForm::OnSeen()
{
    // FlyLove takes 1 from the count, and at 0 that would wrap around to a huge index. TakeWon is
    // called only when the effect really starts.
    if (Packs().BoughtCount() > 0 && isClick)
        StartRoutine(ShowEffect(Packs().TakeWon()));
}

Engine::Task<> QelContPurForm::ShowEffect(QelPhotoData* won)
{
    constexpr float Look = 0.5f;
    isClick = false;
    if (won)
        mTime->Stop(); // nothing is to interrupt the photograph now
    mLoveSpine->SetAnimation(0, "Joy", false);
    mLoveSpine->AddAnimation(0, "Idle", true);
    // The heart in the row is filled by ShowLove, so the flight has to be over first.
    co_await FlyLove();
    ShowLove(true);
    co_await Engine::Seconds(Look);
    // With a photograph isClick stays false, because ShowWon closes the form itself. Otherwise the
    // player may leave again.
    if (won)
        co_await ShowWon(won);
    else
        isClick = true;
}

Engine::Task<> QelContPurForm::FlyLove()
{
    constexpr float Way = 0.8f;
    // The place of the heart just earned: the second purchase gives index 1.
    const std::size_t place = std::min(std::size_t(Packs().BoughtCount()), mLoveList.size()) - 1;
    const Vec2 start = mLoveSpine->GetNode()->AnchoredPosition();
    const Vec2 end = mLoveList[place]->GetNode()->AnchoredPosition();
    // All the nodes used here lie directly under Content. With different parents or anchors their
    // positions would no longer fit together.
    const Vec2 bend{start.x - 600, start.y - 450};
    const auto move = [this, start, bend, end](float t) {
        mLove->SetAnchoredPosition(Engine::OnBow(start, bend, end, t));
    };
    // Puts the heart at the start before it is visible, or it would flash where the last flight
    // ended.
    move(0);
    mLove->SetActive(true);
    const Engine::Tween flight = Play(Engine::Tween::FloatTo(
        mLove, [] { return 0.0f; }, move, 1, Way));
    co_await flight;
    mLove->SetActive(false);
}

// The last pack brings the photograph to life.
Engine::Task<> QelContPurForm::ShowWon(QelPhotoData* photo)
{
    constexpr float Rest = 0.2f;
    // Without the video on the device the form goes straight on to its end.
    if (photo->IsResExistVideo(false)) {
        mQelSlideVideoMask->SetData(photo, this, false, true, true);
        // Waits for the length of the video and a little more: 5 seconds become 5.2.
        co_await Engine::Seconds(float(photo->CompleteVideoTime()) + Rest);
    }
    ShowAniCloseForm([this, photo] {
        Close(true);
        UIExtension::OpenUIForm(UIFormId::CommonRewardPhotoForm, photo);
    });
}

}
