/*
 * Turns JSON text into values that a Type describes at run time, or into free Values, and back.
 * FromJson checks the extent, parses the text into a tree and lets Read go down it, choosing a
 * reader by the kind; lists, maps and records call Read again for their parts. RescueJson takes
 * the same way with a tree of the undamaged start and a flag in Place that makes readers convert
 * or skip what doesn't fit. ParseJsonRows does without a tree and listens to the parser. Writing
 * is left to JsonWriter.
 */
#include "engine/base/Json.h"

#include "engine/base/Integers.h"
#include "engine/base/JsonObject.h"
#include "engine/base/JsonWriter.h"
#include "engine/base/Numbers.h"
#include "engine/base/Value.h"

#include <algorithm>
#include <cstring>

namespace Engine {

namespace {

using Json = nlohmann::basic_json<JsonObject>;

// A hostile document must use up neither the stack, as whoever walks it calls itself for each level, nor the memory,
// where it may take sixty times the room.
void CheckExtent(std::string_view text)
{
    constexpr int MostLevels = 200;
    constexpr std::size_t Longest = 4 << 20;
    if (text.size() > Longest)
        throw JsonError("the document is too long");
    int level = 0;
    bool isInText = false;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        // Brackets inside a text don't count. There a backslash skips the character behind it, so
        // that an escaped quote doesn't end the text.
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
    // Has to come first: the parser would already have built the tree by the time its depth could
    // be seen.
    CheckExtent(text);
    try {
        return Json::parse(text);
    } catch (const Json::exception& error) { // also for numbers beyond all measure
        throw JsonError(error.what());
    }
}

// As much of a text that was cut off as is whole, with an end to all that had begun.
std::string Closed(std::string_view text)
{
    // Up to here the text is whole; `openAtEnd` holds the brackets that were open at that point,
    // while `open` runs ahead with the loop. {"a":1,"b":[2,3 is cut before the last comma and
    // closed to {"a":1,"b":[2]}. The 3 goes, as it may be the start of a longer number.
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
        // A comma proves that the value before it is complete but is itself cut off, as nothing
        // may follow it. A bracket is kept.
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
        CheckExtent(closed);
        try {
            return Json::parse(closed);
        } catch (const Json::parse_error& error) {
            if (text.empty())
                throw JsonError(error.what());
            // The position counts from 1, so damage at byte 9 keeps 8 bytes. It may also lie in
            // the brackets that Closed added, hence the upper bound. At least one byte goes in
            // each round, which ends the loop at the latest with an empty text.
            text = text.substr(0, std::clamp<std::size_t>(error.byte, 1, text.size()) - 1);
        } catch (const Json::exception& error) {
            throw JsonError(error.what());
        }
    }
}

// A part of the document that is read, by its path.
struct Place
{
    // For messages, such as "the document.items[3].name".
    std::string path;
    bool isRescued = false; // what can't be read is left out and costs nothing else

