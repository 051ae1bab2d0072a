#pragma once

#include "engine/base/Geometry.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "tests/host/WholeGame.h"

#include <initializer_list>

// How somebody sorts. Times in seconds.
struct SortingHand
{
    float move = 0.4f; // until the next good is taken
    float idea = 0.6f; // until the next three are found
    float whim = 3;    // how much is overlooked: Levels::Player
    int pauses = 0;    // one of so many ideas comes late; 0 for never
};

// Somebody plays the real game for days, by touches alone: sorts with care, watches or skips, improves the goods,
// closes what pops up, and goes on.
class SeasonPlayer : public WholeGame
{
protected:
    // Whatever stands in front is dealt with first: one idea on the board, a dialog, the way to the next level. False
    // when there was nothing to do.
    bool DoNext();

    void Start() override;

    SortingHand hand;
    float formsWait = 0; // seconds until a closed form is given up: nobody may keep anything of it

    static void Touch(Engine::Vec2 from, Engine::Vec2 to);
    static void Touch(Engine::Vec2 point) { Touch(point, point); }
    static bool Tap(const std::string& path); // false for what can't be seen or lies below something
    static bool TapOneOf(std::initializer_list<const char*> paths); // the first that can be reached
    static bool CloseSomething();
    static void FollowGuide();

    static Lumara::QelGameService& Game() { return Lumara::QelGameService::Instance(); }
    static bool IsSorting() { return (Game().IsPlaying() || Game().IsReady()) && !Game().IsShuffling(); }
    static std::string Describe(); // where somebody is who can't go on

private:
    static Lumara::LevelConfig Seen(const Lumara::QelLevels& levels);
    void Sort(Lumara::QelLevels& levels) const;
    void Think(float seconds) const;
    static bool ImproveGoods();
};
