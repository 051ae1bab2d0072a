/*
 * Looks once a second whether the settings can be saved, makes room and saves again while they
 * can't, and tells the player of a change after three equal looks in a row.
 */
#include "game/Modules/UI/Common/Service/SavingWatch.h"

#include "engine/time/Timer.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelDownloadResourceService.h"

namespace Lumara {

namespace {

constexpr float Interval = 1; // seconds
constexpr int LooksToBeSure = 3;

}

void SavingWatch::InitData()
{
    Engine::Timer::Every(Interval, {this, &SavingWatch::Look});
}

void SavingWatch::Look()
{
    Qel::QelSettingHelper& settings = *Qel::QelGameEntryBase::Setting;
    const bool isFailing = !settings.CanSave();
    // Starts again at 1 when the state turns: fail, fail, work, fail gives 1, 2, 1, 1, and no tip.
    mLooks = std::exchange(mIsFailing, isFailing) == isFailing ? mLooks + 1 : 1;
    if (isFailing) {
        QelDownloadResourceService::MakeRoom();
        settings.Save();
    }
    // As mIsTold begins as false, a game that can save from the start says nothing.
    if (isFailing == mIsTold || mLooks < LooksToBeSure)
        return;
    mIsTold = isFailing;
    UIExtension::ShowTip(isFailing ? "Saving_Stopped" : "Saving_Works");
}

}
