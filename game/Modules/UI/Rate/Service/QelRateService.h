/*
 * Keeps one yes-or-no setting, which reads as true once SetAlreadyShowRate has run.
 */
#pragma once

#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Factory/QelInstance.h"

namespace Lumara {

// Remembers that the player has answered whether they like the game.
class QelRateService : public Qel::QelInstance<QelRateService>
{
public:
    bool GetAlreadyShowRate() const { return Qel::QelGameEntryBase::Setting->GetBool(AlreadyShowRate); }
    void SetAlreadyShowRate()
    {
        Qel::QelGameEntryBase::Setting->SetBool(AlreadyShowRate, true);
        // Saved right away, so the answer doesn't have to wait for some later save of the
        // settings.
        Qel::QelGameEntryBase::Setting->Save();
    }

private:
    static constexpr const char* AlreadyShowRate = "AlreadyShowRate";
};

}
