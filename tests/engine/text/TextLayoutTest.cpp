/*
 * Arranges texts in rectangles and checks line breaks, sizes, tags, marks and places, and at the
 * end the letters of the font itself. Arranged sets the text first and then fits it to a shape and
 * a room, and ShownLines turns the result back into a string with bars, so that the tables can be
 * read as text. Their widths count in sizes of the font and are multiplied by the size of 100 that
 * those tests use. Tests about line breaks switch shrinking off, as another size would move the
 * breaks.
 */
#include "engine/text/TextLayout.h"

#include "engine/base/Strings.h"

#include <gtest/gtest.h>

namespace Engine {

namespace {

// What was typed, with a bar where a new line begins.
std::string ShownLines(const TextLayout& layout)
{
    std::string result;
    for (int i = 0, line = 1; i < int(layout.Characters().size()); ++i) {
        if (line < int(layout.Lines().size()) && layout.Lines()[std::size_t(line)].first == i) {
            result += '|';
            ++line;
        }
        AppendCharacter(result, layout.Characters()[std::size_t(i)].letter->code);
    }
    return result;
}

TextLayout Arranged(std::string_view text, const TextShape& shape, Rect rect, bool hasTags = true)
{
    TextLayout layout;
    layout.SetText(text, hasTags);
    layout.Arrange(shape, rect);
    return layout;
}

}

TEST(TextLayoutTest, SignsThatOnlyTellTheDirectionTakeNoRoom)
{
    const TextShape shape;
    const float plain = Arranged("سارة", shape, {0, 0, 500, 100}).Lines()[0].width;
    EXPECT_GT(plain, 0);
    // The two signs around the word mark a stretch that runs from right to left. The widths are
    // compared exactly, so the signs may not add even a little.
    EXPECT_EQ(Arranged("\u2067سارة\u2069", shape, {0, 0, 500, 100}).Lines()[0].width, plain);
}

TEST(TextLayoutTest, LinesEndWhereTheLanguageAllowsIt)
{
    struct Case
    {
        float width; // in sizes of the font; a Chinese character takes one
        const char* text;
        const char* lines;
    };
    // At a width of 4.2 four Chinese characters fit and a fifth doesn't. If the fifth may not
    // begin a line, the fourth goes down with it, and an opening bracket in fourth place goes down
    // with what it encloses.
    const Case cases[] = {
        {5, "Sort the shelves", "Sort the |shelves"},
        {5, "two\n\nlines", "two\n|\n|lines"},
        {4.2f, "Win-win -5 of 10", "Win-win |-5 of 10"},
        {4.2f, "整理架子上的宝物", "整理架子|上的宝物"},
        {4.2f, "整理架子。宝物", "整理架|子。宝物"},             // no full stop at the start of a line
        {4.2f, "整理架（三）", "整理架|（三）"},                 // no bracket at its end
        {4.2f, "한국어 시험문장", "한국어 |시험문장"},           // Korean keeps words whole
        {5, "Regal Geschwindigkeit", "Regal |Geschwin|digkeit"}, // no line can hold it
        {7, "Geschwindig\u00ADkeit", "Geschwindig\u00AD|keit"},
        {20, "Geschwindig\u00ADkeit", "Geschwindig\u00ADkeit"},
    };
    TextShape shape;
    shape.size = 100;
    // Otherwise a text that doesn't fit could be set smaller, and the widths in the table would no
    // longer decide.
    shape.shrinks = false;
    for (const Case& entry : cases) {
        const TextLayout layout = Arranged(entry.text, shape, {0, 0, entry.width * shape.size, 1000});
        EXPECT_EQ(ShownLines(layout), entry.lines);
        for (const TextLine& line : layout.Lines())
            EXPECT_LE(line.width, entry.width * shape.size) << entry.text;
    }
}

TEST(TextLayoutTest, NoWordIsLeftOver)
{
    struct Case
    {
        float width;
        const char* text;
        const char* lines;
    };
    // Lines filled as far as they go would often leave a scrap at the end, so the break moves up
    // to a better place, such as the end of a sentence. A typed line break begins a paragraph that
    // is balanced for itself.
    const Case cases[] = {
        {12, "Peek behind: more is waiting there", "Peek behind: more |is waiting there"},
        {16, "Keep one place free. You will need it", "Keep one place free. |You will need it"}, // rather than evenly
        {16, "a line\nKeep one place free. You will need it", "a line\n|Keep one place free. |You will need it"},
        {12, "Collect tickets in levels and shops", "Collect tickets |in levels and shops"}, // a little word goes along
        {12, "贈りものをしよう！明日も来てね", "贈りものをしよう！|明日も来てね"},
        {16, "クリアするたびにコインがたまるよ", "クリアするたびに|コインがたまるよ"},
        {8, "同じもの3つを棚から消します", "同じもの3つを|棚から消します"},
        {10, "え、ほんとうにもらえる", "え、ほんとう|にもらえる"}, // two alone would be worse
    };
    TextShape shape;
    shape.size = 100;
    shape.shrinks = false;
    for (const Case& entry : cases)
        EXPECT_EQ(ShownLines(Arranged(entry.text, shape, {0, 0, entry.width * shape.size, 1000})), entry.lines);
    // Now each line takes what it can hold, so the same words at the same width break after "will"
    // and no longer after the full stop.
    shape.cuts = true; // as in a field where somebody types
    EXPECT_EQ(ShownLines(Arranged("Keep one place free. You will need it", shape, {0, 0, 1600, 1000})),
              "Keep one place free. You will |need it");
}

TEST(TextLayoutTest, CaptionsShrinkToStayInside)
{
    TextShape shape;
    shape.size = 44;
    EXPECT_EQ(Arranged("Play", shape, {0, 0, 300, 60}).Size(), 44);
    const TextLayout smaller = Arranged("Jetzt weiterspielen", shape, {0, 0, 300, 60});
    EXPECT_LT(smaller.Size(), 44);
    EXPECT_GT(smaller.Size(), 26);
    EXPECT_EQ(smaller.Lines().size(), 1u);
    EXPECT_LE(smaller.Lines()[0].width, 300);
    // It would fit in two lines if its long word were torn.
    EXPECT_EQ(Arranged("Weiterspielenmöchten", shape, {0, 0, 400, 200}).Lines().size(), 1u);
    // Shrinking stops at 26 here, although the word is still far too wide for 100.
    EXPECT_EQ(Arranged("Donaudampfschifffahrtsgesellschaft", shape, {0, 0, 100, 60}).Size(), 26);
}

TEST(TextLayoutTest, ColorTagsAreTakenOut)
{
    const std::string text = "<color=#FF0000>3</color> of <b>20";
    const TextLayout layout = Arranged(text, {}, {0, 0, 900, 100});
    EXPECT_EQ(ShownLines(layout), "3 of <b>20");
    // The alpha goes to the low end: FF0000 is read as FF0000FF.
    EXPECT_EQ(layout.Characters()[0].color, 0xFF0000FF);
    // Having no color of its own is told apart from having some default one.
    EXPECT_EQ(layout.Characters()[1].color, std::nullopt);
    EXPECT_EQ(ShownLines(Arranged(text, {}, {0, 0, 900, 100}, false)), text);
    // A tag counts only when it is whole. Cut off, never closed, without a name or without its
    // numbers, it stays in the text.
    for (const char* typed : {"<color=#FF", "<a href=x>never closed", "<a href=>x</a>", "</a>", "<quad name=x />"})
        EXPECT_EQ(ShownLines(Arranged(typed, {}, {0, 0, 900, 100})), typed);
}

TEST(TextLayoutTest, MarksTellWhatTheyCover)
{
    TextShape shape;
    shape.size = 40;
    const std::string text =
        "see <a href=help><color=#FF0000>here</color></a> <quad name=Common/coin size=20 width=1.5 />.";
    const TextLayout layout = Arranged(text, shape, {0, 0, 900, 100});
    ASSERT_EQ(layout.Marks().size(), 2u);
    const TextMark &link = layout.Marks()[0], &picture = layout.Marks()[1];
    EXPECT_EQ(link.name, "help");
    EXPECT_EQ(link.first, 4);
    // The end is one past the last character. Tags take up no index, not even the color inside the
    // link, so the word covers 4 to 7.
    EXPECT_EQ(link.end, 8);
    EXPECT_EQ(picture.name, "Common/coin");
    // The size times the width from the tag: 20 * 1.5 = 30.
    EXPECT_EQ(layout.AreasOf(picture)[0].width, 30);
    // The full stop begins right where the picture ends, so the picture takes up its room in the
    // line like a letter.
    EXPECT_EQ(layout.AreasOf(picture)[0].Right(), layout.Characters().back().cursor.x);

    shape.size = 80; // too large for the room, so that all shrinks
    const TextLayout smaller = Arranged(text, shape, {0, 0, layout.Lines()[0].width, 40});
    // The 30 hold for the size asked for, 80, and shrink by the same share as the letters.
    EXPECT_NEAR(smaller.AreasOf(picture)[0].width, 30 * smaller.Size() / 80, 0.01f);
    EXPECT_LT(smaller.Size(), 80);
}

// Underlines and gradients are drawn by these numbers.
TEST(TextLayoutTest, CharactersAndLinesTellWhereTheyStand)
{
    TextShape shape;
    shape.size = 40;
    shape.align = Alignment::TopRight;
    const TextLayout layout = Arranged("ab\ncde", shape, {-100, -100, 200, 200});
    ASSERT_EQ(layout.Lines().size(), 2u);
    EXPECT_EQ(layout.Lines()[0].top, 100);
    // A line is 1.25 sizes high, so 40 gives 50 and the second line begins at 100 - 50.
    EXPECT_EQ(layout.Lines()[1].top, 50);
    EXPECT_EQ(layout.Lines()[1].height, 50);
    EXPECT_EQ(layout.Lines()[1].first, 3);
    const TextCharacter& last = layout.Characters()[5];
    // A character's cursor is at the top of its line, not at the foot of the letters.
    EXPECT_EQ(last.cursor.y, 50);
    EXPECT_NEAR(last.cursor.x + last.advance, 100, 0.01f);

    shape.cuts = true;
    // A height of 60 holds one line of 50 but not two, which leaves a, b and the line break.
    EXPECT_EQ(Arranged("ab\ncde", shape, {0, 0, 200, 60}).VisibleCount(), 3);
}

TEST(FontTest, HasTheLettersOfAllLanguages)
{
    std::string_view text = "Größe ÄÖÜ ñ¿¡ çãõ œéè «» „“ – … × % ∞ ★ Уровень пройден Ёё 恭喜过关 繁體中文 "
                            "おめでとうございます カタカナ 축하합니다";
    while (!text.empty()) {
        // NextCharacter also takes the character off the front of the text, and that is what ends
        // the loop.
        const Letter& letter = Font::Instance().Find(NextCharacter(text));
        // Glyph 0 is the one a font keeps for characters it doesn't have.
        EXPECT_NE(letter.glyph, 0u) << std::hex << int(letter.code);
        EXPECT_GT(letter.advance, 0);
    }
}

TEST(FontTest, WideOutlinesFillTheLetter)
{
    // All three are hollow, so their middle is filled only if the outline reaches in from all
    // sides.
    for (const char32_t code : {U'o', U'0', U'口'}) {
        const Coverage letter = Font::Instance().Draw(Font::Instance().Find(code), 28, 16);
        // The pixels lie row after row: half the rows first, then half a row.
        const int middle = letter.height / 2 * letter.width + letter.width / 2;
        EXPECT_EQ(letter.pixels.at(std::size_t(middle)), 255) << int(code);
    }
}

}
