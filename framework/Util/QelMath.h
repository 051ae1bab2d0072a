#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Random.h"
#include "framework/Factory/QelListPool.h"

#include <functional>
#include <string_view>

namespace Qel {

// Weighs a thing.
template <class T>
using PredicateInt = std::function<int(const T&)>;

// Chance, distances and numbers out of texts.
class QelMath
{
public:
    using Vec3 = Engine::Vec3;

    // From the first up to, but not including, the second; the first when there is nothing between.
    static int RandomRange(int iMin, int iMax) { return Engine::RandomInt(iMin, iMax); }
    static int RandomRange(int iMax) { return RandomRange(0, iMax); }
    // One of a list that isn't empty.
    template <class List>
    static auto& AnyOf(List&& list)
    {
        return list[std::size_t(RandomRange(int(list.size())))];
    }
    // Both ends are possible.
    static float RandomFloatRange(float iMin, float iMax) { return Engine::RandomFloat(iMin, iMax); }
    static float RandomFloatRange(float iMax) { return RandomFloatRange(0, iMax); }

    // The place of one weight, chosen as often as its share says, a weight of 0 never; -1 when nothing weighs anything.
    static int WeightRandom(const std::vector<int>& weights);
    static int WeightRandom(const std::vector<float>& weights);
    // The same for things of any kind, with a function that weighs them as int or float.
    template <class T, class F>
    static int WeightRandom(const std::vector<T>& items, F weight)
    {
        using W = std::invoke_result_t<F, const T&>;
        std::vector<W> weights = QelListPool<W>::Spawn();
        for (const T& item : items)
            weights.push_back(weight(item));
        const int chosen = WeightRandom(weights);
        QelListPool<W>::Despawn(std::move(weights));
        return chosen;
    }

    template <class T>
    static int WeightRandomPI(const std::vector<T>& items, const std::type_identity_t<PredicateInt<T>>& weight)
    {
        return WeightRandom(items, weight);
    }

    static float Distance(const Vec3& p1, const Vec3& p2);
    static float Distance(const std::vector<Vec3>& points); // along the line through all of them
    static float Atan2(const Vec3& p1, const Vec3& p2);     // the way from one to the other, in degrees: 90 is up
    static Vec3 GetWorldPos(const Vec3& screenPos);

    // A point is the decimal point in every language. The Try forms give false and 0 for anything else than a number,
    // the others throw.
    static bool TryDoubleNumber(std::string_view text, double& value); // also false for a whole number
    static double DoubleNumber(std::string_view text);
    static bool TryFloatNumber(std::string_view text, float& value);
    static float FloatNumber(std::string_view text);
};

}
