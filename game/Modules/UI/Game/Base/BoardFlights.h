#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"
#include "game/Extension/SoundId.h"
#include "game/Modules/UI/Game/Base/QelGoodPostion.h"

#include <functional>

namespace Engine {
class Node;
}

namespace Lumara {

class QelLevels;

// What flies over a board, and what flashes on it. It ends with the board. Positions are in the world.
class BoardFlights : public Engine::Object
{
public:
    static constexpr float Seconds = 0.6f; // from start to landing

    using Landing = std::function<void(const QelGoodPostion& aim, Engine::Vec2 place)>;
    struct Flight
    {
        const char* key; // of what flies
        SoundId sound;   // as it leaves
        float bend;      // how far it swings out to the left
    };

    explicit BoardFlights(const QelLevels& board) : mBoard(board) {}

    // In a bow, head first, to a place that may travel meanwhile.
    void Fly(const Flight& flight, Engine::Vec2 from, const QelGoodPostion& aim, const Landing& land);
    bool IsAny() const { return mFlying > 0; }

    // An effect for so many seconds; none when there is no such one.
    Engine::Node* ShowEffect(const char* key, Engine::Vec2 pos, float seconds) const;

private:
    Engine::Vec2 PlaceOf(const QelGoodPostion& aim) const;
    Engine::Node* CreateEffect(const char* key, Engine::Vec2 pos) const;

    const QelLevels& mBoard;
    int mFlying = 0;
};

}
