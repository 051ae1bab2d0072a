#pragma once

#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/SevenDaysTask/Service/TaskWeek.h"

#include <array>

namespace Engine {
class Skeleton;
}
namespace Qel {
class QelScrollList;
}

namespace Lumara {

class Countdown;
class QelCommonTopCurrency;
class QelSevenDaysTaskCell;
class QelSevenDaysTaskSelectBtn;
class RewardRow;
class WeekScoreBar;

// The weekly tasks: a tab for each day, its tasks, and the way to the grand prize. What is taken here belongs to the
// player before anything flies.
class QelSevenDaysTaskForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void ShowWeek();
    void ShowTasks();
    void ShowTask(int index, QelSevenDaysTaskCell& cell);
    void OnClick_Scelect(int day);
    void OnChanged(bool isGrandPrize);

    void OnClaim(const SevenDaysData& task, const RewardRow& places);
    void PayNext();
    void ShowGrandPrize();

    std::array<QelSevenDaysTaskSelectBtn*, TaskWeek::Days> mDays{};
    Qel::QelScrollList* mList = nullptr;
    WeekScoreBar* mScoreBar = nullptr;
    QelCommonTopCurrency* mCommonTopCurrency = nullptr;
    Countdown* mTimesTF = nullptr;
    Engine::Node* mWinner = nullptr;
    Engine::Skeleton* mWinnerFigure = nullptr;

    int CurrDay = 1; // whose tasks are shown
    TaskWeek::Tasks mDataList;
    Engine::Timer mNext;
};

}
