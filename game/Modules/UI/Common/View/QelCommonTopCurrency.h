#pragma once

#include "game/Modules/UI/Common/View/QelCurrencyNode.h"

namespace Engine {
class Text;
}

namespace Lumara {

// The bar at the top of most screens: the player's level, purses, and the way to the settings.
//
//     mCommonTopCurrency->SetTypeList({PropEnumType::Gold, PropEnumType::Diamond}, this);
class QelCommonTopCurrency : public Qel::WithChildren<Engine::Component>
{
public:
    void SetTypeList(std::initializer_list<PropEnumType> types, Qel::QelUGuiFormBase* form);
    // See QelCurrencyNode.
    float Collect(PropEnumType type, Engine::Vec2 from) { return mCurrencyNode->Collect(type, from); }

    void OnClick_Setting();
    void OnClick_GM();

    void OnCreated() override;
    void OnStarted() override;
    void OnEnabled() override;

private:
    void ShowLevel();

    QelCurrencyNode* mCurrencyNode = nullptr;
    Engine::Node* mBtn_GM = nullptr;
    Engine::Text* mLevel = nullptr;
};

}
