#pragma once

#include "engine/draw/Sprite.h"

namespace Engine {

// Lets a graphic show the sprite of this name as soon as its atlas is there. `asked` is where the graphic keeps the
// name; it clears it when it is given another sprite.
template <class G>
void AwaitSprite(G* graphic, std::string& asked, std::string name)
{
    if (name.empty() || name == asked)
        return;
    asked = name;
    const auto whenHere = [graphic, &asked, name](SpritePtr sprite) {
        if (asked != name)
            return; // another one was asked for meanwhile, perhaps of another atlas
        graphic->SetSprite(std::move(sprite));
        asked = name;
    };
    Atlases::RequestSprite(name, {graphic, whenHere});
}

}
