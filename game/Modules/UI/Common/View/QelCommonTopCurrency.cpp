/*
 * Runs the bar at the top: it hands the currency types to the currency node, shows the player's
 * level, and opens the settings or GM form on a tap. The level is read from QelPlayerService
 * whenever the bar is enabled or a change of Level is announced; the bar keeps no copy besides the
 * text.
 */
#include "game/Modules/UI/Common/View/QelCommonTopCurrency.h"

#include "engine/text/Text.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelCommonTopCurrency> sRegistered("QelCommonTopCurrency");

}

void QelCommonTopCurrency::OnCreated()
{
    mCurrencyNode = Child<QelCurrencyNode>("CurrencyNode");
    mLevel = Child<Engine::Text>("mLevelBox/mTxt_Lv");
    mBtn_GM = OnClick("Button_GM", &QelCommonTopCurrency::OnClick_GM)->GetNode();
    OnClick("Button_Setting", &QelCommonTopCurrency::OnClick_Setting);
    Listen(PropChanged, [this](PropEnumType kind) {
        if (kind == PropEnumType::Level)
            ShowLevel();
    });
}

void QelCommonTopCurrency::OnStarted()
{
    // The node was stored in OnCreated, which therefore has to run first.
    mBtn_GM->SetActive(Qel::QelGameEntryBase::QelConfig->IsGM());
}

void QelCommonTopCurrency::OnEnabled()
{
    // Read anew at each enabling, so a text from an earlier showing doesn't stay.
    ShowLevel();
}

void QelCommonTopCurrency::SetTypeList(std::initializer_list<PropEnumType> types, Qel::QelUGuiFormBase* form)
{
    mCurrencyNode->SetTypeList(types, form);
}

void QelCommonTopCurrency::ShowLevel()
{
    mLevel->SetText(std::to_string(QelPlayerService::Instance().GetLevel()));
}

void QelCommonTopCurrency::OnClick_Setting()
{
    // Comes before the sound, so a tap that is turned away makes no click either.
    if (!QelCommonService::Instance().IsTouchEndSimple(0.1f))
        return;
    SoundExtension::PlayClick();
    UIExtension::OpenUIForm(UIFormId::SettingForm);
}

void QelCommonTopCurrency::OnClick_GM()
{
    SoundExtension::PlayClick();
    UIExtension::OpenUIForm(UIFormId::GMForm);
    SoundExtension::FadeSound("Music", false);
}

}
