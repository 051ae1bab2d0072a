/*
 * Shows the selected pack with its name, photos and price, and a list of all packs that are left.
 * After OnInit has found the parts, everything goes through ShowView, which asks the service anew:
 * on opening, on PastSeriesChanged and when the membership changes. With nothing left to buy the
 * form closes, at once on opening, otherwise when some form has closed.
 */
#include "game/Modules/UI/PastGift/View/QelPastGiftForm.h"

#include "framework/UI/QelScrollList.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Model/DataTable/QelPastGiftInfo.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/PastGift/Service/QelPastGiftService.h"
#include "game/Modules/UI/PastGift/View/QelPastGiftPhotoCell.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Photo/View/SeriesPhotos.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelPastGiftForm> sRegistered("QelPastGiftForm");

void QelPastGiftForm::OnInit(const Engine::Value& userData)
{
    OfferForm::OnInit(userData);
    ClosesWith("Content/mBtn_Close");
    mPhotos = Child<SeriesPhotos>("Content/Photos");
    mName = Child<Qel::QelUILocalization>("Content/Ribbon/Text");
    HelpTF = Child<Qel::QelUILocalization>("Content/HelpTF");
    ScrollView = Child<Qel::QelScrollList>("Content/Shelf/ScrollView");
    ScrollView->FillWith(this, &QelPastGiftForm::ShowCell);
    Listen(PastSeriesChanged, &QelPastGiftForm::ShowView);
    Listen(FormClosed, &QelPastGiftForm::OnFormClosed);
}

void QelPastGiftForm::OnOpen(const Engine::Value& userData)
{
    OfferForm::OnOpen(userData);
    if (QelPastGiftService::Instance().IsBuyAll())
        return Close(true);
    ShowView();
}

// A membership may end while the player looks, and its prices with it.
void QelPastGiftForm::OnUpdate(float seconds, float realSeconds)
{
    OfferForm::OnUpdate(seconds, realSeconds);
    if (mMembership != QelVipService::Instance().VipType())
        ShowView();
}

void QelPastGiftForm::ShowView()
{
    // Noted before the return below, or OnUpdate would call this again with each picture while no
    // pack is left.
    mMembership = QelVipService::Instance().VipType();
    const QelPastGiftInfo* pack = QelPastGiftService::Instance().Selected();
    if (!pack)
        return; // the rewards of the last one are still being looked at
    Offer(QelPastGiftService::Item(*pack));
    if (const QelPhotoSeriesInfo* series = QelPhotoService::Instance().GetSeriesInfo(pack->Id()))
        mName->SetKey(series->Name);
    mPhotos->Show(pack->Id(), this);
    HelpTF->SetKey(mMembership == VipType_Lefttime ? "PastGift_Help2" : "PastGift_Help1");
    // One more than there are packs: four packs make five cells, and ShowCell gives the one at
    // index 4 no pack.
    ScrollView->SetChildCount(int(QelPastGiftService::Instance().TempPastGiftInfos().size()) + 1);
    ScrollView->RefreshViewItem();
}

// After the last one there is a place for what is still to come.
void QelPastGiftForm::ShowCell(int index, QelPastGiftPhotoCell& cell)
{
    const QelPastGiftService::Packs packs = QelPastGiftService::Instance().TempPastGiftInfos();
    cell.ShowData(index < int(packs.size()) ? packs[std::size_t(index)] : nullptr, this);
}

void QelPastGiftForm::OnFormClosed()
{
    // Any form that closes leads here, so the check is needed. After the last sale this form stays
    // behind the rewards and goes when they are closed.
    if (QelPastGiftService::Instance().IsBuyAll())
        CloseWithClip();
}

}
