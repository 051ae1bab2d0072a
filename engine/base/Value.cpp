#include "engine/base/Value.h"

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"

namespace Engine {

namespace {

[[noreturn]] void Refuse(const Value& value, const char* wanted)
{
    throw std::invalid_argument(value.Describe() + " can't be read as " + wanted);
}

// In the default rounding mode halves go to the even neighbour: 2.5 gives 2 and 3.5 gives 4. The
// upper bound is excluded because 2^63 is one more than the largest integer. The negated test also
// catches NaN, for which every comparison is false.
std::int64_t Whole(double number)
{
    const double rounded = std::nearbyint(number);
    if (!(rounded >= -9223372036854775808.0 && rounded < 9223372036854775808.0))
        throw std::overflow_error("the number is too large for an integer");
    return std::int64_t(rounded);
}

}

Value::Value() = default;
// Lists and maps are held by shared pointers, so a copied Value shares them with the original.
Value::Value(const Value& other) = default;
Value::Value(Value&& other) noexcept = default;
Value& Value::operator=(const Value& other) = default;
Value& Value::operator=(Value&& other) noexcept = default;
Value::~Value() = default;
Value::Value(bool value) : mData(value) {}
Value::Value(std::int32_t value) : mData(value) {}
Value::Value(std::int64_t value) : mData(value) {}
Value::Value(float value) : mData(value) {}
Value::Value(double value) : mData(value) {}
// Without this overload a string literal would turn into a bool, a conversion that C++ prefers to
// making a std::string. The text must not be null.
Value::Value(const char* text) : mData(std::string(text)) {}
Value::Value(std::string text) : mData(std::move(text)) {}
Value::Value(ValueList list) : mData(std::make_shared<ValueList>(std::move(list))) {}
Value::Value(ValueMap map) : mData(std::make_shared<ValueMap>(std::move(map))) {}

void Value::Hold(Enumeration value)
{
    mData = std::move(value);
}

void Value::Hold(Thing value)
{
    mData = std::move(value);
}

// Content held this way is refused by the conversions to numbers and flags; ToText only gives its
// description.
void Value::Hold(std::any value)
{
    mData = std::move(value);
}

// An object that is gone counts as none, although the variant still holds its Thing; Describe does
// tell the two cases apart.
bool Value::IsNone() const
{
    if (const auto* thing = std::get_if<Thing>(&mData))
        return !thing->object;
    return std::holds_alternative<std::monostate>(mData);
}

std::int64_t Value::ToLong() const
{
    return std::visit(
        [this](const auto& value) -> std::int64_t {
            using T = std::decay_t<decltype(value)>;
            // Has to come before the general integer branch, where a number above INT64_MAX would
            // turn negative.
            if constexpr (std::is_same_v<T, std::uint64_t>) {
                if (value > std::uint64_t(INT64_MAX))
                    throw std::overflow_error("the number is too large for an integer");
                return std::int64_t(value);
            } else if constexpr (std::is_integral_v<T>)
                return std::int64_t(value);
            else if constexpr (std::is_floating_point_v<T>)
                return Whole(double(value));
            else if constexpr (std::is_same_v<T, Enumeration>)
                return value.number;
            else if constexpr (std::is_same_v<T, std::string>) {
                // A text that isn't a number falls through to the refusal below, like the kinds
                // without a branch.
                if (const auto number = ParseLong(value))
                    return *number;
            }
            Refuse(*this, "an integer");
        },
        mData);
}

std::int32_t Value::ToInt() const
{
    const std::int64_t number = ToLong();
    // 3000000000 passes ToLong but is stopped here instead of wrapping to a negative number.
    if (number < INT32_MIN || number > INT32_MAX)
        throw std::overflow_error("the number is too large for an integer");
    return std::int32_t(number);
}

double Value::ToDouble() const
{
    return std::visit(
        [this](const auto& value) -> double {
            using T = std::decay_t<decltype(value)>;
            // Flags count as 0 or 1, but characters are refused, unlike in ToLong, which gives
            // their code. Integers beyond 2^53 may lose their last digits.
            if constexpr (std::is_arithmetic_v<T> && !std::is_same_v<T, char>)
                return double(value);
            else if constexpr (std::is_same_v<T, Enumeration>)
                return double(value.number);
            else if constexpr (std::is_same_v<T, std::string>) {
                if (const auto number = ParseDouble(value))
                    return *number;
            }
            Refuse(*this, "a number");
        },
        mData);
}

bool Value::ToBool() const
{
    // A text is read as a flag word and never reaches the numeric test. For other kinds anything
    // but 0 is true, 0.5 included.
    if (const auto* text = Find<std::string>()) {
        if (const auto flag = ParseBool(*text))
            return *flag;
        Refuse(*this, "a flag");
    }
    if (Is<char>())
        Refuse(*this, "a flag");
    return ToDouble() != 0;
}

// Refuses no kind: what has no text of its own yields its description, so an empty value gives
// "none". The character branch has to precede the arithmetic one, since char is arithmetic too. An
// enumeration's number stands in where it has no name.
std::string Value::ToText() const
{
    return std::visit(
        [this](const auto& value) -> std::string {
            using T = std::decay_t<decltype(value)>;
            if constexpr (std::is_same_v<T, std::string>)
                return value;
            else if constexpr (std::is_same_v<T, char>)
                return std::string(1, value);
            else if constexpr (std::is_arithmetic_v<T>)
                return Format("{0}", value);
            else if constexpr (std::is_same_v<T, Enumeration>) {
                const std::string_view name = NameOf(value.names, value.number);
                return name.empty() ? std::to_string(value.number) : std::string(name);
            }
            return Describe();
        },
        mData);
}

// A missing key, or a value that isn't a map, gives the empty value, so lookups can be chained: in
// value["a"]["b"] a missing "a" simply leads to none. A found member is returned by reference and
// lives only as long as its map.
const Value& Value::operator[](std::string_view key) const
{
    static const Value none;
    const auto* map = Find<ValueMap>();
    const Value* member = map ? map->Find(std::string(key)) : nullptr;
    return member ? *member : none;
}

const Value& Value::operator[](std::size_t index) const
{
    static const Value none;
    const auto* list = Find<ValueList>();
    // An index past the end gives none as well. Test the result with IsNone and not by address, as
    // each operator has its own empty value.
    return list && index < list->size() ? (*list)[index] : none;
}

std::string Value::Describe() const
{
    // Flags are picked out before the arithmetic branch, which would otherwise call them numbers.
    // Texts are cut to 40 bytes to keep messages short.
    return std::visit(
        [](const auto& value) -> std::string {
            using T = std::decay_t<decltype(value)>;
            if constexpr (std::is_same_v<T, std::monostate>)
                return "none";
            else if constexpr (std::is_same_v<T, std::string>)
                return "the text \"" + value.substr(0, 40) + "\"";
            else if constexpr (std::is_same_v<T, bool>)
                return "a flag";
            else if constexpr (std::is_arithmetic_v<T>)
                return "a number";
            else if constexpr (std::is_same_v<T, std::shared_ptr<ValueList>>)
                return "a list";
            else if constexpr (std::is_same_v<T, std::shared_ptr<ValueMap>>)
                return "a map";
            else if constexpr (std::is_same_v<T, Enumeration>)
                return "an enumeration";
            else if constexpr (std::is_same_v<T, Thing>)
                return value.object ? "an object" : "a destroyed object";
            else if constexpr (std::is_same_v<T, std::any>)
                return "a record";
            return "a place or colour";
        },
        mData);
}

}
