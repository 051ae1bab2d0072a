#pragma once

#include "game/Modules/UI/Game/Base/QelLevels.h"

#include <string>

namespace Lumara {
class QelGameService;
}

// A board without the screens around it, played with a finger as players do. Needs the services of a game.
//
//     PlayedBoard board;
//     board.Start(3);
//     board.Drag(0, 1, 2, 0);   // from the second slot of the first shelf to the first slot of the third
//     board.Run(1);
class PlayedBoard
{
public:
    using Vec2 = Engine::Vec2;

    explicit PlayedBoard(Engine::Node* parent = nullptr);
    explicit PlayedBoard(Lumara::QelLevels& board) : mLevels(&board) {} // one that stands on a screen
    ~PlayedBoard();
    PlayedBoard(const PlayedBoard&) = delete;

    void Start(int level);                 // a level file
    void Start(Lumara::LevelConfig level); // ready for the first touch
    void Run(float seconds);
    void Frame();

    // --- The finger
    void Press(Vec2 worldPoint);
    void Move(Vec2 worldPoint);
    void Release(Vec2 worldPoint);
    void Tap(int shelf, int slot);
    void Drag(int shelf, int slot, int toShelf, int toSlot);
    // Into the first free slot, once what travels has come into sight; not when a shelf leaves the board first.
    void DragWhenSeen(int shelf, int slot, int toShelf);

    Lumara::QelLevels& Levels() const { return *mLevels; }
    Lumara::QelBaseShelve& Shelf(int index) const { return *mLevels->Containers().Get(index); }
    Vec2 SlotPlace(int shelf, int slot) const; // the middle of what stands there
    std::string Row(int shelf) const;          // the front row as it can be touched, "4 - 4"; R and C for boosts

    static Lumara::QelGameService& Game();
    void (*draw)() = nullptr; // called once a frame

private:
    bool WaitFor(int shelf, int slot);

    Engine::Node* mRoot = nullptr; // of a board of its own
    Engine::Ref<Lumara::QelLevels> mLevels;
};
