#pragma once

#include "game/Modules/UI/Shop/View/OfferForm.h"

namespace Lumara {

// Gold at a good price, as long as the clock runs.
class QelGoldGiftForm : public OfferForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

protected:
    void OnTimeOver() override;

private:
    Qel::QelUILocalization* mDiscount = nullptr;
};

}
