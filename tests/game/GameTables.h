#pragma once

namespace Kit {
class Tables;
}

// The game's tables, read once for all tests, as nothing changes them.
class GameTables
{
public:
    // What designers decide today. Whoever uses these reckons from the rows and names no amounts.
    static Kit::Tables& OfDesigners();
    // Those that have a copy in tests/game/Tables come from there: tests can say what something costs or brings while
    // designers change it. A copy has the rows that tests need.
    static Kit::Tables& OfTests();

    static void Read(Kit::Tables& tables, bool prefersCopies = false);
};
