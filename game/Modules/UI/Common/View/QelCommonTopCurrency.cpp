#include "game/Modules/UI/Common/View/QelCommonTopCurrency.h"

#include "engine/text/Text.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Notification/QelNotification.h"
#include "game/Base/EventId.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"

using Qel::QelNotification;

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
}

void QelCommonTopCurrency::OnStarted()
{
    mBtn_GM->SetActive(Qel::QelGameEntryBase::QelConfig->IsGM());
}

void QelCommonTopCurrency::OnEnabled()
{
    ShowLevel();
    QelNotification::AddNotification(Common_EventId, {this, &QelCommonTopCurrency::OnEvent});
}

void QelCommonTopCurrency::OnDisabled()
{
    QelNotification::RemoveNotification(Common_EventId, {this, &QelCommonTopCurrency::OnEvent});
}

void QelCommonTopCurrency::SetTypeList(std::initializer_list<PropEnumType> types, Qel::QelUGuiFormBase* form)
{
    mCurrencyNode->SetTypeList(types, form);
}

void QelCommonTopCurrency::ShowLevel()
{
    mLevel->SetText(std::to_string(QelPlayerService::Instance().GetLevel()));
}

void QelCommonTopCurrency::OnEvent(Engine::Object*, Qel::QelEventArgs& e)
{
    if (QelPlayerService::HasChanged(PropEnumType::Level, e))
        ShowLevel();
}

void QelCommonTopCurrency::OnClick_Setting()
{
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
