#pragma once

#include "engine/base/Type.h"

#include <stdexcept>
#include <string>
#include <string_view>

namespace Engine {

class Value;

// The two ways in which records are written. Texts of either are read: unknown members are skipped, missing ones keep
// the record's own defaults.
enum class JsonForm
{
    Object, // properties, then fields; maps; lists at the top
    Plain,  // fields only, those of the base class included; no maps
};

// Raised by a text that is no JSON or holds another kind of value than its reader wants; says where.
class JsonError : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

std::string ToJson(const Type& type, const void* value, JsonForm form);
void FromJson(const Type& type, std::string_view text, void* value);

// For a stored text, which nobody can send again. Where the whole can't be read, each part counts by itself, also what
// stands before a cut; a flag, number or text may stand for one another. What can't be read stays in `value` as it is.
// False when there was nothing to read.
bool RescueJson(const Type& type, std::string_view text, void* value);

template <class T>
std::string ToJson(const T& value, JsonForm form = JsonForm::Object)
{
    return ToJson(TypeOf<T>(), &value, form);
}
template <class T>
T FromJson(std::string_view text)
{
    T value{};
    FromJson(TypeOf<T>(), text, &value);
    return value;
}

// A document without a record: maps and lists of values, in which 32-bit integers, 64-bit integers, fractions, flags
// and texts are told apart.
Value ParseJson(std::string_view text);
std::string ToJson(const Value& value);

// A list of objects that hold nothing but numbers, flags and texts, all members in the order of the text, those that
// stand twice too. Nothing for "null".
using JsonMembers = std::vector<std::pair<std::string, Value>>;
std::vector<JsonMembers> ParseJsonRows(std::string_view text);

}
