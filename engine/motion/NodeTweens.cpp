/*
 * Builds tweens by pairing a getter, which reads the current value, with a setter, which writes
 * each step. Two-axis values go through Vec2To, single numbers mostly through Tween::FloatTo,
 * colours through a Vec4. Shake differs: it tweens a bare progress from 0 to 1 and turns that into
 * an offset along a row of points drawn beforehand.
 */
#include "engine/motion/NodeTweens.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/Material.h"
#include "engine/motion/LooksRandom.h"
#include "engine/scene/Node.h"

namespace Engine {

namespace {

// A tween asks and sets only while its target lives, so these may hold plain pointers.
template <Vec2 (Node::*Get)() const, void (Node::*Set)(Vec2)>
Tween Vec2To(Node* node, Vec2 end, float seconds)
{
    // Tween::To works on a Vec4, so the two axes ride in x and y and the rest stays 0. The
    // accessors are template arguments, which leaves the node as the one thing to capture.
    return Tween::To(
        node,
        [node] {
            const Vec2 value = (node->*Get)();
            return Vec4{value.x, value.y, 0, 0};
        },
        [node](const Vec4& value) {
            (node->*Set)({value.x, value.y});
        },
        {end.x, end.y, 0, 0}, seconds);
}

float Clamped(float value)
{
    return std::clamp(value, 0.0f, 1.0f);
}

}

Tween MoveTo(Node* node, Vec2 position, float seconds)
{
    return Vec2To<&Node::Position, &Node::SetPosition>(node, position, seconds);
}

Tween LocalMoveTo(Node* node, Vec2 position, float seconds)
{
    return Vec2To<&Node::LocalPosition, &Node::SetLocalPosition>(node, position, seconds);
}

Tween AnchoredMoveTo(Node* node, Vec2 position, float seconds)
{
    return Vec2To<&Node::AnchoredPosition, &Node::SetAnchoredPosition>(node, position, seconds);
}

Tween AnchoredMoveXTo(Node* node, float x, float seconds)
{
    return Tween::FloatTo(
        node, [node] { return node->AnchoredPosition().x; },
        [node](float value) {
            // Reads y anew at each step instead of keeping it from the start, so an
            // AnchoredMoveYTo can run on the same node at the same time.
            node->SetAnchoredPosition({value, node->AnchoredPosition().y});
        },
        x, seconds);
}

Tween AnchoredMoveYTo(Node* node, float y, float seconds)
{
    return Tween::FloatTo(
        node, [node] { return node->AnchoredPosition().y; },
        [node](float value) {
            node->SetAnchoredPosition({node->AnchoredPosition().x, value});
        },
        y, seconds);
}

Tween ScaleTo(Node* node, Vec2 scale, float seconds)
{
    return Vec2To<&Node::Scale, static_cast<void (Node::*)(Vec2)>(&Node::SetScale)>(node, scale, seconds);
}

Tween ScaleTo(Node* node, float scale, float seconds)
{
    return ScaleTo(node, Vec2{scale, scale}, seconds);
}

Tween TurnTo(Node* node, float degrees, float seconds)
{
    return Tween::FloatTo(
        node, [node] { return node->Turn(); }, [node](float turn) { node->SetTurn(turn); }, degrees, seconds);
}

Tween TurnBy(Node* node, float degrees, float seconds)
{
    return Tween::By(
        node,
        [node] {
            return Vec4{node->Turn(), 0, 0, 0};
        },
        [node](const Vec4& turn) { node->SetTurn(turn.x); }, {degrees, 0, 0, 0}, seconds);
}

Tween SizeTo(Node* node, Vec2 sizeDelta, float seconds)
{
    return Vec2To<&Node::SizeDelta, &Node::SetSizeDelta>(node, sizeDelta, seconds);
}

Tween FadeTo(CanvasGroup* group, float alpha, float seconds)
{
    // Clamped in the setter because the ease may leave the range on the way: 1.1 is written as 1.
    return Tween::FloatTo(
        group, [group] { return group->Alpha(); }, [group](float value) { group->SetAlpha(Clamped(value)); }, alpha,
        seconds);
}

Tween FadeTo(Graphic* graphic, float alpha, float seconds)
{
    return Tween::FloatTo(
        graphic, [graphic] { return graphic->GetColor().a; },
        [graphic](float value) { graphic->SetAlpha(Clamped(value)); }, alpha, seconds);
}

Tween ColorTo(Graphic* graphic, const Color& color, float seconds)
{
    return Tween::To(
        graphic,
        [graphic] {
            const Color& start = graphic->GetColor();
            return Vec4{start.r, start.g, start.b, start.a};
        },
        [graphic](const Vec4& value) {
            graphic->SetColor({Clamped(value.x), Clamped(value.y), Clamped(value.z), Clamped(value.w)});
        },
        {color.r, color.g, color.b, color.a}, seconds);
}

Tween FillTo(Image* image, float amount, float seconds)
{
    return Tween::FloatTo(
        image, [image] { return image->FillAmount(); }, [image](float value) { image->SetFillAmount(Clamped(value)); },
        amount, seconds);
}

Tween MaterialTo(const std::shared_ptr<Material>& material, std::string property, float value, float seconds)
{
    // The lambdas get the plain pointer, so a running tween doesn't keep the material alive.
    Material* target = material.get();
    return Tween::FloatTo(
        target, [target, property] { return target->GetFloat(property); },
        [target, property](float now) { target->SetFloat(property, now); }, value, seconds);
}

namespace {

// The places between which a shaken node swings, from its home and back to it.
class Jolts
{
public:
    Jolts(Vec2 strength, float seconds, const ShakeStyle& style)
    {
        // The row gets count + 1 points and so count swings: 10 jolts a second over 0.5 seconds
        // give 5. One way out and one back need at least 2.
        const int count = std::max(2, int(style.vibrato * seconds));
        float direction = LooksRandom(0, 360);
        mWays.push_back({});
        for (int i = 0; i + 1 < count; ++i) {
            // With 5 swings the four jolts have the forces 1, 0.8, 0.6 and 0.4, and the fifth
            // swing leads home.
            const float force = style.fadesOut ? 1 - float(i) / float(count) : 1;
            const float angle = direction * DegreesToRadians;
            mWays.push_back(Vec2{std::cos(angle), std::sin(angle)} * strength * force);
            // Half a turn puts the next jolt on the other side of home, give or take the
            // randomness.
            direction += 180 + LooksRandom(-style.randomness, style.randomness);
        }
        mWays.push_back({});
    }

