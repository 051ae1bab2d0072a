#pragma once

#include "game/Modules/UI/Shop/View/OfferForm.h"

namespace Lumara {

// Everything on the ladder at once, brought by air, for those who would rather pay than watch.
class AdActivityNoAdsForm : public OfferForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override; // with the item's id
};

}
