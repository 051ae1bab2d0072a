#pragma once

#include "engine/base/Numbers.h"
#include "framework/Definition/Enums.h"
#include "framework/Model/QelModelBase.h"

namespace Qel {

// One value that the phone's side hands over: a text, read as whatever it is meant to be.
class QelFBCData : public QelModelBase
{
public:
    const std::string& Key() const { return mKey; }
    const std::string& Value() const { return mValue; }

    // 0 or false where the text is nothing of that kind.
    int Int() const { return Engine::ParseInt(mValue).value_or(0); }
    std::int64_t Long() const { return Engine::ParseLong(mValue).value_or(0); }
    double Double() const { return Engine::ParseDouble(mValue).value_or(0); }
    bool Bool() const { return Engine::ParseBool(mValue).value_or(false); }

    QelDataType mDataType = QelDataType::String;
    int mSource = 0; // where the value was set
    std::string mKey;
    std::string mValue;
    MEMBERS_AND_BASE(QelFBCData, QelModelBase, mDataType, mSource, mKey, mValue)
};

}
