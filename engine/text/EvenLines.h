#pragma once

#include <vector>

namespace Engine {

// Divides a paragraph into lines that are about equally wide, so that no single word is left over, and that end where a
// phrase does. All widths are for size 1.
class EvenLines
{
public:
    // Where one line may end and the next one begin.
    struct Place
    {
        int character = 0;        // the first of the next line
        float end = 0, begin = 0; // of the one and the other, as seen from the beginning of the paragraph
        float cost = 0;           // how little the place suits a line's end
        bool isWordless = false;  // the script has no spaces that would keep a line from ending after a syllable
    };

    // The beginning of the paragraph, all places in it, and its end.
    std::vector<Place> places;

    // False when the paragraph can't be divided into so many lines, none of them wider than that.
    bool Divide(int lines, float widest);
    const std::vector<int>& Ends() const { return mEnds; } // of the lines, as places

private:
    struct Way
    {
        float cost;
        int from; // the place at which the line that ends here began
    };

    Way& WayTo(int place, int line) { return mWays[std::size_t(line) * places.size() + std::size_t(place)]; }
    float CostOf(int from, int to, float wanted) const;

    std::vector<Way> mWays; // the best one to each place, for each number of lines
    std::vector<int> mEnds;
};

}
