#pragma once

#include "engine/input/Control.h"
#include "engine/input/PointerEvent.h"
#include "engine/time/Tween.h"

namespace Engine {

// Something to press. It gives under the finger and springs back.
//
//     button->onClick.Add(this, &ShopForm::OnBuyClick);
class Button : public Control, public PressHandler
{
public:
    // All listeners run, in the order in which they came. onClick.Clear() takes them all away.
    Signal<> onClick;

    // Hears of every click in the game before the button's own listeners do: the place for a common sound.
    static Delegate<void(Button*)> onAnyClick;

    // How small it gets under the finger; 1 for a button that stays as it is.
    float GivesTo() const { return mGivesTo; }
    void SetGivesTo(float scale) { mGivesTo = scale; }

    // As if a finger had pressed it: nothing happens unless it answers.
    virtual void Click();

    Vec2 GivenSize() const override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnDisabled() override;

    static void Describe(auto& d)
    {
        d.template Base<Control>();
        d.Property("gives", &Button::GivesTo, &Button::SetGivesTo);
    }

protected:
    // For buttons that show in another way that they are pressed.
    virtual void ShowPressed(bool isPressed);

private:
    void SpringBack();
    void Rest();

    float mGivesTo = 0.93f;
    bool mIsPressed = false;
    Vec2 mRestScale{1, 1}; // while it gives or springs back
    Tween mGive;
};

}
