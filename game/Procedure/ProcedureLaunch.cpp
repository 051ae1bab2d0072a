/*
 * Prepares language, asset variant, sound, built-in texts and the platform component in one pass
 * when the game starts, then hands over at the first update. The language is settled early from
 * the saved setting, the device and the texts that exist, because the asset variant is read back
 * from it. Development runs can fix the language and set no variant.
 */
#include "game/Procedure/ProcedureLaunch.h"

#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/draw/Sprite.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Util/QelAssetUtility.h"
#include "framework/Util/QelDebug.h"
#include "game/Base/GameEntry.h"
#include "game/Base/QelBuiltinDataComponent.h"
#include "game/Component/PlatformComponent.h"
#include "game/Extension/SoundExtension.h"
#include "game/Procedure/ProcedureSplash.h"
#include "kit/Localization.h"
#include "kit/ResourceUpdates.h"
#include "kit/Resources.h"
#include "kit/Sounds.h"

using Kit::Language;
using Qel::QelDebug;
using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

// A name that is no Language gives `otherwise`, which lets ChooseLanguage chain the saved choice,
// the device's language and English.
Language FindLanguage(std::string_view name, Language otherwise)
{
    const Engine::EnumName* found = Engine::FindEnum(Engine::NamesOf<Language>(), name);
    return found ? Language(found->number) : otherwise;
}

const char* VariantFor(Language language)
{
    switch (language) {
    case Language::ChineseTraditional:
        return "zh-tw";
    case Language::English:
        return "en-us";
    case Language::Korean:
        return "ko-kr";
    default:
        return "zh-cn";
    }
}

}

void ProcedureLaunch::OnEnter()
{
    GameEntry::BuiltinData->InitBuildInfo();
    InitLanguageSettings();
    // Asks Localization for the language, so it has to come after InitLanguageSettings.
    InitCurrentVariant();
    InitSoundSettings();
    GameEntry::BuiltinData->InitDefaultDictionary();
    GameEntry::Platform->InitFBData();
    GameEntry::Platform->InitSdk(0);
    LoadLargestAtlas();
}

void ProcedureLaunch::OnUpdate(float, float)
{
    ChangeTo<ProcedureSplash>();
}

// The home page waits for it, and the workers are idle while the screen is set up. Where a newer one may come from the
// web, it is loaded when it is needed.
void ProcedureLaunch::LoadLargestAtlas()
{
    if (!QelGameEntryBase::Resource->Updates())
        Engine::Atlases::Request("Common_Icon", {});
}

void ProcedureLaunch::InitLanguageSettings()
{
    const Kit::Resources& resources = *QelGameEntryBase::Resource;
    // A fixed development language bypasses ChooseLanguage and so leaves the player's stored
    // choice as it is.
    const bool isFixed = resources.IsDevelopment() && resources.DevelopmentLanguage() != Language::Unspecified;
    const Language language = isFixed ? resources.DevelopmentLanguage() : ChooseLanguage();
    QelGameEntryBase::Localization->SetLanguage(language);
    QelDebug::LogD("Init language settings complete, current language is '{0}'.", Engine::NameOf(language));
}

Language ProcedureLaunch::ChooseLanguage()
{
    Qel::QelSettingHelper& settings = *QelGameEntryBase::Setting;
    const Language device = FindLanguage(Kit::DeviceLanguageName(Engine::Device::Language()), Language::English);
    // With nothing usable saved and a Korean device, `wanted` is Korean; if there are no Korean
    // texts, English is used, stored and saved at once. Where `wanted` can be used, the Save is
    // left to a later step, such as ProcedurePreload::OnEnter.
    const Language wanted = FindLanguage(settings.GetString(LanguageKey), device);
    const Language language = OrEnglish(wanted);
    settings.SetString(LanguageKey, std::string(Engine::NameOf(language)));
    if (language != wanted)
        settings.Save();
    return language;
}

Language ProcedureLaunch::OrEnglish(Language language)
{
    const std::string texts = Qel::QelAssetUtility::GetDictionaryAsset("Default", Qel::QelLoadType::Json, language);
    const Kit::Resources* resources = QelGameEntryBase::Resource; // none before the game has begun
    // Any state but Missing counts as having texts. English is the last resort and is returned
    // even if its own texts are missing.
    const bool hasTexts =
        resources ? resources->Has(texts) != Kit::AssetState::Missing : Engine::AssetRoots::Find(texts).has_value();
    return hasTexts ? language : Language::English;
}

void ProcedureLaunch::InitCurrentVariant()
{
    Kit::Resources& resources = *QelGameEntryBase::Resource;
    if (resources.IsDevelopment())
        return;
    resources.SetVariant(VariantFor(QelGameEntryBase::Localization->Language()));
    QelDebug::LogD("Init current variant complete.");
}

void ProcedureLaunch::InitSoundSettings()
{
    constexpr float UsualVolume = 0.7f;
    for (const std::string group : {"Music", "Sound"}) {
        SoundExtension::Mute(group, SoundExtension::IsMuted(group));
        // The group's name is part of the key: Music reads Setting.MusicVolume, with 0.7 as the
        // default. A group that doesn't exist is passed over.
        if (Kit::SoundGroup* found = QelGameEntryBase::Sound->Group(group))
            found->SetVolume(QelGameEntryBase::Setting->GetFloat("Setting." + group + "Volume", UsualVolume));
    }
}

}
