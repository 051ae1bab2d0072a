#pragma once

#include "engine/base/Geometry.h"

#include <cstdint>
#include <string>

namespace Engine {

enum class Reachability
{
    None,
    LocalNetwork,
    MobileNetwork
};

// What the game may know about the machine it runs on, and the little it may ask of it.
class Device
{
public:
    // Made up at the first start and kept with the player's data.
    static std::string Id();
    static std::string Platform(); // "Linux"
    static std::string Model();
    static int MemoryInMegabytes();
    static std::string Language(); // "en", "zh-CN"

    // How many pixels the screen shows; nothing where the game has no window.
    static Vec2 Resolution();
    // Fills the whole screen with so many, fewer of them being quicker to draw.
    static void SetResolution(int width, int height);

    // Whether there is a way out of this machine, not whether anybody answers.
    static Reachability Network();

    // Seconds east of Greenwich at a time given in seconds since 1970; summer time counts.
    static int TimeZoneOffset(std::int64_t time);

    static std::string Clipboard();
    static void SetClipboard(const std::string& text);

    // Shows a page in the player's browser. False for anything but an http or https address.
    static bool OpenUrl(const std::string& address);
};

}
