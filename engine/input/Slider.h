#pragma once

#include "engine/input/Control.h"
#include "engine/input/PointerEvent.h"

namespace Engine {

// A number between two ends, shown as a bar that fills from the left, and set with a finger or by code.
class Slider : public Control, public PressHandler, public DragHandler
{
public:
    // Whenever the value changed, by a finger or by code.
    Signal<float> onChange;

    // Reads as it was set, bit by bit, within the two ends.
    float Value() const { return mValue; }
    void SetValue(float value);
    float Min() const { return mMin; }
    float Max() const { return mMax; }
    void SetRange(float min, float max);
    // The part of the way from one end to the other.
    float Part() const { return mMax > mMin ? (mValue - mMin) / (mMax - mMin) : 0; }

    void OnPointerDown(const PointerEvent& event) override { Follow(event); }
    void OnDrag(const PointerEvent& event) override { Follow(event); }
    void OnCreated() override { Show(); }

    static void Describe(auto& d)
    {
        d.template Base<Control>();
        d.Stored("min", &Slider::mMin);
        d.Stored("max", &Slider::mMax);
        d.Stored("value", &Slider::mValue);
        d.Stored("bar", &Slider::mBar);
        d.Stored("handle", &Slider::mHandle);
    }

private:
    void Follow(const PointerEvent& event);
    void Show();

    float mMin = 0, mMax = 1, mValue = 0;
    Ref<Node> mBar;    // its right edge is at the value; a filled image is filled so far instead
    Ref<Node> mHandle; // stands at the value
};

}
