/*
 * Reads a curve from text and works out its value at any time. Parse fills in tangents where the
 * text gives none, and At blends the two keys around a time as a cubic Hermite curve.
 */
#include "engine/motion/Curve.h"

#include "engine/base/Strings.h"
#include "engine/base/Type.h"

#include <algorithm>

namespace Engine {

namespace {

float Steepness(const Curve::Key& a, const Curve::Key& b)
{
    // The smallest divisor keeps two keys at one time from dividing by zero.
    return (b.value - a.value) / std::max(b.time - a.time, 1e-6f);
}

}

bool Curve::Parse(std::string_view text, Curve& curve)
{
    std::vector<Key> keys;
    bool hasTangents = false;
    for (const std::string& piece : Split(text, ',')) {
        std::vector<float> numbers;
        if (!ParseText(TypeOf<std::vector<float>>(), Trim(piece), &numbers) ||
            (numbers.size() != 2 && numbers.size() != 4))
            return false;
        hasTangents = numbers.size() == 4;
        numbers.resize(4);
        keys.push_back({numbers[0], numbers[1], numbers[2], numbers[3]});
    }
    curve.SetKeys(std::move(keys));
    // Needs the sorted keys, as each takes the slope between its neighbours, and the ends that to
    // their only one. "0 0, 0.4 1.2, 1 1" gives about 3, 1 and -0.33.
    for (std::size_t i = 0; i < curve.mKeys.size() && !hasTangents && curve.mKeys.size() > 1; ++i) {
        Key& key = curve.mKeys[i];
        const Key& before = curve.mKeys[i > 0 ? i - 1 : i];
        const Key& after = curve.mKeys[std::min(i + 1, curve.mKeys.size() - 1)];
        key.in = key.out = Steepness(before, after);
    }
    return true;
}

void Curve::SetKeys(std::vector<Key> keys)
{
    std::stable_sort(keys.begin(), keys.end(), [](const Key& a, const Key& b) { return a.time < b.time; });
    mKeys = std::move(keys);
}

float Curve::At(float time) const
{
    if (mKeys.empty())
        return 0;
    // The first key later than the time, so the span below is above zero even where keys share a
    // time.
    const auto next =
        std::upper_bound(mKeys.begin(), mKeys.end(), time, [](float t, const Key& key) { return t < key.time; });
    if (next == mKeys.begin())
        return next->value;
    if (next == mKeys.end())
        return mKeys.back().value;
    const Key &a = next[-1], &b = *next;
    const float span = b.time - a.time, t = (time - a.time) / span, left = 1 - t;
    // Tangents are per unit of time but t runs from 0 to 1, hence the span. Halfway through "0 0 0
    // 2, 1 1 0 0" this is 0.25 + 0.5 = 0.75.
    return (1 + 2 * t) * left * left * a.value + t * left * left * span * a.out + t * t * (3 - 2 * t) * b.value -
           t * t * left * span * b.in;
}

}
