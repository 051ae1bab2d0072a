#pragma once

#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

namespace Qel {
class QelScrollList;
class QelUILocalization;
}

namespace Lumara {

class QelPhotoThemeCell;

// All photographs of a series that has no chapters. Opened with its row.
class QelPhotoThemeListForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void ChooseSize();
    void OnCell(int index, QelPhotoThemeCell& cell);

    Qel::QelScrollList* mScrollView = nullptr;
    Qel::QelUILocalization *mTxt_Title = nullptr, *mTxt_Name = nullptr;
    QelPhotoService::Photos mPhotoList;
};

}
