/*
 * Decides whether a control answers, by its own switch and by the canvas groups from its node up
 * to the root.
 */
#include "engine/input/Control.h"

#include "engine/draw/Canvas.h"
#include "engine/scene/Node.h"

namespace Engine {

bool Control::Answers() const
{
    if (!mIsInteractable || !IsEnabled())
        return false;
    for (const Node* node = GetNode(); node; node = node->Parent()) {
        const CanvasGroup* group = node->Get<CanvasGroup>();
        // A group that is itself switched off blocks nothing.
        if (group && group->IsEnabled() && !group->IsInteractable())
            return false;
    }
    return true;
}

template const RecordType& RecordTypeOf<Control>();

}
