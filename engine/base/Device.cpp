#include "engine/base/Device.h"

#include "engine/base/Crypto.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"

#include <SDL2/SDL.h>
#include <algorithm>
#include <ctime>
#include <ifaddrs.h>
#include <memory>
#include <net/if.h>

namespace Engine {

namespace {

// Empty when there is no such file.
std::string ReadLine(const std::filesystem::path& file)
{
    std::string line;
    if (Files::Exists(file))
        Guarded("device", [&] { line = Trim(Files::Read(file)); });
    return line;
}

std::string ReadOrMakeId(const std::filesystem::path& file)
{
    std::string id = ReadLine(file);
    if (!id.empty())
        return id;
    id = ToHex(SecretBytes(16));
    Guarded("device", [&] { Files::Write(file, id); });
    return id;
}

bool IsOnline(const ifaddrs& entry)
{
    const unsigned wanted = IFF_UP | IFF_RUNNING;
    const bool hasAddress =
        entry.ifa_addr && (entry.ifa_addr->sa_family == AF_INET || entry.ifa_addr->sa_family == AF_INET6);
    return hasAddress && (entry.ifa_flags & wanted) == wanted && !(entry.ifa_flags & IFF_LOOPBACK);
}

}

std::string Device::Id()
{
    static std::filesystem::path folder;
    static std::string id;
    if (id.empty() || folder != Folders::Persistent()) {
        folder = Folders::Persistent();
        id = ReadOrMakeId(folder / "device.id");
    }
    return id;
}

std::string Device::Platform()
{
    return SDL_GetPlatform();
}

std::string Device::Model()
{
    const std::string model = ReadLine("/sys/devices/virtual/dmi/id/product_name");
    return model.empty() ? Platform() : model;
}

int Device::MemoryInMegabytes()
{
    return SDL_GetSystemRAM();
}

std::string Device::Language()
{
    const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), &SDL_free);
    if (!locales || !locales->language || std::string_view(locales->language).size() < 2) // "C" is no language
        return "en";
    std::string language = locales->language;
    if (locales->country)
        language += std::string("-") + locales->country;
    return language;
}

Vec2 Device::Resolution()
{
    SDL_Window* window = SDL_GL_GetCurrentWindow();
    SDL_DisplayMode mode;
    if (!window || SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window), &mode) != 0)
        return {};
    return {float(mode.w), float(mode.h)};
}

void Device::SetResolution(int width, int height)
{
    SDL_Window* window = SDL_GL_GetCurrentWindow();
    SDL_DisplayMode mode{};
    mode.w = width;
    mode.h = height;
    if (!window || SDL_SetWindowDisplayMode(window, &mode) != 0 ||
        SDL_SetWindowFullscreen(window, SDL_WINDOW_FULLSCREEN) != 0)
        LogWarning(std::string("the screen keeps its resolution: ") + SDL_GetError());
}

Reachability Device::Network()
{
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0)
        return Reachability::None;
    const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> list(first, &freeifaddrs);
    Reachability result = Reachability::None;
    for (const ifaddrs* entry = first; entry; entry = entry->ifa_next) {
        if (!IsOnline(*entry))
            continue;
        const std::string_view name = entry->ifa_name;
        if (!name.starts_with("ww") && !name.starts_with("ppp"))
            return Reachability::LocalNetwork;
        result = Reachability::MobileNetwork;
    }
    return result;
}

int Device::TimeZoneOffset(std::int64_t time)
{
    const std::time_t seconds = time;
    std::tm parts{};
    tzset();
    return localtime_r(&seconds, &parts) ? int(parts.tm_gmtoff) : 0;
}

std::string Device::Clipboard()
{
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), &SDL_free);
    return text ? text.get() : "";
}

void Device::SetClipboard(const std::string& text)
{
    if (SDL_SetClipboardText(text.c_str()) != 0)
        LogWarning(std::string("the clipboard takes no text: ") + SDL_GetError());
}

bool Device::OpenUrl(const std::string& address)
{
    const std::string start = ToLower(std::string_view(address).substr(0, 8));
    const bool isWeb = start.starts_with("http://") || start == "https://";
    const bool isClean =
        std::all_of(address.begin(), address.end(), [](unsigned char c) { return c > ' ' && c != 127; });
    if (!isWeb || !isClean) {
        LogWarning("not a web address: " + address);
        return false;
    }
    // Hands the address over as one argument, without a shell in between.
    if (SDL_OpenURL(address.c_str()) == 0)
        return true;
    LogWarning(std::string("no browser opens: ") + SDL_GetError());
    return false;
}

}
