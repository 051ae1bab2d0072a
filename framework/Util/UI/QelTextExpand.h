#pragma once

#include "engine/draw/Graphic.h"

#include <utility>
#include <vector>

namespace Engine {
class Text;
}

namespace Qel {

// Dresses up the text on its node: a gradient over each character or the whole, wider spacing, underlines.
//
//     <Text key="Home.Play" with="QelTextExpand" gradient="true" gradientColor1="gold" gradientColor2="coral"/>
class QelTextExpand : public Engine::MeshEffect
{
public:
    // Colours are multiplied into the text's own.
    bool useGradientColor = false;
    bool splitTextGradient = true; // over each character
    float gradientOffsetVertical = 0, gradientOffsetHorizontal = 0;
    Engine::Color gradientColor1, gradientColor2, gradientColor3, gradientColor4; // top, bottom, left, right

    bool useAlign = false;
    float wordSpace = 0, lineSpace = 0; // added for each character of a line, and for each line

    bool useUnderline = false;
    bool ignoreBreakSign = true; // a line feed at the end isn't underlined
    float lineHeight = 1.5f;
    bool lineHeightJustify = true; // half of it lies above the base
    float lineOffset = 0;          // further down
    Engine::Color lineColor;
    bool lineAlignToMiddle = false; // strikes the text through
    bool useCustomLineIndexArray = false;
    std::vector<std::pair<int, int>> customLineIndexArray; // characters from … to, in either order

    // These show at once; after changing anything else call MarkChanged().
    void SetGradient(const Engine::Color& top, const Engine::Color& bottom);

    // For effects that go further: gives each corner of a character one of the four colours, clockwise from the upper
    // left 1, 2, 4 and 3. The character begins at vertex i, j is one of its six.
    void SetGradientColors(std::vector<Engine::MeshVertex>& stream, std::size_t i, std::size_t j) const;
    int GetCharInLineIndex(int charIndex) const; // the line that a character is in, -1 for none
    float GetLineBottomY(int lineIndex) const;   // where its underline runs
    // Where a character begins; `firstCharOff` is the spacing that all characters before its line add up to.
    Engine::Vec2 GetCharCursorPos(int charIdx, float firstCharOff) const;
    Engine::Vec2 GetUnderlineCharUV() const; // a spot of the letters' picture that is filled

    void OnEnabled() override;
    void Modify(std::vector<Engine::MeshVertex>& stream) override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("gradient", &QelTextExpand::useGradientColor);
        d.Field("split", &QelTextExpand::splitTextGradient);
        d.Field("gradientOffsetVertical", &QelTextExpand::gradientOffsetVertical);
        d.Field("gradientOffsetHorizontal", &QelTextExpand::gradientOffsetHorizontal);
        d.Field("gradientColor1", &QelTextExpand::gradientColor1);
        d.Field("gradientColor2", &QelTextExpand::gradientColor2);
        d.Field("gradientColor3", &QelTextExpand::gradientColor3);
        d.Field("gradientColor4", &QelTextExpand::gradientColor4);
        d.Field("spaced", &QelTextExpand::useAlign);
        d.Field("wordSpace", &QelTextExpand::wordSpace);
        d.Field("lineSpace", &QelTextExpand::lineSpace);
        d.Field("underline", &QelTextExpand::useUnderline);
        d.Field("ignoreBreakSign", &QelTextExpand::ignoreBreakSign);
        d.Field("lineHeight", &QelTextExpand::lineHeight);
        d.Field("lineHeightJustify", &QelTextExpand::lineHeightJustify);
        d.Field("lineOffset", &QelTextExpand::lineOffset);
        d.Field("lineColor", &QelTextExpand::lineColor);
        d.Field("lineAlignToMiddle", &QelTextExpand::lineAlignToMiddle);
        d.Hidden("useCustomLineIndexArray", &QelTextExpand::useCustomLineIndexArray);
        d.Hidden("customLineIndexArray", &QelTextExpand::customLineIndexArray);
    }

private:
    using Stream = std::vector<Engine::MeshVertex>;

    void Colour(Stream& stream) const;
    void Space(Stream& stream) const;
    void Underline(Stream& stream) const;
    void UnderlineRange(Stream& stream, int from, int to) const;
    void AddUnderline(Stream& stream, int line, int from, int to) const;
    std::pair<int, int> CharactersOf(int line) const; // the first, and the one after the last

    Engine::Text* text = nullptr;
};

}
