/*
 * Walks through a list of forms and loads their layouts over several frames, skipping forms
 * without a row or a layout.
 */
#include "game/Extension/LayoutsAhead.h"

#include "engine/layout/Template.h"
#include "framework/Base/QelGameEntryBase.h"
#include "game/Model/DataTable/QelUIFormInfo.h"
#include "kit/Tables.h"

namespace Lumara {

// The list is taken by value because the routine still reads it after the caller's frame has
// ended.
Engine::Task<> ReadLayoutsAhead(std::vector<UIFormId> forms)
{
    for (const UIFormId form : forms) {
        co_await Engine::NextFrame();
        const auto* row = Qel::QelGameEntryBase::DataTable->Find<QelUIFormInfo>(int(form));
        if (row && Engine::Templates::Has(row->AssetPath()))
            Engine::Templates::Get(row->AssetPath());
    }
}

}
