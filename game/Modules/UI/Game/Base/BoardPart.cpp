#include "game/Modules/UI/Game/Base/BoardPart.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/Node.h"
#include "engine/time/Clock.h"
#include "game/Modules/UI/Game/Data/LevelConfig.h"

namespace Lumara {

using Engine::Node;
using Engine::Vec2;

namespace {

constexpr float FramesASecond = 60; // for which speeds are given

const Engine::RegisteredComponent<QelCommonShelveBottom> sBottom("QelCommonShelveBottom");
const Engine::RegisteredComponent<QelSingleMoveShelveBottom> sSingleBottom("QelSingleMoveShelveBottom");

}

Vec2 BoardPart::GridPosition() const
{
    return {offsetX * float(mGridX), offsetY * float(mGridY)};
}

void BoardPart::Place(int index, const BoxData& box, int layerCount, float speed)
{
    mIndex = index;
    mType = box.BoxType;
    mGridX = box.GridX;
    mGridY = box.GridY;
    mLayerCount = layerCount;
    mSpeed = speed > 0 ? speed : 1;
    GetNode()->SetLocalPosition(GridPosition());
    SetShow();
}

// Players look at the middle of the board: of a shelf on the left they see the left wall, on the right the right one.
// Shelves that travel sideways look the same everywhere.
void BoardPart::SetShow()
{
    const int column = MovesSideways(mType) ? 0 : mGridX;
    const std::pair<const char*, bool> sides[] = {{"ShelveNode/LeftLayer", column < 0},
                                                  {"ShelveNode/CenterLayer", column == 0},
                                                  {"ShelveNode/RightLayer", column > 0}};
    for (const auto& [name, isShown] : sides) {
        if (Node* side = GetNode()->Find(name))
            side->SetActive(isShown);
    }
}

bool BoardPart::Covers(Vec2 gridPoint) const
{
    const Vec2 way{gridPoint.x - float(mGridX), gridPoint.y - float(mGridY)}, size = GetNode()->Size();
    return 2 * offsetX * std::abs(way.x) < size.x && 2 * offsetY * std::abs(way.y) < size.y;
}

void BoardPart::FallTo(int gridX, int gridY, float delay)
{
    mGridX = gridX;
    mGridY = gridY;
    Engine::Tween::KillAll(GetNode());
    Engine::LocalMoveTo(GetNode(), GridPosition(), 0.3f).SetEase(Engine::Ease::OutExpo).SetDelay(delay);
}

void QelCommonShelveBottom::Join(const HasWood& hasWood)
{
    constexpr Vec2 Corner{5, 4}, Beyond{0.2f, 0.2f};
    Node* corners = GetNode()->Find("Corners");
    for (int i = 0; corners && i < corners->ChildCount(); ++i) {
        const Vec2 way{i % 2 ? 1.f : -1.f, i < 2 ? 1.f : -1.f}, middle{float(GridX()), float(GridY())};
        const bool isJoined = hasWood(middle + way * (Corner + Beyond * Vec2{1, -1})) ||
                              hasWood(middle + way * (Corner + Beyond * Vec2{-1, 1}));
        corners->ChildAt(i)->SetActive(isJoined || MovesVertically(Type()) || MovesSideways(Type()));
    }
}

// As far in the same time on any phone, and from one end of the loop back to the other. What it went beyond the end
// counts, or shelves would come closer to each other.
void BoardPart::OnFrame()
{
    const ShelfKind kind = KindOf(mType);
    const bool isVertical = kind.up != 0;
    if (!isVertical && kind.across == 0)
        return;
    const float end = float(mLayerCount) * (isVertical ? 4 * offsetY : 5 * offsetX);
    Vec2 place = GetNode()->LocalPosition();
    float& way = isVertical ? place.y : place.x;
    const auto direction = float(kind.up + kind.across);
    way += direction * mSpeed * FramesASecond * Engine::Clock::RealDeltaTime();
    const bool isAtEnd = way * direction > end;
    if (isAtEnd)
        way -= direction * 2 * end;
    GetNode()->SetLocalPosition(place);
    if (isAtEnd && !isVertical)
        GetNode()->SetAsLastSibling();
}

}
