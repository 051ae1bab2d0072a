#include "engine/scene/Screen.h"

#include "engine/scene/Scene.h"

namespace Engine {

namespace {

Edges sInsets;

}

Vec2 Screen::Size()
{
    return Scene::CanvasSize();
}

Signal<>& Screen::Resized()
{
    static Signal<>& resized = *new Signal<>;
    return resized;
}

Rect Screen::SafeArea()
{
    const Vec2 size = Size();
    return {sInsets.left, sInsets.bottom, size.x - sInsets.left - sInsets.right, size.y - sInsets.bottom - sInsets.top};
}

void Screen::SetSafeInsets(const Edges& insets)
{
    sInsets = insets;
}

Vec2 Screen::ToLocal(const Node& node, Vec2 point)
{
    return node.ToLocal(ToWorld(point));
}

Vec2 Screen::ToViewport(Vec2 worldPoint)
{
    const Vec2 size = Size(), point = FromWorld(worldPoint);
    return {point.x / size.x, point.y / size.y};
}

bool Screen::Shows(Vec2 worldPoint)
{
    const Vec2 size = Size();
    return Rect{0, 0, size.x, size.y}.Has(FromWorld(worldPoint));
}

Vec2 Screen::FromWindow(Vec2 pixel, Vec2 windowSize)
{
    const Vec2 size = Size();
    return {pixel.x * size.x / windowSize.x, size.y - pixel.y * size.y / windowSize.y};
}

}
