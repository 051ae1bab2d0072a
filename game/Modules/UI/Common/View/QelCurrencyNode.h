#pragma once

#include "framework/UI/WithChildren.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"

#include <array>
#include <span>

namespace Qel {
class QelUGuiFormBase;
}

namespace Lumara {

class QelCurrencyCell;

// Up to three purses in a row.
class QelCurrencyNode : public Qel::WithChildren<Engine::Component>
{
public:
    void SetTypeList(std::span<const PropEnumType> types, Qel::QelUGuiFormBase* form);
    void SetTypeList(std::initializer_list<PropEnumType> types, Qel::QelUGuiFormBase* form)
    {
        SetTypeList(std::span(types.begin(), types.size()), form);
    }
    // Doesn't show so much of a currency until it is called with 0: it is still to fly in.
    void HoldBack(PropEnumType type, int amount);
    // Lets some of a currency fly into its purse, from a place in the world. Answers how many seconds that takes, 0
    // when there is no such purse.
    float Collect(PropEnumType type, Engine::Vec2 from);

    void OnCreated() override;

private:
    std::array<QelCurrencyCell*, 3> mQelCurrencyCell{};
};

}
