/*
 * Reads colours and dates whose form in the file differs from the one in memory.
 */
#include "framework/Toolbox/Extension/QelBinaryReaderExtension.h"

#include "framework/Util/QelColorUtils.h"

#include <array>

namespace Qel {

Engine::Color QelBinaryReaderExtension::ReadColor32(Reader& reader)
{
    const auto bytes = reader.Read<std::array<std::uint8_t, 4>>();
    return QelColorUtils::RGBA(bytes[0], bytes[1], bytes[2], bytes[3]);
}

DateTime QelBinaryReaderExtension::ReadDateTime(Reader& reader)
{
    constexpr int TicksAMilli = 10'000;
    // The division drops what is below a millisecond: 25,000 becomes 2 ms.
    return DateTime(1, 1, 1).AddMillis(reader.Read<std::int64_t>() / TicksAMilli);
}

}
