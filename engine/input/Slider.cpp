/*
 * Turns a finger's place on the node, or a number from code, into a value between two ends and
 * moves the bar and handle to match. Touches and drags go through Follow to SetValue, which
 * clamps, stores and redraws before it tells the listeners.
 */
#include "engine/input/Slider.h"

#include "engine/draw/Image.h"

#include <algorithm>

namespace Engine {

static const RegisteredComponent<Slider> sRegistered("Slider");

void Slider::SetValue(float value)
{
    value = std::clamp(value, mMin, std::max(mMin, mMax));
    if (!(value != mValue)) // nor for what is no number
        return;
    mValue = value;
    Show();
    onChange(value);
}

void Slider::SetRange(float min, float max)
{
    mMin = min;
    mMax = max;
    SetValue(mValue);
    // The value may stay the same while its part of the way changes: 5 is half of 0 to 10 but a
    // quarter of 0 to 20.
    Show();
}

void Slider::Follow(const PointerEvent& event)
{
    const Rect rect = GetNode()->GetRect();
    if (!Answers() || rect.width <= 0)
        return;
    // With the left edge at -100 and a width of 200, a touch at 50 gives 0.75.
    const float part = (GetNode()->ToLocal(event.worldPoint).x - rect.x) / rect.width;
    SetValue(Lerp(mMin, mMax, std::clamp(part, 0.0f, 1.0f)));
}

void Slider::Show()
{
    const float part = Part();
    if (mBar) {
        Image* image = mBar->Get<Image>();
        if (image && image->Type() == ImageType::Filled)
            image->SetFillAmount(part);
        else
            mBar->SetAnchorMax({part, mBar->AnchorMax().y});
    }
    if (mHandle)
        mHandle->SetAnchors({part, mHandle->AnchorMin().y}, {part, mHandle->AnchorMax().y});
}

}
