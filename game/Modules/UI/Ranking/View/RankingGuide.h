#pragma once

#include "game/Modules/UI/Ranking/Data/RankingTypes.h"

#include <initializer_list>

namespace Engine {
class Node;
}

namespace Lumara {

// Shows the steps of the ranking's guide. Beside what each of them points at, the button that closes the screen stays
// free: whoever has seen enough may leave, and finds the same step when coming back.
class RankingGuide
{
public:
    struct Page
    {
        const Engine::Node* target;
        const char* key;
        const Engine::Node* finger = nullptr; // where it points, if not at the target
        const Engine::Node* text = nullptr;   // where the words stand, if not beside the target
        bool endsAnywhere = false;            // with a tap on any place
    };

    static int Step();
    static bool IsAt(RankingStep step) { return Step() == int(step); }
    static bool IsBefore(RankingStep step) { return Step() < int(step); }
    static void Advance(); // and tells statistics which step was done
    static void Show(std::initializer_list<Page> pages, const Engine::Node* exit);
    static void Hide();
};

}
