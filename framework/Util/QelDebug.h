#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/Format.h"

namespace Qel {

// Where the game's code logs. Most of it is quiet unless logging is switched on for the whole game; the names that end
// in 0, Error and LogError always write.
//
// LogError writes information, not an error: only Error and its kin reach the phone's crash report.
class QelDebug
{
public:
    using Message = const Engine::FormatArg&; // any text or number
    using Text = std::string_view;

    // Asked before anything is put together. Off until somebody who knows has been named.
    static bool IsDeBug() { return sSwitch(); }
    static void SetSwitch(Engine::Delegate<bool()> isOpen) { sSwitch = std::move(isOpen); }

    static void Log(Message message) { IsDeBug() ? Log0(message) : void(); }
    static void Log(Text tag, Message message) { IsDeBug() ? Log0(Tagged(tag, message)) : void(); }
    static void Log0(Message message) { Write(Engine::LogKind::Info, message, {}); }
    static void Log2(Message message) { Log(message); }
    static void LogGreen(Message message) { Log(message); }
    static void Info(Message message) { Log(message); }
    static void Info(Text tag, Message message) { Log(tag, message); }
    static void Info0(Message message) { Log0(message); }
    static void LogError(Message message, Text stack = {}) { Write(Engine::LogKind::Info, message, stack); }

    static void LogWarning(Message message, Text stack = {}) { IsDeBug() ? LogWarning0(message, stack) : void(); }
    static void LogWarning0(Message message, Text stack = {}) { Write(Engine::LogKind::Warning, message, stack); }

    static void Error(Message message, Text stack = {}) { Write(Engine::LogKind::Error, message, stack); }
    static void LogE0(Message message, Text stack = {}) { Error(message, stack); }

    // The same with a pattern and what belongs into it: LogD("{0} of {1}", count, all).
    template <class... A>
    static void LogI(Text f, const A&... a)
    {
        IsDeBug() ? Log0(GetMessage(f, a...)) : void();
    }
    template <class... A>
    static void LogD(Text f, const A&... a)
    {
        IsDeBug() ? Log0(GetMessage(f, a...)) : void();
    }
    template <class... A>
    static void LogD0(Text f, const A&... a)
    {
        Log0(GetMessage(f, a...));
    }
    template <class... A>
    static void LogDR(Text f, const A&... a)
    {
        IsDeBug() ? LogError(GetMessage(f, a...)) : void();
    }
    template <class... A>
    static void LogDR0(Text f, const A&... a)
    {
        LogError(GetMessage(f, a...));
    }
    template <class... A>
    static void LogDG(Text f, const A&... a)
    {
        IsDeBug() ? Log0(GetMessage(f, a...)) : void();
    }
    template <class... A>
    static void LogW(Text f, const A&... a)
    {
        IsDeBug() ? LogWarning0(GetMessage(f, a...)) : void();
    }
    template <class... A>
    static void LogW0(Text f, const A&... a)
    {
        LogWarning0(GetMessage(f, a...));
    }
    template <class... A>
    static void LogE(Text f, const A&... a)
    {
        IsDeBug() ? Error(GetMessage(f, a...)) : void();
    }
    template <class... A>
    static void LogEST(Text stack, Text f, const A&... a)
    {
        IsDeBug() ? Error(GetMessage(f, a...), stack) : void();
    }

    // The pattern itself where the arguments don't fit it: a log line must never be what fails.
    template <class... A>
    static std::string GetMessage(Text format, const A&... arguments)
    {
        if constexpr (sizeof...(A) == 0) {
            return std::string(format);
        } else {
            const Engine::FormatArg list[] = {Engine::FormatArg(arguments)...};
            return Engine::TryFormat(format, list).value_or(std::string(format));
        }
    }

private:
    static std::string Tagged(Text tag, Message message);
    static void Write(Engine::LogKind kind, Message message, Text stack);

    inline static Engine::Delegate<bool()> sSwitch;
};

}
