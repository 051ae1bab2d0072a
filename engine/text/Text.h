#pragma once

#include "engine/base/Delegate.h"
#include "engine/draw/Graphic.h"
#include "engine/scene/LayoutGroup.h"
#include "engine/text/GlyphPages.h"
#include "engine/text/TextLayout.h"

#include <string>

namespace Engine {

// How a kind of text looks: layouts name it by style="Title".
struct TextStyle
{
    std::string_view name;
    float size;
    std::uint32_t color;
    std::uint32_t outline = 0;
    float outlineWidth = 0, drop = 0; // the outline's lower edge is that much thicker
    bool hasEvenDigits = false;       // all equally wide, so that numbers that count don't tremble

    static const TextStyle* Find(std::string_view name);
};

// Words on the screen. They wrap at the node's width and shrink, if they must, to stay inside its rectangle; a node
// that was given no size in its layout takes the size of the words.
//
//     <Text name="Txt_Num" style="Number" text="×3"/>
//     <Text style="Button" outline="#3C8F49" text="Free" w="300" h="80"/>
//     mText->SetText("<color=#FF7A59>12</color> of 20");
//
// Links and places for pictures are left to whoever asks for the marks: see TextMark.
class Text : public Graphic, public Sized, private GlyphUser
{
public:
    ~Text() override;

    const std::string& GetText() const { return mText; }
    void SetText(std::string_view text);

    // Sets size, colour and outline, which may be changed afterwards. An unknown name is logged.
    const std::string& Style() const { return mStyle; }
    void SetStyle(const std::string& name);

    float FontSize() const { return mShape.size; }
    void SetFontSize(float size);
    float MinSize() const { return mShape.minSize; }
    void SetMinSize(float size);
    bool Shrinks() const { return mShape.shrinks; }
    void SetShrinks(bool shrinks);
    bool Wraps() const { return mShape.wraps; }
    void SetWraps(bool wraps);
    // Leaves out the lines that don't fit instead of letting them stick out.
    bool Cuts() const { return mShape.cuts; }
    void SetCuts(bool cuts);
    Alignment Align() const { return mShape.align; }
    void SetAlign(Alignment align);
    float LineSpacing() const { return mShape.lineSpacing; } // 1 is the usual one
    void SetLineSpacing(float spacing);
    bool HasTags() const { return mHasTags; } // off: <color=…> is shown as typed, as in names that players choose
    void SetHasTags(bool hasTags);

    // Japanese texts have letters of their own (see Font.h). A text follows the game's language unless it is told whose
    // it is, like the names in the list of languages.
    static void SetGameIsJapanese(bool isJapanese);
    void SetIsJapanese(bool isJapanese);

    const Color& Outline() const { return mOutline; }
    void SetOutline(const Color& color);
    float OutlineWidth() const { return mOutlineWidth; }
    void SetOutlineWidth(float width);

    // The width of the words without wrapping, and their height at the width that the node has.
    Vec2 PreferredSize() const override;
    bool HasOwnSize() const { return mHasOwnSize; }
    void SetHasOwnSize(bool hasOwnSize) override;

    // --- Where everything stands, for effects and input fields: in canvas units, as seen from the node's pivot.
    // The mesh has one quad a character while there is an effect on the node; without one, blanks have none.

    const std::vector<TextCharacter>& Characters() const { return Layout().Characters(); }
    const std::vector<TextLine>& Lines() const { return Layout().Lines(); }
    int VisibleCount() const { return Layout().VisibleCount(); }
    float ShownSize() const { return Layout().Size(); }
    const std::vector<TextMark>& Marks() const { return Layout().Marks(); }
    std::vector<Rect> AreasOf(const TextMark& mark) const { return Layout().AreasOf(mark); }

    // Keeps further characters beside those of the text, so that effects can draw with them.
    void Prepare(std::u32string_view characters);
    // The part of the text's texture that shows a character; empty when it is neither prepared nor in the text.
    Rect GlyphPart(char32_t character);
    // By how much a character moves the next one on at the text's own size.
    float GlyphAdvance(char32_t character) const { return Font::Instance().Find(character).advance * FontSize(); }
    // The glyphs have moved to other places, sizes or textures.
    Signal<>& GlyphsChanged() { return mGlyphsChanged; }

    const std::shared_ptr<Texture>& GetTexture() const override { return mTexture; }

    static void Describe(auto& d)
    {
        d.Property("style", &Text::Style, &Text::SetStyle); // before what it sets
        d.template Base<Graphic>();
        d.Property("fontSize", &Text::FontSize, &Text::SetFontSize);
        d.Property("minSize", &Text::MinSize, &Text::SetMinSize);
        d.Property("shrinks", &Text::Shrinks, &Text::SetShrinks);
        d.Property("wraps", &Text::Wraps, &Text::SetWraps);
        d.Property("cuts", &Text::Cuts, &Text::SetCuts);
        d.Property("align", &Text::Align, &Text::SetAlign);
        d.Property("lineSpacing", &Text::LineSpacing, &Text::SetLineSpacing);
        d.Property("outline", &Text::Outline, &Text::SetOutline);
        d.Property("outlineWidth", &Text::OutlineWidth, &Text::SetOutlineWidth);
        d.Property("tags", &Text::HasTags, &Text::SetHasTags);
        d.Property("ownSize", &Text::HasOwnSize, &Text::SetHasOwnSize);
        d.Property("text", &Text::GetText, &Text::SetText);
    }

protected:
    void Fill(Mesh& mesh) override;

private:
    void OnGlyphsLost() override;
    bool IsShown() const override { return IsLive(); }

    template <class T>
    void Change(T& field, const T& value);
    void ShapeChanged();
    void WordsChanged();
    void ReadText() const;
    bool HasOutline() const { return mOutline.a > 0 && mOutlineWidth > 0; }
    TextShape Shape() const;
    const TextLayout& Layout() const;
    int FindLook(const Color& color) const;
    bool FillFrom(GlyphPage& page, Mesh& mesh);
    void UsePage(GlyphPage* page);
    float OnPixel(float y) const;

    std::string mText, mStyle;
    TextShape mShape;
    Color mOutline{0, 0, 0, 0};
    float mOutlineWidth = 4, mDrop = 0;
    bool mHasTags = true, mHasOwnSize = false, mHasEvenDigits = false;
    std::optional<bool> mIsJapanese;

    mutable TextLayout mLayout;
    mutable Rect mLayoutRect;
    mutable bool mIsRead = false, mIsArranged = false;

    GlyphPage* mPage = nullptr;
    std::shared_ptr<Texture> mTexture;
    std::u32string mPrepared;
    Signal<> mGlyphsChanged;
};

}
