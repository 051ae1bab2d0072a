#pragma once

#include "game/Modules/UI/Common/View/RewardRow.h"
#include "game/Modules/UI/Game/View/ResultDialog.h"

#include <array>
#include <span>

namespace Engine {
class Text;
}
namespace Qel {
class QelTextExpand;
}

namespace Lumara {

class LandingStars;
class QelCommonShowGirl;
class QelCurrencyNode;
class QelGameSuccessData;
class QelPhotoData;
class QelPiggyGBtnCell;
class QelRankScoreCell;

// A level ended with at least one star: shows what was won, which the player has by then, and leads on. It is opened
// with the QelGameSuccessData.
class QelGameSuccessForm : public ResultDialog
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;
    void OnClose(bool isShutdown, const Engine::Value& userData) override;

    // Places a photograph, counted from 1.
    void OnSetTransFormInfo(int index, Engine::Vec2 pos, float localScale, float turn);

private:
    enum class ContinueType
    {
        None,
        Continue,
        Upgrade,
        Restart
    };
    struct Place // of a photograph: which slot, and which of the chapter
    {
        int slot, photo;
        Engine::Vec2 pos;
        float scale, turn;
    };

    bool IsDaily() const;
    void Reset();

    // --- What flies to its purse
    void ShowGold();
    void ShowGoldAnim();
    void CreateFlyAni(Engine::Node* oriObj, Engine::Node* tarObj, float delayTime, std::function<void()> ac);
    void OnGoldArrived(bool isLast);
    void OnPiggyArrived(bool isLast);

    // --- What it shows
    static std::span<const Place> PlacesFor(int code);
    void ShowPhotos();
    void ShowPhoto(const Place& place, bool isBig);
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
    Engine::Node *mFlyGold = nullptr, *mFlyPiggyGold = nullptr, *mFlyTargetGold = nullptr, *mFlyTargetPiggy = nullptr;
    Engine::Vec2 mGoldPlace; // of the purse's icon, which coins shake
    RewardRow mOtherRewards; // only the daily challenge has some
    QelCurrencyNode* mCurrencyNode = nullptr;
    LandingStars* mStars = nullptr;
    Engine::Node* mConfetti = nullptr;
    std::array<Engine::Node*, 3> mRewardObjects{};
    std::array<QelCommonShowGirl*, 3> mCommonShowGirls{};
    QelRankScoreCell *mRankScoreCell = nullptr, *ContinueRankScoreCell = nullptr, *MainRankScoreCell = nullptr;

    const QelGameSuccessData* mGameSuccessData = nullptr;
    QelPhotoData* mNextPhoto = nullptr;
    int mAdsID = 22;
    ContinueType continueType = ContinueType::None;
    bool isAd = false, mIsAdRunning = false, isFlyFinished = true;
    std::vector<Engine::Ref<Engine::Node>> mFlyObjList;
};

}
