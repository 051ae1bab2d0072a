#pragma once

#include "engine/input/Control.h"
#include "engine/input/PointerEvent.h"
#include "engine/text/Text.h"

#include <string>

namespace Engine {

enum class EditKey
{
    Left,
    Right,
    Home,
    End,
    Backspace,
    Delete,
    Enter,
    Escape
};

// What the player types. A touch on it begins the typing, Enter or a touch elsewhere ends it; in one for letters Enter
// begins a new line. The window hands what is typed to the input that has the focus:
//
//     if (TextInput* input = TextInput::Focused())
//         input->Type(event.text.text);
class TextInput : public Control, public PressHandler
{
public:
    Signal<const std::string&> onChange; // by typing or by code
    Signal<const std::string&> onEnd;    // of the typing

    const std::string& GetText() const { return mText; }
    void SetText(std::string text);
    // As phones count: most characters are one, emoji two or more.
    int Length() const;
    // What can be typed in at most, counted the same way; 0 for no limit. Code may set longer texts.
    int MaxLength() const { return mMaxLength; }
    void SetMaxLength(int length) { mMaxLength = length; }

    // None while nothing is being typed. The window shows the phone's keyboard by it.
    static TextInput* Focused();
    void Focus();
    void EndTyping();

    void Type(std::string_view text);
    void Press(EditKey key);

    void OnPointerClick(const PointerEvent& event) override;
    void OnCreated() override { Show(); }
    void OnFrame() override;
    void OnDisabled() override { EndTyping(); }

    static void Describe(auto& d)
    {
        d.template Base<Control>();
        d.Property("maxLength", &TextInput::MaxLength, &TextInput::SetMaxLength);
        d.Stored("letter", &TextInput::mIsLetter);
        d.Stored("value", &TextInput::mText);
        d.Stored("label", &TextInput::mLabel);
        d.Stored("hint", &TextInput::mHint);
    }

private:
    void Replace(std::size_t from, std::size_t to, std::string_view with);
    std::size_t Before(std::size_t place) const; // one character on, in bytes
    std::size_t After(std::size_t place) const;
    void Show();
    void ShowCaret();
    Vec2 CaretPlace(std::size_t place) const; // the middle of its line
    float DistanceTo(std::size_t place, Vec2 touch) const;
    void OnReleased();

    std::string mText;
    int mMaxLength = 0;
    bool mIsLetter = false;
    Ref<Text> mLabel; // shows what was typed
    Ref<Node> mHint;  // seen while that is nothing
    Ref<Node> mCaret;
    std::size_t mPlace = 0; // of the caret, in bytes
    double mTypedAt = 0;    // the caret is steady for a moment after each key
};

}
