#include "engine/base/Json.h"

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Value.h"

#include <algorithm>
#include <charconv>
#include <cstring>
#include <nlohmann/json.hpp>

namespace Engine {

namespace {

using Json = nlohmann::ordered_json;

// Whoever walks a document calls itself for each level, and a hostile one must not use up the stack.
void CheckLevels(std::string_view text)
{
    constexpr int MostLevels = 200;
    int level = 0;
    bool isInText = false;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        if (c == '"')
            isInText = !isInText;
        else if (isInText)
            i += c == '\\';
        else if (c == '[' || c == '{')
            ++level;
        else if (c == ']' || c == '}')
            --level;
        if (level > MostLevels)
            throw JsonError("the document has too many levels");
    }
}

Json Parse(std::string_view text)
{
    CheckLevels(text);
    try {
        return Json::parse(text);
    } catch (const Json::exception& error) { // also for numbers beyond all measure
        throw JsonError(error.what());
    }
}

// As much of a text that was cut off as is whole, with an end to all that had begun.
std::string Closed(std::string_view text)
{
    std::size_t end = 0;
    std::string open, openAtEnd; // the brackets still to come
    bool isInText = false;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        if (isInText) {
            isInText = c != '"';
            i += c == '\\';
            continue;
        }
        isInText = c == '"';
        if (c == '[' || c == '{')
            open += c == '[' ? ']' : '}';
        else if (!open.empty() && c == open.back())
            open.pop_back();
        else if (c != ',')
            continue;
        end = c == ',' ? i : i + 1;
        openAtEnd = open;
    }
    return std::string(text.substr(0, end)).append(openAtEnd.rbegin(), openAtEnd.rend());
}

// What stands before the first damage.
Json ParseStart(std::string_view text)
{
    while (true) {
        const std::string closed = Closed(text);
        CheckLevels(closed);
        try {
            return Json::parse(closed);
        } catch (const Json::parse_error& error) {
            if (text.empty())
                throw JsonError(error.what());
            text = text.substr(0, std::clamp<std::size_t>(error.byte, 1, text.size()) - 1);
        } catch (const Json::exception& error) {
            throw JsonError(error.what());
        }
    }
}

// The double whose shortest text is that of the float, so that 4.99 is stored as 4.99.
double Shortest(float number)
{
    char digits[32];
    const auto end = std::to_chars(digits, digits + sizeof digits, number).ptr;
    double result = number;
    std::from_chars(digits, end, result);
    return result;
}

// Calls `f` with a 0 of the C++ type of a whole number's kind; false for all other kinds.
template <class F>
bool WithInteger(TypeKind kind, F f)
{
    switch (kind) {
    case TypeKind::Int8:
        f(std::int8_t());
        return true;
    case TypeKind::UInt8:
        f(std::uint8_t());
        return true;
    case TypeKind::Int16:
        f(std::int16_t());
        return true;
    case TypeKind::UInt16:
        f(std::uint16_t());
        return true;
    case TypeKind::Int32:
        f(std::int32_t());
        return true;
    case TypeKind::UInt32:
        f(std::uint32_t());
        return true;
    case TypeKind::Int64:
        f(std::int64_t());
        return true;
    case TypeKind::UInt64:
        f(std::uint64_t());
        return true;
    default:
        return false;
    }
}

Json Write(const Type& type, const void* value, JsonForm form);

Json WriteRecord(const Type& type, const void* record, JsonForm form)
{
    Json object = Json::object();
    const auto write = [&](const Member& member) {
        const Type& memberType = member.type();
        if (member.IsField()) {
            object[member.name] = Write(memberType, member.Field(record), form);
            return;
        }
        const std::unique_ptr<void, void (*)(void*)> value(memberType.make(), memberType.drop);
        member.Read(record, value.get());
        object[member.name] = Write(memberType, value.get(), form);
    };
    const auto& members = type.record().Members();
    if (form == JsonForm::Object) {
        for (const Member& member : members) {
            if (member.role == MemberRole::Property)
                write(member);
        }
    }
    for (const Member& member : members) {
        const bool isStored = member.role == MemberRole::Stored && (form == JsonForm::Plain || !member.isInherited);
        const bool isLeftOut = form == JsonForm::Plain && member.type().kind == TypeKind::Map;
        if ((member.role == MemberRole::Field || isStored) && !isLeftOut)
            write(member);
    }
    return object;
}

