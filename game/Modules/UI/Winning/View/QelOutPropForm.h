#pragma once

#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/NewGuide/Data/NGStepsData.h"

namespace Lumara {

class QelOutPropCell;
class QelWinningRunItem;

// Before a level: lets the player take a rocket and a clock along, his own ones or both for a video. Closing it gives
// up the level.
class QelOutPropForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void Refresh();
    NGStepsData Explain() const;

    void OnCellClick(QelOutPropCell* cell);
    void OnStartClick();
    void OnVideoClick();
    bool BeginWithBoosts();
    void OnCloseClick();
    void Leave();

    bool IsBusy() const { return IsLock() || mIsStarting; }
    static bool HasPhoto();
    bool Begin(); // closes the form and begins the level; false when there is none

    QelWinningRunItem* winningRunItem = nullptr;
    QelOutPropCell *propcell1 = nullptr, *propcell2 = nullptr;
    Qel::QelUILocalization* level_txt = nullptr;
    Engine::Node *start_btn = nullptr, *vedio_btn = nullptr, *mdec_Txt2 = nullptr;
    bool mIsStarting = false; // the video was watched
    bool mIsLeaving = false;
};

}
