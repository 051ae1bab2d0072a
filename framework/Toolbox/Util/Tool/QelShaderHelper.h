#pragma once

#include "engine/draw/Material.h"
#include "engine/scene/Component.h"

#include <vector>

namespace Qel {

// Paints several things with one material, each with its own texture.
class QelShaderHelper : public Engine::Component
{
public:
    Engine::MaterialPtr SpriteDefaultMat;

    void ConvertGradientMat(const std::vector<Engine::Node*>& objects) const;
};

}
