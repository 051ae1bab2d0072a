/*
 * Changes the finished vertices of a text, in an order that matters. Colour comes first and
 * measures the characters where the text has put them, Space then shifts them, and Underline
 * appends its own vertices last, because the steps before it take every six vertices for one
 * character. Underlines are placed by the text's own lines and cursors, which know nothing of the
 * shift, so GetCharCursorPos and GetLineBottomY add the same spacing once more. Without a text or
 * a size nothing is changed.
 */
#include "framework/Util/UI/QelTextExpand.h"

#include "engine/scene/Node.h"
#include "engine/text/Text.h"

#include <algorithm>
#include <cmath>

namespace Qel {

using Engine::Color;
using Engine::MeshVertex;
using Engine::Vec2;

static const Engine::RegisteredComponent<QelTextExpand> sRegistered("QelTextExpand");

constexpr std::size_t VerticesPerCharacter = 6;

void QelTextExpand::SetGradient(const Color& top, const Color& bottom)
{
    useGradientColor = true;
    gradientColor1 = top;
    gradientColor2 = bottom;
    MarkChanged();
}

void QelTextExpand::OnEnabled()
{
    text = GetNode()->Get<Engine::Text>();
    if (text && useUnderline)
        text->Prepare(U"*"); // the line is drawn with the middle of its picture
    MeshEffect::OnEnabled();
}

void QelTextExpand::Modify(Stream& stream)
{
    const Vec2 size = GetNode()->Size();
    if (!text || size.x <= 0 || size.y <= 0)
        return;
    if (useGradientColor || useAlign)
        Colour(stream);
    if (useAlign)
        Space(stream);
    if (useUnderline)
        Underline(stream);
}

// --- Gradient

namespace {

struct Bounds
{
    Vec2 low, size;

