/*
 * Ends typing when a press lands on the node whose own text input has the focus; a press on
 * another field changes nothing.
 */
#include "framework/Toolbox/Util/Control/QelInputFieldReactive.h"

#include "engine/input/Pointer.h"
#include "engine/input/TextInput.h"

namespace Qel {

static const Engine::RegisteredComponent<QelInputFieldReactive> sRegistered("QelInputFieldReactive");

void QelInputFieldReactive::OnPointerDown(const Engine::PointerEvent&)
{
    Engine::TextInput* input = Engine::TextInput::Focused();
    if (!input || input != GetNode()->Get<Engine::TextInput>())
        return;
    input->EndTyping();
    Engine::Pointer::DropClick(); // which would bring the keyboard back
}

}
