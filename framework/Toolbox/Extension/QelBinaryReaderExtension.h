#pragma once

#include "engine/base/ByteReader.h"
#include "engine/base/Geometry.h"
#include "framework/Util/DateTime.h"

namespace Qel {

// Values of several numbers in binary files.
class QelBinaryReaderExtension
{
public:
    using Reader = Engine::ByteReader;

    static Engine::Color ReadColor32(Reader& reader); // four bytes
    // Fractions, in the order of the members.
    static Engine::Color ReadColor(Reader& reader) { return reader.Read<Engine::Color>(); }
    static Engine::Vec4 ReadQuaternion(Reader& reader) { return reader.Read<Engine::Vec4>(); }
    static Engine::Rect ReadRect(Reader& reader) { return reader.Read<Engine::Rect>(); }
    static Engine::Vec2 ReadVector2(Reader& reader) { return reader.Read<Engine::Vec2>(); }
    static Engine::Vec3 ReadVector3(Reader& reader) { return reader.Read<Engine::Vec3>(); }
    static Engine::Vec4 ReadVector4(Reader& reader) { return reader.Read<Engine::Vec4>(); }
    static DateTime ReadDateTime(Reader& reader); // in ten-thousandths of a millisecond from the first of January, 1
};

}
