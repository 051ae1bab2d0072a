#include "game/Modules/UI/Common/View/QelCommonTopCurrency.h"

#include "engine/text/Text.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Notification/QelNotification.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"

using Qel::QelNotification;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelCommonTopCurrency> sRegistered("QelCommonTopCurrency");

constexpr int ClickSound = 7;

}

void QelCommonTopCurrency::OnCreated()
{
    mCurrencyNode = Child<QelCurrencyNode>("CurrencyNode");
    mLevel = Child<Engine::Text>("mLevelBox/mTxt_Lv");
    mBtn_GM = OnClick("Button_GM", &QelCommonTopCurrency::OnClick_GM)->GetNode();
    OnClick("Button_Setting", &QelCommonTopCurrency::OnClick_Setting);
}

void QelCommonTopCurrency::OnStarted()
{
    mBtn_GM->SetActive(Qel::QelGameEntryBase::QelConfig->IsGM());
}

void QelCommonTopCurrency::OnEnabled()
{
    ShowLevel();
    QelNotification::AddNotification(10001, {this, &QelCommonTopCurrency::OnEvent});
}

void QelCommonTopCurrency::OnDisabled()
{
    QelNotification::RemoveNotification(10001, {this, &QelCommonTopCurrency::OnEvent});
}

void QelCommonTopCurrency::SetTypeList(std::initializer_list<PropEnumType> types, Qel::QelUGuiFormBase* form)
{
    mCurrencyNode->SetTypeList(types, form);
}

void QelCommonTopCurrency::ShowLevel()
{
    mLevel->SetText(std::to_string(QelPlayerService::Instance().GetLevel()));
}

void QelCommonTopCurrency::OnEvent(Engine::Object*, Kit::EventArgs& e)
{
    const auto& event = static_cast<Qel::QelEventArgs&>(e);
    const auto* kind = event.UserData.Find<PropEnumType>();
    if (event.Is(10001, "Common_RefreshData") && kind && *kind == PropEnumType::Level)
        ShowLevel();
}

void QelCommonTopCurrency::OnClick_Setting()
{
    if (!QelCommonService::Instance().IsTouchEndSimple(0.1f))
        return;
    SoundExtension::PlaySound(ClickSound);
    UIExtension::OpenUIForm(UIFormId::SettingForm);
}

void QelCommonTopCurrency::OnClick_GM()
{
    SoundExtension::PlaySound(ClickSound);
    UIExtension::OpenUIForm(UIFormId::GMForm);
    SoundExtension::FadeSound("Music", false);
}

}
