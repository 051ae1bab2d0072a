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

    static void Log(Message message) { Gated(Kind::Info, message); }
    static void Log(Text tag, Message message) { Tagged(tag, message); }
    static void Log(Message message, const Engine::Object* about); // always, and without anything around it
    static void Log0(Message message, Text stack = {}) { Write(Kind::Info, message, stack); }
    static void Log2(Message message, Text stack = {}) { Gated(Kind::Info, message, stack); }
    static void LogGreen(Message message, Text stack = {}) { Gated(Kind::Info, message, stack); }
    static void Info(Message message) { Gated(Kind::Info, message); }
    static void Info(Text tag, Message message) { Tagged(tag, message); }
    static void Info0(Message message, Text stack = {}) { Write(Kind::Info, message, stack); }
    static void LogError(Message message, Text stack = {}) { Write(Kind::Info, message, stack); }

    static void LogWarning(Message message, Text stack = {}) { Gated(Kind::Warning, message, stack); }
    static void LogWarning0(Message message, Text stack = {}) { Write(Kind::Warning, message, stack); }

    static void Error(Message message, Text stack = {}) { Write(Kind::Error, message, stack); }
    static void LogE0(Message message, Text stack = {}) { Write(Kind::Error, message, stack); }

    // The same with a pattern and what belongs into it: LogD("{0} of {1}", count, all).
    template <class... A>
    static void LogI(Text format, const A&... arguments)
    {
        GatedFormat(Kind::Info, {}, format, arguments...);
    }
    template <class... A>
    static void LogD(Text format, const A&... arguments)
    {
        GatedFormat(Kind::Info, {}, format, arguments...);
    }
    template <class... A>
    static void LogDR(Text format, const A&... arguments)
    {
        GatedFormat(Kind::Info, {}, format, arguments...);
    }
    template <class... A>
    static void LogDG(Text format, const A&... arguments)
    {
        GatedFormat(Kind::Info, {}, format, arguments...);
    }
    template <class... A>
    static void LogW(Text format, const A&... arguments)
    {
        GatedFormat(Kind::Warning, {}, format, arguments...);
    }
    template <class... A>
    static void LogE(Text format, const A&... arguments)
    {
        GatedFormat(Kind::Error, {}, format, arguments...);
    }
    template <class... A>
    static void LogEST(Text stack, Text format, const A&... arguments)
    {
        GatedFormat(Kind::Error, stack, format, arguments...);
    }
    template <class... A>
    static void LogD0(Text format, const A&... arguments)
    {
        Write(Kind::Info, GetMessage(format, arguments...));
    }
    template <class... A>
    static void LogDR0(Text format, const A&... arguments)
    {
        Write(Kind::Info, GetMessage(format, arguments...));
    }
    template <class... A>
    static void LogW0(Text format, const A&... arguments)
    {
        Write(Kind::Warning, GetMessage(format, arguments...));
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

    // --- Links to the source, for consoles that follow them
    // Where the last number of a text begins, -1 for none, and that number.
    static int ParseFileLineStartIndex(Text fileName);
    static int LogFileNameToFileLine(Text fileName);
    static bool IsNumber(char c) { return c >= '0' && c <= '9'; }
    // "Board.Drop () (at Board.cpp:42)" with a link in place of the file; anything else stays as it is.
    static std::string GetRealFileName(Text fileName);

private:
    using Kind = Engine::LogKind;

    static void Write(Kind kind, Message message, Text stack = {});
    static void Gated(Kind kind, Message message, Text stack = {})
    {
        if (IsDeBug())
            Write(kind, message, stack);
    }
    template <class... A>
    static void GatedFormat(Kind kind, Text stack, Text format, const A&... arguments)
    {
        if (IsDeBug())
            Write(kind, GetMessage(format, arguments...), stack);
    }
    static void Tagged(Text tag, Message message);

    inline static Engine::Delegate<bool()> sSwitch;
};

}
