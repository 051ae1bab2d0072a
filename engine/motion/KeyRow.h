#pragma once

#include "engine/base/Type.h"
#include "engine/time/Ease.h"

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// A value over time as clips, figures and effects write it. "0: 0.7, 0.25: 1 OutBack" is 0.7 at first and swings to 1
// within a quarter of a second; a lone "0.7" stays as it is. Numbers, places and colours glide from key to key,
// anything else jumps at its time.
class KeyRow
{
public:
    KeyRow() = default;
    // `ease` is for keys that name none. Throws with the reason for a text that can't be read.
    explicit KeyRow(std::string_view text, Ease ease = DefaultEase);

    static bool Parse(std::string_view text, KeyRow& row);

    bool IsEmpty() const { return mKeys.empty(); }
    float End() const { return mKeys.empty() ? 0 : mKeys.back().time; }

    // Whether all keys can be read as values of a type. Always asked before At.
    bool Fits(const Type& type);
    // The value at a time; it holds until the next call.
    const void* At(float time) const;

    template <class T>
    const T& Get(float time) const
    {
        return *static_cast<const T*>(At(time));
    }

private:
    struct Key
    {
        float time = 0;
        Ease ease = DefaultEase;
        std::string text;
        std::array<float, 4> numbers{};
        std::shared_ptr<void> other;
    };

    std::vector<Key> mKeys;
    const Type* mType = nullptr;
    std::size_t mNumbers = 0; // how many glide
    mutable std::array<float, 4> mNow{};
};

}
