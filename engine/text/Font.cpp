#include "engine/text/Font.h"

#include "engine/base/Files.h"
#include "engine/base/Log.h"

#include <algorithm>
#include <cmath>
#include <ft2build.h>
#include <harfbuzz/hb.h>
#include <optional>
#include <string>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

namespace Engine {

namespace {

// The families in the order in which they are asked. `scale` and `weight` (what is added to the strokes, for size 1)
// make them look like one typeface side by side. Dense ones have letters of many strokes. The Japanese one is only
// asked for Japanese texts.
struct FamilySource
{
    const char* file;
    float scale, weight;
    bool isDense = false, isJapanese = false;
};
constexpr FamilySource Sources[] = {
    {"quicksand/Quicksand-Bold.ttf", 1, 0},            // Latin
    {"manrope/Manrope-ExtraLight.ttf", 0.875f, 0.07f}, // Cyrillic
    {"motoya-l-maruberi/MTLmr3m.ttf", 0.97f, 0.04f, true, true},
    {"wqy/wqy-microhei.ttc", 0.98f, 0.03f, true}, // Chinese and Korean
    {"dejavu/DejaVuSans-Bold.ttf", 0.92f, 0},     // signs and arrows
};

std::optional<std::string> FindFont(const std::string& file)
{
    if (const auto packaged = AssetRoots::Find("Assets/GameMain/Fonts/" + file.substr(file.find('/') + 1)))
        return packaged->string();
    for (const char* folder : {"/usr/share/fonts/truetype/", "/usr/local/share/fonts/", "/usr/share/fonts/"}) {
        if (Files::Exists(folder + file))
            return folder + file;
    }
    return std::nullopt;
}

FT_Library Library()
{
    static const FT_Library library = [] {
        FT_Library result = nullptr;
        FT_Init_FreeType(&result);
        return result;
    }();
    return library;
}

FT_Stroker Stroker()
{
    static const FT_Stroker stroker = [] {
        FT_Stroker result = nullptr;
        FT_Stroker_New(Library(), &result);
        return result;
    }();
    return stroker;
}

FT_Fixed ToFixed(float number)
{
    return FT_Fixed(std::lround(number * 64));
}

// A hole in a letter that is smaller than the stroke around it would be turned inside out and stay open in the middle
// of the outline.
void FillSmallHoles(FT_Outline& outline, FT_Fixed radius)
{
    const bool isSolidClockwise = FT_Outline_Get_Orientation(&outline) == FT_ORIENTATION_TRUETYPE;
    int first = 0, points = 0, contours = 0;
    for (int contour = 0; contour < outline.n_contours; ++contour) {
        const int last = outline.contours[contour];
        FT_Vector low = outline.points[first], high = low;
        double area = 0; // twice that, and negative for a clockwise contour
        for (int i = first, before = last; i <= last; before = i++) {
            const FT_Vector &from = outline.points[before], &to = outline.points[i];
            area += double(from.x) * double(to.y) - double(to.x) * double(from.y);
            low = {std::min(low.x, to.x), std::min(low.y, to.y)};
            high = {std::max(high.x, to.x), std::max(high.y, to.y)};
        }
        const bool isHole = isSolidClockwise ? area > 0 : area < 0;
        if (!isHole || std::max(high.x - low.x, high.y - low.y) >= 2 * radius) {
            std::copy(outline.points + first, outline.points + last + 1, outline.points + points);
            std::copy(outline.tags + first, outline.tags + last + 1, outline.tags + points);
            points += last + 1 - first;
            outline.contours[contours++] = short(points - 1);
        }
        first = last + 1;
    }
    outline.n_points = short(points);
    outline.n_contours = short(contours);
}

// Only says something about its neighbours: which way they run, where they may be parted. Phones put many of them into
// names, and no font has them all.
bool HasNoWidth(char32_t code)
{
    return code < ' ' || code == 0xAD || (code >= 0x200B && code <= 0x200F) || (code >= 0x202A && code <= 0x202E) ||
           (code >= 0x2060 && code <= 0x206F) || (code >= 0xFE00 && code <= 0xFE0F) || code == 0xFEFF;
}

bool IsBlank(char32_t code)
{
    return code == ' ' || code == 0xA0 || (code >= 0x2000 && code <= 0x200A) || code == 0x202F || code == 0x3000 ||
           HasNoWidth(code);
}

}

struct Font::Family
{
    FamilySource source;
    FT_Face face = nullptr;
    hb_font_t* shaper = nullptr;
    hb_buffer_t* buffer = nullptr;

    float PerUnit() const { return source.scale / float(face->units_per_EM); }

