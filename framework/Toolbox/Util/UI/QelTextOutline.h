#pragma once

#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"

#include <string>

namespace Qel {

// An outline that can be switched on and off, and change its colour: for the text that is chosen, for a price that is
// too high. Switched off, it gives the text back the outline that it had. One that always stays the same is an
// attribute of the text.
//
//     <Text name="Txt_Price" style="Heading" with="QelTextOutline" edge="white" edgeWidth="5"/>
//
//     mOutline->ChangeColor("#FF7A59");
class QelTextOutline : public Engine::Component
{
public:
    const Engine::Color& OutlineColor() const { return mOutlineColor; }
    void ChangeColor(const Engine::Color& color);
    void ChangeColor(const std::string& color); // "#FF7A59" or a name; what is neither can't be seen
    int OutlineWidth() const { return mOutlineWidth; }
    void SetOutlineWidth(int width); // 0 for none

    void OnEnabled() override;
    void OnDisabled() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("edge", &QelTextOutline::mOutlineColor);
        d.Field("edgeWidth", &QelTextOutline::mOutlineWidth);
    }

private:
    void Apply() const;

    Engine::Color mOutlineColor;
    int mOutlineWidth = 0;
    Engine::Color mColorBefore;
    float mWidthBefore = 0;
};

}
