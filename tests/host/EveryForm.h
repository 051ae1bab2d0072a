#pragma once

#include "tests/host/WholeGame.h"

#include <functional>
#include <vector>

namespace Lumara {
class QelUIFormInfo;
}

// The game of a player who has come so far that every form has something to show.
class EveryForm : public WholeGame
{
protected:
    void SetUp() override;

    static std::vector<const Lumara::QelUIFormInfo*> Forms();
    // Opens the form and closes it again, unless it belongs to the page.
    static void With(const Lumara::QelUIFormInfo& row, const std::function<void(const Engine::Node&)>& look);
};
