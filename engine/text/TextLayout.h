#pragma once

#include "engine/base/Alignment.h"
#include "engine/text/EvenLines.h"
#include "engine/text/Font.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// How the characters of a text are arranged.
struct TextShape
{
    float size = 36;
    float minSize = 26; // how far a text may shrink to fit its rectangle
    bool shrinks = true;
    bool wraps = true;
    bool cuts = false; // fills line by line, as when something is typed, and leaves out the lines that don't fit
    Alignment align = Alignment::Center;
    float lineSpacing = 1;   // as a part of the usual one
    float letterSpacing = 0; // added to every character, for size 1
};

// One character that is shown, in canvas units as seen from the node's pivot.
struct TextCharacter
{
    const Letter* letter = nullptr;
    Vec2 cursor; // the upper left corner of its place in the line
    float advance = 0;
    float shift = 0;                    // of the picture from the cursor, for size 1
    std::optional<std::uint32_t> color; // of the tag around it, opaque red, green and blue as Packed() gives them

    // For size 1, with what moves the next one nearer.
    float step = 0;
    float picture = 0; // the width of a place for a picture, at the text's own size; 0 for a letter
    bool mayStartLine = false;
};

// A piece of a text that stands for more than its words.
//     <a href=help>here</a>                           a link
//     <quad name=Common/ic_coin size=40 width=1.2 />  a place for a picture 40 units large, 1.2 times as wide as that
struct TextMark
{
    std::string name;       // what the link leads to, or the picture
    int first = 0, end = 0; // characters; `end` is the one after the last
    float pictureSize = 0;  // at the text's own size; 0 for a link
};

struct TextLine
{
    int first = 0; // character; the line reaches to the first of the next one, a line feed being the last of its line
    float top = 0, height = 0, width = 0;
};

// Breaks a text into lines and gives each character its place. Once it has seen a text of some length, it allocates
// nothing for shorter ones.
class TextLayout
{
public:
    // Tags are taken out if the text may have any: colours, <color=#FF7A59>…</color>, and marks.
    // Even digits are all equally wide: numbers that count don't tremble.
    void SetText(std::string_view text, bool hasTags, bool hasEvenDigits = false, bool isJapanese = false);
    void Arrange(const TextShape& shape, const Rect& rect);

    const std::vector<TextCharacter>& Characters() const { return mCharacters; }
    const std::vector<TextLine>& Lines() const { return mLines; }
    int VisibleCount() const { return mVisibleCount; }
    float Size() const { return mSize; } // after shrinking
    const std::vector<TextMark>& Marks() const { return mMarks; }
    // What a mark covers: a rectangle for each line that it reaches over.
    std::vector<Rect> AreasOf(const TextMark& mark) const;

    // What the text takes up at its full size, in lines of at most that width.
    Vec2 Measure(const TextShape& shape, float width);

private:
    bool TakeMark(std::string_view& text);
    bool TakeLink(std::string_view& text);
    bool TakePicture(std::string_view& text);
    int EndOf(std::size_t line) const; // the character after its last
    bool Break(const TextShape& shape, float size, float width);
    void EndLine(int end, float width);
    void EvenOut(const TextShape& shape, float width);
    void EvenOutParagraph(const TextShape& shape, std::size_t first, std::size_t last, float width);
    bool Fits(const TextShape& shape, float size, const Rect& rect);
    float FindSize(const TextShape& shape, const Rect& rect);
    void Place(const TextShape& shape, const Rect& rect);

    std::vector<TextCharacter> mCharacters;
    std::vector<TextLine> mLines;
    std::vector<TextMark> mMarks;
    EvenLines mEvenLines;
    int mVisibleCount = 0;
    float mSize = 0;
};

}