Json WriteFloats(const void* value, int count)
{
    Json list = Json::array();
    for (int i = 0; i < count; ++i)
        list.push_back(Shortest(static_cast<const float*>(value)[i]));
    return list;
}

std::int64_t ReadEnum(const Type& type, const void* value)
{
    std::int64_t number = 0;
    std::memcpy(&number, value, type.size);
    const int unused = int(8 - type.size) * 8;
    return std::int64_t(std::uint64_t(number) << unused) >> unused;
}

Json WriteValue(const Value& value)
{
    if (value.IsNone())
        return nullptr;
    if (const auto* list = value.Find<ValueList>()) {
        Json array = Json::array();
        for (const Value& element : *list)
            array.push_back(WriteValue(element));
        return array;
    }
    if (const auto* map = value.Find<ValueMap>()) {
        Json object = Json::object();
        for (const auto& [key, member] : *map)
            object[key] = WriteValue(member);
        return object;
    }
    if (value.Is<bool>())
        return value.As<bool>();
    if (value.Is<float>())
        return Shortest(value.As<float>());
    if (value.Is<double>())
        return value.As<double>();
    if (value.Is<std::string>() || value.Is<char>())
        return value.ToText();
    return value.ToLong();
}

Json WriteList(const Type& type, const void* value, JsonForm form)
{
    Json list = Json::array();
    for (std::size_t i = 0; i < type.count(value); ++i)
        list.push_back(Write(type.element(), type.at(const_cast<void*>(value), i), form));
    return list;
}

Json WriteMap(const Type& type, const void* value, JsonForm form)
{
    Json object = Json::object();
    for (std::size_t i = 0; i < type.count(value); ++i)
        object[type.keyAt(value, i)] = Write(type.element(), type.at(const_cast<void*>(value), i), form);
    return object;
}

Json Write(const Type& type, const void* value, JsonForm form)
{
    Json number;
    if (WithInteger(type.kind, [&](auto zero) { number = *static_cast<const decltype(zero)*>(value); }))
        return number;
    if (const int count = FloatCount(type.kind))
        return WriteFloats(value, count);
    switch (type.kind) {
    case TypeKind::Bool:
        return *static_cast<const bool*>(value);
    case TypeKind::Float:
        return Shortest(*static_cast<const float*>(value));
    case TypeKind::Double:
        return *static_cast<const double*>(value);
    case TypeKind::Text:
        return *static_cast<const std::string*>(value);
    case TypeKind::Enum:
        return ReadEnum(type, value);
    case TypeKind::Record:
        return WriteRecord(type, value, form);
    case TypeKind::Value:
        return WriteValue(*static_cast<const Value*>(value));
    case TypeKind::List:
        return WriteList(type, value, form);
    case TypeKind::Map:
        return WriteMap(type, value, form);
    case TypeKind::Optional:
        return type.count(value) ? Write(type.element(), type.at(const_cast<void*>(value), 0), form) : Json();
    default: // references and what only the program knows
        return nullptr;
    }
}

// A part of the document that is read, by its path.
struct Place
{
    std::string path;
    bool isRescued = false; // what can't be read is left out and costs nothing else

    Place Member(const std::string& name) const { return {path + "." + name, isRescued}; }
    Place Element(std::size_t index) const { return {path + "[" + std::to_string(index) + "]", isRescued}; }
};

[[noreturn]] void Refuse(const Json& json, const Place& place, const char* wanted)
{
    throw JsonError(place.path + " should be " + wanted + ", not " +
                    json.dump(-1, ' ', false, Json::error_handler_t::replace).substr(0, 60));
}

// False when the part was left out.
template <class F>
bool ReadPart(const Place& place, F read)
{
    if (!place.isRescued) {
        read();
        return true;
    }
    try {
        read();
        return true;
    } catch (const JsonError&) {
        return false;
    }
}

Value ReadValue(const Json& json)
{
    switch (json.type()) {
    case Json::value_t::boolean:
        return json.get<bool>();
    case Json::value_t::number_float:
        return json.get<double>();
    case Json::value_t::string:
        return json.get<std::string>();
    case Json::value_t::number_unsigned:
        if (json.get<std::uint64_t>() > std::uint64_t(INT64_MAX))
            return json.get<std::uint64_t>();
        [[fallthrough]];
    case Json::value_t::number_integer: {
        const auto number = json.get<std::int64_t>();
        return std::int64_t(std::int32_t(number)) == number ? Value(std::int32_t(number)) : Value(number);
    }
    case Json::value_t::array: {
        ValueList list;
        for (const Json& element : json)
            list.push_back(ReadValue(element));
        return list;
    }
    case Json::value_t::object: {
        ValueMap map;
        for (const auto& [key, member] : json.items())
            map[key] = ReadValue(member);
        return map;
    }
    default:
        return {};
    }
}

