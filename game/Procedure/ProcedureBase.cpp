/*
 * Decides how to go on after damaged files: a newer version that can be refused leads to a
 * restart. Otherwise, also where there are no updates at all, the player chooses between tryAgain
 * and quitting.
 */
#include "game/Procedure/ProcedureBase.h"

#include "framework/Base/QelGameEntryBase.h"
#include "game/Base/QelConfirmForm.h"
#include "kit/ResourceUpdates.h"
#include "kit/Resources.h"

using Qel::QelGameEntryBase;

namespace Lumara {

void ProcedureBase::OnDamagedFiles(Engine::Action tryAgain)
{
    Kit::ResourceUpdates* updates = QelGameEntryBase::Resource->Updates();
    if (updates && updates->Refuse())
        return QelGameEntryBase::Shutdown(Kit::ShutdownType::Restart);
    QelConfirmForm::ConfirmOrQuit("UpdateResource.Damaged", "UpdateResource.Retry", std::move(tryAgain));
}

}
