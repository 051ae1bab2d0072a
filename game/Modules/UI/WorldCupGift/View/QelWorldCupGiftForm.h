#pragma once

#include "game/Modules/UI/Shop/View/OfferForm.h"

namespace Qel {
class QelUILocalization;
}

namespace Lumara {

class SeriesPhotos;

// A single series of photographs, fresh from the camera.
class QelWorldCupGiftForm : public OfferForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

protected:
    void OnTimeOver() override; // the next offer begins at once

private:
    void ShowView();

    SeriesPhotos* mPhotos = nullptr;
    Qel::QelUILocalization *mName = nullptr, *mText = nullptr;
};

}
