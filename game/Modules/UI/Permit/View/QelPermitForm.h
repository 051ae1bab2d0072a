#pragma once

#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/Permit/Data/PermitType.h"

namespace Qel {
class QelScrollList;
}

namespace Lumara {

class QelPermitCell;

// The level pass: its levels, beginning where the player is, and the two tracks that can be bought.
class QelPermitForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void ShowTracks();
    void ShowTrack(PermitType track, const std::string& head);
    void ShowLevel(int index, QelPermitCell& cell);
    void GoToPlayer();

    Qel::QelScrollList* mScrollListView = nullptr;
};

}
