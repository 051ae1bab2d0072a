#pragma once

#include "framework/UI/WithChildren.h"

namespace Lumara {

class UGuiForm;

// What lies behind a tab of the shop's screen. It stands on the node that the tab shows.
class ShopTab : public Qel::WithChildren<Engine::Component>
{
public:
    // Its tab was chosen, or the shop opened on it. Pictures belong to the form.
    virtual void RefreshScrollData(UGuiForm* form) = 0;
};

}
