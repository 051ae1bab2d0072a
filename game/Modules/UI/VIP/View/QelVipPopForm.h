#pragma once

#include "game/Base/LastingForm.h"

namespace Lumara {

class ClubPage;

// The club comes to players who aren't members. It may be opened with a membership to begin with, of which only that
// for life takes the place of what the player has looked at himself.
class QelVipPopForm : public LastingForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    ClubPage* mClub = nullptr;
};

}
