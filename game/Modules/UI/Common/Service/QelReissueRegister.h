#pragma once

#include "game/Modules/UI/Common/Service/Seller.h"

namespace Lumara {

// All services that sell something; each registers itself in its source file, with the form in which it does.
class QelReissueRegister
{
public:
    using Accessor = Seller* (*)(bool isStarting); // none for one that hasn't been used yet, unless it is to start

    static const std::vector<Accessor>& List();
    // Who sells this item in this form, started where need be; none when it is nobody's but the shop's.
    static Seller* SellerOf(int shopId, UIFormId form = {});

private:
    template <class T>
    friend class RegisteredSeller;
    static void Add(Accessor accessor, UIFormId form);
};

template <class T>
class RegisteredSeller
{
public:
    explicit RegisteredSeller(UIFormId form = {})
    {
        QelReissueRegister::Add(
            [](bool isStarting) -> Seller* { return isStarting || T::HasInstance() ? &T::Instance() : nullptr; }, form);
    }
};

}
