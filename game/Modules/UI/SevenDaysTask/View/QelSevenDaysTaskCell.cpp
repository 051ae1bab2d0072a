/*
 * Shows one task of the week and passes a click on to the claim callback it was given; it pays
 * nothing itself. SetData keeps the task and then paints words, rewards, progress and state, so it
 * has to come before the other drawing methods, which read mTask. Two animations run on separate
 * nodes: Arrive scales the whole content, and a due task breathes in mOpenEffect inside it.
 */
#include "game/Modules/UI/SevenDaysTask/View/QelSevenDaysTaskCell.h"

#include "engine/base/Format.h"
#include "engine/draw/Image.h"
#include "engine/motion/NodeTweens.h"
#include "engine/text/Text.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/Control/QelImageList.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Model/DataTable/QelTaskInfo.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelSevenDaysTaskCell> sRegistered("QelSevenDaysTaskCell");

void QelSevenDaysTaskCell::OnCreated()
{
    const std::string effect = "Content/OpenEffect/";
    mContent = OnClick("Content", &QelSevenDaysTaskCell::OnClick_Claim)->GetNode();
    mOpenEffect = Child("Content/OpenEffect");
    mBgImage = Child<Qel::QelImageList>(effect + "mBgImage");
    mIcon = Child<Engine::Image>(effect + "mIcon");
    mDescription = Child<Qel::QelUILocalization>(effect + "mDescription");
    // Kept from the layout, because ShowState overwrites it for claimed tasks.
    mRoomBelow = mDescription->GetNode()->OffsetMin().y;
    mProg = Child(effect + "mProg");
    mFill = Child<Engine::Image>(effect + "mProg/Fill");
    mProgTxt = Child<Engine::Text>(effect + "mProg/mProgTxt");
    mTitleBox = Child(effect + "mTitleBox");
    mLater = Child<Qel::QelUILocalization>(effect + "mLater");
    mMask = Child(effect + "Mask");
    mUnlockMask = Child(effect + "UnlockMask");
    mRewards = RewardRow(Child(effect + "Rewards"));
}

void QelSevenDaysTaskCell::SetData(const SevenDaysData& task, const std::string& owner, Claim onClaim)
{
    mTask = task;
    mClaim = std::move(onClaim);
    Qel::UIUtils::ReplaceImageSpriteAsset(owner, mIcon, "SevenDaysTask_Icon", std::to_string(task.Info().TaskInfoId));
    const QelTaskInfo* words = task.TaskInfo();
    mDescription->SetKey(words ? words->TaskDes : "", task.Info().TaskCompleteValue);
    if (task.IsForTomorrow())
        mLater->SetKey("SevenDaysTask_OpensTomorrow");
    else
        mLater->SetKey("Common_DayUnlock", task.Info().Day);
    const bool hasRewards = task.IsUnlock() && !task.IsClaim();
    // Locked and claimed tasks pass an empty list instead of skipping the call, so the row isn't
    // left with an earlier task's rewards.
    mRewards.Show(hasRewards ? task.GetRewardsData() : QelRewardDataList(), owner);
    ShowProgress();
    ShowState();
}

void QelSevenDaysTaskCell::ShowProgress()
{
    mProgTxt->SetText(Engine::Format("{0}/{1}", mTask->GetTaskProgress(), mTask->Info().TaskCompleteValue));
    mFill->SetFillAmount(mTask->GetProg());
}

void QelSevenDaysTaskCell::ShowState()
{
    constexpr int Gold = 0, Plain = 1;
    constexpr float Breath = 0.6f, Deep = 1.03f;
    const bool isDue = mTask->IsDue(), isClaimed = mTask->IsClaim(), isOpen = mTask->IsUnlock();
    mBgImage->SetIndex(isDue ? Gold : Plain);
    mProg->SetActive(isOpen && !isDue && !isClaimed);
    mTitleBox->SetActive(isDue);
    mLater->GetNode()->SetActive(!isOpen);
    mMask->SetActive(isClaimed);
    mUnlockMask->SetActive(!isOpen);
    Engine::Node* words = mDescription->GetNode(); // alone in the end, and in the middle then
    // A claimed task gets the same room below as above: a top offset of -12 gives a bottom offset
    // of 12.
    words->SetOffsetMin({words->OffsetMin().x, isClaimed ? -words->OffsetMax().y : mRoomBelow});
    // The breathing loops without end, so it is stopped before each repaint, and the scale is
    // reset as it may have stopped midway.
    Engine::Tween::KillAll(mOpenEffect);
    mOpenEffect->SetScale(1);
    if (isDue)
        ScaleTo(mOpenEffect, Deep, Breath)
            .SetEase(Engine::Ease::InOutSine)
            .SetLoops(-1, Engine::LoopMode::BackAndForth);
}

void QelSevenDaysTaskCell::Arrive(float delay)
{
    constexpr float Seconds = 0.3f;
    Engine::Tween::KillAll(mContent);
    // Hidden at once, or the cell would show at full size until its delay is over.
    mContent->SetScale(0);
    ScaleTo(mContent, 1, Seconds).SetDelay(delay).SetEase(Engine::Ease::OutBack);
}

void QelSevenDaysTaskCell::OnClick_Claim()
{
    // Asked again at the click, as the task may have been paid since it was drawn.
    if (mTask && mTask->IsDue())
        mClaim(*mTask, mRewards);
}

}
