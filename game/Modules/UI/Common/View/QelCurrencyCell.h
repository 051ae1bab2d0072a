#pragma once

#include "framework/UI/WithChildren.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"
#include "game/Modules/UI/Common/View/FlightTarget.h"

namespace Engine {
class Image;
class Text;
}
namespace Qel {
class QelUGuiFormBase;
}

namespace Lumara {

class QelPropInfo;

// A purse: how much the player has of one currency. It counts on by itself, and with a plus mark it leads to the shop.
class QelCurrencyCell : public Qel::WithChildren<Engine::Component>
{
public:
    // A kind that no table knows hides it.
    void SetCommonCurrencyType(PropEnumType type, Qel::QelUGuiFormBase* form);
    bool Shows(PropEnumType type) const;
    bool HasPlus() const;
    void SetHasPlus(bool hasPlus);

    // Doesn't show so much of what there is until it is called with 0: it is still to fly in.
    void HoldBack(int amount);
    // Some of it flies here from a place in the world. Answers how many seconds that takes.
    float Collect(Engine::Vec2 from) { return mTarget.Collect(from); }

    void OnCreated() override;
    void OnEnabled() override;

private:
    std::int64_t Amount() const;
    void ShowView();
    void CountTo(std::int64_t amount);
    void Write(std::int64_t amount);
    void OnCellClick();

    Engine::Image* mImage_Icon = nullptr;
    Engine::Node* mImage_Add = nullptr;
    Engine::Text* mText_Count = nullptr;
    const QelPropInfo* mPropInfo = nullptr;
    std::int64_t mShown = 0;
    int mHeldBack = 0;
    FlightTarget mTarget;
};

}
