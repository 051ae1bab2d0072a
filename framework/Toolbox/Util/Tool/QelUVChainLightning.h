#pragma once

#include "engine/draw/SpriteRenderer.h"

#include <vector>

namespace Qel {

// A bolt between two nodes that is torn anew in every frame.
//
//     <QelUVChainLightning sprite="Common/soft" start="Cloud" target="Tree" width="12"/>
class QelUVChainLightning : public Engine::SpriteRenderer
{
public:
    float detail = 1;        // smaller jags aren't made
    float displacement = 15; // the largest
    float mWidth = 10;
    Engine::Ref<Engine::Node> start, target; // the middle of the world where one is missing

    void OnFrame() override;

    static void Describe(auto& d)
    {
        d.template Base<SpriteRenderer>();
        d.Field("detail", &QelUVChainLightning::detail);
        d.Field("displacement", &QelUVChainLightning::displacement);
        d.Field("width", &QelUVChainLightning::mWidth);
        d.Field("start", &QelUVChainLightning::start);
        d.Field("target", &QelUVChainLightning::target);
    }

protected:
    void Fill(Engine::Mesh& mesh) override;

private:
    void CollectLinePos(Engine::Vec2 from, Engine::Vec2 to, float displace);

    std::vector<Engine::Vec2> _linePosList; // in the world
};

}
