#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace Levels {

// What the list says about one level.
struct LevelPlan
{
    int id = 0;
    std::string note;               // what is new in it
    std::vector<std::string> board; // its drawing, a text for each row of shelves
    int kinds = 1;
    int groups = 1;                 // of three
    int depth = 1;                  // rows of a shelf, one behind the other
    int free = 0;                   // free slots in front, besides those of empty shelves
    int mix = 100;                  // how far apart three of a kind lie, in hundredths of the whole board
    int time = 0;                   // seconds; 0: as many as slow hands need
    int seed = 0;                   // the same seed deals the same board
    float speed = 0;                // of travelling shelves
    bool swaps = false;             // shelves swap their goods whenever the level starts
    std::vector<int> locks;         // merges that open the padlocks, in the order of the drawing
    std::vector<int> disguised;     // goods in each row, the front first
    std::vector<std::string> goods; // for a board that is laid out by hand
};

// Reads a list of levels. Whatever is wrong with it is thrown as "file:line: message".
std::vector<LevelPlan> ReadLevelList(const std::filesystem::path& path);

}
