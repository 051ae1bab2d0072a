#pragma once

#include "engine/base/Json.h"
#include "engine/base/Value.h"

#include <functional>
#include <map>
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
        return Engine::FromJson<T>(data);
    }
    template <class T>
    static T GetClassByName(std::string_view data)
    {
        return Engine::FromJson<T>(data);
    }

    // Lets a class be made by name, from arguments of the kinds A.
    //
    //     QelClassFactory::Enter<QelDictionary, std::string, std::string>("QelDictionary");
    //     QelClassFactory::GetClassByName("QelDictionary", {"key", "value"}).As<QelDictionary>();
    template <class T, class... A>
    static void Enter(const std::string& name)
    {
        Enter(name, sizeof...(A), [](const Engine::ValueList& arguments) {
            return Make<T, A...>(arguments, std::index_sequence_for<A...>());
        });
    }
    // Throws for a name that nobody entered, and for other arguments than were entered with it.
    static Engine::Value GetClassByName(const std::string& generic, const Engine::ValueList& arguments = {});

private:
    using Maker = std::function<Engine::Value(const Engine::ValueList&)>;

    static std::map<std::pair<std::string, std::size_t>, Maker>& Makers(); // by name and number of arguments
    static void Enter(const std::string& name, std::size_t argumentCount, Maker maker);
    template <class T, class... A, std::size_t... I>
    static Engine::Value Make([[maybe_unused]] const Engine::ValueList& arguments, std::index_sequence<I...>)
    {
        return T(arguments[I].template As<A>()...);
    }
};

}
