#pragma once

#include "engine/scene/Component.h"

namespace Engine {

// What buttons, toggles, sliders and text inputs have in common: a switch that makes them deaf.
class Control : public Component
{
public:
    // Its own switch. Off, it still takes touches, so that nothing below it is hit in its place.
    bool IsInteractable() const { return mIsInteractable; }
    void SetIsInteractable(bool isInteractable) { mIsInteractable = isInteractable; }

    // Whether it answers to a finger now: its own switch and those of all canvas groups around it are on.
    bool Answers() const;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Property("interactable", &Control::IsInteractable, &Control::SetIsInteractable);
    }

private:
    bool mIsInteractable = true;
};

extern template const RecordType& RecordTypeOf<Control>();

}
