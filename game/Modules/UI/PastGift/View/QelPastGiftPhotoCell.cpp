/*
 * Draws one pack of the list, or a mask for what is still to come. A tap only hands the id to the
 * service; its news makes the form fill the cells again, and that moves the Select mark.
 */
#include "game/Modules/UI/PastGift/View/QelPastGiftPhotoCell.h"

#include "framework/UI/QelUILocalization.h"
#include "game/Base/UGuiForm.h"
#include "game/Extension/SoundExtension.h"
#include "game/Model/DataTable/QelPastGiftInfo.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/View/QelCommonShowGirl.h"
#include "game/Modules/UI/PastGift/Service/QelPastGiftService.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelPastGiftPhotoCell> sRegistered("QelPastGiftPhotoCell");

void QelPastGiftPhotoCell::OnCreated()
{
    ComingMask = Child("ComingMask");
    mPropBox = Child("mPropBox");
    Select = Child("Select");
    mTxt_Name = Child<Qel::QelUILocalization>("mPropBox/mTxt_Name");
    qelCommonShowGirl = Child<QelCommonShowGirl>("CommonShowGiridMask");
    OnClick("", &QelPastGiftPhotoCell::OnClick_Select);
}

void QelPastGiftPhotoCell::ShowData(const QelPastGiftInfo* pack, UGuiForm* form)
{
    // Kept even when null, as a cell can be filled again with something else and a tap must not
    // select the former pack.
    PastGiftInfo = pack;
    const QelPhotoSeriesInfo* series = pack ? QelPhotoService::Instance().GetSeriesInfo(pack->Id()) : nullptr;
    ComingMask->SetActive(!series);
    mPropBox->SetActive(series);
    qelCommonShowGirl->GetNode()->SetActive(series);
    // Selected gives null once all are bought; without the first check the place for what is to
    // come would then be marked.
    Select->SetActive(pack && pack == QelPastGiftService::Instance().Selected());
    if (!series)
        return;
    mTxt_Name->SetKey(series->Name);
    qelCommonShowGirl->ShowDataByUrl(series->ImageUrl, form);
}

void QelPastGiftPhotoCell::OnClick_Select()
{
    if (!PastGiftInfo)
        return;
    SoundExtension::PlayClick();
    QelPastGiftService::Instance().SetCurrSelectId(PastGiftInfo->Id());
}

}
