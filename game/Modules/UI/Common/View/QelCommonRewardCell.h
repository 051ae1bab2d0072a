#pragma once

#include "game/Modules/UI/Common/View/QelCommonPropAndAmount.h"

namespace Lumara {

// One thing that was won, which pops up with sparkles.
class QelCommonRewardCell : public Qel::WithChildren<Engine::Component>
{
public:
    void SetRewardObj(const QelRewardData* reward, const std::string& symbol, float scale, bool isNativeSize);
    // After so many seconds it grows to the scale.
    void ShowPlay(float delay, float scale);

    const QelPropInfo* PropInfo() const { return mPropinfo; } // of what it shows
    QelCommonPropAndAmount* Cell() const { return mCell; }

    void OnCreated() override;
    void OnDisabled() override;

private:
    void ShowEffect();

    Engine::Node *E_UI_Prop_1 = nullptr, *E_UI_Prop_2 = nullptr; // for props, and for families of goods
    QelCommonPropAndAmount* mCell = nullptr;
    const QelPropInfo* mPropinfo = nullptr;
};

}
