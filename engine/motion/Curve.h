#pragma once

#include <string_view>
#include <vector>

namespace Engine {

// A line through a few points, bent as their tangents say; level before the first and after the last.
class Curve
{
public:
    struct Key
    {
        float time = 0, value = 0;
        float in = 0, out = 0; // steepness on arriving and on leaving
    };

    Curve() = default;
    explicit Curve(std::vector<Key> keys) { SetKeys(std::move(keys)); }

    // As layouts write it: "0 0, 0.4 1.2, 1 1" runs smoothly through three points; "0 0 0 2, 1 1 0 0" gives tangents
    // too.
    static bool Parse(std::string_view text, Curve& curve);

    const std::vector<Key>& Keys() const { return mKeys; }
    void SetKeys(std::vector<Key> keys); // in any order
    bool IsEmpty() const { return mKeys.empty(); }

    float At(float time) const; // 0 without keys

private:
    std::vector<Key> mKeys;
};

}
