/*
 * Paints the tab of one day from the service's current tasks at each Refresh and hands a tap on
 * with the day's number, both of which need SetData to have set the day.
 */
#include "game/Modules/UI/SevenDaysTask/View/QelSevenDaysTaskSelectBtn.h"

#include "engine/text/Text.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Modules/UI/SevenDaysTask/Service/QelSevenDaysTaskService.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<QelSevenDaysTaskSelectBtn> sRegistered("QelSevenDaysTaskSelectBtn");

void QelSevenDaysTaskSelectBtn::OnCreated()
{
    mSelectImage = Child("SelectImage");
    mUnlockImag = Child("UnlockImag");
    mComplete = Child("mComplete");
    mRedPoint = Child("RedPoint");
    mCount = Child<Engine::Text>("RedPoint/Txt_Num");
    // Day and handler are read at the tap, so this can be wired before SetData has filled them.
    OnClick("", [this] { ScelectHandle(mDayIndex); });
}

void QelSevenDaysTaskSelectBtn::SetData(int day, Engine::Delegate<void(int)> onSelect)
{
    mDayIndex = day;
    ScelectHandle = std::move(onSelect);
    Child<Qel::QelUILocalization>("mDay")->SetKey("Sign7Day.Day.Title", day);
}

void QelSevenDaysTaskSelectBtn::Refresh(int selectedDay)
{
    const QelSevenDaysTaskService& service = QelSevenDaysTaskService::Instance();
    const TaskWeek::Tasks tasks = service.TasksOf(mDayIndex);
    const auto due = std::ranges::count_if(tasks, &SevenDaysData::IsDue);
    mSelectImage->SetActive(mDayIndex == selectedDay);
    // On day 3 this marks the tabs from 4 on.
    mUnlockImag->SetActive(service.SevenDaysStorageData().CurrDay < mDayIndex);
    // all_of is true for an empty list, so without the first test a day that has no tasks would
    // look complete.
    mComplete->SetActive(!tasks.empty() && std::ranges::all_of(tasks, &SevenDaysData::IsClaim));
    mRedPoint->SetActive(due > 0);
    mCount->SetText(std::to_string(due));
}

}