    // Needs at least one vertex. It starts from the first and not from 0, so that the box doesn't
    // stretch to the origin.
    Bounds(const MeshVertex* first, const MeshVertex* end) : low(first->position)
    {
        Vec2 high = low;
        for (; first != end; ++first) {
            low = {std::min(low.x, first->position.x), std::min(low.y, first->position.y)};
            high = {std::max(high.x, first->position.x), std::max(high.y, first->position.y)};
        }
        size = high - low;
    }
};

// The part of the length that is covered, moved by the offset and kept within 0 and 1: 3 of 12
// with an offset of 0.5 gives 0.75. A box without extent counts as 0 instead of dividing by it.
float PartOf(float way, float length, float offset)
{
    return std::clamp((length > 0 ? way / length : 0) + offset, 0.0f, 1.0f);
}

std::uint32_t Multiplied(std::uint32_t packed, const Color& a, const Color& b)
{
    const float factors[] = {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a};
    std::uint32_t result = 0;
    for (int i = 0; i < 4; ++i) {
        const float part = float(packed >> 8 * i & 255) * factors[i];
        // Clamped before it is packed, or a factor above 1 would spill into the next channel. A
        // byte of 200 with two factors of 0.5 becomes 50.
        result |= std::uint32_t(std::nearbyint(std::clamp(part, 0.0f, 255.0f))) << 8 * i;
    }
    return result;
}

}

void QelTextExpand::Colour(Stream& stream) const
{
    // For an empty stream the step may be 0, but then the loop isn't entered.
    const std::size_t step = splitTextGradient ? VerticesPerCharacter : stream.size();
    for (std::size_t first = 0; first < stream.size(); first += step) {
        MeshVertex* const begin = &stream[first];
        MeshVertex* const end = begin + std::min(step, stream.size() - first);
        const Bounds bounds(begin, end);
        for (MeshVertex* vertex = begin; vertex != end; ++vertex) {
            const Vec2 way = vertex->position - bounds.low;
            const float up = PartOf(way.y, bounds.size.y, gradientOffsetVertical);
            const float right = PartOf(way.x, bounds.size.x, gradientOffsetHorizontal);
            vertex->color = Multiplied(vertex->color, Lerp(gradientColor2, gradientColor1, up),
                                       Lerp(gradientColor3, gradientColor4, right));
        }
    }
}

// Replaces the colour, where Colour multiplies. j must be below 6; 3 and 5 repeat the corners 2
// and 0, which both triangles share.
void QelTextExpand::SetGradientColors(Stream& stream, std::size_t i, std::size_t j) const
{
    const Color* const corners[VerticesPerCharacter] = {&gradientColor1, &gradientColor2, &gradientColor4,
                                                        &gradientColor4, &gradientColor3, &gradientColor1};
    stream[i + j].color = Engine::Packed(*corners[j]);
}

// --- Spacing

void QelTextExpand::Space(Stream& stream) const
{
    // Counted from the start of the line, so its first character keeps its x. With a wordSpace of
    // 2 the fourth one moves by 6.
    for (std::size_t i = 0; i < stream.size(); ++i) {
        const int character = int(i / VerticesPerCharacter), line = GetCharInLineIndex(character);
        if (line >= 0)
            stream[i].position +=
                Vec2{wordSpace * float(character - CharactersOf(line).first), lineSpace * float(line)};
    }
}

int QelTextExpand::GetCharInLineIndex(int charIndex) const
{
    int line = int(text->Lines().size()) - 1;
    while (line >= 0 && text->Lines()[std::size_t(line)].first > charIndex)
        --line;
    return line;
}

std::pair<int, int> QelTextExpand::CharactersOf(int line) const
{
    const auto& lines = text->Lines();
    const std::size_t next = std::size_t(line) + 1;
    return {lines[next - 1].first, next < lines.size() ? lines[next].first : text->VisibleCount()};
}

// --- Underlines

void QelTextExpand::Underline(Stream& stream) const
{
    if (!useCustomLineIndexArray)
        return UnderlineRange(stream, 0, text->VisibleCount() - 1);
    for (const auto& [one, other] : customLineIndexArray)
        UnderlineRange(stream, std::min(one, other), std::max(one, other));
}

// Both ends are included. Each line gets its own piece: 3 to 7 over lines of 0 to 4 and 5 to 8
// gives 3 to 4 and 5 to 7. For lines outside the range the end falls before the beginning, and
// AddUnderline adds nothing.
void QelTextExpand::UnderlineRange(Stream& stream, int from, int to) const
{
    from = std::max(from, 0);
    to = std::min(to, text->VisibleCount() - 1);
    for (int line = 0; line < int(text->Lines().size()); ++line) {
        const auto [first, end] = CharactersOf(line);
        AddUnderline(stream, line, std::max(first, from), std::min(end - 1, to));
    }
}

// Upwards is positive. A top of 100, a height of 40 and an offset of 2 give 58, or 78 through the
// middle.
float QelTextExpand::GetLineBottomY(int lineIndex) const
{
    const Engine::TextLine& line = text->Lines()[std::size_t(lineIndex)];
    return line.top - line.height * (lineAlignToMiddle ? 0.5f : 1) - lineOffset +
           (useAlign ? lineSpace * float(lineIndex) : 0);
}

Vec2 QelTextExpand::GetCharCursorPos(int charIdx, float firstCharOff) const
{
    const Vec2 cursor = text->Characters()[std::size_t(charIdx)].cursor;
    return useAlign ? cursor + Vec2{wordSpace * float(charIdx) - firstCharOff, 0} : cursor;
}

Vec2 QelTextExpand::GetUnderlineCharUV() const
{
    return text->GlyphPart('*').Center();
}

void QelTextExpand::AddUnderline(Stream& stream, int line, int from, int to) const
{
    const auto& characters = text->Characters();
    // The range is checked first, as `to` may be -1 here. A line that holds only a line feed ends
    // up empty and is left out below.
    if (ignoreBreakSign && to >= from && characters[std::size_t(to)].letter->code == '\n')
        --to;
    if (to < from)
        return;
    const float firstCharOff = wordSpace * float(CharactersOf(line).first);
    const float x0 = GetCharCursorPos(from, firstCharOff).x;
    const float x1 = GetCharCursorPos(to, firstCharOff).x + characters[std::size_t(to)].advance;
    // At a base of 58 a height of 4 reaches from 60 to 56 if justified, else from 58 to 54.
    const float top = GetLineBottomY(line) + (lineHeightJustify ? lineHeight / 2 : 0), bottom = top - lineHeight;

    const Vec2 uv = GetUnderlineCharUV();
    const std::uint32_t color = Engine::Packed(lineColor);
    for (const Vec2 corner :
         {Vec2{x0, top}, Vec2{x1, top}, Vec2{x1, bottom}, Vec2{x1, bottom}, Vec2{x0, bottom}, Vec2{x0, top}})
        stream.push_back({corner, uv, color});
}

}