// Hears the pieces of a document as they come. A document in memory would have each member once.
class RowListener : public nlohmann::json_sax<Json>
{
public:
    std::vector<JsonMembers> rows;

    bool null() override { return mDepth == 0 || Add({}); }
    bool boolean(bool value) override { return Add(value); }
    bool number_integer(std::int64_t number) override { return Add(ReadValue(number)); }
    bool number_unsigned(std::uint64_t number) override { return Add(ReadValue(number)); }
    bool number_float(double number, const std::string&) override { return Add(number); }
    bool string(std::string& text) override { return Add(std::move(text)); }
    bool binary(Json::binary_t&) override { return false; }
    bool key(std::string& name) override
    {
        rows.back().emplace_back(std::move(name), Value());
        return true;
    }
    bool start_array(std::size_t) override { return Enter(0); }
    bool end_array() override { return Leave(); }
    bool start_object(std::size_t) override
    {
        rows.emplace_back();
        return Enter(1);
    }
    bool end_object() override { return Leave(); }
    bool parse_error(std::size_t, const std::string&, const nlohmann::detail::exception& error) override
    {
        throw JsonError(error.what());
    }

private:
    static constexpr const char* Wanted = "the document should be a list of objects without lists or objects in them";

    bool Add(Value value)
    {
        if (mDepth != 2)
            throw JsonError(Wanted);
        rows.back().back().second = std::move(value);
        return true;
    }
    bool Enter(int depth)
    {
        if (mDepth++ != depth)
            throw JsonError(Wanted);
        return true;
    }
    bool Leave()
    {
        --mDepth;
        return true;
    }

    int mDepth = 0;
};

void Read(const Type& type, const Json& json, void* value, const Place& place);

template <class T>
void ReadInteger(const Json& json, void* value, const Place& place)
{
    const double number = json.is_number() ? json.get<double>() : 0.5;
    if (number != std::floor(number))
        Refuse(json, place, "a whole number");
    bool fits = false;
    if (json.is_number_float()) // the largest integers have no double of their own, the power of two behind them has
        fits =
            number >= double(std::numeric_limits<T>::min()) && number < std::ldexp(1.0, std::numeric_limits<T>::digits);
    else if (json.is_number_unsigned())
        fits = std::in_range<T>(json.get<std::uint64_t>());
    else
        fits = std::in_range<T>(json.get<std::int64_t>());
    if (!fits)
        Refuse(json, place, "a smaller number");
    *static_cast<T*>(value) = json.is_number_float() ? T(number) : json.get<T>();
}

void ReadFloats(const Json& json, void* value, std::size_t count, const Place& place)
{
    if (!json.is_array() || json.size() != count)
        Refuse(json, place, "a list of numbers");
    for (std::size_t i = 0; i < count; ++i)
        Read(TypeOf<float>(), json[i], static_cast<float*>(value) + i, place);
}

void ReadRecord(const Type& type, const Json& json, void* record, const Place& place)
{
    if (!json.is_object())
        Refuse(json, place, "an object");
    for (const auto& [key, member] : json.items()) {
        const Member* target = type.record().Find(key);
        if (!target || target->role == MemberRole::Hidden || member.is_null())
            continue;
        const Place part = place.Member(key);
        const Type& memberType = target->type();
        if (target->IsField()) {
            ReadPart(part, [&] { Read(memberType, member, target->Field(record), part); });
            continue;
        }
        const std::unique_ptr<void, void (*)(void*)> value(memberType.make(), memberType.drop);
        if (ReadPart(part, [&] { Read(memberType, member, value.get(), part); }))
            target->Write(record, value.get());
    }
}

// Lists and maps can't take an element back.
bool CanRead(const Type& type, const Json& json, const Place& place)
{
    const std::unique_ptr<void, void (*)(void*)> value(type.make(), type.drop);
    return ReadPart(place, [&] { Read(type, json, value.get(), place); });
}

