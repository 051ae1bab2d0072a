#pragma once

#include "game/Modules/UI/Shop/View/OfferForm.h"

namespace Lumara {

// A welcome: the pack for new players that is offered now.
class QelBeginnerGiftForm : public OfferForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    Qel::QelUILocalization *mName = nullptr, *mText_Disc = nullptr;
};

}
