#pragma once

#include "game/Base/UGuiForm.h"

namespace Engine {
class Image;
class Text;
}

namespace Lumara {

class FamilyFace;
class QelCurrencyNode;
class QelElementDevelopData;
struct QelElementDevelopItemData;

// Improves one family, level by level or as far as the gold goes, and shows what the next star will look like. It is
// opened with the QelElementDevelopData.
class QelElementDevelopUpLevelForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void Localization() override; // prices stand beside words
    void ShowView();
    void ShowPower(float current, float next);
    void ShowButtons(bool isNewStar);
    void ShowProgressBar(bool isShowEffect);
    void SetProgress(float part);

    void OnFamilyChanged();
    void Celebrate(bool isNewStar);

    void OnClick_UpLv();
    void OnClick_UpLvContinuous();

    // In the order of the dialog, from top to bottom.
    QelCurrencyNode* mCurrencyNode = nullptr;
    Qel::QelUILocalization* mTxt_Title = nullptr;
    FamilyFace *mCurr = nullptr, *mUpBox = nullptr;
    Engine::Node *mCurrUpParticle = nullptr, *mCurrStartUpParticle = nullptr; // for a new level, and for a new star
    Engine::Node* mImg_UpStar = nullptr;
    Engine::Text *mTxt_CurrPower = nullptr, *mTxt_NextPower = nullptr, *mTxt_AddPower = nullptr;
    Engine::Image* mImage_Prop = nullptr; // the way to the next star
    Engine::Node* mProgressBar = nullptr; // its end, which sparkles
    Engine::Text* mTxt_Prop = nullptr;
    Engine::Node* mNextStar = nullptr; // there are goods with one more
    Engine::Text *mTxt_UpLv = nullptr, *mTxt_UpLvContinuous = nullptr, *mTxt_UpLvContinuousCount = nullptr;
    Engine::Node* mBtnUpLvContinuous = nullptr;

    QelElementDevelopData* mData = nullptr;
    int mStarLv = 0; // that was celebrated last
};

}
