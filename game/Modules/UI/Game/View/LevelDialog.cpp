#include "game/Modules/UI/Game/View/LevelDialog.h"

#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"

namespace Lumara {

bool LevelDialog::TakeClick(float pause)
{
    if (IsLock())
        return false;
    Lock(pause);
    SoundExtension::PlaySound(ClickSound);
    return true;
}

void LevelDialog::CloseWithClip()
{
    ShowAniCloseForm([this] { Close(true); });
}

void LevelDialog::Resume()
{
    QelGameService& game = QelGameService::Instance();
    if (game.IsPaused())
        game.ChangeGameStatus(game.GameOldStatus());
}

void LevelDialog::Restart(QelPhotoData* photoData)
{
    QelWinningService::Instance().IsOpenOutPropFormByBtn({OutPropOpenWay::ReStart, photoData});
}

void LevelDialog::Play(QelPhotoData* photoData)
{
    QelWinningService::Instance().IsOpenOutPropFormByBtn({OutPropOpenWay::Start, photoData});
}

}
