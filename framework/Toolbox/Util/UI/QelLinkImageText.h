#pragma once

#include "engine/draw/Sprite.h"
#include "engine/input/PointerEvent.h"
#include "engine/text/Text.h"

namespace Engine {
class Image;
}

namespace Qel {

// A text with links to tap and pictures among its words.
//
//     <QelLinkImageText name="Txt_Rules" style="Text" w="800" h="200"
//                       text="Win &lt;quad name=Common/ic_coin size=44 width=1.1 /> or &lt;a href=help>read
//                       more&lt;/a>."/>
//
//     mTxt_Rules->onHrefClick.Add(this, &RulesForm::OpenPage);    // gets "help"
class QelLinkImageText : public Engine::Text, public Engine::PressHandler
{
public:
    QelLinkImageText() { SetIsRayTarget(true); }

    Engine::Signal<const std::string&> onHrefClick;

    // Where the pictures come from when their names aren't "Atlas/sprite".
    inline static Engine::Delegate<Engine::SpritePtr(const std::string& name)> funLoadSprite;

    // The link at a point of the world, or near it: fingers are thicker than words.
    const Engine::TextMark* LinkAt(Engine::Vec2 worldPoint) const;

    // Beside the links a touch goes on to what lies below.
    bool TakesPoint(Engine::Vec2 worldPoint) const override { return LinkAt(worldPoint) != nullptr; }
    void OnPointerClick(const Engine::PointerEvent& event) override;
    void OnLateFrame() override;

private:
    void ShowPicture(std::size_t number, const Engine::TextMark& mark);

    std::vector<Engine::Ref<Engine::Image>> m_ImagesPool; // in the order of the pictures; those left over are off
};

}
