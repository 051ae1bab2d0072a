/*
 * Lists the photographs of one series, with its name and their origin above them. OnOpen takes the
 * row from the user data, fetches the photographs by its Id, fits the grid to their number and
 * then lets the list fill its cells through OnCell.
 */
#include "game/Modules/UI/Photo/View/QelPhotoThemeListForm.h"

#include "framework/UI/QelScrollList.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Photo/View/QelPhotoThemeCell.h"

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelPhotoThemeListForm> sRegistered("QelPhotoThemeListForm");

// Where its photographs come from.
std::string OriginOf(const QelPhotoSeriesInfo& series)
{
    if (series.PhotoModules == int(QelPhotoModules::Daily))
        return "Photo_Daily";
    // Like the two fixed names, DescribeText is used as a text key by the caller.
    return series.PhotoModules == int(QelPhotoModules::LongTerm) ? "Photo_LongTerm" : series.DescribeText;
}

}

void QelPhotoThemeListForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mTxt_Title = Child<Qel::QelUILocalization>("Ribbon/Text");
    mTxt_Name = Child<Qel::QelUILocalization>("Content/mTxt_Name");
    mScrollView = Child<Qel::QelScrollList>("Content/ScrollView");
    mScrollView->FillWith(this, &QelPhotoThemeListForm::OnCell);
    ClosesWith("mBtnClose");
}

void QelPhotoThemeListForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    const auto* series = userData.Find<const QelPhotoSeriesInfo*>();
    if (!series)
        return;
    mTxt_Title->SetKey((*series)->Name);
    mTxt_Name->SetKey(OriginOf(**series));
    mPhotoList = QelPhotoService::Instance().GetPhotoSeriesMap((*series)->Id());
    // The grid depends on mPhotoList, so it is fitted after the fetch and before the count is set.
    ChooseSize();
    mScrollView->SetChildCount(int(mPhotoList.size()));
}

// A few photographs lie there large.
void QelPhotoThemeListForm::ChooseSize()
{
    constexpr std::size_t Few = 4;
    // Four photographs lie two to a line at 444 by 592, five lie three to a line at 294 by 392.
    // Both sizes are 3 to 4, and a full line is about equally wide: 888 against 882.
    const bool isFew = mPhotoList.size() <= Few;
    mScrollView->SetMaxPerLine(isFew ? 2 : 3);
    mScrollView->ReSize(isFew ? Engine::Vec2{444, 592} : Engine::Vec2{294, 392});
}

void QelPhotoThemeListForm::OnCell(int index, QelPhotoThemeCell& cell)
{
    // The index must lie within mPhotoList; at() throws otherwise.
    cell.SetData(mPhotoList.at(std::size_t(index)), this);
}

}
