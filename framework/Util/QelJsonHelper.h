#pragma once

#include "engine/base/Json.h"

namespace Qel {

// The form in which the settings keep records: properties, then fields.
class QelJsonHelper
{
public:
    template <class T>
    static std::string ToJson(const T& record)
    {
        return Engine::ToJson(record, Engine::JsonForm::Object);
    }
    template <class T>
    static T ToObject(std::string_view json)
    {
        return Engine::FromJson<T>(json);
    }
};

}
