/*
 * Stores one setting and leaves at the first update: a development run goes straight to
 * preloading, any other goes through the version check first.
 */
#include "game/Procedure/ProcedureSplash.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "game/Procedure/ProcedureCheckVersion.h"
#include "game/Procedure/ProcedurePreload.h"
#include "kit/Resources.h"

using Qel::QelGameEntryBase;

namespace Lumara {

void ProcedureSplash::OnEnter()
{
    // Not saved here; ProcedurePreload::OnEnter saves the settings later.
    QelGameEntryBase::Setting->SetString("LoadingPrivacyStatue", "1");
}

void ProcedureSplash::OnUpdate(float, float)
{
    if (QelGameEntryBase::Resource->IsDevelopment())
        ChangeTo<ProcedurePreload>();
    else
        ChangeTo<ProcedureCheckVersion>();
}

}
