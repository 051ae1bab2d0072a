#pragma once

#include "game/Modules/UI/Common/View/QelCommonEntBase.h"

namespace Lumara {

// The entry of a feature whose service knows when it may be seen. It is told the service, and the news on which it asks
// it anew; QelHomeEnt_GoldGift is a short one.
template <class Service, const auto&... news>
class EntryTo : public QelCommonEntBase
{
public:
    void OnCreated() override
    {
        QelCommonEntBase::OnCreated();
        (Listen(news, &QelCommonEntBase::ShowBtn), ...);
    }

    static void Describe(auto& d) { d.template Base<QelCommonEntBase>(); }

protected:
    static Service& Asked() { return Service::Instance(); }
};

}
