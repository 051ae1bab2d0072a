/*
 * Prints each message to stderr and then passes it to the registered listeners, in the order in
 * which they were added. One mutex guards the list and stays locked while listeners run, so other
 * threads that log wait for them.
 */
#include "engine/base/Log.h"

#include <algorithm>
#include <cstdio>
#include <mutex>
#include <string>
#include <utility>
#include <vector>

namespace Engine {

namespace {

// Recursive, because a listener may log, add or remove listeners on the thread that already holds
// the lock.
std::recursive_mutex sMutex;
std::vector<std::pair<int, LogListener>> sListeners;
int sLastNumber = 0;
bool sIsTelling = false;

const char* Label(LogKind kind)
{
    switch (kind) {
    case LogKind::Info:
        return "info";
    case LogKind::Warning:
        return "warning";
    case LogKind::Error:
        return "error";
    case LogKind::Exception:
        return "exception";
    }
    return "";
}

}

void Log(LogKind kind, std::string_view message)
{
    std::lock_guard lock(sMutex);
    // The length is passed along because a string_view need not end with a zero.
    std::fprintf(stderr, "%s: %.*s\n", Label(kind), int(message.size()), message.data());
    if (sIsTelling)
        return;
    sIsTelling = true;
    // A copy, so that a listener can remove itself without breaking the loop; one removed
    // meanwhile still hears this message.
    const auto listeners = sListeners;
    for (const auto& [number, listener] : listeners) {
        try {
            listener(kind, message, {});
        } catch (const std::exception& error) {
            std::fprintf(stderr, "exception: log listener: %s\n", error.what());
        }
    }
    sIsTelling = false;
}

void LogException(std::string_view where, const std::exception& error)
{
    Log(LogKind::Exception, std::string(where) + ": " + error.what());
}

int AddLogListener(LogListener listener)
{
    std::lock_guard lock(sMutex);
    sListeners.emplace_back(++sLastNumber, std::move(listener));
    return sLastNumber;
}

void RemoveLogListener(int number)
{
    std::lock_guard lock(sMutex);
    std::erase_if(sListeners, [number](const auto& entry) { return entry.first == number; });
}

}
