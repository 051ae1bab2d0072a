#pragma once

#include "game/Modules/UI/Common/Service/Seller.h"

namespace Lumara {

// All services that sell something; each registers itself in its source file.
class QelReissueRegister
{
public:
    using Accessor = Seller* (*)(bool isStarting); // none for one that hasn't been used yet, unless it is to start

    static const std::vector<Accessor>& List();
    // Those that sell this item, started where need be.
    static std::vector<Seller*> SellersOf(int shopId);

private:
    template <class T>
    friend class RegisteredSeller;
    static void Add(Accessor accessor);
};

template <class T>
class RegisteredSeller
{
public:
    RegisteredSeller()
    {
        QelReissueRegister::Add(
            [](bool isStarting) -> Seller* { return isStarting || T::HasInstance() ? &T::Instance() : nullptr; });
    }
};

}
