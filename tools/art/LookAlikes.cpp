/*
 * Boils each sprite down to a small impression, measures the difference between every two and
 * prints the closest pairs. Impressions are made once per sprite, as each is needed for many
 * pairs. The number of pairs grows with the square of the number of sprites.
 */
#include "tools/art/LookAlikes.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>

namespace {

constexpr int Grid = 12;

// What is left of a sprite when seen from afar: a few blurred fields, and how much there is of each colour.
struct Impression
{
    std::array<std::array<double, 4>, Grid * Grid> fields{};
    std::array<double, 64> colours{};
};

Impression LookAt(const Picture& picture)
{
    Impression seen;
    std::array<double, Grid * Grid> counts{};
    double covered = 0;
    // Pictures are compared inside a square of their longer side, centred and standing on its
    // bottom edge, so size does not matter but shape does. In a picture 60 wide and 120 high, the
    // columns of pixels fall into fields 3 to 8 of 12.
    const int side = std::max(picture.width, picture.height);
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            const std::uint8_t* pixel = picture.At(x, y);
            const double alpha = pixel[3] / 255.0;
            const int column = (x + (side - picture.width) / 2) * Grid / side;
            // The division by side must come before the second multiplication by Grid: it yields a
            // whole row from 0 to 11, which then becomes the row's first index.
            const auto field = static_cast<std::size_t>((y + side - picture.height) * Grid / side * Grid + column);
            // Weighting by alpha keeps the hidden colour of transparent pixels out of the result.
            for (std::size_t channel = 0; channel < 3; ++channel)
                seen.fields[field][channel] += pixel[channel] / 255.0 * alpha;
            seen.fields[field][3] += alpha;
            ++counts[field];
            // Each channel is cut to four steps, which makes 64 colours: red 255, green 128, blue
            // 0 counts for 3 * 16 + 2 * 4 + 0 = 56.
            seen.colours[static_cast<std::size_t>(pixel[0] / 64 * 16 + pixel[1] / 64 * 4 + pixel[2] / 64)] += alpha;
            covered += alpha;
        }
    }
    // Fields that no pixel fell into stay zero, as the divisor is at least one.
    for (std::size_t i = 0; i < counts.size(); ++i)
        for (double& channel : seen.fields[i])
            channel /= std::max(counts[i], 1.0);
    for (double& share : seen.colours)
        share /= std::max(covered, 1.0);
    return seen;
}

double Difference(const Impression& a, const Impression& b)
{
    double fields = 0, colours = 0;
    for (std::size_t i = 0; i < a.fields.size(); ++i)
        for (std::size_t channel = 0; channel < 4; ++channel)
            fields += std::pow(a.fields[i][channel] - b.fields[i][channel], 2);
    for (std::size_t i = 0; i < a.colours.size(); ++i)
        colours += std::abs(a.colours[i] - b.colours[i]);
    // The colour shares of a sprite add up to at most one, so two sprites without a common colour
    // differ by up to 2 there, which adds 0.3 at most.
    return std::sqrt(fields / (Grid * Grid)) + 0.15 * colours;
}

struct Pair
{
    double difference;
    const Sprite* first;
    const Sprite* second;
};

}

void PrintLookAlikes(const std::vector<Sprite>& sprites, std::size_t count)
{
    std::vector<Impression> impressions;
    for (const Sprite& sprite : sprites)
        impressions.push_back(LookAt(sprite.picture));
    std::vector<Pair> pairs;
    // Starting behind i takes each pair once and no sprite with itself.
    for (std::size_t i = 0; i < sprites.size(); ++i)
        for (std::size_t k = i + 1; k < sprites.size(); ++k)
            pairs.push_back({Difference(impressions[i], impressions[k]), &sprites[i], &sprites[k]});
    // partial_sort needs a middle within the list, so a larger count just prints all pairs.
    count = std::min(count, pairs.size());
    std::partial_sort(pairs.begin(), pairs.begin() + static_cast<std::ptrdiff_t>(count), pairs.end(),
                      [](const Pair& a, const Pair& b) { return a.difference < b.difference; });
    for (std::size_t i = 0; i < count; ++i)
        std::printf("%.3f %s %s\n", pairs[i].difference, pairs[i].first->name.c_str(), pairs[i].second->name.c_str());
}
