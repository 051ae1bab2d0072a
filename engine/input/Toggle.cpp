/*
 * Switches a button on and off, and switches off the other toggles of its group when one goes on.
 * A click reaches SetIsOn only if the group lets it.
 */
#include "engine/input/Toggle.h"

#include "engine/scene/Node.h"

namespace Engine {

static const RegisteredComponent<Toggle> sToggle("Toggle");
static const RegisteredComponent<ToggleGroup> sGroup("ToggleGroup");

void Toggle::SetIsOn(bool isOn)
{
    if (mIsOn == isOn)
        return;
    mIsOn = isOn;
    Show();
    // The others are switched off, and their listeners told, before this one's listeners hear of
    // it.
    if (const auto* group = isOn ? GetNode()->GetInParents<ToggleGroup>() : nullptr) {
        for (Toggle* other : group->GetNode()->GetAllInChildren<Toggle>(true)) {
            if (other != this)
                other->SetIsOn(false);
        }
    }
    onChange(isOn);
}

void Toggle::Click()
{
    if (!IsLive() || !Answers())
        return;
    const auto* group = GetNode()->GetInParents<ToggleGroup>();
    // Where the group doesn't allow none, clicking the one that is on leaves it on, but it still
    // counts as a button click.
    if (!mIsOn || !group || group->AllowsNone())
        SetIsOn(!mIsOn);
    Button::Click();
}

void Toggle::Show()
{
    if (mMark)
        mMark->SetActive(mIsOn);
}

Toggle* ToggleGroup::Selected() const
{
    for (Toggle* toggle : GetNode()->GetAllInChildren<Toggle>(true)) {
        if (toggle->IsOn())
            return toggle;
    }
    return nullptr;
}

}
