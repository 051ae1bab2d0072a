#pragma once

#include "framework/UI/UICell.h"

#include <array>

namespace Engine {
class Image;
}
namespace Qel {
class QelUILocalization;
}

namespace Lumara {

class Countdown;
class QelShopBtn;
class QelShopData;
class QelWheelTurnInfo;
class UGuiForm;
class WheelDisc;

// A lucky wheel in the shop, and the two items with which it is turned: once, and some times at once. Those of the free
// wheel share a place, as the second one comes after the first is used.
class QelWheelCell : public Qel::UICell
{
public:
    // Pictures belong to the form.
    void SetData(const QelWheelTurnInfo& wheel, UGuiForm* form);
    void RefreshView();

    void OnCreated() override;

private:
    // A button that buys, with what stands above it and the mark of the free wheel.
    struct Offer
    {
        QelShopBtn* button = nullptr;
        Engine::Node* freeMark = nullptr;
        Qel::QelUILocalization* caption = nullptr;
    };

    Offer FindOffer(const std::string& name);
    void ShowFreeDraws();
    void ShowFamilies();
    void CountClick(const Offer& offer, int draws) const;
    static void Place(const Offer& offer, float x);

    Offer mMany, mOnce;
    float mManyX = 0, mOnceX = 0; // where the layout has the buttons
    Countdown* mNextDay = nullptr;
    Qel::QelUILocalization *mTxt_Name = nullptr, *mTxt_Families = nullptr;
    Engine::Node* mRedPoint = nullptr;
    Engine::Node *mFreeLayout = nullptr, *mDiamondLayout = nullptr, *mCultivateLayout = nullptr;
    std::array<Engine::Image*, 5> mElementDevelopIcon{};
    Engine::Image* mImg_Gift = nullptr;
    WheelDisc* mDisc = nullptr;

    const QelWheelTurnInfo* mInfo = nullptr;
    UGuiForm* mForm = nullptr;
};

}
