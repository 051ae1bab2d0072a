/*
 * Carries the drawn letters from one run to the next. Read turns the stored file into mWishes,
 * OnFrame works that list off from its end, and Write stores what the glyph pages hold, but only
 * once the list is empty.
 */
#include "game/Modules/UI/Home/View/LettersAhead.h"

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/input/Pointer.h"
#include "framework/Base/QelGameEntryBase.h"
#include "kit/Localization.h"

#include <map>

namespace Lumara {

namespace {

const Engine::RegisteredComponent<LettersAhead> sRegistered("LettersAhead");

struct LettersOfLook
{
    int Size = 0, Edge = 0, Drop = 0;
    std::uint32_t Color = 0, EdgeColor = 0;
    std::string Letters;

    MEMBERS(LettersOfLook, Size, Edge, Drop, Color, EdgeColor, Letters)
};

// Of no use on another screen or in another language.
struct LettersNeeded
{
    int Language = 0;
    float PixelScale = 0;
    std::vector<LettersOfLook> Looks;

    MEMBERS(LettersNeeded, Language, PixelScale, Looks)
};

int CurrentLanguage()
{
    return int(Qel::QelGameEntryBase::Localization->Language());
}

std::filesystem::path File()
{
    return Engine::Folders::Persistent() / "letters";
}

}

void LettersAhead::Read()
{
    if (!Engine::Files::Exists(File()))
        return;
    Engine::Guarded("letters of the last run", [this] {
        const auto needed = Engine::FromJson<LettersNeeded>(Engine::Files::Read(File()));
        // Glyphs are drawn for one pixel scale, so a file with another scale or language yields no
        // wishes. With the list empty, the next Write may replace it.
        if (needed.Language != CurrentLanguage() || needed.PixelScale != Engine::GlyphPages::PixelScale())
            return;
        for (const LettersOfLook& look : needed.Looks) {
            const Engine::GlyphLook drawn{look.Size, look.Edge, look.Drop, look.Color, look.EdgeColor};
            // NextCharacter shortens the rest, which ends the loop. Letters "abc" give three
            // wishes of the same look, and c is drawn first, as OnFrame takes from the back.
            for (std::string_view rest = look.Letters; !rest.empty();)
                mWishes.push_back({drawn, Engine::NextCharacter(rest)});
        }
    });
}

void LettersAhead::OnFrame()
{
    constexpr int InAFrame = 4;
    // The pointer is asked before each glyph, so a press stops the drawing even within a frame.
    // Ten wishes without a press take three frames: 4, 4 and 2.
    for (int i = 0; i < InAFrame && !mWishes.empty() && !Engine::Pointer::IsPressed(); ++i) {
        // One refusal drops all the wishes that are left, which also frees Write to store again.
        if (Engine::GlyphPages::DrawAhead(mWishes.back()))
            mWishes.pop_back();
        else
            mWishes.clear();
    }
}

void LettersAhead::Write() const
{
    // With wishes left, the pages may still lack letters of the last run, and writing now would
    // lose them from the file.
    if (!mWishes.empty())
        return;
    std::map<Engine::GlyphLook, std::string> letters;
    for (const Engine::GlyphWish& glyph : Engine::GlyphPages::Current().Glyphs())
        Engine::AppendCharacter(letters[glyph.look], glyph.code);
    LettersNeeded needed{CurrentLanguage(), Engine::GlyphPages::PixelScale(), {}};
    for (const auto& [look, text] : letters)
        needed.Looks.push_back({look.size, look.edge, look.drop, look.color, look.edgeColor, text});
    Engine::Guarded("letters for the next run", [&] { Engine::Files::WriteSoon(File(), Engine::ToJson(needed)); });
}

}
