/*
 * Turns records and loose values into JSON text in one pass, appending each piece to a single
 * string. Write is the hub: it picks a helper by the kind of the type, and the helpers for
 * records, lists and maps call Write again for what they hold. Commas are decided by Next from the
 * text written so far, so no depth or count is kept. A writer serves one document, since Take
 * moves the text out.
 */
#include "engine/base/JsonWriter.h"

#include "engine/base/Integers.h"
#include "engine/base/Value.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstring>
#include <nlohmann/json.hpp>

namespace Engine {

void JsonWriter::Next()
{
    // Right after an opening bracket no comma is due. A bracket inside a text can't mislead this,
    // as a written text ends with its quote. Some bracket must already be open, because back()
    // needs a text that isn't empty.
    if (mText.back() != '{' && mText.back() != '[')
        mText += ',';
}

void JsonWriter::WriteWhole(auto number)
{
    // The longest 64-bit integer, -9223372036854775808, takes 20 characters, so to_chars can't run
    // out of room.
    char digits[24];
    mText.append(digits, std::to_chars(digits, digits + sizeof digits, number).ptr);
}

// The shortest text that reads as the number, so that 4.99 is stored as 4.99. Whole ones keep a point: they are no
// integers.
void JsonWriter::WriteFraction(auto number)
{
    // JSON has no number for infinity or NaN.
    if (!std::isfinite(number)) {
        mText += "null";
        return;
    }
    char digits[32];
    const std::string_view text(digits, std::to_chars(digits, digits + sizeof digits, number).ptr);
    mText += text;
    // 4 comes out of to_chars as "4" and becomes "4.0", while "1e+20" already shows by its "e"
    // that it is no integer.
    if (text.find_first_of(".e") == text.npos)
        mText += ".0";
}

void JsonWriter::WriteText(std::string_view text)
{
    // Bytes beyond ASCII fail this test whether char is signed or not, so they take the slower way
    // through the library, as do control characters, quotes and backslashes.
    const bool isPlain =
        std::ranges::all_of(text, [](char c) { return c >= ' ' && c <= '~' && c != '"' && c != '\\'; });
    if (isPlain) {
        ((mText += '"') += text) += '"';
        return;
    }
    // Damaged UTF-8 (a cut nickname) is replaced, not refused: a record must always be storable.
    mText += nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

void JsonWriter::WriteKey(std::string_view key)
{
    Next();
    WriteText(key);
    mText += ':';
}

void JsonWriter::WriteFloats(const float* numbers, int count)
{
    mText += '[';
    for (int i = 0; i < count; ++i) {
        Next();
        WriteFraction(numbers[i]);
    }
    mText += ']';
}

void JsonWriter::WriteEnum(const Type& type, const void* value)
{
    // The bytes land at the low end of a zeroed integer, which relies on a little-endian machine.
    std::int64_t number = 0;
    std::memcpy(&number, value, type.size);
    // Shifting up and down again spreads the sign bit: a one-byte 0xFF is copied as 255, moves up
    // by 56 bits and comes back as -1.
    const int unused = int(8 - type.size) * 8;
    WriteWhole(std::int64_t(std::uint64_t(number) << unused) >> unused);
}

void JsonWriter::WriteMember(const Member& member, const void* record)
{
    WriteKey(member.name);
    const Type& type = member.type();
    if (member.IsField())
        return Write(type, member.Field(record));
    // A member that is no field is read into a temporary of its type, which is dropped even when
    // reading or writing throws.
    const std::unique_ptr<void, void (*)(void*)> value(type.make(), type.drop);
    member.Read(record, value.get());
    Write(type, value.get());
}

void JsonWriter::WriteRecord(const Type& type, const void* record)
{
    const bool isPlain = mForm == JsonForm::Plain;
    const auto& members = type.record().Members();
    mText += '{';
    for (const Member& member : members) {
        if (member.role == MemberRole::Property && !isPlain)
            WriteMember(member, record);
    }
    for (const Member& member : members) {
        // An inherited stored member is written in Plain form only, whereas members of the Field
        // role are written in both forms.
        const bool isStored = member.role == MemberRole::Stored && (isPlain || !member.isInherited);
        const bool isLeftOut = isPlain && member.type().kind == TypeKind::Map;
        if ((member.role == MemberRole::Field || isStored) && !isLeftOut)
            WriteMember(member, record);
    }
    mText += '}';
}

void JsonWriter::WriteList(const Type& type, const void* list)
{
    mText += '[';
    for (std::size_t i = 0; i < type.count(list); ++i) {
        Next();
        Write(type.element(), type.at(const_cast<void*>(list), i));
    }
    mText += ']';
}

void JsonWriter::WriteMap(const Type& type, const void* map)
{
    mText += '{';
    for (std::size_t i = 0; i < type.count(map); ++i) {
        WriteKey(type.keyAt(map, i));
        Write(type.element(), type.at(const_cast<void*>(map), i));
    }
    mText += '}';
}

void JsonWriter::Write(const Type& type, const void* value)
{
    // Only the type of the zero matters: it tells how to read the bytes at `value`.
    if (WithInteger(type.kind, [&](auto zero) { WriteWhole(*static_cast<const decltype(zero)*>(value)); }))
        return;
    if (const int count = FloatCount(type.kind))
        return WriteFloats(static_cast<const float*>(value), count);
    switch (type.kind) {
    case TypeKind::Bool:
        mText += *static_cast<const bool*>(value) ? "true" : "false";
        return;
    case TypeKind::Float:
        return WriteFraction(*static_cast<const float*>(value));
    case TypeKind::Double:
        return WriteFraction(*static_cast<const double*>(value));
    case TypeKind::Text:
        return WriteText(*static_cast<const std::string*>(value));
    case TypeKind::Enum:
        return WriteEnum(type, value);
    case TypeKind::Record:
        return WriteRecord(type, value);
    case TypeKind::Value:
        return Write(*static_cast<const Value*>(value));
    case TypeKind::List:
        return WriteList(type, value);
    case TypeKind::Map:
        return WriteMap(type, value);
    case TypeKind::Optional:
        // A filled optional is written as its bare content; an empty one falls through to null.
        if (type.count(value))
            return Write(type.element(), type.at(const_cast<void*>(value), 0));
        [[fallthrough]];
    default: // references and what only the program knows
        mText += "null";
    }
}

void JsonWriter::Write(const Value& value)
{
    if (value.IsNone()) {
        mText += "null";
    } else if (const auto* list = value.Find<ValueList>()) {
        WriteList(TypeOf<ValueList>(), list);
    } else if (const auto* map = value.Find<ValueMap>()) {
        WriteMap(TypeOf<ValueMap>(), map);
    } else if (value.Is<bool>()) {
        mText += value.As<bool>() ? "true" : "false";
    } else if (value.Is<float>()) {
        // A float isn't widened first: 0.1f gives 0.1 here, but would give 0.10000000149011612 as
        // a double.
        WriteFraction(value.As<float>());
    } else if (value.Is<double>()) {
        WriteFraction(value.As<double>());
    } else if (value.Is<std::string>() || value.Is<char>()) {
        WriteText(value.ToText());
    } else {
        WriteWhole(value.ToLong());
    }
}

}
