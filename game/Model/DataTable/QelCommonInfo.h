#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A value of the game that has a name. QelCommonService keeps them by key.
class QelCommonInfo : public Qel::QelModelBase
{
public:
    std::string KeyType; // "int", "float", "double" or "string"
    std::string Key, Value;
    MEMBERS(QelCommonInfo, KeyType, Key, Value)
};

}
