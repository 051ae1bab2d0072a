/*
 * Picks the places of distant trees, row by row from near to far. Each candidate is rolled from
 * its own seed, then dropped if it is outside the picture, behind nearer trees, not in a wood or
 * behind something in the plate. Trees that stay raise the hidden line of their columns, which
 * only works because nearer rows come first.
 */
#include "tools/photos/Woods.h"

#include "tools/photos/Noise.h"

namespace {
// Nearer trees are those that the scene names.
constexpr float Nearest = 200, Farthest = 9000;
// From tree to tree in metres, and how far that is at least for each metre away.
constexpr float Apart = 7, Finest = 0.004f;
}

std::vector<WoodTree> PlantWoods(const Plate& plate, const Terrain& terrain, int kinds)
{
    const View& view = plate.view;
    const float wide = 0.52f * view.width / view.focal, tall = terrain.TreeHeight();
    std::vector<WoodTree> trees;
    // What of each column the trees that stand there already hide.
    std::vector<float> hidden(view.width, static_cast<float>(view.height));
    std::uint32_t row = 0;
    for (float away = Nearest; away < Farthest; away += std::max(Apart, away * Finest), ++row) {
        const float apart = std::max(Apart, away * Finest);
        const int last = static_cast<int>(away * wide / apart);
        for (int nth = -last; nth <= last; ++nth) {
            // Each place has its own dice, so a skipped tree does not change the others. Seeds
            // stay distinct while nth lies between -2048 and 2047.
            Dice dice(row * 4096 + static_cast<std::uint32_t>(nth + 2048));
            // Shifts of less than half the spacing keep the rows from changing places in depth.
            const float x = (nth + dice.Roll(-0.45f, 0.45f)) * apart, z = away + dice.Roll(-0.45f, 0.45f) * apart;
            const int column = static_cast<int>(view.X(x, z));
            if (column < 0 || column >= view.width)
                continue;
            const float up = terrain.Height(x, z, 8), size = dice.Roll(0.5f, 1.0f);
            const float top = view.Y(up + tall * size, z);
            if (top > hidden[column] - 1 || top >= view.height)
                continue;
            const float woods = terrain.WoodsAt(x, z, up) * Smooth(Nearest, Nearest + 200, z);
            if (woods < dice.Roll())
                continue;
            // The 3% of slack keeps the ground around the tree from hiding it: at 1000 metres only
            // something nearer than 970 does.
            if (top >= 0 && plate.distance.At(column, static_cast<int>(top)) < z * 0.97f)
                continue;
            // Only the lower 60% counts as cover. The stand below is never shrunk under 0.6 of
            // this size, so it reaches at least that high.
            const float half = std::max(0.5f, tall * size * 0.09f * view.Scale(z)),
                        covered = view.Y(up + tall * size * 0.6f, z);
            for (int i = std::max(0, static_cast<int>(column - half));
                 i < std::min(view.width, static_cast<int>(column + half) + 1); ++i)
                hidden[i] = std::min(hidden[i], covered);
            Stand stand;
            stand.x = x;
            stand.up = up;
            stand.z = z;
            stand.size = size * (0.6f + 0.4f * woods);
            stand.light = plate.Daylight(x, z) * dice.Roll(0.8f, 1.25f);
            if (!terrain.IsSnowy())
                stand.light *= terrain.Leaves(x, z) * 1.6f;
            // Set after the scalings, so that the fourth part ends as 1 whatever they did to it.
            stand.light[3] = 1;
            trees.push_back({stand, dice.Pick(kinds)});
        }
    }
    return trees;
}
