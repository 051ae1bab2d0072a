#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A language that players can choose, in the order of the list.
class QelLanguageTypeInfo : public Qel::QelModelBase
{
public:
    std::string Language; // as the kit calls it
    std::string Name;     // as its speakers call it
    int Type = 0;
    MEMBERS(QelLanguageTypeInfo, Language, Name, Type)
};

}
