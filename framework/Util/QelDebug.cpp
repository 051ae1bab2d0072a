/*
 * Puts log lines together for the engine's log and turns source places in them into links. Write
 * frames a message and appends the stack, Tagged goes through it only while the switch is on, and
 * Log with an object bypasses both. GetRealFileName relies on the two number readers for the line.
 */
#include "framework/Util/QelDebug.h"

#include "engine/base/Numbers.h"

namespace Qel {

void QelDebug::Log(Message message, const Engine::Object*)
{
    std::string text;
    message.AppendTo(text, {});
    Engine::Log(Kind::Info, text);
}

void QelDebug::Tagged(Text tag, Message message)
{
    if (!IsDeBug())
        return;
    std::string text(tag);
    text += '=';
    message.AppendTo(text, {});
    Write(Kind::Info, text);
}

void QelDebug::Write(Kind kind, Message message, Text stack)
{
    std::string text = ">> ";
    message.AppendTo(text, {});
    text += " \n \n";
    text += stack;
    Engine::Log(kind, text);
}

int QelDebug::ParseFileLineStartIndex(Text fileName)
{
    const std::size_t last = fileName.find_last_of("0123456789");
    if (last == Text::npos)
        return -1;
    // With digits from the very start nothing is found, and npos + 1 wraps to 0, the right index.
    return int(fileName.find_last_not_of("0123456789", last) + 1);
}

int QelDebug::LogFileNameToFileLine(Text fileName)
{
    const int start = ParseFileLineStartIndex(fileName);
    if (start < 0)
        return 0;
    const Text digits = fileName.substr(std::size_t(start));
    // Cuts off what follows the digits, as ")" in "42)"; a number that can't be parsed gives 0.
    return Engine::ParseInt(digits.substr(0, digits.find_first_not_of("0123456789"))).value_or(0);
}

std::string QelDebug::GetRealFileName(Text fileName)
{
    constexpr Text mark = "(at ";
    // The last colon is the one before the line number, so a colon earlier in the path stays part
    // of it.
    const std::size_t at = fileName.find(mark), colon = fileName.rfind(':');
    if (at == Text::npos || colon == Text::npos || colon < at)
        return std::string(fileName);
    const std::size_t path = at + mark.size();
    return Engine::Format("{0}<a href=\"{1}\" line=\"{2}\">{1}:{2}</a>)", fileName.substr(0, path),
                          fileName.substr(path, colon - path), LogFileNameToFileLine(fileName.substr(colon)));
}

}