    ~Family()
    {
        hb_buffer_destroy(buffer);
        hb_font_destroy(shaper);
        FT_Done_Face(face);
    }
};

Font& Font::Instance()
{
    static Font font;
    return font;
}

Font::Font()
{
    for (const FamilySource& source : Sources) {
        const auto path = FindFont(source.file);
        auto family = std::make_unique<Family>();
        family->source = source;
        if (!path || FT_New_Face(Library(), path->c_str(), 0, &family->face) != 0) {
            LogWarning("the font " + std::string(source.file) + " is missing or damaged");
            continue;
        }
        hb_blob_t* blob = hb_blob_create_from_file(path->c_str());
        hb_face_t* face = hb_face_create(blob, 0);
        family->shaper = hb_font_create(face);
        family->buffer = hb_buffer_create();
        hb_face_destroy(face);
        hb_blob_destroy(blob);
        mFamilies.push_back(std::move(family));
    }
    for (char32_t code = 0; code < mPlainLetters.size(); ++code)
        AddLetter(code, false, mPlainLetters[code]);
}

Font::~Font() = default;

const Letter& Font::Find(char32_t code, bool isJapanese)
{
    if (code < mPlainLetters.size())
        return mPlainLetters[code];
    const auto [place, isNew] = (isJapanese ? mJapaneseLetters : mLetters).try_emplace(code);
    if (isNew)
        AddLetter(code, isJapanese, place->second);
    return place->second;
}

void Font::AddLetter(char32_t code, bool isJapanese, Letter& letter)
{
    letter.code = code;
    letter.isBlank = IsBlank(code) || mFamilies.empty();
    for (std::size_t i = 0; i < mFamilies.size() && letter.glyph == 0; ++i) {
        if (mFamilies[i]->source.isJapanese && !isJapanese)
            continue;
        letter.glyph = FT_Get_Char_Index(mFamilies[i]->face, code);
        letter.family = letter.glyph ? int(i) : 0;
    }
    if (HasNoWidth(code) || mFamilies.empty())
        return;
    const Family& family = *mFamilies[std::size_t(letter.family)];
    if (FT_Load_Glyph(family.face, letter.glyph, FT_LOAD_NO_SCALE) == 0)
        letter.advance = float(family.face->glyph->metrics.horiAdvance) * family.PerUnit() + family.source.weight;
}

float Font::Kerning(const Letter& left, const Letter& right)
{
    // Only the alphabets have pairs that need it.
    if (left.family != right.family || left.code >= 0x2000 || right.code >= 0x2000 || left.isBlank || right.isBlank)
        return 0;
    const auto [place, isNew] = mKerning.try_emplace(std::uint64_t(left.code) << 32 | right.code, 0.0f);
    if (isNew)
        place->second = MeasureKerning(left, right);
    return place->second;
}

float Font::MeasureKerning(const Letter& left, const Letter& right)
{
    const Family& family = *mFamilies[std::size_t(left.family)];
    const std::uint32_t pair[] = {left.code, right.code};
    const auto width = [&](bool isKerned) {
        hb_feature_t features[3] = {};
        hb_feature_from_string(isKerned ? "kern=1" : "kern=0", -1, &features[0]);
        hb_feature_from_string("liga=0", -1, &features[1]);
        hb_feature_from_string("calt=0", -1, &features[2]);
        hb_buffer_reset(family.buffer);
        hb_buffer_add_utf32(family.buffer, pair, 2, 0, 2);
        hb_buffer_guess_segment_properties(family.buffer);
        hb_shape(family.shaper, family.buffer, features, 3);
        unsigned count = 0;
        const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(family.buffer, &count);
        int sum = 0;
        for (unsigned i = 0; i < count; ++i)
            sum += places[i].x_advance;
        return sum;
    };
    return float(width(true) - width(false)) * family.PerUnit();
}

Coverage Font::Draw(const Letter& letter, float size, float outline)
{
    Coverage result;
    if (letter.isBlank)
        return result;
    const Family& family = *mFamilies[std::size_t(letter.family)];
    FT_Set_Char_Size(family.face, 0, ToFixed(size * family.source.scale), 0, 0);
    if (FT_Load_Glyph(family.face, letter.glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0)
        return result;
    // The smaller dense letters are, the more they need the room between their strokes.
    const float share = family.source.isDense ? std::clamp(size / 48, 0.6f, 1.0f) : 1;
    outline *= (1 + share) / 2;
    // A stroke with round joins turns a thin plain typeface into a bold round one. Where little is added, nobody sees
    // the corners, and the simpler way takes a fraction of the time.
    const float weight = family.source.weight * size * share;
    const bool isStroked = outline > 0 || family.source.weight > 0.05f;
    const FT_Fixed radius = ToFixed(outline + weight / 2);
    if (isStroked)
        FillSmallHoles(family.face->glyph->outline, radius);
    else if (weight > 0)
        FT_Outline_Embolden(&family.face->glyph->outline, ToFixed(weight));
    FT_Glyph glyph = nullptr;
    if (FT_Get_Glyph(family.face->glyph, &glyph) != 0)
        return result;
    FT_Vector shift{0, 0};
    if (isStroked) {
        FT_Stroker_Set(Stroker(), radius, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&glyph, Stroker(), false, true);
        shift = {ToFixed(weight / 2), ToFixed(weight / 2)};
    }
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &shift, true) == 0) {
        const auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
        result.left = drawn->left;
        result.top = drawn->top;
        result.width = int(drawn->bitmap.width);
        result.height = int(drawn->bitmap.rows);
        for (int y = 0; y < result.height; ++y) {
            const std::uint8_t* row = drawn->bitmap.buffer + std::ptrdiff_t(y) * drawn->bitmap.pitch;
            result.pixels.insert(result.pixels.end(), row, row + result.width);
        }
    }
    FT_Done_Glyph(glyph);
    return result;
}

}
