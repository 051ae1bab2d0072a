#pragma once

#include "engine/base/Ref.h"

namespace Kit {
class EventArgs;
}
namespace Qel {
class Phone;
}

namespace Host {

// The store's part of the stand-in for a phone: what it asks for each product, in dollars. The products are those of
// the game's own table, so the game hears of them once that is read.
class PriceList : public Engine::Object
{
public:
    explicit PriceList(Qel::Phone& phone);

private:
    void OnTable(Engine::Object* sender, Kit::EventArgs& e);

    Qel::Phone& mPhone;
};

}
