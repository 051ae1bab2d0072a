/*
 * Goes through the children in layout order and shows the entries that are due until the places
 * run out.
 */
#include "game/Modules/UI/Common/View/EntryColumn.h"

#include "game/Modules/UI/Common/View/QelCommonEntBase.h"

namespace Lumara {

static const Engine::RegisteredComponent<EntryColumn> sRegistered("EntryColumn");

void EntryColumn::Arrange()
{
    int left = Places;
    for (const Engine::Node* child : GetNode()->Children()) {
        // The decrement runs only for a due entry, so one that is not due takes no place from
        // those after it.
        if (const auto* entry = child->Get<QelCommonEntBase>())
            entry->GetNode()->SetActive(entry->IsDue() && left-- > 0);
    }
}

}
