/*
 * Checks that letters needed in one run are drawn ahead in the next, as long as the language stays
 * the same. The glyph pages are emptied between visits to the home page, so a letter found
 * afterwards was drawn by the last visit.
 */
#include "engine/text/GlyphPages.h"
#include "kit/Localization.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using Engine::GlyphPages;
using Kit::Frame;

namespace {

const Engine::GlyphLook Look{.size = 30, .edge = 8, .edgeColor = 0xFF00FF00};

bool IsDrawn(char32_t letter)
{
    return std::ranges::any_of(GlyphPages::Current().Glyphs(), [letter](const Engine::GlyphWish& glyph) {
        // The look has to match too, because the same letter in another size or edge is another
        // glyph.
        return glyph.look == Look && glyph.code == letter;
    });
}

class LettersAheadTest : public ViewTest
{
protected:
    void ComeHome()
    {
        Show("<Node with='LettersAhead'/>");
        Frame::RunFor(0.2f);
        mForm->Close(true);
    }
};

}

TEST_F(LettersAheadTest, WhatWasNeededIsDrawnInTheNextRun)
{
    GlyphPages::Current().Clear(); // of what other tests have drawn
    GlyphPages::DrawAhead({Look, U'Ω'});
    // This visit only has to take note of the letter; the Clear after it removes the drawn glyph
    // itself.
    ComeHome();
    GlyphPages::Current().Clear(); // as when the game begins
    ComeHome();
    EXPECT_TRUE(IsDrawn(U'Ω'));

    GlyphPages::Current().Clear();
    Qel::QelGameEntryBase::Localization->SetLanguage(Kit::Language::Korean);
    ComeHome();
    EXPECT_FALSE(IsDrawn(U'Ω')) << "another language has other letters";
}
