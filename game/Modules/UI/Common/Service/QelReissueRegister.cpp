/*
 * Keeps the accessors of sellers under their names, and finds a seller by name or by item. Sellers
 * add themselves while the program starts. List hands the accessors out uncalled, while SellerOf
 * and Find call them with true and so start a service that hasn't been used yet.
 */
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"

#include <algorithm>
#include <map>

namespace Lumara {

namespace {

struct Entry
{
    UIFormId form;
    QelReissueRegister::Accessor accessor;
};

std::map<std::string, Entry>& Entries()
{
    // Built at its first use, as sellers in other source files register during static
    // initialisation, whose order between files isn't fixed.
    static std::map<std::string, Entry> entries;
    return entries;
}

}

// That happens before anything else, so the game doesn't start with two of one name.
void QelReissueRegister::Add(Accessor accessor, const SellerSign& sign)
{
    // An empty name is refused because SellerOf answers with one when nobody sells the item.
    if (sign.name.empty() || !Entries().try_emplace(sign.name, Entry{sign.form, accessor}).second)
        throw std::logic_error(Engine::Format("a seller needs a name of his own, and not \"{0}\"", sign.name));
}

std::vector<QelReissueRegister::Accessor> QelReissueRegister::List()
{
    std::vector<Accessor> list;
    for (const auto& [name, entry] : Entries())
        list.push_back(entry.accessor);
    return list;
}

std::string QelReissueRegister::SellerOf(int shopId, UIFormId form)
{
    std::string seller;
    for (const auto& [name, entry] : Entries()) {
        bool isHis = false;
        Engine::Guarded("a seller",
                        [&isHis, shopId, accessor = entry.accessor] { isHis = accessor(true)->Sells(shopId); });
        // The first seller by name holds the place until one with the asked form comes. If A and B
        // both sell item 7 and only B does so in that form, B gets it; if neither does, A keeps
        // it.
        if (isHis && (seller.empty() || entry.form == form))
            seller = name;
    }
    return seller;
}

Seller* QelReissueRegister::Find(const std::string& name)
{
    const auto entry = Entries().find(name);
    return entry == Entries().end() ? nullptr : entry->second.accessor(true);
}

}
