/*
 * Turns a text into placed characters in two stages. SetText takes out the tags and keeps what is
 * left in mCharacters, with letter steps for size 1, so the same text can be arranged again in
 * another shape. Arrange then looks for a size, breaks the lines, evens them out and sets each
 * character's cursor. Fits, FindSize and Measure all go through Break, which rewrites mLines on
 * every call. Call SetText, then Arrange, and only then read lines, areas or the visible count;
 * until then they belong to an earlier text or shape.
 */
#include "engine/text/TextLayout.h"

#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/base/Type.h"
#include "engine/text/LineBreaks.h"

#include <array>
#include <limits>

namespace Engine {

namespace {

constexpr char32_t SoftHyphen = 0xAD;
constexpr float Endless = std::numeric_limits<float>::max();

// Stands in the text where a picture has its place.
const Letter PicturePlace{.code = 0xFFFC, .advance = 1};

// Takes a colour tag off the text; what is no tag stays and is shown as it was typed.
bool TakeTag(std::string_view& text, std::optional<std::uint32_t>& color)
{
    constexpr std::string_view Open = "<color=", Close = "</color>";
    if (text.starts_with(Close)) {
        text.remove_prefix(Close.size());
        // Colours don't nest: a closing tag leads back to no colour, even if another colour was
        // open before.
        color = std::nullopt;
        return true;
    }
    const std::size_t end = text.find('>');
    Color value;
    if (!text.starts_with(Open) || end == text.npos ||
        !ParseText(TypeOf<Color>(), text.substr(Open.size(), end - Open.size()), &value))
        return false;
    text.remove_prefix(end + 1);
    color = Packed(value);
    return true;
}

// How far a character takes the pen.
float Step(const TextCharacter& character, const TextShape& shape, float size)
{
    // A picture's width is given at the text's own size, so it is first brought to size 1 and then
    // shrinks with the letters: 48 wide at size 36 becomes 36 at size 27. Letter spacing isn't
    // added to it.
    return (character.picture > 0 ? character.picture / shape.size : character.step + shape.letterSpacing) * size;
}

}

void TextLayout::SetText(std::string_view text, bool hasTags, bool hasEvenDigits, bool isJapanese)
{
    Font& font = Font::Instance();
    std::optional<std::uint32_t> color;
    mCharacters.clear();
    mMarks.clear();
    while (!text.empty()) {
        if (hasTags && text.front() == '<' && (TakeTag(text, color) || TakeMark(text)))
            continue;
        const char32_t code = NextCharacter(text);
        // Dropped, so that a carriage return with a line feed ends one line, not two.
        if (code == '\r')
            continue;
        TextCharacter character;
        character.letter = &font.Find(code, isJapanese);
        character.color = color;
        character.step = character.letter->advance;
        const bool isEven = hasEvenDigits && code >= '0' && code <= '9';
        if (isEven) {
            character.step = Font::DigitWidth;
            // Centres a narrow digit in its cell: with a cell of 0.6 and an advance of 0.4 it
            // moves by 0.1.
            character.shift = (Font::DigitWidth - character.letter->advance) / 2;
        }
        if (!mCharacters.empty()) {
            TextCharacter& last = mCharacters.back();
            // Kerning concerns a pair, so it goes into the step of the character before. An even
            // digit takes none, or its neighbour would move it as the number changes.
            if (!isEven)
                last.step += font.Kerning(*last.letter, *character.letter);
            character.mayStartLine = MayBreakBetween(last.letter->code, code);
        }
        mCharacters.push_back(character);
    }
}

bool TextLayout::TakeMark(std::string_view& text)
{
    return TakeLink(text) || TakePicture(text);
}

// It leads to a single word, and is closed again.
bool TextLayout::TakeLink(std::string_view& text)
{
    constexpr std::string_view Open = "<a href=", Close = "</a>";
    constexpr int IsOpen = -1;
    const auto open =
        std::find_if(mMarks.begin(), mMarks.end(), [](const TextMark& mark) { return mark.end == IsOpen; });
    // While a link is open, nothing but its closing tag is taken here. That keeps a single mark
    // open at a time, and a second opening tag inside stays as text.
    if (open != mMarks.end()) {
        if (!text.starts_with(Close))
            return false;
        text.remove_prefix(Close.size());
        open->end = int(mCharacters.size());
        return true;
    }
    const std::size_t end = text.find('>');
    // Without a '>' the end is npos, and the search from there fails too, so one test covers both
    // a broken tag and a link that is never closed.
    if (!text.starts_with(Open) || text.find(Close, end) == text.npos)
        return false;
    const std::string_view name = text.substr(Open.size(), end - Open.size());
    if (name.empty() || name.find_first_of(" \t\r\n") != name.npos)
        return false;
    mMarks.push_back({std::string(name), int(mCharacters.size()), IsOpen});
    text.remove_prefix(end + 1);
    return true;
}

bool TextLayout::TakePicture(std::string_view& text)
{
    constexpr std::string_view Open = "<quad name=", Size = " size=", Width = " width=", Close = " />";
    const std::size_t end = text.find(Close);
    if (!text.starts_with(Open) || end == text.npos)
        return false;
    const std::string_view tag = text.substr(Open.size(), end - Open.size());
    // The width is looked for from the size on. If the size is missing or comes after the width,
    // this gives npos and the tag stays as text. With name Common/ic_coin, size 40 and width 1.2,
    // sizeAt is 14, widthAt is 22 and the picture gets 48 wide.
    const std::size_t sizeAt = tag.find(Size), widthAt = tag.find(Width, std::min(sizeAt, tag.size()));
    if (widthAt == tag.npos)
        return false;
    const std::string_view sizeText = tag.substr(sizeAt + Size.size(), widthAt - sizeAt - Size.size());
    const float size = ParseFloat(sizeText).value_or(0);
    const float width = size * ParseFloat(tag.substr(widthAt + Width.size())).value_or(0);
    text.remove_prefix(end + Close.size());
    // Negated as a whole, so that a NaN counts as no measure too. The tag is already off the text
    // by now and leaves nothing behind.
    if (!(size > 0 && width > 0)) // "50%" and other measures that say nothing here: there is no picture
        return true;
    const int place = int(mCharacters.size());
    mMarks.push_back({std::string(tag.substr(0, sizeAt)), place, place + 1, size});
    TextCharacter character;
    character.letter = &PicturePlace;
    character.picture = width;
    character.mayStartLine = place > 0 && MayBreakBetween(mCharacters.back().letter->code, PicturePlace.code);
    mCharacters.push_back(character);
    return true;
}

void TextLayout::EndLine(int end, float width)
{
    // The width belongs to the line that ends, while `end` is the first character of the new one.
    // Break puts in the first line beforehand, since back() needs one.
    mLines.back().width = width;
    mLines.push_back({end});
}

// Fills lines up to the width. False when a word had to be torn.
bool TextLayout::Break(const TextShape& shape, float size, float width)
{
    const float hyphen = Font::Instance().Find('-').advance * size;
    bool areWordsWhole = true;
    mLines.clear();
    mLines.push_back({});
    float x = 0, seen = 0; // with and without the spaces at the end
    int place = 0;         // where the line can end best
    float seenAtPlace = 0;
    for (int i = 0; i < int(mCharacters.size()); ++i) {
        const TextCharacter& character = mCharacters[std::size_t(i)];
        const int first = mLines.back().first;
        if (character.letter->code == '\n') {
            EndLine(i + 1, seen);
            x = seen = 0;
            continue;
        }
        if (character.mayStartLine && i > first) {
            const bool isHyphened = mCharacters[std::size_t(i) - 1].letter->code == SoftHyphen;
            // A place counts if the line up to it fits, with its hyphen if it ends in a soft one.
            // The first place in a line is taken even if the hyphen sticks out, rather than
            // tearing the word. A place left from an earlier line is never beyond `first`, so it
            // needs no reset.
            if (const float total = seen + (isHyphened ? hyphen : 0); total <= width || place <= first) {
                place = i;
                seenAtPlace = total;
            }
        }
        const float end = x + Step(character, shape, size);
        // Blanks may hang over the edge. The first character of a line stays however wide it is;
        // otherwise the line would end where it began and the loop would never finish.
        if (end > width && i > first && !character.letter->isBlank) {
            const bool isTorn = place <= first;
            areWordsWhole = areWordsWhole && !isTorn;
            EndLine(isTorn ? i : place, isTorn ? seen : seenAtPlace);
            x = seen = 0;
            // The loop's ++i then lands on the first character of the new line. With steps of 1, a
            // width of 12 and words that may start at 5 and 10, character 12 overflows, the line
            // ends at 10 with a width of 9, and the walk resumes at 10.
            i = mLines.back().first - 1;
            continue;
        }
        x = end;
        if (!character.letter->isBlank)
            seen = x - shape.letterSpacing * size;
    }
    mLines.back().width = seen;
    return areWordsWhole;
}

bool TextLayout::Fits(const TextShape& shape, float size, const Rect& rect)
{
    if (!Break(shape, size, shape.wraps ? rect.width : Endless))
        return false;
    // Lines can still be too wide when no word was torn: unwrapped ones, a single wide character
    // or a hyphen that sticks out.
    for (const TextLine& line : mLines) {
        if (line.width > rect.width)
            return false;
    }
    // A rectangle lower than a single line says nothing about the size.
    const float height = float(mLines.size()) * Font::LineHeight * shape.lineSpacing * size;
    return mLines.size() == 1 || height <= rect.height;
}

// The largest size at which the text fits, in whole units.
float TextLayout::FindSize(const TextShape& shape, const Rect& rect)
{
    if (!shape.shrinks || shape.minSize >= shape.size || Fits(shape, shape.size, rect))
        return shape.size;
    float fitting = shape.minSize, tooLarge = shape.size;
    // Halves the range between a size to fall back on and one that failed. From 26 to 36 with 30
    // as the largest that fits, it tries 31, 28, 29 and 30. The minimum itself isn't tried and is
    // returned even if the text overflows there.
    while (tooLarge - fitting > 1) {
        const float middle = std::floor((fitting + tooLarge) / 2);
        // With a broken minimum, rounding down can fall below it: 26.2 and 27.5 give 26.
        if (middle <= fitting)
            break;
        (Fits(shape, middle, rect) ? fitting : tooLarge) = middle;
    }
    return fitting;
}

void TextLayout::Arrange(const TextShape& shape, const Rect& rect)
{
    mSize = FindSize(shape, rect);
    // FindSize leaves mLines as its last trial made them, often at another size, so they are
    // broken again at the chosen one.
    const bool areWordsWhole = Break(shape, mSize, shape.wraps ? rect.width : Endless);
    if (areWordsWhole && shape.wraps && !shape.cuts)
        EvenOut(shape, rect.width);
    Place(shape, rect);
}

// The lines stay as many as they are.
void TextLayout::EvenOut(const TextShape& shape, float width)
{
    constexpr std::size_t Most = 8; // what is longer is read like a book
    std::size_t first = 0;
    for (std::size_t line = 0; line < mLines.size(); ++line) {
        const int end = EndOf(line);
        const bool endsParagraph = line + 1 == mLines.size() || mCharacters[std::size_t(end) - 1].letter->code == '\n';
        if (!endsParagraph)
            continue;
        // Evens out paragraphs of two to eight lines; a single line has nothing to share.
        if (line > first && line - first < Most)
            EvenOutParagraph(shape, first, line, width);
        first = line + 1;
    }
}

// Collects every place where a line may start, measured at size 1, and lets EvenLines choose among
// them. A line from one place to another is as wide as the `end` of the second less the `begin` of
// the first, so blanks at the break count for neither line.
void TextLayout::EvenOutParagraph(const TextShape& shape, std::size_t first, std::size_t last, float width)
{
    const float hyphen = Font::Instance().Find('-').advance;
    const int begin = mLines[first].first, end = EndOf(last);
    std::vector<EvenLines::Place>& places = mEvenLines.places;
    places.assign(1, {begin});
    float x = 0, seen = 0;
    for (int i = begin; i < end; ++i) {
        const TextCharacter& character = mCharacters[std::size_t(i)];
        if (character.mayStartLine && i > begin) {
            const auto codeAt = [&](int place) {
                return place < 0 ? U' ' : mCharacters[std::size_t(place)].letter->code;
            };
            std::array<char32_t, SeenBeforeBreak> tail{};
            // Gathers the characters just before the break, oldest first. Where the text hasn't
            // begun yet they are spaces: for i = 1 only the last one is a real character.
            for (int k = 0; k < SeenBeforeBreak; ++k)
                tail[std::size_t(k)] = codeAt(i - SeenBeforeBreak + k);
            places.push_back({i, seen + (tail.back() == SoftHyphen ? hyphen : 0), x,
                              CostOfBreak({tail.data(), tail.size()}, codeAt(i)), IsWordless(tail.back())});
        }
        x += Step(character, shape, 1);
        if (!character.letter->isBlank)
            seen = x - shape.letterSpacing;
    }
    places.push_back({end, seen, x, 0, IsWordless(mCharacters[std::size_t(end) - 1].letter->code)});
    // The places are in size 1, so the width is too. If there is no division, the lines stay as
    // Break filled them.
    if (!mEvenLines.Divide(int(last - first) + 1, width / mSize))
        return;
    const EvenLines::Place* from = &places.front();
    for (std::size_t line = first; line <= last; ++line) {
        const EvenLines::Place* to = &places[std::size_t(mEvenLines.Ends()[line - first])];
        mLines[line].first = from->character;
        mLines[line].width = (to->end - from->begin) * mSize;
        from = to;
    }
}

void TextLayout::Place(const TextShape& shape, const Rect& rect)
{
    const float step = Font::LineHeight * shape.lineSpacing * mSize;
    int shown = int(mLines.size());
    // Counts whole lines, at least one. The 0.01 keeps a line that fits exactly from being lost to
    // rounding: a height of 100 and a step of 40 give 2.
    if (shape.cuts)
        shown = std::clamp(int(rect.height / step + 0.01f), 1, shown);
    const Vec2 lead = Lead(shape.align);
    // Shares out the free height above the shown lines: 20 units left over and a lead.y of 0.5
    // start the text 10 below the top. Cut lines get places as well, but mVisibleCount ends before
    // them.
    float top = rect.Top() - (rect.height - float(shown) * step) * lead.y;
    mVisibleCount = int(mCharacters.size());
    for (int i = 0; i < int(mLines.size()); ++i, top -= step) {
        TextLine& line = mLines[std::size_t(i)];
        const int end = EndOf(std::size_t(i));
        line.top = top;
        line.height = step;
        float x = rect.x + (rect.width - line.width) * lead.x;
        for (int k = line.first; k < end; ++k) {
            TextCharacter& character = mCharacters[std::size_t(k)];
            character.cursor = {x, top};
            // A letter without an advance takes no room, not even letter spacing. PicturePlace
            // passes this test with its advance of 1, while its width comes from Step.
            character.advance = character.letter->advance > 0 ? Step(character, shape, mSize) : 0;
            x += character.advance;
        }
        if (i + 1 == shown)
            mVisibleCount = end;
    }
}

int TextLayout::EndOf(std::size_t line) const
{
    return line + 1 < mLines.size() ? mLines[line + 1].first : int(mCharacters.size());
}

std::vector<Rect> TextLayout::AreasOf(const TextMark& mark) const
{
    std::vector<Rect> areas;
    for (std::size_t i = 0; i < mLines.size(); ++i) {
        const TextLine& line = mLines[i];
        // Cuts the mark to this line and to what is visible. A mark from 3 to 8 over lines that
        // begin at 0 and 5 gives one rectangle for 3 to 5 and one for 5 to 8.
        const int first = std::max(mark.first, line.first), end = std::min({mark.end, EndOf(i), mVisibleCount});
        if (first >= end)
            continue;
        const float x = mCharacters[std::size_t(first)].cursor.x;
        const TextCharacter& last = mCharacters[std::size_t(end) - 1];
        areas.push_back({x, line.top - line.height, last.cursor.x + last.advance - x, line.height});
    }
    return areas;
}

Vec2 TextLayout::Measure(const TextShape& shape, float width)
{
    // Replaces the lines of an earlier Arrange and gives them no tops, so arrange again before
    // reading them.
    Break(shape, shape.size, width);
    Vec2 size{0, float(mLines.size()) * Font::LineHeight * shape.lineSpacing * shape.size};
    for (const TextLine& line : mLines)
        size.x = std::max(size.x, line.width);
    return size;
}

}
