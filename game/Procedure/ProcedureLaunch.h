#pragma once

#include "game/Procedure/ProcedureBase.h"
#include "kit/Language.h"

namespace Lumara {

// The first step: language, sound, the texts that the start itself needs, and the phone's services.
class ProcedureLaunch : public ProcedureBase
{
public:
    static constexpr const char* LanguageKey = "Setting.Language"; // the player's choice, by its name

    // That language, or English where the game has no texts in it.
    static Kit::Language OrEnglish(Kit::Language language);

    void OnEnter() override;
    void OnUpdate(float seconds, float realSeconds) override;

private:
    static void InitLanguageSettings();
    static Kit::Language ChooseLanguage();
    static void InitCurrentVariant();
    static void InitSoundSettings();
    static void LoadLargestAtlas();
};

}
