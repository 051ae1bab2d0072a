#include "engine/text/GlyphPages.h"

#include "engine/draw/Renderer.h"

#include <algorithm>
#include <map>

namespace Engine {

namespace {

// More are opened when the screen itself needs them.
constexpr std::size_t UsualPageCount = 3;
// New ones for one picture of the game. A whole dialog of them would make it stumble.
constexpr int MostNewGlyphs = 24;

struct State
{
    float pixelScale = 1;
    std::map<GlyphLook, int> lookNumbers;
    std::vector<GlyphLook> looks;
    std::vector<std::unique_ptr<GlyphPage>> pages; // the one that takes new glyphs is the last
    std::size_t allowedPages = UsualPageCount;
    bool isCrowded = false;
    int newGlyphsLeft = 0; // in this picture
};

State& Get()
{
    static State& state = *new State; // texts may outlive static objects
    return state;
}

// Between two drawings, when no text is half done: the page that the fewest texts still use is given up, and they
// gather on the newest one.
void GatherTexts()
{
    State& state = Get();
    if (!std::exchange(state.isCrowded, false) || state.pages.size() <= state.allowedPages)
        return;
    const auto least = std::min_element(state.pages.begin(), state.pages.end() - 1, [](const auto& a, const auto& b) {
        return a->ShownUserCount() < b->ShownUserCount();
    });
    (*least)->Clear();
    state.pages.erase(least);
    ++state.allowedPages; // should the texts not fit, they may have it back
}

const bool IsHooked = [] {
    Renderer::BeforeDrawing().Add(Delegate<void(float)>::Unowned([](float pixelsPerUnit) {
        GlyphPages::SetPixelScale(pixelsPerUnit);
        GatherTexts();
        Get().newGlyphsLeft = MostNewGlyphs;
    }));
    return true;
}();

// The same character may lie on a page as China and as Japan draw it.
constexpr int CodeBits = 24;

std::uint64_t KeyOf(const Letter& letter, int look)
{
    return std::uint64_t(look) << 32 | std::uint64_t(letter.family) << CodeBits | letter.code;
}

// Lays the letter over its edge.
Picture Paint(const Letter& letter, const GlyphLook& look, int& left, int& top)
{
    const float edge = float(look.edge) / 4;
    const int drop = (look.drop + 2) / 4;
    const Coverage inner = Font::Instance().Draw(letter, float(look.size), 0);
    const Coverage outer = edge > 0 ? Font::Instance().Draw(letter, float(look.size), edge) : inner;
    if (outer.pixels.empty())
        return {};
    const auto at = [](const Coverage& from, int x, int y) {
        x -= from.left;
        y = from.top - y;
        const bool isInside = x >= 0 && y >= 0 && x < from.width && y < from.height;
        return isInside ? int(from.pixels[std::size_t(y * from.width + x)]) : 0;
    };
    // An empty pixel all around keeps the neighbours on the page apart.
    left = outer.left - 1;
    top = outer.top + 1;
    Picture picture(outer.width + 2, outer.height + 2 + drop);
    for (int row = 0; row < picture.height; ++row) {
        for (int column = 0; column < picture.width; ++column) {
            const int x = left + column, y = top - row;
            const int fill = at(inner, x, y);
            int under = 0;
            for (int i = 0; i <= drop && edge > 0; ++i)
                under = std::max(under, at(outer, x, y + i));
            under = under * (255 - fill) / 255;
            std::uint8_t* pixel = picture.At(column, row);
            for (int channel = 0; channel < 3; ++channel) {
                const int shift = channel * 8;
                pixel[channel] = std::uint8_t(
                    (int(look.color >> shift & 255) * fill + int(look.edgeColor >> shift & 255) * under + 127) / 255);
            }
            pixel[3] = std::uint8_t(fill + under);
        }
    }
    return picture;
}

}

GlyphPage::GlyphPage() : mTexture(Texture::Page(Picture(Texture::PageSize, Texture::PageSize))) {}

const GlyphPicture* GlyphPage::Find(const Letter& letter, int look)
{
    const std::uint64_t key = KeyOf(letter, look);
    if (const auto place = mGlyphs.find(key); place != mGlyphs.end())
        return &place->second;
    int left = 0, top = 0, x = 0, y = 0;
    Picture picture = Paint(letter, Get().looks[std::size_t(look)], left, top);
    if (!Place(picture.width, picture.height, x, y))
        return nullptr;
    const float width = float(picture.width), height = float(picture.height);
    GlyphPicture& glyph = mGlyphs[key];
    glyph.place = {float(left), float(top) - height, width, height};
    glyph.part = mTexture->Part({float(x), float(y), width, height});
    if (picture.width > 0)
        mTexture->Replace(x, y, std::move(picture));
    return &glyph;
}

const GlyphPicture GlyphPage::NotYet;

const GlyphPicture* GlyphPage::FindInTurn(const Letter& letter, int look)
{
    if (const auto place = mGlyphs.find(KeyOf(letter, look)); place != mGlyphs.end())
        return &place->second;
    if (Renderer::MayBeIncomplete() && Get().newGlyphsLeft-- <= 0)
        return &NotYet;
    return Find(letter, look);
}

bool GlyphPage::Place(int width, int height, int& x, int& y)
{
    const auto take = [&](Shelf& shelf) {
        x = shelf.used;
        y = shelf.y;
        shelf.used += width;
        return true;
    };
    Shelf* best = nullptr;
    for (Shelf& shelf : mShelves) {
        if (shelf.height >= height && shelf.used + width <= Texture::PageSize && (!best || shelf.height < best->height))
            best = &shelf;
    }
    if (best && best->height <= height + height / 4 + 2)
        return take(*best);
    const int bottom = mShelves.empty() ? 0 : mShelves.back().y + mShelves.back().height;
    if (bottom + height <= Texture::PageSize && width <= Texture::PageSize)
        return take(mShelves.emplace_back(Shelf{bottom, height, 0}));
    return best && take(*best);
}

void GlyphPage::RemoveUser(GlyphUser* user)
{
    const auto place = std::find(mUsers.begin(), mUsers.end(), user);
    if (place == mUsers.end())
        return;
    *place = mUsers.back();
    mUsers.pop_back();
}

int GlyphPage::ShownUserCount() const
{
    return int(std::count_if(mUsers.begin(), mUsers.end(), [](const GlyphUser* user) { return user->IsShown(); }));
}

std::vector<GlyphWish> GlyphPage::Glyphs() const
{
    std::vector<GlyphWish> glyphs;
    for (const auto& [key, glyph] : mGlyphs)
        glyphs.push_back({Get().looks[key >> 32], char32_t(key & ((1 << CodeBits) - 1))});
    return glyphs;
}

void GlyphPage::Clear()
{
    if (!mGlyphs.empty()) // what is left of them would show at the edges of the next ones
        mTexture->Replace(0, 0, Picture(Texture::PageSize, Texture::PageSize));
    mGlyphs.clear();
    mShelves.clear();
    for (GlyphUser* user : std::exchange(mUsers, {}))
        user->OnGlyphsLost();
}

float GlyphPages::PixelScale()
{
    return Get().pixelScale;
}

void GlyphPages::SetPixelScale(float pixelsPerUnit)
{
    State& state = Get();
    if (state.pixelScale == pixelsPerUnit || pixelsPerUnit <= 0)
        return;
    state.pixelScale = pixelsPerUnit;
    state.looks.clear();
    state.lookNumbers.clear();
    for (const auto& page : state.pages)
        page->Clear();
}

int GlyphPages::FindLook(const GlyphLook& look)
{
    State& state = Get();
    const auto [place, isNew] = state.lookNumbers.try_emplace(look, int(state.looks.size()));
    if (isNew)
        state.looks.push_back(look);
    return place->second;
}

GlyphPage& GlyphPages::Current()
{
    auto& pages = Get().pages;
    if (pages.empty())
        pages.push_back(std::make_unique<GlyphPage>());
    return *pages.back();
}

GlyphPage& GlyphPages::TurnPage()
{
    State& state = Get();
    const auto unseen = std::find_if(state.pages.begin(), state.pages.end(),
                                     [](const auto& page) { return page->ShownUserCount() == 0; });
    if (unseen == state.pages.end()) {
        state.pages.push_back(std::make_unique<GlyphPage>());
        state.isCrowded = true;
    } else {
        state.allowedPages = UsualPageCount;
        std::rotate(unseen, unseen + 1, state.pages.end());
        state.pages.back()->Clear();
    }
    return *state.pages.back();
}

bool GlyphPages::DrawAhead(const GlyphWish& wish)
{
    return Current().Find(Font::Instance().Find(wish.code), FindLook(wish.look)) != nullptr;
}

int GlyphPages::PageCount()
{
    return int(Get().pages.size());
}

}
