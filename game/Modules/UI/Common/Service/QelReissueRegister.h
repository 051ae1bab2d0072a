#pragma once

#include "game/Modules/UI/Common/Service/Seller.h"

namespace Lumara {

// All services that sell something; each registers itself in its source file, with the form that is his own. Orders know
// him by that.
class QelReissueRegister
{
public:
    using Accessor = Seller* (*)(bool isStarting); // none for one that hasn't been used yet, unless it is to start

    static std::vector<Accessor> List();
    // Who sells this item in this form; none when it is nobody's but the shop's.
    static UIFormId SellerOf(int shopId, UIFormId form = {});
    static Seller* Find(UIFormId seller); // started where need be

private:
    template <class T>
    friend class RegisteredSeller;
    static void Add(Accessor accessor, UIFormId form);
};

template <class T>
class RegisteredSeller
{
public:
    explicit RegisteredSeller(UIFormId form)
    {
        QelReissueRegister::Add(
            [](bool isStarting) -> Seller* { return isStarting || T::HasInstance() ? &T::Instance() : nullptr; }, form);
    }
};

}