    // Both hand the flag on, so what the root is given holds for the whole way down.
    Place Member(const std::string& name) const { return {path + "." + name, isRescued}; }
    Place Element(std::size_t index) const { return {path + "[" + std::to_string(index) + "]", isRescued}; }
};

[[noreturn]] void Refuse(const Json& json, const Place& place, const char* wanted)
{
    // Broken UTF-8 is replaced, as dump would otherwise throw an exception of its own in place of
    // this one. The excerpt ends after 60 bytes.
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
    // The exception ends at the nearest part, so that its neighbours are still read.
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
        // The parser gives numbers without a minus as unsigned. Those beyond INT64_MAX stay so;
        // the others are treated like signed ones.
        if (json.get<std::uint64_t>() > std::uint64_t(INT64_MAX))
            return json.get<std::uint64_t>();
        [[fallthrough]];
    case Json::value_t::number_integer: {
        const auto number = json.get<std::int64_t>();
        // The narrower type is taken if the number survives the way there and back: 5 becomes an
        // Int32, 3000000000 an Int64.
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
    // One for each object, its members in the order of the text, repeated names included.
    std::vector<JsonMembers> rows;

    // A document that is nothing but null gives no rows instead of an error.
    bool null() override { return mDepth == 0 || Add({}); }
    bool boolean(bool value) override { return Add(value); }
    // Goes through ReadValue so that whole numbers get the same types as in ParseJson.
    bool number_integer(std::int64_t number) override { return Add(ReadValue(number)); }
    bool number_unsigned(std::uint64_t number) override { return Add(ReadValue(number)); }
    bool number_float(double number, const std::string&) override { return Add(number); }
    bool string(std::string& text) override { return Add(std::move(text)); }
    bool binary(Json::binary_t&) override { return false; }
    bool key(std::string& name) override
    {
        // The value is still to come: Add puts it into this last pair.
        rows.back().emplace_back(std::move(name), Value());
        return true;
    }
    bool start_array(std::size_t) override { return Enter(0); }
    bool end_array() override { return Leave(); }
    bool start_object(std::size_t) override
    {
        // The new row has to be there before the first key arrives.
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
        // In [{"a":1}] the list raises the depth to 1 and the object to 2, the one depth at which
        // a value may stand.
        if (mDepth != 2)
            throw JsonError(Wanted);
        rows.back().back().second = std::move(value);
        return true;
    }
    bool Enter(int depth)
    {
        // The depth must be that of the expected place: 0 for the list, 1 for an object. This
        // refuses a list in a list as well as an object in an object.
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
    // What isn't a number becomes 0.5, which the next check refuses together with real fractions.
    const double number = json.is_number() ? json.get<double>() : 0.5;
    if (number != std::floor(number))
        Refuse(json, place, "a whole number");
    // The parser's own kind decides how to compare, since a double can't tell large integers
    // apart. 1e3 comes as a float and is still taken, as 1000.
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
    // Goes through Read for its check and conversion. A number that fails isn't caught here: it
    // refuses the whole list.
    for (std::size_t i = 0; i < count; ++i)
        Read(TypeOf<float>(), json[i], static_cast<float*>(value) + i, place);
}

void ReadRecord(const Type& type, const Json& json, void* record, const Place& place)
{
    if (!json.is_object())
        Refuse(json, place, "an object");
    // Goes by the document's members, not the type's: what the document doesn't mention keeps the
    // value it had in the record.
    for (const auto& item : json.items()) {
        const Json& member = item.value();
        const Member* target = type.record().Find(item.key());
        // Unknown names are passed over, and null leaves the old value as well.
        if (!target || target->role == MemberRole::Hidden || member.is_null())
            continue;
        const Place part = place.Member(item.key());
        const Type& memberType = target->type();
        // A field is read in place.
        if (target->IsField()) {
            ReadPart(part, [&] { Read(memberType, member, target->Field(record), part); });
            continue;
        }
        // Other members have no place to read into: the value is built apart and handed over by
        // Write, which isn't called if it was left out. The pointer drops it in either case, also
        // when an exception passes.
        const std::unique_ptr<void, void (*)(void*)> value(memberType.make(), memberType.drop);
        if (ReadPart(part, [&] { Read(memberType, member, value.get(), part); }))
            target->Write(record, value.get());
    }
}

// Lists and maps can't take an element back.
bool CanRead(const Type& type, const Json& json, const Place& place)
{
    // A trial on a value that is thrown away. In a rescue, [1,"x",3] read as integers fails for
    // "x" before anything is appended, which leaves 1 and 3.
    const std::unique_ptr<void, void (*)(void*)> value(type.make(), type.drop);
    return ReadPart(place, [&] { Read(type, json, value.get(), place); });
}

void ReadList(const Type& type, const Json& json, void* value, const Place& place)
{
    if (!json.is_array())
        Refuse(json, place, "a list");
    // Emptied after the check, so that a part of the wrong kind leaves the old list alone. What is
    // read replaces the content and isn't added to it.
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
        // No element comes back for a key that the map can't take. A rescue passes over it, a
        // strict reading names it.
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
    // Has to stand before get, which throws the library's own exception for a wrong kind; ReadPart
    // catches JsonError and would let that one through.
    if (!fits)
        Refuse(json, place, wanted);
    *static_cast<T*>(value) = json.get<T>();
}

// Another version of the game may keep a flag as a number, or a number as a text.
Json Converted(TypeKind kind, const Json& json)
{
    // Relies on the order of TypeKind: what lies behind Bool, up to and including Double, counts
    // as a number.
    const bool isForNumber = (kind > TypeKind::Bool && kind <= TypeKind::Double) || kind == TypeKind::Enum;
    if (isForNumber && json.is_boolean())
        return int(json.get<bool>());
    // "12" comes back as the double 12.0, which ReadInteger takes because it is whole.
    if (const auto number = isForNumber && json.is_string() ? ParseDouble(json.get<std::string>()) : std::nullopt)
        return *number;
    // 0 is false, other numbers are true.
    if (kind == TypeKind::Bool && json.is_number())
        return json != 0;
    return kind == TypeKind::Text && json.is_number() ? Json(json.dump()) : json;
}

void Read(const Type& type, const Json& stored, void* value, const Place& place)
{
    // Conversion happens in a rescue alone; a strict reading uses the stored part itself and
    // copies nothing.
    const Json converted = place.isRescued ? Converted(type.kind, stored) : Json();
    const Json& json = place.isRescued ? converted : stored;
    // The zero serves for its type, which picks the right ReadInteger. Kinds that aren't whole
    // numbers fall through to the checks below.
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
        // An enum is type.size bytes wide. Copying that many from the front of the 64-bit number
        // takes its low bytes, which needs a machine that stores these first.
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
        // Null leaves it empty. In a record null doesn't get this far, as ReadRecord skips it and
        // the old value stays.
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
    JsonWriter writer(form);
    writer.Write(type, value);
    return writer.Take();
}

void FromJson(const Type& type, std::string_view text, void* value)
{
    Read(type, Parse(text), value, {"the document"});
}

bool RescueJson(const Type& type, std::string_view text, void* value)
{
    try {
        // An error reaches this level when no start of the text can be parsed, when that start is
        // too long or too deep, or when the root itself can't be read. A bad member or element
        // further down is left out on the way.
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
    // The result needn't be looked at, as the listener throws both for damage and for a wrong
    // shape.
    Json::sax_parse(text, &listener);
    return std::move(listener.rows);
}

std::string ToJson(const Value& value)
{
    JsonWriter writer(JsonForm::Object);
    writer.Write(value);
    return writer.Take();
}

}
