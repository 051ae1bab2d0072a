/*
 * Holds values over time, first as text and then as values of one type. The constructor splits the
 * text into times, values and eases, Fits reads the values once their type is known, and At finds
 * the value for a time. At needs a row with keys that Fits has accepted.
 */
#include "engine/motion/KeyRow.h"

#include "engine/base/Log.h"
#include "engine/base/Strings.h"

#include <cstring>
#include <stdexcept>

namespace Engine {

KeyRow::KeyRow(std::string_view text, Ease ease)
{
    for (const std::string& piece : Split(text, ',')) {
        Key key;
        key.ease = ease;
        std::string_view value = piece;
        // A key without a colon stays at time 0, which is how a lone "0.7" works.
        if (const std::size_t colon = value.find(':'); colon != std::string_view::npos) {
            if (!ParseText(TypeOf<float>(), Trim(value.substr(0, colon)), &key.time))
                throw std::runtime_error("\"" + piece + "\" doesn't begin with a time");
            value.remove_prefix(colon + 1);
        }
        value = Trim(value);
        const std::size_t space = value.rfind(' ');
        // The last word is an ease only if a value stands before it: "1 OutBack" is split, while a
        // lone word stays the value even if it names an ease.
        if (const EnumName* named = FindEnum(NamesOf<Ease>(), value.substr(space + 1)); named && space < value.size()) {
            key.ease = Ease(named->number);
            value = Trim(value.substr(0, space));
        }
        if (value.empty())
            throw std::runtime_error("a key without a value in \"" + std::string(text) + "\"");
        // Equal times are refused as well, since At divides by the distance between two keys.
        if (!mKeys.empty() && key.time <= mKeys.back().time)
            throw std::runtime_error("the times in \"" + std::string(text) + "\" don't grow");
        key.text = value;
        mKeys.push_back(std::move(key));
    }
}

bool KeyRow::Parse(std::string_view text, KeyRow& row)
{
    try {
        // A text that throws does so before the assignment, so the row keeps its old keys.
        row = KeyRow(text);
        return true;
    } catch (const std::exception& error) {
        LogWarning(error.what());
        return false;
    }
}

bool KeyRow::Fits(const Type& type)
{
    if (mType == &type)
        return true;
    const auto numbers = std::size_t(type.kind == TypeKind::Float ? 1 : FloatCount(type.kind)); // that can glide
    for (Key& key : mKeys) {
        if (numbers == 0 && !type.make)
            return false;
        // Types that can't glide get an object of their own for each key, which the type's drop
        // function frees.
        if (numbers == 0)
            key.other = std::shared_ptr<void>(type.make(), type.drop);
        if (!ParseText(type, key.text, numbers > 0 ? key.numbers.data() : key.other.get()))
            return false;
    }
    mType = &type;
    mNumbers = numbers;
    return !mKeys.empty();
}

const void* KeyRow::At(float time) const
{
    std::size_t next = 0;
    while (next < mKeys.size() && mKeys[next].time <= time)
        ++next;
    // Before the first key its value already holds.
    const Key& last = mKeys[next == 0 ? 0 : next - 1];
    if (mNumbers == 0)
        return last.other.get();
    if (next == 0 || next == mKeys.size())
        return last.numbers.data();
    const Key& key = mKeys[next];
    // The ease is that of the key being approached. In "0: 0.7, 0.25: 1 OutBack" the time 0.125 is
    // eased from 0.5.
    const float way = Eased(key.ease, (time - last.time) / (key.time - last.time));
    for (std::size_t i = 0; i < mNumbers; ++i)
        mNow[i] = Lerp(last.numbers[i], key.numbers[i], way);
    return mNow.data();
}

}
