/*
 * Lists the chapters of the series whose row comes with the opening. OnOpen fetches them and sets
 * the count, and the list then has OnCell fill its cells from mMainPhoto by index.
 */
#include "game/Modules/UI/Photo/View/QelPhotoSeriesListForm.h"

#include "framework/UI/QelScrollList.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Photo/Service/PhotoAlbum.h"
#include "game/Modules/UI/Photo/View/QelPhotoSeriesCell.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelPhotoSeriesListForm> sRegistered("QelPhotoSeriesListForm");

void QelPhotoSeriesListForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mTxt_Title = Child<Qel::QelUILocalization>("Content/Ribbon/Text");
    mScrollView = Child<Qel::QelScrollList>("Content/ScrollView");
    mScrollView->FillWith(this, &QelPhotoSeriesListForm::OnCell);
    ClosesWith("Content/mBtnClose");
}

void QelPhotoSeriesListForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    // This is a pointer to the stored pointer, hence the double step to the row below. Without
    // one, title and list stay untouched.
    const auto* series = userData.Find<const QelPhotoSeriesInfo*>();
    if (!series)
        return;
    mTxt_Title->SetKey((*series)->Name);
    // The chapters must be in place before the count is set, since OnCell reads them.
    mMainPhoto = PhotoAlbum::ChaptersOf(**series);
    mScrollView->SetChildCount(int(mMainPhoto.size()));
}

void QelPhotoSeriesListForm::OnCell(int index, QelPhotoSeriesCell& cell)
{
    cell.SetData(*mMainPhoto.at(std::size_t(index)), this, index);
}

}
