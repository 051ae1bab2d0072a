#pragma once

#include "game/Modules/UI/Common/View/QelCommonEntBase.h"

namespace Lumara {

// The way back to the pack for new players. It makes room for series of photographs that are for sale.
class QelHomeEnt_BeginnerGift : public QelCommonEntBase
{
public:
    void OnCreated() override;
    bool IsUnlock() override;
    std::int64_t EndTime() override;

    static void Describe(auto& d) { d.template Base<QelCommonEntBase>(); }

protected:
    void OnTimeOver() override;
    void OnClick_OpenForm() override;

private:
    bool IsSeriesForSale() const;
};

}
