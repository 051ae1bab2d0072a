#pragma once

#include "framework/UI/WithChildren.h"
#include "game/Modules/UI/Common/View/QuorlPageScale.h"
#include "game/Modules/UI/Common/View/RewardRow.h"

namespace Engine {
class CanvasGroup;
}
namespace Qel {
class QelUILocalization;
}

namespace Lumara {

class QelPhotoGiftSeriesInfo;
class QelShopBtn;
class SeriesPhotos;
class UGuiForm;

// One of the series in the carousel, with its price. Beside the one in the middle it steps back, and only its
// photograph shows.
class QelIndDayGiftCell : public Qel::WithChildren<QuorlPageCell>
{
public:
    void SetData(UGuiForm* form, const QelPhotoGiftSeriesInfo& info);
    void SetIsPlaying(bool isPlaying);

    void RefreshCellProperty(int index, bool small, float percent) override;
    void OnCreated() override;

private:
    UGuiForm* UGuiFormBase = nullptr; // above it
    int mSeriesId = 0;
    SeriesPhotos* mPhotos = nullptr;
    Engine::CanvasGroup* mOffer = nullptr;
    QelShopBtn* mShopBuyBtn = nullptr;
    RewardRow mRewards;
    Qel::QelUILocalization *mText_Title = nullptr, *mText_Dec = nullptr;
};

}