void ReadList(const Type& type, const Json& json, void* value, const Place& place)
{
    if (!json.is_array())
        Refuse(json, place, "a list");
    type.clear(value);
    for (std::size_t i = 0; i < json.size(); ++i) {
        const Place part = place.Element(i);
        if (!place.isRescued || CanRead(type.element(), json[i], part))
            Read(type.element(), json[i], type.append(value), part);
    }
}

void ReadMap(const Type& type, const Json& json, void* value, const Place& place)
{
    if (!json.is_object())
        Refuse(json, place, "an object");
    type.clear(value);
    for (const auto& [key, member] : json.items()) {
        const Place part = place.Member(key);
        if (place.isRescued && !CanRead(type.element(), member, part))
            continue;
        if (void* element = type.insert(value, key))
            Read(type.element(), member, element, part);
        else if (!place.isRescued)
            throw JsonError(place.path + " has the key \"" + key + "\", which is no number");
    }
}

// A flag, fraction or text.
template <class T>
void ReadPlain(const Json& json, void* value, const Place& place, bool fits, const char* wanted)
{
    if (!fits)
        Refuse(json, place, wanted);
    *static_cast<T*>(value) = json.get<T>();
}

// Another version of the game may keep a flag as a number, or a number as a text.
Json Converted(TypeKind kind, const Json& json)
{
    const bool isForNumber = (kind > TypeKind::Bool && kind <= TypeKind::Double) || kind == TypeKind::Enum;
    if (isForNumber && json.is_boolean())
        return int(json.get<bool>());
    if (const auto number = isForNumber && json.is_string() ? ParseDouble(json.get<std::string>()) : std::nullopt)
        return *number;
    if (kind == TypeKind::Bool && json.is_number())
        return json != 0;
    return kind == TypeKind::Text && json.is_number() ? Json(json.dump()) : json;
}

void Read(const Type& type, const Json& stored, void* value, const Place& place)
{
    const Json converted = place.isRescued ? Converted(type.kind, stored) : Json();
    const Json& json = place.isRescued ? converted : stored;
    if (WithInteger(type.kind, [&](auto zero) { ReadInteger<decltype(zero)>(json, value, place); }))
        return;
    if (const int count = FloatCount(type.kind))
        return ReadFloats(json, value, std::size_t(count), place);
    switch (type.kind) {
    case TypeKind::Bool:
        return ReadPlain<bool>(json, value, place, json.is_boolean(), "true or false");
    case TypeKind::Float:
        // One without end couldn't be written down again.
        return ReadPlain<float>(json, value, place, json.is_number() && std::isfinite(json.get<float>()),
                                "a number of usual size");
    case TypeKind::Double:
        return ReadPlain<double>(json, value, place, json.is_number(), "a number");
    case TypeKind::Text:
        return ReadPlain<std::string>(json, value, place, json.is_string(), "a text");
    case TypeKind::Enum: {
        std::int64_t number = 0;
        ReadInteger<std::int64_t>(json, &number, place);
        std::memcpy(value, &number, type.size);
        return;
    }
    case TypeKind::Record:
        return ReadRecord(type, json, value, place);
    case TypeKind::Value:
        *static_cast<Value*>(value) = ReadValue(json);
        return;
    case TypeKind::List:
        return ReadList(type, json, value, place);
    case TypeKind::Map:
        return ReadMap(type, json, value, place);
    case TypeKind::Optional:
        type.clear(value);
        if (!json.is_null())
            Read(type.element(), json, type.append(value), place);
        return;
    default:
        return;
    }
}

}

std::string ToJson(const Type& type, const void* value, JsonForm form)
{
    // Damaged UTF-8 (a cut nickname) is replaced, not refused: a record must always be storable.
    return Write(type, value, form).dump(-1, ' ', false, Json::error_handler_t::replace);
}

void FromJson(const Type& type, std::string_view text, void* value)
{
    Read(type, Parse(text), value, {"the document"});
}

bool RescueJson(const Type& type, std::string_view text, void* value)
{
    try {
        Read(type, ParseStart(text), value, {"the document", true});
        return true;
    } catch (const JsonError&) {
        return false;
    }
}

Value ParseJson(std::string_view text)
{
    return ReadValue(Parse(text));
}

std::vector<JsonMembers> ParseJsonRows(std::string_view text)
{
    RowListener listener;
    Json::sax_parse(text, &listener);
    return std::move(listener.rows);
}

std::string ToJson(const Value& value)
{
    return WriteValue(value).dump(-1, ' ', false, Json::error_handler_t::replace);
}

}
