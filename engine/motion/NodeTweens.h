#pragma once

#include "engine/base/Geometry.h"
#include "engine/time/Tween.h"

#include <memory>
#include <string>

namespace Engine {

class CanvasGroup;
class Graphic;
class Image;
class Material;
class Node;

// Ready-made tweens. What comes first is also the target by which they are killed: a move and a scale belong to the
// node, a fade to the group or the graphic, so `Tween::KillAll(node)` leaves the fade running.
//
//     Sequence(star).Append(ScaleTo(star, 1.2f, 0.2f).SetEase(Ease::OutBack)).Append(ScaleTo(star, 1, 0.1f));

// --- Places: in the world, from the parent's pivot, from the anchors
Tween MoveTo(Node* node, Vec2 position, float seconds);
Tween LocalMoveTo(Node* node, Vec2 position, float seconds);
Tween AnchoredMoveTo(Node* node, Vec2 position, float seconds);
// These leave the other axis to others.
Tween AnchoredMoveXTo(Node* node, float x, float seconds);
Tween AnchoredMoveYTo(Node* node, float y, float seconds);

Tween ScaleTo(Node* node, Vec2 scale, float seconds);
Tween ScaleTo(Node* node, float scale, float seconds);
// In degrees, to the left. TurnBy starts from where the node stands and may go round several times.
Tween TurnTo(Node* node, float degrees, float seconds);
Tween TurnBy(Node* node, float degrees, float seconds);
Tween SizeTo(Node* node, Vec2 sizeDelta, float seconds);

// --- Looks. Alpha and colours stay between 0 and 1, also when the ease overshoots.
Tween FadeTo(CanvasGroup* group, float alpha, float seconds);
Tween FadeTo(Graphic* graphic, float alpha, float seconds);
Tween ColorTo(Graphic* graphic, const Color& color, float seconds);
Tween FillTo(Image* image, float amount, float seconds);
Tween MaterialTo(const std::shared_ptr<Material>& material, std::string property, float value, float seconds);

struct ShakeStyle
{
    float vibrato = 10;    // jolts a second
    float randomness = 90; // degrees by which each jolt may miss the way back
    bool fadesOut = true;
};
// Jolts the node by up to `strength` along each axis; it ends where it was at the start.
Tween Shake(Node* node, Vec2 strength, float seconds, const ShakeStyle& style = {});

}
