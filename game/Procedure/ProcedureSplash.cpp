#include "game/Procedure/ProcedureSplash.h"

#include "framework/DataBase/QelSettingHelper.h"
#include "game/Base/GameEntry.h"
#include "game/Procedure/ProcedureCheckVersion.h"
#include "game/Procedure/ProcedurePreload.h"
#include "kit/Resources.h"

namespace Lumara {

void ProcedureSplash::OnEnter()
{
    GameEntry::Setting->SetString("LoadingPrivacyStatue", "1");
}

void ProcedureSplash::OnUpdate(float, float)
{
    if (GameEntry::Resource->IsDevelopment())
        ChangeTo<ProcedurePreload>();
    else
        ChangeTo<ProcedureCheckVersion>();
}

}
