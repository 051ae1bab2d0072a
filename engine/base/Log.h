#pragma once

#include <exception>
#include <functional>
#include <string_view>

namespace Engine {

enum class LogKind
{
    Info,
    Warning,
    Error,
    Exception
};

void Log(LogKind kind, std::string_view message);
inline void LogInfo(std::string_view message)
{
    Log(LogKind::Info, message);
}
inline void LogWarning(std::string_view message)
{
    Log(LogKind::Warning, message);
}
inline void LogError(std::string_view message)
{
    Log(LogKind::Error, message);
}

// For failures that nobody expected: `where` says what the game was doing.
void LogException(std::string_view where, const std::exception& error);

// Runs a piece of the frame that may fail without taking the frame with it.
template <class F>
void Guarded(std::string_view where, F&& piece)
{
    try {
        piece();
    } catch (const std::exception& error) {
        LogException(where, error);
    }
}

// Hears every line that is logged. What a listener logs itself reaches the console only, so that reporting an error
// never reports itself. Answers a number for RemoveLogListener.
using LogListener = std::function<void(LogKind kind, std::string_view message, std::string_view stack)>;
int AddLogListener(LogListener listener);
void RemoveLogListener(int number);

}
