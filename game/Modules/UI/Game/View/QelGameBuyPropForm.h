/*
 * Declares the dialog that sells a prop over a waiting level: OnInit finds the children, OnOpen
 * fills them for one prop, and a sale or the close button leads to Leave.
 */
#pragma once

#include "game/Modules/UI/Common/Data/PropEnumType.h"
#include "game/Modules/UI/Game/View/LevelDialog.h"

namespace Engine {
class Image;
class Text;
}

namespace Lumara {

class QelCurrencyNode;
class QelPropBuyInfo;
class QelShopBtn;
class QelShopData;

// Sells one prop when there is none left; the level waits. It is opened with the PropEnumType.
class QelGameBuyPropForm : public LevelDialog
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void ShowProp();
    void ShowButtons();
    void OnSold(QelShopData* item);
    void OnCloseClick();
    void Leave();
    static Engine::Task<> ResumeAfterShop();

    QelCurrencyNode* mCurrencyNode = nullptr;
    QelShopBtn *mBtnGold = nullptr, *mBtnAd = nullptr;
    Qel::QelUILocalization *mTextTitle = nullptr, *mTextDesc = nullptr;
    Engine::Text* mTextPropCount = nullptr;
    Engine::Image* mImageProp = nullptr;

    // Outlasts an opening, and serves again if the next one passes no type.
    PropEnumType mPropType{};
    const QelPropBuyInfo* mPropBuyInfo = nullptr;
    // Null if the prop has no row; otherwise the item whose sale closes the dialog.
    QelShopData* mShopData = nullptr;
    bool mHasPaused = false; // this opening did
    bool mIsLeaving = false;
};

}
