#include "framework/Util/QelDebug.h"

namespace Qel {

std::string QelDebug::Tagged(Text tag, Message message)
{
    std::string text(tag);
    text += '=';
    message.AppendTo(text, {});
    return text;
}

void QelDebug::Write(Engine::LogKind kind, Message message, Text stack)
{
    std::string text = ">> ";
    message.AppendTo(text, {});
    text += " \n \n";
    text += stack;
    Engine::Log(kind, text);
}

}
