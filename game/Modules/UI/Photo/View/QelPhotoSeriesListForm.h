/*
 * Declares a form that keeps its chapters between opening and scrolling, so that cells can be
 * filled at any later time.
 */
#pragma once

#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

namespace Qel {
class QelScrollList;
class QelUILocalization;
}

namespace Lumara {

class QelPhotoSeriesCell;

// The chapters of a series. Opened with its row.
class QelPhotoSeriesListForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void OnCell(int index, QelPhotoSeriesCell& cell);

    Qel::QelScrollList* mScrollView = nullptr;
    Qel::QelUILocalization* mTxt_Title = nullptr;
    // In the order of the cells: a cell's index is the index here.
    QelPhotoService::Chapters mMainPhoto;
};

}
