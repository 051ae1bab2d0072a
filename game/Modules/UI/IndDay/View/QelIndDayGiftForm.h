#pragma once

#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/IndDay/Service/QelIndDayGiftService.h"

namespace Lumara {

class Countdown;
class QelIndDayGiftCell;
class QuorlPageScale;
class SwipeHint;

// The series that are offered side by side. The one in the middle plays.
class QelIndDayGiftForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void ShowPages(int index);
    void FillPages();
    void OnPage(int index);
    void OnFormClosed();

    QelIndDayGiftService::Series mDataList;
    std::vector<QelIndDayGiftCell*> mCells;
    QuorlPageScale* mPages = nullptr;
    Countdown* mTime = nullptr;
    SwipeHint* Finger = nullptr;
};

}
