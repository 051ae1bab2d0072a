/*
 * Keeps the map from names to phone classes, and passes a PhoneObject's calls on to the class
 * registered under its name.
 */
#include "engine/phone/PhoneClass.h"

#include <map>
#include <stdexcept>

namespace Engine {

namespace {

std::map<std::string, Ref<PhoneClass>>& Classes()
{
    static std::map<std::string, Ref<PhoneClass>> classes;
    return classes;
}

}

void PhoneClass::Register(const std::string& name)
{
    // A second registration under the same name replaces the first.
    Classes()[name] = this;
}

PhoneClass* PhoneClass::Find(const std::string& name)
{
    const auto place = Classes().find(name);
    return place == Classes().end() ? nullptr : place->second.Get();
}

Value PhoneObject::Call(const std::string& method, const ValueList& arguments) const
{
    // Looked up at each call, so a handle may exist before its class registers.
    PhoneClass* answering = PhoneClass::Find(mName);
    if (!answering)
        throw std::runtime_error("the phone has no class \"" + mName + "\" to ask for " + method);
    return answering->Call(method, arguments);
}

}
