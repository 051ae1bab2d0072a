#include "game/Modules/UI/Common/Service/QelReissueRegister.h"

#include "engine/base/Log.h"

namespace Lumara {

namespace {

std::vector<QelReissueRegister::Accessor>& Accessors()
{
    static std::vector<QelReissueRegister::Accessor> list;
    return list;
}

}

void QelReissueRegister::Add(Accessor accessor)
{
    Accessors().push_back(accessor);
}

const std::vector<QelReissueRegister::Accessor>& QelReissueRegister::List()
{
    return Accessors();
}

std::vector<Seller*> QelReissueRegister::SellersOf(int shopId)
{
    std::vector<Seller*> sellers;
    for (const Accessor accessor : List()) {
        Engine::Guarded("a seller", [&] {
            Seller* seller = accessor(true);
            if (seller->Sells(shopId))
                sellers.push_back(seller);
        });
    }
    return sellers;
}

}
