#pragma once

#include "engine/base/Value.h"

#include <string>

namespace Engine {

// A class of the phone application that the game runs in, as the game sees it: static methods by name. On a phone the
// application answers; where there is none, somebody stands in for it. It answers the other way round too, by
// Node::Call on the component that asked.
class PhoneClass : public Object
{
public:
    // Takes flags, numbers and texts, and gives one back or nothing. Throws for a method that it doesn't have.
    virtual Value Call(const std::string& method, const ValueList& arguments) = 0;

    // From now on, and as long as it lives, it answers under this name.
    void Register(const std::string& name);
    static PhoneClass* Find(const std::string& name);
};

// The game's handle to such a class.
//
//     const int code = PhoneObject("com.lumara.Base").CallStatic<int>("getVersionCode");
class PhoneObject
{
public:
    explicit PhoneObject(std::string className) : mName(std::move(className)) {}

    // Throws when there is no such class or method, or when the answer is of another kind.
    template <class R = void, class... A>
    R CallStatic(const std::string& method, const A&... arguments) const
    {
        const Value answer = Call(method, {Plain(arguments)...});
        if constexpr (!std::is_void_v<R>)
            return answer.As<R>();
    }

private:
    template <class T>
    static Value Plain(const T& argument)
    {
        if constexpr (std::is_enum_v<T>)
            return int(argument); // the phone's side knows the numbers only
        else
            return argument;
    }

    Value Call(const std::string& method, const ValueList& arguments) const;

    std::string mName;
};

}
