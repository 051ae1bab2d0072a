#pragma once

#include "engine/scene/Component.h"

#include <vector>

namespace Engine {
class RectMask;
}

namespace Lumara {

class QelLevels;

// Fits the board on its node to the screen: a few shelves are large, rows stand apart on a long phone, and shelves that
// travel come and go behind beams.
class BoardFit : public Engine::Component
{
public:
    void Begin(); // with all shelves of a level
    void End();   // before they go back
    // Fills the corners between neighbours, of which some have others after a fall.
    void JoinWood();
    bool Shows(Engine::Vec2 worldPoint) const; // false where shelves that travel are out of sight

    void OnCreated() override;

private:
    const QelLevels& Board() const;
    void OnResized();
    void Fit();
    void FillScreen();
    void SpreadRows();
    void Spread(float spread);
    void ShowBeams();
    void AddBeams(Engine::Vec2 place, Engine::Vec2 across, Engine::Vec2 size);

    Engine::RectMask* mMask = nullptr; // enabled while something travels or falls
    std::vector<Engine::Ref<Engine::Node>> mBeams;
    float mSpread = 1; // so much farther apart than on the grid do the rows stand
};

}
