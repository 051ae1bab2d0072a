#pragma once

#include "game/Base/UGuiForm.h"

namespace Engine {
class Image;
class Skeleton;
class Text;
}
namespace Qel {
class QelUILocalization;
}

namespace Lumara {

class QelCurrencyNode;
class QelPiggyBuyBtn;
class QelShopData;

// The piggy bank face to face: how much is in it, and two ways to get it out. It is broken before the player's eyes.
class QelPiggyForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;
    void OnClose(bool isShutdown, const Engine::Value& userData) override;

private:
    void ShowView();
    void RefreshData();
    void Feel();

    void OnSold(const QelShopData* item);
    void Break();
    void Shake();
    void PlayOnce(const char* animation);

    QelCurrencyNode* mCommonCurrencyNode = nullptr;
    QelPiggyBuyBtn *mBtn_Buy = nullptr, *mBtn_VideoBuy = nullptr;
    Engine::Text *mText_CurrentCount = nullptr, *mText_Total = nullptr, *mText_VideoExtraCount = nullptr;
    Engine::Node* mItem_instruction = nullptr;     // what a video pays
    Qel::QelUILocalization* mText_Least = nullptr; // from how much on it pays anything
    Engine::Skeleton* mPiggy = nullptr;
    Engine::Image* mImg_ProgBar = nullptr;
    Engine::Node* mBurst = nullptr;
    int mPiggyb_IconType = 0;  // the figure's mood; 0 before the first
    int mPaid = 0, mWorth = 0; // what a video, and what the hammer brings
    bool mIsBreaking = false;
};

}
