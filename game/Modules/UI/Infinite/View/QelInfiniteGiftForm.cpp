/*
 * Lays the steps of the gift chain out on the leaves and moves the leaves up one place when a step
 * is taken. ShowView draws the whole picture anew from the service: on opening, when the countdown
 * calls Begin again, and after a hop. mSlots keeps the places of the layout while mCells is
 * rotated, so that the same index means the same place in both. mIsMoving is set for the length of
 * a hop and holds back both closing and further news of the chain.
 */
#include "game/Modules/UI/Infinite/View/QelInfiniteGiftForm.h"

#include "engine/draw/Canvas.h"
#include "engine/motion/NodeTweens.h"
#include "engine/motion/Skeleton.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/View/Countdown.h"
#include "game/Modules/UI/Infinite/Service/QelInfiniteGiftService.h"
#include "game/Modules/UI/Infinite/View/QelInfiniteGiftCell.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

#include <algorithm>

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelInfiniteGiftForm> sRegistered("QelInfiniteGiftForm");

QelInfiniteGiftService& Chain()
{
    return QelInfiniteGiftService::Instance();
}

}

void QelInfiniteGiftForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    ClosesWith("Content/ButtonClose");
    mTime = Child<Countdown>("Content/Clock/mTxt_Time");
    mFrog = Child<Engine::Skeleton>("Content/Frog");
    mCells = Child("Content/routeBox")->GetAllInChildren<QelInfiniteGiftCell>(true);
    // The places must be read before anything moves, as ShowView puts the cells back on them and
    // FloatOn aims at them.
    for (const QelInfiniteGiftCell* cell : mCells)
        mSlots.push_back({cell->GetNode()->AnchoredPosition(), cell->GetNode()->Scale().x});
    mCanvasGroup = Child("Content/Turn")->GetAllInChildren<Engine::CanvasGroup>(true);
    Listen(ChainMoved, &QelInfiniteGiftForm::OnMoved);
}

void QelInfiniteGiftForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    mIsMoving = false;
    QelAnalyticsService::Instance().SendEnterStageEvent("infinity_pack");
    Begin();
    Chain().ShowRedPoint();
    for (const QelInfiniteGiftData& step : Chain().InfiniteGiftDataList()) {
        for (const QelPhotoData* photo : step.PhotoList())
            QelPhotoService::Instance().PreLoadPhoto(photo, 0);
    }
}

// The chain may end while the player looks at it.
void QelInfiniteGiftForm::Begin()
{
    Chain().CheckGiftEndTime();
    ShowView();
    if (Chain().IsShowPop())
        mTime->Run(Chain().InfiniteGiftStorage().mGiftTimesEnd, {Opening(), [this] { Begin(); }});
}

void QelInfiniteGiftForm::ShowView()
{
    constexpr float LockOpens = 0.2f;
    const auto& steps = Chain().InfiniteGiftDataList();
    for (std::size_t i = 0; i < mCells.size(); ++i) {
        Engine::Node* cell = mCells[i]->GetNode();
        // This also undoes FloatOn: the leaf that sank to scale 0 is the last one by now and gets
        // the place and size of the last slot.
        cell->SetAnchoredPosition(mSlots[i].position);
        cell->SetScale(mSlots[i].scale);
        cell->SetActive(i < steps.size());
        if (i < steps.size())
            mCells[i]->SetData(steps[i], this);
    }
    // A joint shows only if a step follows it: with three steps, 0 and 1 are seen and the rest get
    // alpha 0. Adding to i, rather than taking 1 from the size, keeps the unsigned sum right when
    // there are no steps.
    for (std::size_t i = 0; i < mCanvasGroup.size(); ++i)
        mCanvasGroup[i]->SetAlpha(i + 1 < steps.size());
    if (!Chain().IsShowPop())
        return CloseWithClip();
    if (!Chain().InfiniteGiftStorage().mIsUnlock)
        Delay(LockOpens, [] { Chain().SendUnlock(); });
}

// --- After a step

void QelInfiniteGiftForm::OnMoved(bool isTaken)
{
    if (mIsMoving)
        return; // the store was late; what is shown in the end is right
    if (isTaken)
        StartRoutine(StartEffect());
    else
        mCells.front()->RefreshData();
}

Engine::Task<> QelInfiniteGiftForm::StartEffect()
{
    // Set before the first wait, so that news arriving during the hop can't start a second one.
    mIsMoving = true;
    mFrog->SetAnimation(0, "Hop", false);
    mFrog->AddAnimation(0, "Idle", true);
    co_await mCells.front()->StartBtnEffect();
    co_await FloatOn();
    // Each leaf now stands one slot further on, so the order has to follow: A B C becomes B C A,
    // and the empty A is used again at the back.
    std::rotate(mCells.begin(), mCells.begin() + 1, mCells.end());
    mIsMoving = false;
    const auto photos = Chain().TakePhotos();
    if (!photos.empty())
        UIExtension::OpenUIForm(UIFormId::CommonRewardPhotoForm, photos);
    ShowView();
}

// The empty leaf sinks, and each of the others takes the place of the one before it.
Engine::Task<> QelInfiniteGiftForm::FloatOn()
{
    constexpr float Way = 0.35f, Pause = 0.07f;
    Play(Engine::ScaleTo(mCells.front()->GetNode(), 0, Way));
    for (std::size_t i = 1; i < mCells.size(); ++i) {
        Engine::Node* cell = mCells[i]->GetNode();
        const float delay = float(i - 1) * Pause;
        Play(Engine::AnchoredMoveTo(cell, mSlots[i - 1].position, Way).SetDelay(delay).SetEase(Engine::Ease::OutQuad));
        Play(Engine::ScaleTo(cell, mSlots[i - 1].scale, Way).SetDelay(delay).SetEase(Engine::Ease::OutQuad));
    }
    // The tweens aren't waited for themselves, so this must outlast them, or ShowView would cut
    // them off. With five cells the last one starts at 0.21 s and lands at 0.56 s, and the wait is
    // 0.7 s.
    co_await Engine::Seconds(Way + float(mCells.size()) * Pause);
}

}
