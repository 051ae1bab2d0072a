/*
 * Shows one step of the chain and lets the player take it. SetData copies the step and resets
 * whatever the last one left behind, then draws the lock, the price and the rewards from the copy
 * and the service's record. A tap goes to the service, which decides what taking the step means.
 * StartBtnEffect plays the farewell of a taken step and leaves the cell in a state that just
 * another SetData undoes.
 */
#include "game/Modules/UI/Infinite/View/QelInfiniteGiftCell.h"

#include "engine/base/Format.h"
#include "engine/draw/Canvas.h"
#include "engine/input/Button.h"
#include "engine/motion/NodeTweens.h"
#include "engine/motion/Skeleton.h"
#include "framework/UI/QelUGuiFormBase.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/Control/QelImageList.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Common/View/QelCommonShowGirl.h"
#include "game/Modules/UI/Common/View/QelRankScoreCell.h"
#include "game/Modules/UI/Infinite/Service/QelInfiniteGiftService.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelInfiniteGiftCell> sRegistered("QelInfiniteGiftCell");

QelInfiniteGiftService& Chain()
{
    return QelInfiniteGiftService::Instance();
}

}

void QelInfiniteGiftCell::OnCreated()
{
    mImage_Bg = Child<Qel::QelImageList>("mImage_Bg");
    mImage_Highlight = Child("mImage_Highlight");
    mImage_Check = Child("mImage_Check");
    mBtn_Buy = Child("mBtn_Buy");
    mFace = Child<Qel::QelImageList>("mBtn_Buy");
    mImage_Unlock = Child<Engine::Skeleton>("mImage_Unlock");
    mImage_Video = Child("mBtn_Buy/Layout/mImage_Video");
    mText_Price = Child<Qel::QelUILocalization>("mBtn_Buy/Layout/mText_Price");
    mRankScoreCell = Child<QelRankScoreCell>("RankScoreCell");
    mPhotoBox = Child("Photo");
    mPhotoList = mPhotoBox->GetAllInChildren<QelCommonShowGirl>(true);
    mPropBox = Child("Prop");
    // StartBtnEffect moves the box away from here, and ShowReward puts it back.
    mPropHome = mPropBox->AnchoredPosition();
    mPropFade = mPropBox->GetOrAdd<Engine::CanvasGroup>();
    mRewards = RewardRow(mPropBox);
    OnClick("mBtn_Buy", &QelInfiniteGiftCell::OnClick_Buy);
}

bool QelInfiniteGiftCell::IsCurrent() const
{
    return Chain().IsCurrent(mQelInfiniteGiftData);
}

void QelInfiniteGiftCell::SetData(const QelInfiniteGiftData& data, Qel::QelUGuiFormBase* form)
{
    mQelInfiniteGiftData = data;
    mImage_Bg->SetIndex(IsCurrent());
    mImage_Highlight->SetActive(IsCurrent());
    // These undo StartBtnEffect, which leaves the check mark at full size and the button shrunk
    // and disabled.
    mImage_Check->SetScale(0);
    mBtn_Buy->SetScale(1);
    mBtn_Buy->Get<Engine::Button>()->SetIsInteractable(true);
    ShowLock();
    RefreshData();
    ShowReward(form);
}

// The lock of the step that has come up springs open before the player's eyes.
void QelInfiniteGiftCell::ShowLock()
{
    // A current step whose lock hasn't been seen to open plays "Show", and one that is already
    // unlocked hides the lock. Steps that aren't current keep it closed with "Idle".
    const bool isOpening = IsCurrent() && !Chain().InfiniteGiftStorage().mIsUnlock;
    mImage_Unlock->GetNode()->SetActive(isOpening || !IsCurrent());
    mImage_Unlock->SetAnimation(0, isOpening ? "Show" : "Idle", false);
}

