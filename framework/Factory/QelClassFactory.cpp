/*
 * Keeps one map of makers, which Enter fills and GetClassByName searches by name and number of
 * arguments.
 */
#include "framework/Factory/QelClassFactory.h"

#include <stdexcept>

namespace Qel {

std::map<std::pair<std::string, std::size_t>, QelClassFactory::Maker>& QelClassFactory::Makers()
{
    // Made at first use, so classes can be entered even while other static objects are still being
    // set up.
    static std::map<std::pair<std::string, std::size_t>, Maker> makers;
    return makers;
}

void QelClassFactory::Enter(const std::string& name, std::size_t argumentCount, Maker maker)
{
    // Entering the same name and count again replaces the earlier maker.
    Makers()[{name, argumentCount}] = std::move(maker);
}

Engine::Value QelClassFactory::GetClassByName(const std::string& generic, const Engine::ValueList& arguments)
{
    const auto place = Makers().find({generic, arguments.size()});
    if (place == Makers().end())
        throw std::invalid_argument("no class " + generic + " takes " + std::to_string(arguments.size()) +
                                    " arguments");
    return place->second(arguments);
}

}
