#pragma once

#include "engine/base/Json.h"

#include <utility>

namespace Qel {

// Makes records, mostly from the texts in which they arrive.
class QelClassFactory
{
public:
    template <class T, class... A>
    static T GetClass(A&&... arguments)
    {
        return T(std::forward<A>(arguments)...);
    }
    template <class T>
    static T GetClassByJsonMapper(std::string_view data)
    {
        return Engine::FromJson<T>(data, Engine::JsonForm::Object);
    }
    template <class T>
    static T GetClassByName(std::string_view data)
    {
        return Engine::FromJson<T>(data, Engine::JsonForm::Plain);
    }
};

}
