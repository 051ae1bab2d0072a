#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"
#include "game/Extension/SoundId.h"
#include "game/Modules/UI/Game/Base/QelGoodPostion.h"

#include <functional>
#include <vector>

namespace Engine {
class Node;
}

namespace Lumara {

class QelLevels;

// What props and rockets do on a board. Each board has one of its own, and whatever is still in the air ends with it.
// Positions are in the world.
class BoardProps : public Engine::Object
{
public:
    explicit BoardProps(QelLevels& board) : mBoard(board) {}

    // False when there was nothing to do.
    bool Clear(Engine::Vec2 from);
    bool Magic(Engine::Vec2 from);
    void Shuffle();
    // At up to so many groups of three.
    void LaunchRocket(Engine::Vec2 from, int groupNum, float delay, int multiplier);

    // An effect over the board for so many seconds.
    void ShowEffect(const char* key, Engine::Vec2 pos, float seconds) const;

private:
    using Aims = std::vector<QelGoodPostion>;
    using Landing = std::function<void(const QelGoodPostion& aim, Engine::Vec2 place)>;
    struct Flight
    {
        const char* key; // of what flies
        SoundId sound;   // as it leaves
        float bend;      // how far it swings out to the left
    };
    // One flight after the other, and what follows the last.
    struct Salvo
    {
        Flight flight;
        float delay, step, rest;
    };

    Aims FindGroupGoods(int groupNum, bool isAll) const;
    void Launch(const Salvo& salvo, Engine::Vec2 from, const Aims& aims, const Landing& land);
    void Fly(const Flight& flight, Engine::Vec2 from, const QelGoodPostion& aim, const Landing& land);
    void FinishGroups(const Aims& aims);
    void HandleRefresh();
    void After(float seconds, std::function<void()> action); // real time

    Engine::Vec2 PlaceOf(const QelGoodPostion& aim) const;
    Engine::Node* CreateEffect(const char* key, Engine::Vec2 pos) const;

    QelLevels& mBoard;
};

}
