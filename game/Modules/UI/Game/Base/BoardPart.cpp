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
// Shelves that travel sideways, or have a single slot, look the same everywhere.
void BoardPart::SetShow()
{
    const int column = MovesSideways(mType) || mType == ContainerType::SINGLE ? 0 : mGridX;
    const std::pair<const char*, bool> sides[] = {{"ShelveNode/LeftLayer", column < 0},
                                                  {"ShelveNode/CenterLayer", column == 0},
                                                  {"ShelveNode/RightLayer", column > 0}};
    for (const auto& [name, isShown] : sides) {
        if (Node* side = GetNode()->Find(name))
            side->SetActive(isShown);
    }
}

void BoardPart::FallTo(int gridX, int gridY, float delay)
{
    mGridX = gridX;
    mGridY = gridY;
    Engine::Tween::KillAll(GetNode());
    Engine::LocalMoveTo(GetNode(), GridPosition(), 0.3f).SetEase(Engine::Ease::OutExpo).SetDelay(delay);
}

// As far in the same time on any phone, and from one end of the loop back to the other. What it went beyond the end
// counts, or shelves would come closer to each other.
void BoardPart::OnFrame()
{
    const bool isVertical = MovesVertically(mType);
    if (!isVertical && !MovesSideways(mType))
        return;
    const bool isForward = mType == ContainerType::BOTTOM_UP_MOVE || mType == ContainerType::BOTTOM_Up_MOVE_SINGLE ||
                           mType == ContainerType::LEFT_RIGHT_MOVE;
    const float end = float(mLayerCount) * (isVertical ? 4 * offsetY : 5 * offsetX);
    Vec2 place = GetNode()->LocalPosition();
    float& way = isVertical ? place.y : place.x;
    const float direction = isForward ? 1 : -1;
    way += direction * mSpeed * FramesASecond * Engine::Clock::RealDeltaTime();
    const bool isAtEnd = way * direction > end;
    if (isAtEnd)
        way -= direction * 2 * end;
    GetNode()->SetLocalPosition(place);
    if (isAtEnd && !isVertical)
        GetNode()->SetAsLastSibling();
}

}