void QelInfiniteGiftCell::RefreshData()
{
    const QelInfiniteGiftData& step = mQelInfiniteGiftData;
    const bool isVideo = step.Kind() == ChainStep::Video;
    mFace->SetIndex(IsCurrent());
    mImage_Video->SetActive(isVideo && IsCurrent());
    const QelShopData* item = Chain().ShopData(step);
    // The item is null for steps that aren't for sale, and the score cell is told so too.
    mRankScoreCell->SetShop(item);
    // An item shows its price. A current step that takes 3 videos, of which 1 was watched, shows
    // "1/3"; a single video needs no count.
    if (item)
        mText_Price->SetKey("", item->GetGoodsPriceByString());
    else if (isVideo && IsCurrent() && step.Cost() > 1)
        mText_Price->SetKey("", Engine::Format("{0}/{1}", Chain().InfiniteGiftStorage().mBuyCount, step.Cost()));
    else
        mText_Price->SetKey("Common_Free");
}

// --- What it brings

void QelInfiniteGiftCell::ShowReward(Qel::QelUGuiFormBase* form)
{
    mPropBox->SetAnchoredPosition(mPropHome); // from where the last one flew away
    mPropFade->SetAlpha(1);
    mPhotoBox->SetActive(mQelInfiniteGiftData.IsPhoto());
    mPropBox->SetActive(!mQelInfiniteGiftData.IsPhoto());
    mRewards.Show(mQelInfiniteGiftData.ShowRewardData(), form->GetNode()->Name());
    ShowPhotos(form);
}

// One stands upright; two or three are fanned out.
void QelInfiniteGiftCell::ShowPhotos(Qel::QelUGuiFormBase* form)
{
    constexpr float Apart = 46, Turn = 13;
    const auto& photos = mQelInfiniteGiftData.PhotoList();
    const std::size_t count = std::min(photos.size(), mPhotoList.size());
    // The loop covers all frames, not just those needed, so that frames used by an earlier step
    // are hidden again. Photographs beyond the number of frames aren't shown.
    for (std::size_t i = 0; i < mPhotoList.size(); ++i) {
        Engine::Node* frame = mPhotoList[i]->GetNode()->Parent();
        frame->SetActive(i < count);
        if (i >= count)
            continue;
        // Places are counted from the middle. Three photographs get -1, 0 and 1, so they stand at
        // -46, 0 and 46 with turns of 13, 0 and -13. Two get -0.5 and 0.5, which is 23 to either
        // side, and a single one gets 0.
        const float place = float(i) - float(count - 1) / 2;
        frame->SetAnchoredPosition({place * Apart, 0});
        frame->SetTurn(-place * Turn);
        mPhotoList[i]->SetDataNo(photos[i], form, false, true);
    }
}

// --- Taking it

void QelInfiniteGiftCell::OnClick_Buy()
{
    // Taps count once SendUnlock has noted that the lock was seen to open.
    if (!IsCurrent() || !Chain().InfiniteGiftStorage().mIsUnlock)
        return;
    SoundExtension::PlayClick();
    Chain().SendReceive(mQelInfiniteGiftData);
}

// The step is read again after the first wait, so SetData shouldn't bring another one before this
// has finished. It takes 1.25 seconds with things and 0.55 with photographs, which stay where they
// are.
Engine::Task<> QelInfiniteGiftCell::StartBtnEffect()
{
    constexpr float Rise = 170, Flight = 0.7f;
    mBtn_Buy->Get<Engine::Button>()->SetIsInteractable(false); // or it springs back under the next tap
    co_await Engine::ScaleTo(mBtn_Buy, 0, 0.25f).SetEase(Engine::Ease::InBack);
    if (!mQelInfiniteGiftData.IsPhoto()) {
        // The move isn't awaited. It runs beside the fade, which lasts equally long, so waiting
        // for the fade covers both.
        Engine::AnchoredMoveTo(mPropBox, mPropHome + Engine::Vec2{0, Rise}, Flight).SetEase(Engine::Ease::InOutQuad);
        co_await Engine::FadeTo(mPropFade, 0, Flight).SetEase(Engine::Ease::InQuad);
    }
    co_await Engine::ScaleTo(mImage_Check, 1, 0.3f).SetEase(Engine::Ease::OutBack);
}

}
