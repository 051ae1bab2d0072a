#pragma once

#include "engine/scene/Component.h"

namespace Engine {

// Gives what lies below it a place of its own in the drawing order. Orders are absolute: a larger one is nearer to the
// eye, wherever in the tree it stands. Inside one canvas later siblings lie on top.
class Canvas : public Component
{
public:
    DrawRole Role() const override { return DrawRole::Canvas; }

    // Without it the canvas keeps the order of the canvas around it; its own is remembered all the same.
    bool OverridesSorting() const { return mOverridesSorting; }
    void SetOverridesSorting(bool overrides);
    int SortingOrder() const { return mSortingOrder; }
    void SetSortingOrder(int order);

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Property("order", &Canvas::SortingOrder, &Canvas::SetSortingOrder);
        d.Property("overrides", &Canvas::OverridesSorting, &Canvas::SetOverridesSorting);
    }

private:
    bool mOverridesSorting = true;
    int mSortingOrder = 0;
};

// Lets touches reach what lies in the canvas on the same node.
class Raycaster : public Component
{
public:
    // When it was on the screen for the first time since it appeared, in real seconds.
    double SeenSince() const { return mSeenSince; }

    void OnEnabled() override;

private:
    Task<> NoteSight();

    double mSeenSince = 0;
};

// Switches for everything below a node.
class CanvasGroup : public Component
{
public:
    DrawRole Role() const override { return DrawRole::Group; }

    float Alpha() const { return mAlpha; } // multiplies down the tree
    void SetAlpha(float alpha);
    bool IsInteractable() const { return mIsInteractable; } // off: controls below don't answer
    void SetIsInteractable(bool isInteractable) { mIsInteractable = isInteractable; }
    bool BlocksRays() const { return mBlocksRays; } // off: touches pass through
    void SetBlocksRays(bool blocksRays);

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Property("alpha", &CanvasGroup::Alpha, &CanvasGroup::SetAlpha);
        d.Property("interactable", &CanvasGroup::IsInteractable, &CanvasGroup::SetIsInteractable);
        d.Property("blocksRays", &CanvasGroup::BlocksRays, &CanvasGroup::SetBlocksRays);
    }

private:
    float mAlpha = 1;
    bool mIsInteractable = true, mBlocksRays = true;
};

// Cuts off what reaches beyond its node's rectangle.
class RectMask : public Component
{
public:
    DrawRole Role() const override { return DrawRole::Mask; }
};

}
