/*
 * Gives a test a game with forms, two groups and English texts, and lets it switch the language.
 */
#include "tests/framework/UI/FormFixture.h"

#include "framework/Definition/QelConstant.h"
#include "framework/Notification/QelNotification.h"

using Qel::QelGameEntryBase;

namespace {

class PlainForm : public Qel::QelUGuiFormBase
{
};
// Registered so that layouts can name PlainForm as their root.
const Engine::RegisteredComponent<PlainForm> sPlainForm("PlainForm");

}

void FormFixture::SetUp()
{
    FreshGame::SetUp();
    // SetLanguage works through this pointer, so the module has to be there first.
    QelGameEntryBase::Localization = Kit::Modules::Add<Kit::Localization>();
    SetLanguage(Kit::Language::English);
    QelGameEntryBase::UI = forms = Kit::Modules::Add<Kit::Forms>();
    forms->SetRoot(&Engine::Scene::Root());
    forms->SetGroupHelper("QelUGuiGroupHelper");
    forms->AddGroup("Second", 2);
    forms->AddGroup("Third", 3);
}

void FormFixture::SetLanguage(Kit::Language language)
{
    Kit::Localization& texts = *QelGameEntryBase::Localization;
    // The old texts go before the same keys are added again. The message is pushed last, so that
    // whoever hears it finds the new texts.
    texts.RemoveAllTexts();
    texts.SetLanguage(language);
    const bool isGerman = language == Kit::Language::German;
    texts.AddText("Title", isGerman ? "Regal" : "Shelf");
    texts.AddText("Left", isGerman ? "noch {0}" : "{0} left");
    Qel::QelNotification::Push(nullptr, Qel::QelConstant::Notification::EID_UI_BASE,
                               Qel::QelConstant::Notification::LANGUAGE);
}
