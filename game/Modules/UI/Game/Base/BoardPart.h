#pragma once

#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"
#include "game/Modules/UI/Game/Data/ContainerType.h"

#include <functional>

namespace Lumara {

struct BoxData;

// A thing that belongs to one box of the level: its shelf, the back of the shelf, its padlock. They stand on the same
// place of the board's grid and travel alike.
class BoardPart : public Engine::Component
{
public:
    // Grid units between neighbours: a shelf is ten wide and eight high.
    static constexpr float offsetX = 32.7f, offsetY = 27;

    int Index() const { return mIndex; } // the box in the level's list
    ContainerType Type() const { return mType; }
    int LayerCount() const { return mLayerCount; } // how many travel in its row or column
    int GridX() const { return mGridX; }
    int GridY() const { return mGridY; }
    float Speed() const { return mSpeed; }

    bool Covers(Engine::Vec2 gridPoint) const;

    // Puts it on its place. Speeds are units a frame, of which there are sixty a second; 0 leaves it at one.
    void Place(int index, const BoxData& box, int layerCount, float speed);
    // Another place, to which it falls.
    void FallTo(int gridX, int gridY, float delay);

    void OnFrame() override;

private:
    void SetShow();
    Engine::Vec2 GridPosition() const;

    int mIndex = -1, mLayerCount = 0, mGridX = 0, mGridY = 0;
    ContainerType mType = ContainerType::NORMAL;
    float mSpeed = 1;
};

// The back of a shelf. It lies below all shelves, so that goods on their way never vanish behind one.
class QelCommonShelveBottom : public BoardPart
{
public:
    // Tells whether there is wood at a place of the grid.
    using HasWood = std::function<bool(Engine::Vec2)>;

    // Fills the corners at which others join it, and leaves those round that can be seen.
    void Join(const HasWood& hasWood);
};

// That of a travelling shelf with one slot.
class QelSingleMoveShelveBottom : public QelCommonShelveBottom
{
};

}
