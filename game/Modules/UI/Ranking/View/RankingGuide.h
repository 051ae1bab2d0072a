#pragma once

#include "engine/base/Delegate.h"
#include "engine/time/Task.h"
#include "game/Extension/UIFormId.h"
#include "game/Modules/UI/NewGuide/Data/NGStepsData.h"
#include "game/Modules/UI/Ranking/Data/RankingTypes.h"

#include <vector>

namespace Engine {
class Button;
class Node;
}

namespace Lumara {

// Leads new players through the ranking, step by step. While one is being explained, only what leads on can be touched;
// at all other times everything can, so nobody has to ask for the guide before he does something.
//
//     RankingGuide::EndsWith(RankingStep::Tabs, OnClick(tab, &RankingLists::ShowAll));
//     StartRoutine(RankingGuide::Lead({Opening(), [this] { return Explain(); }}));
class RankingGuide
{
public:
    struct Page
    {
        const Engine::Node* target;
        const char* key = "";
        const Engine::Node* finger = nullptr; // where it points, if not at the target
        TipDir from = TipDir::Top;            // how the hand lies
        const Engine::Node* text = nullptr;   // where the words stand, if not beside the target
        bool endsAnywhere = false;            // with a tap on any place
        UIFormId form{};                      // explains it instead; the step ends with it
    };
    using Pages = std::vector<Page>; // none while there is nothing to explain

    static RankingStep Step();
    static bool IsAt(RankingStep step) { return Step() == step; }
    static void Advance(RankingStep step); // it is done; nothing happens while another one is due

    // A click on this button is what the step asks for.
    static void EndsWith(RankingStep step, Engine::Button* button);
    // Explains these pages whenever nothing lies over them, until the whole guide is done.
    static Engine::Task<> Lead(Engine::Delegate<Pages()> pages);

private:
    static bool CanExplain(const Pages& pages);
};

}
