#include "engine/draw/Canvas.h"

#include "engine/scene/Scene.h"

#include <algorithm>

namespace Engine {

static const RegisteredComponent<Canvas> sCanvas("Canvas");
static const RegisteredComponent<Raycaster> sRaycaster("Raycaster");
static const RegisteredComponent<CanvasGroup> sCanvasGroup("CanvasGroup");
static const RegisteredComponent<RectMask> sRectMask("RectMask");

void Canvas::SetOverridesSorting(bool overrides)
{
    mOverridesSorting = overrides;
    Scene::MarkOrderChanged();
}

void Canvas::SetSortingOrder(int order)
{
    if (mSortingOrder == order)
        return;
    mSortingOrder = order;
    Scene::MarkOrderChanged();
}

void CanvasGroup::SetAlpha(float alpha)
{
    alpha = std::clamp(alpha, 0.0f, 1.0f);
    if (mAlpha == alpha)
        return;
    mAlpha = alpha;
    Scene::MarkOrderChanged();
}

void CanvasGroup::SetBlocksRays(bool blocksRays)
{
    mBlocksRays = blocksRays;
    Scene::MarkOrderChanged();
}

}
