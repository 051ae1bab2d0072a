/*
 * Handles the choices a player has while a level is paused. Opening the dialog pauses the level,
 * and of its buttons only close and continue resume it here. Restart and quit close the dialog
 * without resuming: they hand over to a second dialog that asks again, or, for a restart with
 * nothing to lose, go straight to OnRestartGame. A click that TakeClick refuses changes nothing.
 */
#include "game/Modules/UI/Game/View/QelGameSettingForm.h"

#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Game/View/SettingPopType.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelGameSettingForm> sRegistered("QelGameSettingForm");

void QelGameSettingForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    OnClick("CommonDialog/mBtn_Close", &QelGameSettingForm::OnClick_Continue);
    OnClick("CommonDialog/Content/Button_Continue", &QelGameSettingForm::OnClick_Continue);
    OnClick("CommonDialog/Content/Button_Restart", &QelGameSettingForm::OnClick_Restart);
    OnClick("CommonDialog/Content/Button_Quit", &QelGameSettingForm::OnClick_Quit);
}

void QelGameSettingForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    Pause();
}

void QelGameSettingForm::OnClick_Continue()
{
    if (!TakeClick())
        return;
    Resume();
    CloseWithClip();
}

// Boosts go off before the first move.
bool QelGameSettingForm::IsAnythingLost()
{
    // The old status is asked for, as the dialog has paused the level by the time this runs. One
    // selected boost is enough to make it true, even at GameReady.
    const QelWinningService& boosts = QelWinningService::Instance();
    return QelGameService::Instance().GameOldStatus() != GameEnumStatus::GameReady || boosts.GetWinningIsSelectedR() ||
           boosts.GetWinningIsSelectedC();
}

void QelGameSettingForm::OnClick_Restart()
{
    if (!TakeClick())
        return;
    if (IsAnythingLost())
        UIExtension::OpenUIForm(UIFormId::GameSettingPopForm, SettingPopType::SettingPopType_Restart);
    else
        OnRestartGame(QelGameService::Instance().mPhotoData);
    CloseWithClip();
}

void QelGameSettingForm::OnClick_Quit()
{
    if (!TakeClick())
        return;
    // Quitting asks again in any case, without a look at IsAnythingLost.
    UIExtension::OpenUIForm(UIFormId::GameSettingPopForm, SettingPopType::SettingPopType_Quit);
    CloseWithClip();
}

}
