/*
 * Works on values through their Type tables: reads text into memory, compares two values in depth,
 * and finds, reads, writes and copies members by offset. ParseText picks a reader by kind and
 * AreEqual a comparison, and both call themselves for the elements of containers, AreEqual also
 * for the fields of records. The colour table is the one state shared here: DefineColor fills it
 * and ParseColor looks names up in it, without a lock, so a name has to be defined before a text
 * uses it.
 */
#include "engine/base/Type.h"

#include "engine/base/Json.h"
#include "engine/base/Numbers.h"
#include "engine/base/Value.h"

#include <cstring>
#include <map>

namespace Engine {

namespace {

// Built on the first call, so colours can be defined at any time during start-up. The transparent
// comparison lets ParseColor look up a string_view without making a string.
std::map<std::string, Color, std::less<>>& NamedColors()
{
    static std::map<std::string, Color, std::less<>> colors{
        {"white", {1, 1, 1, 1}}, {"black", {0, 0, 0, 1}}, {"clear", {1, 1, 1, 0}}};
    return colors;
}

// Splits "12 -4 0 8" into exactly `count` numbers; a single one stands for all when `spread` allows it.
bool ParseFloats(std::string_view text, float* numbers, int count, bool spread = false)
{
    // Spaces and commas separate alike, and runs of them count as one, so "1, 2" holds two
    // numbers. Numbers read before a bad word stay written even though the result is false.
    int found = 0;
    while (true) {
        while (!text.empty() && (text.front() == ' ' || text.front() == ','))
            text.remove_prefix(1);
        if (text.empty())
            break;
        const std::string_view word = text.substr(0, text.find_first_of(" ,"));
        const auto number = ParseFloat(word);
        // Testing the count before the store keeps a surplus number from being written past the
        // end of the array.
        if (!number || found == count)
            return false;
        numbers[found++] = *number;
        text.remove_prefix(word.size());
    }
    // With a count of 4, "8" becomes 8 8 8 8, while "8 4" is refused: nothing between one number
    // and all of them is accepted.
    if (found == 1 && spread) {
        std::fill(numbers + 1, numbers + count, numbers[0]);
        return true;
    }
    return found == count;
}

// "#RRGGBB", "#RRGGBBAA", a name, or a name with a strength: "plum 0.5".
bool ParseColor(std::string_view text, Color& color)
{
    if (text.starts_with('#')) {
        std::uint32_t digits = 0;
        if (text.size() != 7 && text.size() != 9)
            return false;
        for (const char c : text.substr(1)) {
            const int digit = c >= '0' && c <= '9'   ? c - '0'
                              : c >= 'a' && c <= 'f' ? c - 'a' + 10
                              : c >= 'A' && c <= 'F' ? c - 'A' + 10
                                                     : -1;
            if (digit < 0)
                return false;
            digits = digits << 4 | std::uint32_t(digit);
        }
        // Eight digits just fill the 32 bits, with the alpha lowest: "#FF7A5980" gives the colour
        // FF7A59 and an alpha of 128 / 255, about 0.5.
        color = text.size() == 7 ? Color::Hex(digits) : Color::Hex(digits >> 8, float(digits & 255) / 255);
        return true;
    }
    const std::size_t space = text.find(' ');
    const auto named = NamedColors().find(text.substr(0, space));
    if (named == NamedColors().end())
        return false;
    color = named->second;
    if (space == std::string_view::npos)
        return true;
    // The strength replaces the alpha of the named colour and isn't multiplied with it. If it
    // can't be read, the colour has already been set, with an alpha of 1, and the result is false.
    const auto alpha = ParseFloat(text.substr(space + 1));
    color.a = alpha.value_or(1);
    return alpha.has_value();
}

template <class T>
bool ParseInteger(std::string_view text, void* value)
{
    // Casting to T and back shows whether the number fits: "300" as a std::uint8_t becomes 44,
    // which differs from 300, so it is refused and the old value stays.
    const auto number = ParseLong(text);
    if (!number || std::int64_t(T(*number)) != *number)
        return false;
    *static_cast<T*>(value) = T(*number);
    return true;
}

// Writes only after a successful parse, so a bad text leaves the old value. T has to be exactly
// the type behind the pointer.
template <class T>
bool Store(const std::optional<T>& parsed, void* value)
{
    if (parsed)
        *static_cast<T*>(value) = *parsed;
    return parsed.has_value();
}

}

int FloatCount(TypeKind kind)
{
    switch (kind) {
    case TypeKind::Vec2:
        return 2;
    case TypeKind::Vec3:
        return 3;
    case TypeKind::Vec4:
    case TypeKind::Rect:
    case TypeKind::Edges:
    case TypeKind::Color:
        return 4;
    default:
        return 0;
    }
}

// The target has to be a constructed value of the member's type already, as both ways assign to
// it. For a property the offset leads to the class that declares it, on which the getter is then
// called.
void Member::Read(const void* object, void* value) const
{
    if (mAccess)
        mAccess->Read(static_cast<const char*>(object) + mOffset, value);
    else
        type().copy(value, Field(object));
}

bool Member::Write(void* object, const void* value) const
{
    if (mAccess)
        return mAccess->Write(static_cast<char*>(object) + mOffset, value);
    type().copy(Field(object), value);
    return true;
}

// A property is copied through its getter and setter, so whatever the setter does besides happens
// too; without a setter nothing is copied. A field whose type can't be assigned, such as a
// std::unique_ptr, has no copy function and is left as it is.
void Member::Copy(void* to, const void* from) const
{
    if (mAccess)
        mAccess->Copy(static_cast<char*>(to) + mOffset, static_cast<const char*>(from) + mOffset);
    else if (type().copy)
        type().copy(Field(to), Field(from));
}

// The type is kept as a function and not called here. A record that holds a list of its own kind
// can thus be described without entering its own unfinished description again.
void RecordType::Add(std::string_view name, MemberRole role, const Type& (*type)(), std::ptrdiff_t offset,
                     const Member::Access* access)
{
    Member& member = mMembers.emplace_back();
    member.name = name;
    member.role = role;
    member.type = type;
    member.mOffset = offset;
    member.mAccess = access;
}

// Takes copies, so the base's own description stays unchanged. A field 16 bytes into a base that
// itself starts 8 bytes into the derived class gets the offset 24; over several levels the shifts
// add up.
void RecordType::AddInherited(const RecordType& base, std::ptrdiff_t shift)
{
    for (Member member : base.mMembers) {
        member.mOffset += shift;
        member.isInherited = true;
        mMembers.push_back(std::move(member));
    }
    for (NamedMethod method : base.mMethods) {
        method.offset += shift;
        mMethods.push_back(std::move(method));
    }
}

const Member* RecordType::Find(std::string_view name) const
{
    for (const Member& member : mMembers) {
        if (member.name == name)
            return &member;
    }
    return nullptr;
}

const NamedMethod* RecordType::FindMethod(std::string_view name) const
{
    // From the end: a class may list a method anew.
    for (auto method = mMethods.rbegin(); method != mMethods.rend(); ++method) {
        if (method->name == name)
            return &*method;
    }
    return nullptr;
}

// The key is 0 on failure, so callers have to look at the result; the map's insert does so and
// adds no entry then.
bool ReadKey(const std::string& text, std::int64_t& key)
{
    const auto number = ParseLong(text);
    key = number.value_or(0);
    return number.has_value();
}

// Both pointers have to lead to values of this very type. Containers and records are compared by
// content, references by the object they lead to.
bool AreEqual(const Type& type, const void* a, const void* b)
{
    switch (type.kind) {
    case TypeKind::Text:
        return *static_cast<const std::string*>(a) == *static_cast<const std::string*>(b);
    case TypeKind::Float:
        return *static_cast<const float*>(a) == *static_cast<const float*>(b);
    case TypeKind::Double:
        return *static_cast<const double*>(a) == *static_cast<const double*>(b);
    case TypeKind::Reference:
        return type.target(a) == type.target(b);
    case TypeKind::Value:
        // Compared by their JSON form, so different held types that are written alike count as
        // equal.
        return ToJson(*static_cast<const Value*>(a)) == ToJson(*static_cast<const Value*>(b));
    case TypeKind::Record:
        // Properties and hidden members don't count. Inherited fields are in the same list, so the
        // base needs no step of its own.
        for (const Member& member : type.record().Members()) {
            if (member.IsField() && member.role != MemberRole::Hidden &&
                !AreEqual(member.type(), member.Field(a), member.Field(b)))
                return false;
        }
        return true;
    case TypeKind::List:
    case TypeKind::Map:
    case TypeKind::Optional: {
        // An optional value counts 0 or 1, so two empty ones are equal without a look inside. Map
        // entries are paired by position: the same entries in another order are not equal.
        const std::size_t count = type.count(a);
        if (count != type.count(b))
            return false;
        for (std::size_t i = 0; i < count; ++i) {
            if (type.keyAt && type.keyAt(a, i) != type.keyAt(b, i))
                return false;
            if (!AreEqual(type.element(), type.at(const_cast<void*>(a), i), type.at(const_cast<void*>(b), i)))
                return false;
        }
        return true;
    }
    default:
        // Bytes decide for the remaining kinds, such as integers, enumerations, vectors and
        // colours. In a vector 0 and -0 therefore differ, though as single floats they are equal.
        return std::memcmp(a, b, type.size) == 0;
    }
}

bool ParseText(const Type& type, std::string_view text, void* value)
{
    switch (type.kind) {
    case TypeKind::Bool:
        return Store(ParseBool(text), value);
    case TypeKind::Int8:
        return ParseInteger<std::int8_t>(text, value);
    case TypeKind::UInt8:
        return ParseInteger<std::uint8_t>(text, value);
    case TypeKind::Int16:
        return ParseInteger<std::int16_t>(text, value);
    case TypeKind::UInt16:
        return ParseInteger<std::uint16_t>(text, value);
    case TypeKind::Int32:
        return ParseInteger<std::int32_t>(text, value);
    case TypeKind::UInt32:
        return ParseInteger<std::uint32_t>(text, value);
    case TypeKind::Int64:
        return ParseInteger<std::int64_t>(text, value);
    case TypeKind::Float:
        return Store(ParseFloat(text), value);
    case TypeKind::Double:
        return Store(ParseDouble(text), value);
    case TypeKind::Text:
        *static_cast<std::string*>(value) = text;
        return true;
    case TypeKind::Vec2:
        return ParseFloats(text, static_cast<float*>(value), 2, true);
    case TypeKind::Vec3:
        return ParseFloats(text, static_cast<float*>(value), 3);
    case TypeKind::Vec4:
    case TypeKind::Rect:
        return ParseFloats(text, static_cast<float*>(value), 4);
    case TypeKind::Edges:
        return ParseFloats(text, static_cast<float*>(value), 4, true);
    case TypeKind::Color:
        return ParseColor(text, *static_cast<Color*>(value));
    case TypeKind::Enum: {
        // Only type.size bytes of the number are copied, so a one-byte enumeration takes the
        // lowest byte and its neighbours in the record stay intact.
        const EnumName* entry = FindEnum(type.names, text);
        if (entry)
            std::memcpy(value, &entry->number, type.size); // little-endian, like every machine the game runs on
        return entry != nullptr;
    }
    case TypeKind::List: {
        // The text replaces the old elements, and an empty text gives an empty list. Spaces part
        // the elements, so those made of several numbers need commas inside: "1,2 3,4" is two
        // Vec2. Each element is appended before it is parsed, so a bad word leaves a default one
        // at the end.
        type.clear(value);
        while (!text.empty()) {
            const std::size_t end = std::min(text.find(' '), text.size());
            if (end > 0 && !ParseText(type.element(), text.substr(0, end), type.append(value)))
                return false;
            text.remove_prefix(std::min(end + 1, text.size()));
        }
        return true;
    }
    default:
        // Reached by classes with their own Parse; a kind without one is refused.
        return type.parse && type.parse(text, value);
    }
}

// A later definition replaces an earlier one, the built-in names included. A name with a space in
// it would not be found, as ParseColor cuts at the first space.
void DefineColor(std::string_view name, Color color)
{
    NamedColors().insert_or_assign(std::string(name), color);
}

// These match the extern declarations in the header one for one; a type listed only there would
// fail to link.
template const Type& TypeOf<bool>();
template const Type& TypeOf<std::int32_t>();
template const Type& TypeOf<std::int64_t>();
template const Type& TypeOf<float>();
template const Type& TypeOf<double>();
template const Type& TypeOf<std::string>();
template const Type& TypeOf<Vec2>();
template const Type& TypeOf<Color>();
template const Type& TypeOf<std::vector<std::int32_t>>();

}
