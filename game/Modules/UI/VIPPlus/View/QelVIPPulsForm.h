#pragma once

#include "game/Modules/UI/Shop/View/OfferForm.h"

namespace Qel {
class QelUILocalization;
}

namespace Lumara {

class SeriesPhotos;

// Membership for life with the photographs that come with it, or for who has that already, a pack with the same ones.
class QelVIPPulsForm : public OfferForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void OnTimeOver() override;
    void ShowView();
    void ShowSeries();

    SeriesPhotos* mPhotos = nullptr;
    Engine::Node *mVipIcon = nullptr, *mRewardBox = nullptr;
    Qel::QelUILocalization *mText_Title0 = nullptr, *mText_Title1 = nullptr, *mText_Dec = nullptr;
};

}
