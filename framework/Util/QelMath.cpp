/*
 * Draws by weight, measures distances and angles, and reads numbers from texts. Both weighted
 * draws pick a number between 0 and the sum of the weights and let Choose find the entry it falls
 * on. The parsing methods differ only in how they answer a failure, except that TryDoubleNumber
 * also asks for a fraction or exponent.
 */
#include "framework/Util/QelMath.h"

#include "engine/base/Numbers.h"
#include "engine/scene/Screen.h"

#include <cmath>
#include <numeric>
#include <stdexcept>

namespace Qel {

namespace {

// What is drawn at the very end of the range, or rounded to it, belongs to the last one that weighs anything.
template <class T>
int Choose(const std::vector<T>& weights, T drawn)
{
    // Subtracts weights until the drawn number falls below 0. With weights 2, 0, 3, a draw of 1
    // gives place 0; a draw of 2 leaves 0 after the first, passes the second and gives place 2.
    // Without any positive weight it stays -1.
    int last = -1;
    for (std::size_t i = 0; i < weights.size() && drawn >= 0; ++i) {
        drawn -= weights[i];
        if (weights[i] > 0)
            last = int(i);
    }
    return last;
}

}

int QelMath::WeightRandom(const std::vector<int>& weights)
{
    return Choose(weights, RandomRange(std::accumulate(weights.begin(), weights.end(), 0)));
}

int QelMath::WeightRandom(const std::vector<float>& weights)
{
    // The start value must be a float: with a plain 0 the sum would be cut to an int at each step.
    return Choose(weights, RandomFloatRange(std::accumulate(weights.begin(), weights.end(), 0.0f)));
}

float QelMath::Distance(const Vec3& p1, const Vec3& p2)
{
    return std::hypot(p2.x - p1.x, p2.y - p1.y, p2.z - p1.z);
}

float QelMath::Distance(const std::vector<Vec3>& points)
{
    float length = 0;
    // Starts at the second point, so an empty list or a single point has length 0.
    for (std::size_t i = 1; i < points.size(); ++i)
        length += Distance(points[i - 1], points[i]);
    return length;
}

float QelMath::Atan2(const Vec3& p1, const Vec3& p2)
{
    // Runs from -180 to 180 and ignores z; from (0, 0) to (1, 1) it is 45.
    return std::atan2(p2.y - p1.y, p2.x - p1.x) * 180 / 3.1415927f;
}

Engine::Vec3 QelMath::GetWorldPos(const Vec3& screenPos)
{
    const Engine::Vec2 place = Engine::Screen::ToWorld({screenPos.x, screenPos.y});
    return {place.x, place.y, 0};
}

bool QelMath::TryDoubleNumber(std::string_view text, double& value)
{
    // Only a point or an exponent makes a text count: "12.5" and "1e3" are read, "12" gives false
    // and 0.
    const bool isFraction = text.find_first_of(".eE") != std::string_view::npos;
    const auto number = isFraction ? Engine::ParseDouble(text) : std::nullopt;
    value = number.value_or(0);
    return number.has_value();
}

double QelMath::DoubleNumber(std::string_view text)
{
    if (const auto number = Engine::ParseDouble(text))
        return *number;
    throw std::invalid_argument("\"" + std::string(text) + "\" is no number");
}

bool QelMath::TryFloatNumber(std::string_view text, float& value)
{
    const auto number = Engine::ParseFloat(text);
    value = number.value_or(0);
    return number.has_value();
}

float QelMath::FloatNumber(std::string_view text)
{
    if (const auto number = Engine::ParseFloat(text))
        return *number;
    throw std::invalid_argument("\"" + std::string(text) + "\" is no number");
}

}
