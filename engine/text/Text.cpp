#include "engine/text/Text.h"

#include "engine/base/Log.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/Scene.h"

#include <cmath>
#include <limits>

namespace Engine {

static const RegisteredComponent<Text> sText("Text");

namespace {

constexpr std::uint32_t Plum = 0x4A2B45, Cream = 0xFFF6E6, White = 0xFFFFFF;

constexpr TextStyle Styles[] = {
    {"Title", 64, White, Plum, 6, 3},
    {"Heading", 48, Plum},
    {"Button", 44, White, 0xC2472B, 4, 2},
    {"Text", 36, Plum},
    {"Light", 36, Cream}, // on dark ground
    {"Small", 28, Plum},
    {"Number", 48, White, Plum, 5, 2, true},
    {"Badge", 28, White, Plum, 3, 1},
};

// The size in pixels at which glyphs are drawn for a text of that size.
int GlyphSize(float size)
{
    return std::clamp(int(std::lround(size * GlyphPages::PixelScale())), 4, 400);
}

Color Unpacked(std::uint32_t color)
{
    return {float(color & 255) / 255, float(color >> 8 & 255) / 255, float(color >> 16 & 255) / 255,
            float(color >> 24) / 255};
}

}

const TextStyle* TextStyle::Find(std::string_view name)
{
    for (const TextStyle& style : Styles) {
        if (style.name == name)
            return &style;
    }
    return nullptr;
}

Text::~Text()
{
    UsePage(nullptr);
}

template <class T>
void Text::Change(T& field, const T& value)
{
    if (field == value)
        return;
    field = value;
    ShapeChanged();
}

void Text::ShapeChanged()
{
    mIsArranged = false;
    MarkChanged();
    if (mHasOwnSize)
        GetNode()->SetSize(PreferredSize());
    GetNode()->MarkLayout();
}

void Text::WordsChanged()
{
    mIsRead = false;
    ShapeChanged();
}

void Text::SetText(std::string_view text)
{
    if (mText == text)
        return;
    mText = text;
    WordsChanged();
}

void Text::SetGameIsJapanese(bool isJapanese)
{
    Font& font = Font::Instance();
    if (font.IsJapanese() == isJapanese)
        return;
    font.SetIsJapanese(isJapanese);
    for (Text* text : Scene::Root().GetAllInChildren<Text>(true))
        text->WordsChanged();
}

void Text::SetIsJapanese(bool isJapanese)
{
    if (mIsJapanese == isJapanese)
        return;
    mIsJapanese = isJapanese;
    WordsChanged();
}

void Text::SetStyle(const std::string& name)
{
    const TextStyle* style = TextStyle::Find(name);
    if (!style) {
        if (!name.empty())
            LogWarning(GetNode()->Path() + ": there is no text style called " + name);
        return;
    }
    mStyle = name;
    mShape.size = style->size;
    SetColor(Color::Hex(style->color));
    mOutline = Color::Hex(style->outline, style->outlineWidth > 0 ? 1 : 0);
    if (style->outlineWidth > 0)
        mOutlineWidth = style->outlineWidth;
    mDrop = style->drop;
    mHasEvenDigits = style->hasEvenDigits;
    WordsChanged();
}

void Text::SetFontSize(float size)
{
    Change(mShape.size, std::max(size, 1.0f));
}
void Text::SetMinSize(float size)
{
    Change(mShape.minSize, size);
}
void Text::SetShrinks(bool shrinks)
{
    Change(mShape.shrinks, shrinks);
}
void Text::SetWraps(bool wraps)
{
    Change(mShape.wraps, wraps);
}
void Text::SetCuts(bool cuts)
{
    Change(mShape.cuts, cuts);
}
void Text::SetAlign(Alignment align)
{
    Change(mShape.align, align);
}
void Text::SetLineSpacing(float spacing)
{
    Change(mShape.lineSpacing, spacing);
}
void Text::SetOutline(const Color& color)
{
    Change(mOutline, color);
}
void Text::SetOutlineWidth(float width)
{
    Change(mOutlineWidth, width);
}

void Text::SetHasTags(bool hasTags)
{
    mIsRead = mIsRead && mHasTags == hasTags;
    Change(mHasTags, hasTags);
}

void Text::SetHasOwnSize(bool hasOwnSize)
{
    Change(mHasOwnSize, hasOwnSize);
}

TextShape Text::Shape() const
{
    TextShape shape = mShape;
    // Outlines need room between the letters.
    if (HasOutline())
        shape.letterSpacing = 0.7f * mOutlineWidth / mShape.size;
    if (mHasOwnSize)
        shape.shrinks = shape.wraps = false;
    return shape;
}

void Text::ReadText() const
{
    if (!std::exchange(mIsRead, true))
        mLayout.SetText(mText, mHasTags, mHasEvenDigits, mIsJapanese.value_or(Font::Instance().IsJapanese()));
}

Vec2 Text::PreferredSize() const
{
    constexpr float Endless = std::numeric_limits<float>::max();
    ReadText();
    mIsArranged = false;
    const TextShape shape = Shape();
    Vec2 size = mLayout.Measure(shape, Endless);
    if (!shape.wraps)
        return size;
    if (const float width = GetNode()->Size().x; width < size.x)
        size.y = mLayout.Measure(shape, width).y;
    return size;
}

const TextLayout& Text::Layout() const
{
    const Rect rect = GetNode()->GetRect();
    ReadText();
    if (!std::exchange(mIsArranged, true) || mLayoutRect != rect) {
        mLayoutRect = rect;
        mLayout.Arrange(Shape(), rect);
    }
    return mLayout;
}

void Text::Fill(Mesh& mesh)
{
    Layout();
    if (mPage && FillFrom(*mPage, mesh))
        return;
    UsePage(nullptr);
    GlyphPage* page = &GlyphPages::Current();
    if (!FillFrom(*page, mesh)) {
        page = &GlyphPages::TurnPage();
        if (!FillFrom(*page, mesh))
            LogWarning(GetNode()->Path() + ": the text has more glyphs than a page can hold");
    }
    UsePage(page);
}

int Text::FindLook(const Color& color) const
{
    const float shown = mLayout.Size(), shrunk = shown / mShape.size, scale = GlyphPages::PixelScale();
    GlyphLook look;
    look.size = GlyphSize(shown);
    if (HasOutline()) {
        look.edge = int(std::lround(mOutlineWidth * shrunk * scale * 4));
        look.drop = int(std::lround(mDrop * shrunk * scale * 4));
        look.color = Packed(color.WithAlpha(1));
        look.edgeColor = Packed(mOutline.WithAlpha(1));
    }
    return GlyphPages::FindLook(look);
}

// Moves a height in the node to the nearest row of pixels, where base lines look sharp.
float Text::OnPixel(float y) const
{
    const Affine& world = GetNode()->ToWorld();
    const float scale = GlyphPages::PixelScale();
    if (world.yy != 1 || world.yx != 0)
        return y;
    return std::round((world.dy + y) * scale) / scale - world.dy;
}

// False when the page has no room for all of it.
bool Text::FillFrom(GlyphPage& page, Mesh& mesh)
{
    mesh.Clear();
    const bool hasEffects = GetNode()->Get<MeshEffect>() != nullptr;
    const Color own = GetColor();
    const std::uint32_t alpha = Packed(own) & 0xFF000000;
    const int ownLook = FindLook(own);
    const float size = mLayout.Size();
    const float unitsPerPixel = size / float(GlyphSize(size));
    const auto& characters = mLayout.Characters();
    const auto& lines = mLayout.Lines();
    std::size_t line = 0;
    float baseLine = 0;
    for (std::size_t i = 0; i < std::size_t(mLayout.VisibleCount()); ++i) {
        while (line < lines.size() && int(i) >= lines[line].first) {
            baseLine = OnPixel(lines[line].top - lines[line].height / 2 - size * Font::CapitalHeight / 2);
            ++line;
        }
        const TextCharacter& character = characters[i];
        const Letter* letter = character.letter;
        const bool endsLine = line < lines.size() && int(i) + 1 == lines[line].first;
        if (letter->code == 0xAD && endsLine) // the place where a word may be hyphened
            letter = &Font::Instance().Find('-');
        if (letter->isBlank || character.picture > 0) {
            if (hasEffects)
                mesh.AddQuad({character.cursor.x, baseLine, 0, 0}, {}, 0);
            continue;
        }
        std::uint32_t color = HasOutline() ? 0xFFFFFF | alpha : Packed(own);
        int look = ownLook;
        if (character.color && HasOutline())
            look = FindLook(Unpacked(*character.color));
        else if (character.color)
            color = (*character.color & 0xFFFFFF) | alpha;
        const GlyphPicture* glyph = page.FindInTurn(*letter, look);
        if (!glyph)
            return false;
        if (glyph == &GlyphPage::NotYet)
            MarkChanged(); // to be filled again for the next picture
        mesh.AddQuad({character.cursor.x + character.shift * size + glyph->place.x * unitsPerPixel,
                      baseLine + glyph->place.y * unitsPerPixel, glyph->place.width * unitsPerPixel,
                      glyph->place.height * unitsPerPixel},
                     glyph->part, color);
    }
    for (const char32_t code : mPrepared) {
        if (!page.Find(Font::Instance().Find(code), ownLook))
            return false;
    }
    return true;
}

void Text::UsePage(GlyphPage* page)
{
    if (mPage == page)
        return;
    if (mPage)
        mPage->RemoveUser(this);
    mPage = page;
    if (!page)
        return;
    page->AddUser(this);
    if (mTexture != page->GetTexture()) {
        mTexture = page->GetTexture();
        DrawList::MarkBatchesChanged();
    }
}

void Text::OnGlyphsLost()
{
    mPage = nullptr;
    mTexture = nullptr;
    DrawList::MarkBatchesChanged();
    MarkChanged();
    mGlyphsChanged();
}

void Text::Prepare(std::u32string_view characters)
{
    if (mPrepared == characters)
        return;
    mPrepared = characters;
    MarkChanged();
}

Rect Text::GlyphPart(char32_t character)
{
    if (!mPage)
        GetMesh();
    const GlyphPicture* glyph = mPage ? mPage->Find(Font::Instance().Find(character), FindLook(GetColor())) : nullptr;
    return glyph ? glyph->part : Rect();
}

}
