#pragma once

#include "engine/draw/Texture.h"
#include "engine/text/Font.h"

#include <compare>
#include <memory>
#include <unordered_map>
#include <vector>

namespace Engine {

// How a glyph is painted. One with an edge has both its colours in its pixels, so that it is a single quad all the
// same; one without is white and takes its colour from the quad.
struct GlyphLook
{
    int size = 0;                                    // in pixels
    int edge = 0, drop = 0;                          // in quarters of a pixel: all around, and how much farther down
    std::uint32_t color = 0xFFFFFFFF, edgeColor = 0; // as Packed() gives them
    auto operator<=>(const GlyphLook&) const = default;
};

// A letter as it is needed somewhere.
struct GlyphWish
{
    GlyphLook look;
    char32_t code = 0;
};

struct GlyphPicture
{
    Rect place; // in pixels, seen from the pen on the base line
    Rect part;  // of the page
};

// Shows glyphs of a page, and is told when they are gone.
class GlyphUser
{
public:
    virtual ~GlyphUser() = default;
    virtual void OnGlyphsLost() = 0;
    virtual bool IsShown() const = 0;
};

// One texture full of glyphs, packed in shelves. All glyphs of a text lie on one page.
class GlyphPage
{
public:
    GlyphPage();

    const std::shared_ptr<Texture>& GetTexture() const { return mTexture; }

    // Draws the glyph if it isn't here yet. None when the page is full.
    const GlyphPicture* Find(const Letter& letter, int look);
    // For texts that can wait for the next picture of the game: NotYet once enough new glyphs were drawn for this one.
    const GlyphPicture* FindInTurn(const Letter& letter, int look);
    static const GlyphPicture NotYet;

    void AddUser(GlyphUser* user) { mUsers.push_back(user); }
    void RemoveUser(GlyphUser* user);
    int ShownUserCount() const;
    std::vector<GlyphWish> Glyphs() const; // that lie on it
    // Empties the page; its users must ask for their glyphs again.
    void Clear();

private:
    struct Shelf
    {
        int y, height, used;
    };

    bool Place(int width, int height, int& x, int& y);

    std::shared_ptr<Texture> mTexture;
    std::unordered_map<std::uint64_t, GlyphPicture> mGlyphs;
    std::vector<Shelf> mShelves;
    std::vector<GlyphUser*> mUsers;
};

// The pages, and how many pixels a canvas unit has: glyphs are drawn at the size at which the window shows them.
class GlyphPages
{
public:
    static float PixelScale();
    // The renderer's window says so before each drawing. A change empties the pages.
    static void SetPixelScale(float pixelsPerUnit);

    static int FindLook(const GlyphLook& look);

    // The page that takes new glyphs.
    static GlyphPage& Current();
    // Turns to an empty page: one that nobody sees any more, or a new one.
    static GlyphPage& TurnPage();
    static int PageCount();

    // Draws a letter before a text needs it. False when there is no room on the page that takes new ones.
    static bool DrawAhead(const GlyphWish& wish);
};

}
