#pragma once

#include "engine/input/Button.h"

namespace Engine {

// A button that stays on until it is pressed again.
class Toggle : public Button
{
public:
    // Whenever it was switched, by a finger or by code.
    Signal<bool> onChange;

    bool IsOn() const { return mIsOn; }
    void SetIsOn(bool isOn);

    void Click() override;
    void OnCreated() override { Show(); }

    static void Describe(auto& d)
    {
        d.template Base<Button>();
        d.Stored("on", &Toggle::mIsOn);
        d.Stored("mark", &Toggle::mMark);
    }

private:
    void Show();

    bool mIsOn = false;
    Ref<Node> mMark; // seen while it is on
};

// Of the toggles below it one is on: switching one on switches the others off.
class ToggleGroup : public Component
{
public:
    // Whether a finger may switch off the one that is on.
    bool AllowsNone() const { return mAllowsNone; }
    void SetAllowsNone(bool allowsNone) { mAllowsNone = allowsNone; }

    // The one that is on, or none.
    Toggle* Selected() const;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Property("allowsNone", &ToggleGroup::AllowsNone, &ToggleGroup::SetAllowsNone);
    }

private:
    bool mAllowsNone = false;
};

}
