#pragma once

#include "game/Modules/UI/NewGuide/Data/NGStepsData.h"
#include "game/Modules/UI/Ranking/Data/RankingTypes.h"

#include <initializer_list>

namespace Engine {
class Node;
}

namespace Lumara {

// Shows the steps of the ranking's guide. Each says by itself how it goes on, and what comes later rests until then.
class RankingGuide
{
public:
    struct Page
    {
        const Engine::Node* target;
        const char* key;
        const Engine::Node* finger = nullptr; // where it points, if not at the target
        TipDir from = TipDir::Top;            // how the hand lies
        const Engine::Node* text = nullptr;   // where the words stand, if not beside the target
        bool endsAnywhere = false;            // with a tap on any place
    };

    static int Step();
    static bool IsAt(RankingStep step) { return Step() == int(step); }
    static bool IsBefore(RankingStep step) { return Step() < int(step); }
    // What this step frees has to wait. Never once the ranking is over: it refuses the gifts that the guide leads to,
    // and nobody would get out.
    static bool IsHeldUntil(RankingStep step);
    static void Advance(); // and tells statistics which step was done
    static void Show(std::initializer_list<Page> pages);
    static void Hide();
};

}
