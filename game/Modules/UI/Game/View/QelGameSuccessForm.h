#pragma once

#include "game/Modules/UI/Common/View/RewardRow.h"
#include "game/Modules/UI/Game/View/ResultDialog.h"

namespace Engine {
class Text;
}
namespace Qel {
class QelTextExpand;
}

namespace Lumara {

class FlyingCoins;
class QelCurrencyNode;
class QelGameSuccessData;
class QelPhotoData;
class QelPiggyGBtnCell;
class QelRankScoreCell;
class WonPhotos;

// A level ended with at least one star: shows what was won, which the player has by then, and leads on. It is opened
// with the QelGameSuccessData.
class QelGameSuccessForm : public ResultDialog
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;
    void OnClose(bool isShutdown, const Engine::Value& userData) override;

private:
    enum class ContinueType
    {
        None,
        Continue,
        Upgrade,
        Restart
    };

    bool IsDaily() const;
    void Reset();

    // --- What it shows
    void ShowGold();
    void ShowTitle(bool isFull);
    void ShowBadges();

    // --- What comes next
    void ShowNext();
    void ShowContinue(bool isShown);
    void ShowNextAfterFullWin();
    void SetNext(ContinueType type, const std::string& caption);
    void GoOn(bool isOfferDue);
    void GoHome();
    void LeaveWithCoins(QelRankScoreCell* badge, std::function<void()> leave);

    void OnClick_Ad();
    void OnVideoPaid();
    void OnPiggyClick();
    void OnContinueClick();
    void OnMainClick();

    Engine::Node *mBtn_Ad = nullptr, *mBtn_Main = nullptr, *mBtn_Continue = nullptr, *mBtn_Piggy = nullptr;
    QelPiggyGBtnCell* mBtn_PiggyCell = nullptr;
    Qel::QelUILocalization *mText_Title = nullptr, *mText_Continue = nullptr;
    Qel::QelTextExpand* mTextExpand_Title = nullptr;
    Engine::Text *mText_Gold = nullptr, *mText_AdGold = nullptr;
    Engine::Node *mGoldImage = nullptr, *mTF_VipSpine = nullptr; // the second one is for members
    RewardRow mOtherRewards;                                     // only the daily challenge has some
    QelCurrencyNode* mCurrencyNode = nullptr;
    WonPhotos* mPhotos = nullptr;
    FlyingCoins* mCoins = nullptr;
    Engine::Node* mConfetti = nullptr;
    QelRankScoreCell *mRankScoreCell = nullptr, *ContinueRankScoreCell = nullptr, *MainRankScoreCell = nullptr;

    const QelGameSuccessData* mGameSuccessData = nullptr;
    QelPhotoData* mNextPhoto = nullptr;
    int mAdsID = 22;
    ContinueType continueType = ContinueType::None;
    bool isAd = false;
};

}
