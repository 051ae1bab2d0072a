#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

namespace Engine {

// One character as the font draws it. Measures are for size 1.
struct Letter
{
    char32_t code = 0;
    int family = 0; // which of the font's families has it
    std::uint32_t glyph = 0;
    float advance = 0;
    bool isBlank = false;
};

// How much of a glyph's pixels its shape covers. The place is seen from the pen on the base line, y pointing up.
struct Coverage
{
    int left = 0, top = 0, width = 0, height = 0;
    std::vector<std::uint8_t> pixels;
};

// The game's typeface: a chain of font families, each asked for the characters that those before it lack. It reads the
// fonts of the system, so it works before any resource is loaded; fonts in Assets/GameMain/Fonts go first.
class Font
{
public:
    static Font& Instance();
    ~Font();

    // Japan draws many of the characters that it shares with China in its own way, 写 and 直 among them.
    bool IsJapanese() const { return mIsJapanese; }
    void SetIsJapanese(bool isJapanese) { mIsJapanese = isJapanese; }

    // Always the same address for the same character, drawn in the same way.
    const Letter& Find(char32_t code) { return Find(code, mIsJapanese); }
    const Letter& Find(char32_t code, bool isJapanese);
    // By how much two neighbours move together, for size 1; mostly none or negative.
    float Kerning(const Letter& left, const Letter& right);

    // For size 1. A line's middle is the middle of its capitals, so that captions sit in the middle of their buttons.
    static constexpr float LineHeight = 1.25f, CapitalHeight = 0.7f, DigitWidth = 0.61f;

    // Draws a letter at a size in pixels, made broader on all sides by `outline`.
    Coverage Draw(const Letter& letter, float size, float outline);

private:
    struct Family;

    Font();
    void AddLetter(char32_t code, bool isJapanese, Letter& letter);
    float MeasureKerning(const Letter& left, const Letter& right);

    std::vector<std::unique_ptr<Family>> mFamilies;
    bool mIsJapanese = false;
    std::array<Letter, 128> mPlainLetters;
    std::unordered_map<char32_t, Letter> mLetters, mJapaneseLetters;
    std::unordered_map<std::uint64_t, float> mKerning;
};

}
