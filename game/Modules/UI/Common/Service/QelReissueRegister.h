#pragma once

#include "game/Modules/UI/Common/Service/Seller.h"

#include <string>

namespace Lumara {

// Who sells. Orders know him by his name, and may be paid years later: so it is his alone, and stays the same whatever
// becomes of his class and his form.
struct SellerSign
{
    std::string name;
    UIFormId form{}; // in which he sells; others may sell there, too
};

// All services that sell something; each registers itself in its source file.
class QelReissueRegister
{
public:
    using Accessor = Seller* (*)(bool isStarting); // none for one that hasn't been used yet, unless it is to start

    static std::vector<Accessor> List();
    // The name of whoever sells this item, in this form if several do; empty when it is nobody's but the shop's.
    static std::string SellerOf(int shopId, UIFormId form = {});
    static Seller* Find(const std::string& name); // started where need be; none where nobody has that name

private:
    template <class T>
    friend class RegisteredSeller;
    static void Add(Accessor accessor, const SellerSign& sign); // throws where the name isn't his own
};

template <class T>
class RegisteredSeller : public SellerSign
{
public:
    RegisteredSeller(const std::string& name, UIFormId form) : SellerSign{name, form}
    {
        QelReissueRegister::Add(
            [](bool isStarting) -> Seller* { return isStarting || T::HasInstance() ? &T::Instance() : nullptr; },
            *this);
    }
};

}
