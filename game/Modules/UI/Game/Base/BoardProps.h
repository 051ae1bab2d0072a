#pragma once

#include "game/Modules/UI/Common/Data/PropEnumType.h"
#include "game/Modules/UI/Game/Base/BoardFlights.h"

#include <vector>

namespace Lumara {

enum class SearchOrder : int;

// What helpers and rockets do on a board, one after the other. Each board has one of its own, and whatever is still in
// the air ends with it. Positions are in the world.
class BoardProps : public Engine::Object
{
public:
    explicit BoardProps(QelLevels& board) : mBoard(board), mFlights(board) {}

    // A helper, from the place of its button. False when there was nothing to do, or something else is still at work.
    bool Use(PropEnumType helper, Engine::Vec2 from);
    // Clears a group for a player who has no slot left to put anything, and more where that doesn't help. It waits for
    // what is at work.
    void MakeRoom(Engine::Vec2 from);
    // At up to so many groups of three. It waits for what is at work.
    void LaunchRocket(Engine::Vec2 from, int groupNum, float delay, int multiplier);
    // Time for the player, also while something is at work. QelFlyItem tells the kinds.
    void LaunchClock(Engine::Vec2 from, int kind);

    bool IsAtWork() const { return mIsAtWork; }                       // the board can't be touched
    bool IsAtRest() const { return !mIsAtWork && !mFlights.IsAny(); } // and nothing is in the air any more

    // An effect over the board for so many seconds.
    Engine::Node* ShowEffect(const char* key, Engine::Vec2 pos, float seconds) const
    {
        return mFlights.ShowEffect(key, pos, seconds);
    }

private:
    struct Helper
    {
        PropEnumType kind;
        bool (BoardProps::*use)(Engine::Vec2 from);
    };
    static const Helper sHelpers[];

    using Aims = std::vector<QelGoodPostion>;
    using Flight = BoardFlights::Flight;
    using Landing = BoardFlights::Landing;
    // One flight after the other, and what follows the last.
    struct Salvo
    {
        Flight flight;
        float delay, step, rest;
    };

    bool OnClear(Engine::Vec2 from);
    bool OnMagic(Engine::Vec2 from);
    bool OnFreeze(Engine::Vec2 from);
    bool OnShuffle(Engine::Vec2 from);

    bool Clear(Engine::Vec2 from, SearchOrder order);
    Aims FindGroupGoods(int groupNum, SearchOrder order) const;
    void Launch(const Salvo& salvo, Engine::Vec2 from, const Aims& aims, const Landing& land);
    void FinishGroups(const Aims& aims);
    void HandlerChangeGood(const Aims& aims) const;
    void HandleRefresh();
    void EndWork();
    void After(float seconds, std::function<void()> action); // real time

    QelLevels& mBoard;
    BoardFlights mFlights;
    bool mIsAtWork = false;
    std::vector<std::function<void()>> mWaiting; // for the end of the work
};

}
