#pragma once

#include "engine/base/Json.h"

namespace Engine {

// Writes a document from its beginning to its end, without building it in memory first: records are written down after
// nearly everything that a player does.
class JsonWriter
{
public:
    explicit JsonWriter(JsonForm form) : mForm(form) {}

    void Write(const Type& type, const void* value);
    void Write(const Value& value);
    std::string Take() { return std::move(mText); }

private:
    void WriteRecord(const Type& type, const void* record);
    void WriteMember(const Member& member, const void* record);
    void WriteList(const Type& type, const void* list);
    void WriteMap(const Type& type, const void* map);
    void WriteFloats(const float* numbers, int count);
    void WriteEnum(const Type& type, const void* value);
    void WriteText(std::string_view text);
    void WriteKey(std::string_view key);
    void WriteWhole(auto number);
    void WriteFraction(auto number);
    void Next(); // before each member and element

    JsonForm mForm;
    std::string mText;
};

}
