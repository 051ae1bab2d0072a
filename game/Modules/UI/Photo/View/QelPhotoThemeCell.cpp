/*
 * Shows one photograph and, for a special one, plays its unwrapping. SetData picks the resting
 * animation and, if the photograph is owned but was not yet unwrapped, starts a short timer;
 * Unwrap then plays "Show", and its end reports the unlock and settles on the open loop.
 */
#include "game/Modules/UI/Photo/View/QelPhotoThemeCell.h"

#include "engine/motion/Skeleton.h"
#include "engine/time/Timer.h"
#include "game/Modules/UI/Common/View/QelCommonShowGirl.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelPhotoThemeCell> sRegistered("QelPhotoThemeCell");

void QelPhotoThemeCell::OnCreated()
{
    mCommonShowGiridMask = Child<QelCommonShowGirl>("CommonShowGiridMask");
    mRevealAnim = Child<Engine::Skeleton>("Reveal");
    mTxt_Name = Child("Reveal/mTxt_Name");
    mRevealAnim->onComplete.Add(this, &QelPhotoThemeCell::OnAnimationEnd);
}

void QelPhotoThemeCell::SetData(QelPhotoData* photo, Qel::QelUGuiFormBase* form)
{
    constexpr float Pause = 0.2f; // for the eye to find it
    mPhotoData = photo;
    mCommonShowGiridMask->SetData(photo, form, false, true);
    const QelPhotoStorageData* record = photo->IsCollect();
    const bool isSpecial = photo->AllCollect() == 1;
    mRevealAnim->GetNode()->SetActive(isSpecial);
    mTxt_Name->SetActive(!record);
    if (!isSpecial)
        return;
    // Not owned stays wrapped; owned but not yet shown starts wrapped and opens after the pause;
    // owned and shown lies open at once.
    const bool isWrapped = !record || !record->IsShowUnlock;
    mRevealAnim->SetAnimation(0, isWrapped ? "Idle_1" : "Idle_2", true);
    if (record && isWrapped)
        Engine::Timer::AfterReal(Pause, {Binding(), [this] { Unwrap(); }});
}

void QelPhotoThemeCell::Unwrap()
{
    mRevealAnim->SetAnimation(0, "Show", false);
}

void QelPhotoThemeCell::OnAnimationEnd(const std::string& animation)
{
    // The other animations end here too and must not report an unlock.
    if (animation != "Show")
        return;
    QelPhotoService::Instance().ShowSpecialPhotoUnlock(*mPhotoData);
    mRevealAnim->SetAnimation(0, "Idle_2", true);
}

}
