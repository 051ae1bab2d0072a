#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace Engine {
class Image;
class Sprite;
class Texture;
}

namespace Lumara {

// Replaces the picture of the image beside it by a blurred copy.
class QelEraseDraw : public Engine::Component
{
public:
    int iterations = 3;
    float blurSpread = 0.6f; // by how much each one reaches farther
    int downSample = 2;      // works on a picture that is so much smaller

    void ReLoad();

    void OnDestroyed() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("iterations", &QelEraseDraw::iterations);
        d.Field("blurSpread", &QelEraseDraw::blurSpread);
        d.Field("downSample", &QelEraseDraw::downSample);
    }

private:
    void Paint(float);

    std::shared_ptr<const Engine::Sprite> mSource; // until it is painted
    std::shared_ptr<Engine::Texture> mBlurred;
};

}
