#pragma once

#include "engine/draw/OrderedGraphic.h"
#include "engine/draw/Sprite.h"

#include <string>

namespace Engine {

// A sprite in the world rather than in the interface: it has an order of its own.
class SpriteRenderer : public OrderedGraphic
{
public:
    const SpritePtr& GetSprite() const { return mSprite; }
    void SetSprite(SpritePtr sprite);
    // "Atlas/sprite", as layouts have it. The picture comes as soon as the atlas is there.
    const std::string& SpriteName() const { return mSpriteName; }
    void SetSpriteName(std::string name);
    const std::shared_ptr<Texture>& GetTexture() const override;

    static void Describe(auto& d)
    {
        d.template Base<OrderedGraphic>();
        d.Hidden("shown", &SpriteRenderer::mSprite); // what it shows by now, also when code has set it
        d.Property("sprite", &SpriteRenderer::SpriteName, &SpriteRenderer::SetSpriteName);
    }

protected:
    void Fill(Mesh& mesh) override;

private:
    SpritePtr mSprite;
    std::string mSpriteName;
};

}
