#include "game/Modules/UI/Common/Service/QelReissueRegister.h"

#include "engine/base/Log.h"

#include <algorithm>

namespace Lumara {

namespace {

using Entry = std::pair<UIFormId, QelReissueRegister::Accessor>;

std::vector<Entry>& Entries()
{
    static std::vector<Entry> entries;
    return entries;
}

}

void QelReissueRegister::Add(Accessor accessor, UIFormId form)
{
    Entries().emplace_back(form, accessor);
}

std::vector<QelReissueRegister::Accessor> QelReissueRegister::List()
{
    std::vector<Accessor> list;
    std::ranges::transform(Entries(), std::back_inserter(list), &Entry::second);
    return list;
}

// What his own form sells is his in any case. The shop's form is nobody's: in it the wheel turns beside all the others.
UIFormId QelReissueRegister::SellerOf(int shopId, UIFormId form)
{
    if (form != UIFormId::ShopForm && Find(form))
        return form;
    for (const auto& [own, accessor] : Entries()) {
        bool isHis = false;
        Engine::Guarded("a seller", [&isHis, shopId, accessor = accessor] { isHis = accessor(true)->Sells(shopId); });
        if (isHis)
            return own;
    }
    return {};
}

Seller* QelReissueRegister::Find(UIFormId seller)
{
    const auto entry = std::ranges::find(Entries(), seller, &Entry::first);
    return entry == Entries().end() ? nullptr : entry->second(true);
}

}