    Vec2 At(float t) const
    {
        // With 6 points, t = 0.5 gives place 2.5, halfway between points 2 and 3. At t = 1 place
        // is 5, and the min holds `last` at 4 so that `last + 1` stays within the row.
        const float place = Clamped(t) * float(mWays.size() - 1);
        const std::size_t last = std::min(std::size_t(place), mWays.size() - 2);
        return Lerp(mWays[last], mWays[last + 1], Eased(Ease::InOutSine, place - float(last)));
    }

    Vec2 home;

private:
    std::vector<Vec2> mWays;
};

}

Tween Shake(Node* node, Vec2 strength, float seconds, const ShakeStyle& style)
{
    // Shared, because the getter writes `home` and the setter reads it. The jolts are drawn here,
    // at the call, so `style` needn't outlive it.
    const auto jolts = std::make_shared<Jolts>(strength, seconds, style);
    return Tween::To(
               node,
               [node, jolts] {
                   // Home is taken when the tween asks for its start, not when Shake is called, so
                   // a shake later in a sequence swings around where the node is by then.
                   jolts->home = node->LocalPosition();
                   return Vec4{};
               },
               [node, jolts](const Vec4& way) { node->SetLocalPosition(jolts->home + jolts->At(way.x)); }, {1, 0, 0, 0},
               seconds)
        .SetEase(Ease::Linear);
}

}
