#pragma once

#include "engine/base/Ref.h"

namespace Engine {
class Graphic;
}

namespace Lumara {

// How photographs and videos appear: at once where they were at hand, gently where somebody had to wait for them.
class PhotoFade
{
public:
    void SetTarget(Engine::Graphic* target);
    void Hide();
    void Show(float alpha = 1);

private:
    Engine::Ref<Engine::Graphic> mTarget;
    int mHiddenSince = 0; // the frame
};

}
