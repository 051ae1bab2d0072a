/*
 * Fills one chapter entry: its number, its lock and four places for photographs. SetData lines up
 * the collected photographs first and the missing ones behind them, then deals them out to the
 * places in that order. Whatever goes beyond four isn't shown, and missing ones drop out first.
 */
#include "game/Modules/UI/Photo/View/QelPhotoSeriesCell.h"

#include "framework/UI/QelUILocalization.h"
#include "framework/Util/Control/QelImageList.h"
#include "game/Modules/UI/Common/View/QelCommonShowGirl.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/PhotoAlbum.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<QelPhotoSeriesCell> sRegistered("QelPhotoSeriesCell");

void QelPhotoSeriesCell::OnCreated()
{
    mUnlockBox = Child("mUnlockBox");
    mTxt_Unlock = Child<Qel::QelUILocalization>("mUnlockBox/mTxt_Unlock");
    mImgBg = Child<Qel::QelImageList>("mImgBg");
    mTxt_Name = Child<Qel::QelUILocalization>("mTxt_Name");
    // The nodes are numbered from 0, so the names end in 0 to 3.
    for (std::size_t i = 0; i < mCommonShowGiridMask.size(); ++i)
        mCommonShowGiridMask[i] = Child<QelCommonShowGirl>("CommonShowGiridMask" + std::to_string(i));
}

void QelPhotoSeriesCell::SetData(const QelPhotoMainData& chapter, Qel::QelUGuiFormBase* form, int index)
{
    const bool isOpen = chapter.IsUnlock(), isDone = chapter.IsAllCollect();
    // The list counts from 0, the player from 1.
    mTxt_Name->SetKey("Photo_Chapter", index + 1);
    mUnlockBox->SetActive(!isOpen);
    mImgBg->SetIndex(isDone ? 0 : 1);
    const LockText lock = isOpen ? LockText() : PhotoAlbum::LockOf(chapter);
    mTxt_Unlock->SetKey(lock.key, lock.value);

    QelPhotoMainData::Photos photos = chapter.GetCollectPhotoList();
    for (QelPhotoData* photo : chapter.GetPhotoDataList()) {
        // The second check keeps a photograph from being added twice.
        if (!photo->IsCollect() && std::ranges::count(photos, photo) == 0)
            photos.push_back(photo); // its colours are a hint
    }
    // Places left over get null, so a cell used again doesn't keep photographs of its former
    // chapter. With two collected and one missing, the fourth place is the empty one.
    for (std::size_t i = 0; i < mCommonShowGiridMask.size(); ++i)
        mCommonShowGiridMask[i]->SetData(i < photos.size() ? photos[i] : nullptr, form, false, !isDone);
}

}
