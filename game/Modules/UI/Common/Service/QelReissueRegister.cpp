#include "game/Modules/UI/Common/Service/QelReissueRegister.h"

#include "engine/base/Log.h"

#include <map>

namespace Lumara {

namespace {

std::vector<QelReissueRegister::Accessor>& Accessors()
{
    static std::vector<QelReissueRegister::Accessor> list;
    return list;
}

std::map<UIFormId, QelReissueRegister::Accessor>& ByForm()
{
    static std::map<UIFormId, QelReissueRegister::Accessor> forms;
    return forms;
}

}

void QelReissueRegister::Add(Accessor accessor, UIFormId form)
{
    Accessors().push_back(accessor);
    if (form != UIFormId())
        ByForm().emplace(form, accessor);
}

const std::vector<QelReissueRegister::Accessor>& QelReissueRegister::List()
{
    return Accessors();
}

Seller* QelReissueRegister::SellerOf(int shopId, UIFormId form)
{
    if (const auto own = ByForm().find(form); own != ByForm().end())
        return own->second(true);
    for (const Accessor accessor : List()) {
        Seller* seller = nullptr;
        Engine::Guarded("a seller", [&] { seller = accessor(true)->Sells(shopId) ? accessor(true) : nullptr; });
        if (seller)
            return seller;
    }
    return nullptr;
}

}
