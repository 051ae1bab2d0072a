/*
 * Lets a dialog halt the level and set it going again, wait for the shop, and pass a start or
 * restart on to QelWinningService with the way it was asked for. Pause and Resume belong together:
 * Resume brings back the status from before, so a level that was only ready doesn't begin to play.
 */
#include "game/Modules/UI/Game/View/LevelDialog.h"

#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"

namespace Lumara {

bool LevelDialog::Pause()
{
    QelGameService& game = QelGameService::Instance();
    if (!game.IsPlaying() && !game.IsReady())
        return false;
    game.ChangeGameStatus(GameEnumStatus::GamePause);
    return true;
}

void LevelDialog::Resume()
{
    QelGameService& game = QelGameService::Instance();
    // A level that has ended or moved on meanwhile is left as it is.
    if (game.IsPaused())
        game.ChangeGameStatus(game.GameOldStatus());
}

Engine::Task<> LevelDialog::ShopIsOver()
{
    const auto isOpen = [](UIFormId id) { return UIExtension::HasUIForm(id); };
    // Asked once a frame; it returns at once when none of the three forms is open.
    while (isOpen(UIFormId::ShopDialogForm) || isOpen(UIFormId::ShopInsufficientPropForm) ||
           isOpen(UIFormId::CommonRewardForm))
        co_await Engine::NextFrame();
}

void LevelDialog::OnRestartGame(QelPhotoData* photoData)
{
    QelWinningService::Instance().IsOpenOutPropFormByBtn({OutPropOpenWay::ReStart, photoData});
}

void LevelDialog::OnPlayGame(QelPhotoData* photoData)
{
    QelWinningService::Instance().IsOpenOutPropFormByBtn({OutPropOpenWay::Start, photoData});
}

}
