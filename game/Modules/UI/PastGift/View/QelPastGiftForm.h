#pragma once

#include "game/Modules/UI/Shop/View/OfferForm.h"

namespace Qel {
class QelScrollList;
class QelUILocalization;
}

namespace Lumara {

class QelPastGiftPhotoCell;
class SeriesPhotos;

// Series of earlier seasons: the one that is looked at, and below it all that are left to choose from.
class QelPastGiftForm : public OfferForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;
    void OnUpdate(float seconds, float realSeconds) override;

protected:
    void OnBought() override {} // the next one shows as soon as its rewards were seen

private:
    void ShowView();
    void ShowCell(int index, QelPastGiftPhotoCell& cell);
    void OnFormClosed();

    SeriesPhotos* mPhotos = nullptr;
    Qel::QelUILocalization *mName = nullptr, *HelpTF = nullptr;
    Qel::QelScrollList* ScrollView = nullptr;
    int mMembership = 0; // by which prices are shown, see VipType.h
};

}
