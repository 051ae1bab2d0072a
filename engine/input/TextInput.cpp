/*
 * Keeps a UTF-8 text, the caret's place in it, counted in bytes, and the one input that has the
 * focus. Type filters what comes in and cuts it to the limit, Press handles the keys, and what
 * they change goes through Replace, which moves the caret, redraws and then tells the listeners.
 * Focus makes the caret visible and listens for releases of the pointer until EndTyping, which a
 * release outside the node also brings about.
 */
#include "engine/input/TextInput.h"

#include "engine/base/Strings.h"
#include "engine/draw/Image.h"
#include "engine/input/Pointer.h"
#include "engine/time/Clock.h"

#include <algorithm>
#include <cmath>

namespace Engine {

static const RegisteredComponent<TextInput> sRegistered("TextInput");

namespace {

Ref<TextInput> sFocused;

constexpr float CaretWidth = 4;
constexpr double BlinkTime = 1;

std::shared_ptr<Texture> White()
{
    static const std::shared_ptr<Texture> white = [] {
        // One white pixel, made at the first use and shared by the carets of all inputs; ShowCaret
        // tints it with the label's colour.
        Picture picture(1, 1);
        std::fill_n(picture.At(0, 0), 4, std::uint8_t(255));
        return Texture::FromPicture(std::move(picture));
    }();
    return white;
}

bool IsInside(char byte) // a character of several bytes
{
    // The bytes after a character's first one have the form 10xxxxxx: é is C3 A9, and A9 & C0
    // gives 80.
    return (static_cast<unsigned char>(byte) & 0xC0) == 0x80;
}

}

// --- The text

void TextInput::SetText(std::string text)
{
    if (mText == text)
        return;
    mText = std::move(text);
    // The old place could lie beyond the new text or in the middle of one of its characters.
    mPlace = mText.size();
    Show();
    onChange(mText);
}

int TextInput::Length() const
{
    return int(Utf16Length(mText));
}

void TextInput::Type(std::string_view text)
{
    if (!Answers())
        return;
    std::string typed;
    for (std::string_view rest = text; !rest.empty();) {
        const char32_t character = NextCharacter(rest);
        // Control characters are dropped, and so is a line break unless this input is for letters.
        if ((character >= U' ' && character != 0x7F) || (mIsLetter && character == U'\n'))
            AppendCharacter(typed, character);
    }
    // With a limit of 10 and a length of 8, 2 more fit; a text that code made too long leaves 0.
    // Without a limit the number of bytes is enough, as UTF-8 never takes fewer bytes than UTF-16
    // takes units.
    const int room = mMaxLength > 0 ? std::max(mMaxLength - Length(), 0) : int(typed.size());
    Replace(mPlace, mPlace, CutToUtf16(typed, std::size_t(room)));
}

void TextInput::Press(EditKey key)
{
    mTypedAt = Clock::RealTime();
    switch (key) {
    case EditKey::Left:
        mPlace = Before(mPlace);
        break;
    case EditKey::Right:
        mPlace = After(mPlace);
        break;
    case EditKey::Home:
        mPlace = 0;
        break;
    case EditKey::End:
        mPlace = mText.size();
        break;
    case EditKey::Backspace:
        // At the beginning Before gives the same place, and Replace does nothing with an empty
        // range.
        return Replace(Before(mPlace), mPlace, {});
    case EditKey::Delete:
        return Replace(mPlace, After(mPlace), {});
    case EditKey::Enter:
        if (mIsLetter)
            return Type("\n");
        [[fallthrough]];
    case EditKey::Escape:
        return EndTyping();
    }
    ShowCaret();
}

void TextInput::Replace(std::size_t from, std::size_t to, std::string_view with)
{
    if (from == to && with.empty())
        return;
    mText.replace(from, to - from, with);
    mPlace = from + with.size();
    mTypedAt = Clock::RealTime();
    Show();
    onChange(mText);
}

// Steps back over following bytes to the first one of a character: in "aé" from 3 to 1. At 0 it
// stays.
std::size_t TextInput::Before(std::size_t place) const
{
    while (place > 0 && IsInside(mText[--place])) {
    }
    return place;
}

std::size_t TextInput::After(std::size_t place) const
{
    if (place < mText.size())
        ++place;
    while (place < mText.size() && IsInside(mText[place]))
        ++place;
    return place;
}

// --- The focus

TextInput* TextInput::Focused()
{
    return sFocused;
}

void TextInput::Focus()
{
    if (sFocused == this || !IsLive() || !Answers())
        return;
    // The former input leaves first, while it still has the focus; otherwise its EndTyping would
    // return at once and it would go on listening for releases.
    if (sFocused)
        sFocused->EndTyping();
    sFocused = this;
    mPlace = mText.size();
    mTypedAt = Clock::RealTime();
    Pointer::Released().Add(this, &TextInput::OnReleased);
    Show();
}

void TextInput::EndTyping()
{
    if (sFocused != this)
        return;
    // Cleared before Show, which hides the caret by it, and before onEnd, so that a listener that
    // calls EndTyping again gets no second onEnd.
    sFocused = nullptr;
    Pointer::Released().Remove({this, &TextInput::OnReleased});
    Show();
    onEnd(mText);
}

void TextInput::OnReleased()
{
    if (!GetNode()->GetRect().Has(GetNode()->ToLocal(Pointer::WorldPoint())))
        EndTyping();
}

void TextInput::OnPointerClick(const PointerEvent& event)
{
    Focus();
    if (sFocused != this || !mLabel)
        return;
    const Vec2 touch = mLabel->GetNode()->ToLocal(event.worldPoint);
    // Tries the place before the first character and the one after each, and keeps the nearest; of
    // two equally near the earlier one stays.
    for (std::size_t place = mPlace = 0; place < mText.size();) {
        place = After(place);
        if (DistanceTo(place, touch) < DistanceTo(mPlace, touch))
            mPlace = place;
    }
    ShowCaret();
}

// --- The looks

void TextInput::Show()
{
    if (mLabel) {
        mLabel->SetHasTags(false);
        mLabel->SetText(mText);
    }
    if (mHint)
        mHint->SetActive(mText.empty() && sFocused != this);
    ShowCaret();
}

Vec2 TextInput::CaretPlace(std::size_t place) const
{
    const std::vector<TextCharacter>& characters = mLabel->Characters();
    const std::vector<TextLine>& lines = mLabel->Lines();
    const Rect rect = mLabel->GetNode()->GetRect();
    // An empty text has no character to stand at, so the label's alignment decides where the caret
    // waits.
    if (characters.empty() || lines.empty())
        return {rect.x + rect.width * Lead(mLabel->Align()).x, rect.Center().y};
    const int index = int(CharacterCount(std::string_view(mText).substr(0, place)));
    // Finds the first line that begins after the index; the one before it holds the caret. With
    // lines beginning at 0 and 5, index 5 belongs to the second.
    const auto next = std::ranges::upper_bound(lines, index, {}, &TextLine::first);
    const TextLine& line = next == lines.begin() ? lines.front() : *std::prev(next);
    const float y = line.top - line.height / 2;
    if (index < int(characters.size()))
        return {characters[std::size_t(index)].cursor.x, y};
    if (mText.back() == '\n') // of the line that it begins there is nothing yet
        return {rect.x, y - line.height};
    return {characters.back().cursor.x + characters.back().advance, y};
}

// Another line is further away than anything in the same one.
float TextInput::DistanceTo(std::size_t place, Vec2 touch) const
{
    constexpr float Aside = 1000;
    const Vec2 way = CaretPlace(place) - touch;
    // At a shown size of 20 a line counts as 24 high: a touch 30 off is one line away and costs
    // 1000, one 10 off costs nothing. The lower bound of 1 keeps the division from zero.
    const float lines = std::round(std::abs(way.y) / std::max(mLabel->ShownSize() * 1.2f, 1.0f));
    return std::abs(way.x) + lines * Aside;
}

void TextInput::ShowCaret()
{
    const bool isTyping = sFocused == this && mLabel;
    if (mCaret)
        mCaret->SetActive(isTyping);
    if (!isTyping)
        return;
    if (!mCaret) {
        // A child of the label, because CaretPlace reckons in the label's own coordinates.
        mCaret = Node::Create("Caret", mLabel->GetNode());
        mCaret->Add<RawImage>()->SetTexture(White());
    }
    mCaret->SetSizeDelta({CaretWidth, mLabel->ShownSize() * 1.2f});
    mCaret->SetLocalPosition(CaretPlace(mPlace));
    mCaret->Get<RawImage>()->SetColor(mLabel->GetColor());
}

void TextInput::OnFrame()
{
    if (sFocused != this || !mCaret)
        return;
    // Counts from the last key: 0.25 seconds after it the caret is seen, after 0.7 it is hidden,
    // after 1 it begins anew.
    const double phase = std::fmod(Clock::RealTime() - mTypedAt, BlinkTime);
    mCaret->SetActive(phase < BlinkTime / 2);
}

}
