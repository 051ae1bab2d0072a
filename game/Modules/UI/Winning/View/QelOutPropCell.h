#pragma once

#include "framework/UI/WithChildren.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"

namespace Engine {
class Image;
class Text;
}

namespace Lumara {

// A helper that can be taken into a level: whether it is, and how many there are.
class QelOutPropCell : public Qel::WithChildren<Engine::Component>
{
public:
    PropEnumType prop = PropEnumType::RocketItem; // or the clock

    bool IsSelected() const;
    void SetIsSelected(bool isSelected);
    bool HasProp() const; // free ones count too

    // Deselects one that has run out.
    void Refresh();

    void OnCreated() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("prop", &QelOutPropCell::prop);
    }

private:
    void Show(const Engine::Node* mark); // this one of the four below, or none

    Engine::Image* mImg_Bg = nullptr;
    Engine::Node *mCount = nullptr, *mSelected = nullptr, *mFree = nullptr, *mBuy = nullptr;
    Engine::Text* mTxt_Count = nullptr;
};

}
