/*
 * Setters and sight-keeping for the components that steer drawing and touches. What the draw list
 * copies into its items, such as order and alpha, must mark the order as changed, or the list
 * would go on with old values.
 */
#include "engine/draw/Canvas.h"

#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"

#include <algorithm>
#include <limits>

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

void Raycaster::OnEnabled()
{
    // Infinity is later than any time, so nothing counts as seen until NoteSight resumes in the
    // next frame.
    mSeenSince = std::numeric_limits<double>::infinity();
    StartRoutine(NoteSight());
}

// It is drawn at the end of the frame in which it appears, and that may take long.
Task<> Raycaster::NoteSight()
{
    co_await NextFrame();
    mSeenSince = Clock::RealTime();
}

void CanvasGroup::SetAlpha(float alpha)
{
    // Clamped before the comparison, so 1.5 on a group already at 1 changes nothing.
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
