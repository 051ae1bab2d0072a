#include "framework/Util/QelDebug.h"

namespace Qel {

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

}
