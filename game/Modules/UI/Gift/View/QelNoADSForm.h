#pragma once

#include "game/Modules/UI/Shop/View/OfferForm.h"

namespace Lumara {

// A quiet place: what it would be like without advertising breaks.
class QelNoADSForm : public OfferForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;
};

}
