/*
 * Fills one series entry of the album and switches it between two faces: name and progress while
 * the series is open, the lock text while it is closed. SetData keeps the address of the row, and
 * both a tap and ShowMark read it later, so the row has to live as long as the cell shows it.
 */
#include "game/Modules/UI/Photo/View/QelPhotoCell.h"

#include "engine/base/Format.h"
#include "engine/draw/Image.h"
#include "engine/motion/Skeleton.h"
#include "engine/text/Text.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/View/QelCommonShowGirl.h"
#include "game/Modules/UI/Photo/Service/PhotoAlbum.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelPhotoCell> sRegistered("QelPhotoCell");

void QelPhotoCell::OnCreated()
{
    mPropBox = Child("mPropBox");
    mImg_Prop = Child<Engine::Image>("mPropBox/mImg_Prop");
    mTxt_Name = Child<Qel::QelUILocalization>("mPropBox/mTxt_Name");
    mTxt_Prop = Child<Engine::Text>("mPropBox/mTxt_Prop");
    mUnlockBox = Child("mUnlockBox");
    mTxt_Unlock = Child<Qel::QelUILocalization>("mUnlockBox/mTxt_Unlock");
    IsBayBoad = Child<Engine::Skeleton>("IsBayBoad");
    mImg_Sele = Child("mImg_Sele");
    mCommonShowGiridMask = Child<QelCommonShowGirl>("CommonShowGiridMask");
    OnClick("mBtnSelect", [this] { mOnTap(*mInfo); });
}

void QelPhotoCell::SetData(const QelPhotoSeriesInfo& info, Qel::QelUGuiFormBase* form, OnTap onTap)
{
    mInfo = &info;
    mOnTap = std::move(onTap);
    const SeriesState state = PhotoAlbum::StateOf(info);
    mTxt_Name->SetKey(info.Name);
    // With 3 of 12 collected the text reads "3/12".
    mTxt_Prop->SetText(Engine::Format("{0}/{1}", state.collected, state.count));
    mImg_Prop->SetFillAmount(state.Share());
    // The lock is looked up for a closed series alone. An open one gets an empty text, in a box
    // that is hidden below.
    const LockText lock = state.isOpen ? LockText() : PhotoAlbum::LockOf(info);
    mTxt_Unlock->SetKey(lock.key, lock.value);
    mPropBox->SetActive(state.isOpen);
    mUnlockBox->SetActive(!state.isOpen);
    IsBayBoad->GetNode()->SetActive(info.IsBayBoad);
    mCommonShowGiridMask->SetData(state.cover, form, false, true);
}

void QelPhotoCell::ShowMark(const QelPhotoSeriesInfo* current)
{
    // Without a row in the cell, or without a current series, the mark goes off.
    const bool isCurrent = mInfo && current && mInfo->Id() == current->Id();
    mImg_Sele->SetActive(isCurrent);
    // SetData switches the skeleton off for other rows, so they need no animation.
    if (mInfo && mInfo->IsBayBoad)
        IsBayBoad->SetAnimation(0, isCurrent ? "Show" : "Idel", true);
}

}
