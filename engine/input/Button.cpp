#include "engine/input/Button.h"

#include "engine/input/Pointer.h"

namespace Engine {

static const RegisteredComponent<Button> sRegistered("Button");

Delegate<void(Button*)> Button::onAnyClick;

namespace {

Tween ScaleOf(Button* button, Vec2 scale, float seconds)
{
    Ref<Node> node = button->GetNode();
    return Tween::To(
        button,
        [node] {
            return Vec4{node->Scale().x, node->Scale().y, 0, 0};
        },
        [node](const Vec4& value) {
            node->SetScale(Vec2{value.x, value.y});
        },
        {scale.x, scale.y, 0, 0}, seconds);
}

}

void Button::Click()
{
    if (!IsLive() || !Answers())
        return;
    // Listeners see the button in its own size: they may copy it, measure it or move it.
    const Vec2 shown = GetNode()->Scale();
    const bool isGiving = mIsPressed || mGive.IsRunning();
    if (isGiving)
        GetNode()->SetScale(mRestScale);
    onAnyClick(this);
    onClick();
    if (isGiving && IsLive() && GetNode()->Scale() == mRestScale)
        GetNode()->SetScale(shown);
}

Vec2 Button::GivenSize() const
{
    const Vec2 now = GetNode()->Scale();
    const bool isGiving = mGivesTo != 1 && (mIsPressed || mGive.IsRunning()) && mRestScale.x * mRestScale.y != 0;
    return isGiving ? Vec2{now.x / mRestScale.x, now.y / mRestScale.y} : Vec2{1, 1};
}

void Button::OnPointerDown(const PointerEvent&)
{
    if (!Answers() || mIsPressed)
        return;
    mIsPressed = true;
    // A press may reach a button without its release: handed on by a mask, or taken over by a drag.
    Pointer::Released().Add(this, &Button::SpringBack);
    ShowPressed(true);
}

void Button::OnPointerUp(const PointerEvent&)
{
    SpringBack();
}

void Button::OnPointerClick(const PointerEvent&)
{
    Click();
}

void Button::SpringBack()
{
    if (!mIsPressed)
        return;
    mIsPressed = false;
    Pointer::Released().Remove({this, &Button::SpringBack});
    ShowPressed(false);
}

void Button::ShowPressed(bool isPressed)
{
    if (mGivesTo == 1)
        return;
    if (!mGive.IsRunning() && isPressed)
        mRestScale = GetNode()->Scale();
    mGive.Kill();
    mGive = isPressed ? ScaleOf(this, mRestScale * mGivesTo, 0.06f) : ScaleOf(this, mRestScale, 0.22f);
    mGive.SetEase(isPressed ? Ease::OutQuad : Ease::OutBack, 3).SetReal();
}

// Hidden in the middle of it, it is whole again when it is next shown.
void Button::OnDisabled()
{
    Rest();
}

void Button::Rest()
{
    SpringBack();
    if (!mGive.IsRunning())
        return;
    mGive.Kill();
    GetNode()->SetScale(mRestScale);
}

}
