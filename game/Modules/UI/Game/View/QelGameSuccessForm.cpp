#include "game/Modules/UI/Game/View/QelGameSuccessForm.h"

#include "engine/base/Format.h"
#include "engine/motion/NodeTweens.h"
#include "engine/text/Text.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/Tool/QelCurveAnimation.h"
#include "framework/Util/UI/QelTextExpand.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/View/QelCommonShowGirl.h"
#include "game/Modules/UI/Common/View/QelCurrencyNode.h"
#include "game/Modules/UI/Common/View/QelRankScoreCell.h"
#include "game/Modules/UI/Game/Service/LevelEarnings.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Game/View/LandingStars.h"
#include "game/Modules/UI/Game/View/QelPiggyGBtnCell.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"

using Engine::Text;
using Engine::Vec2;
using Qel::QelUILocalization;
using Qel::UIUtils;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelGameSuccessForm> sRegistered("QelGameSuccessForm");

constexpr int ButtonTickets = 55, VideoTickets = 56; // rows of RankingExtraScoreInfo
constexpr int Coins = 3;
constexpr float CoinTime = 1.5f; // until the last one has landed

int CommonInt(const char* key)
{
    return QelCommonService::Instance().GetIntCommonValue(key, 1);
}

}

void QelGameSuccessForm::OnInit(const Engine::Value& userData)
{
    ResultDialog::OnInit(userData);
    const std::string info = "Contain/InfoNode/";
    mText_Title = Child<QelUILocalization>(info + "TextTitle");
    mTextExpand_Title = Child<Qel::QelTextExpand>(info + "TextTitle");
    mStars = Child<LandingStars>(info + "Stars");
    mConfetti = Child(info + "Confetti");
    mFlyGold = Child("Contain/FlyGold");
    mFlyPiggyGold = Child("Contain/FlyPiggyGold");
    mBtn_Ad = OnClick(info + "BtnAd", &QelGameSuccessForm::OnClick_Ad)->GetNode();
    mBtn_Main = OnClick(info + "BtnGroup/BtnMain", &QelGameSuccessForm::OnMainClick)->GetNode();
    mBtn_Continue = OnClick(info + "BtnGroup/BtnContinue", &QelGameSuccessForm::OnContinueClick)->GetNode();
    mBtn_Piggy = OnClick(info + "PiggyBtnCell", &QelGameSuccessForm::OnPiggyClick)->GetNode();
    mText_AdGold = Child<Text>(info + "BtnAd/Text");
    mText_Continue = Child<QelUILocalization>(info + "BtnGroup/BtnContinue/Text");
    mRankScoreCell = Child<QelRankScoreCell>(info + "BtnAd/RankScoreCell");
    MainRankScoreCell = Child<QelRankScoreCell>(info + "BtnGroup/BtnMain/RankScoreCell");
    ContinueRankScoreCell = Child<QelRankScoreCell>(info + "BtnGroup/BtnContinue/RankScoreCell");
    mBtn_PiggyCell = mBtn_Piggy->Get<QelPiggyGBtnCell>();
    mFlyTargetPiggy = Child(info + "PiggyBtnCell/mImg_Bg");
    mGoldImage = Child(info + "BaseGold/Image");
    mText_Gold = Child<Text>(info + "BaseGold/Text");
    mTF_VipSpine = Child(info + "BaseGold/mSpine");
    mOtherRewards = RewardRow(Child(info + "OtherRewards"));
    for (std::size_t i = 0; i < mRewardObjects.size(); ++i) {
        const std::string slot = info + "RewardImage" + std::to_string(i + 1);
        mRewardObjects[i] = Child(slot);
        mCommonShowGirls[i] = Child<QelCommonShowGirl>(slot + "/CommonShowGiridMask0");
    }
    mCurrencyNode = Child<QelCurrencyNode>("CurrencyNode");
    mFlyTargetGold = Child("CurrencyNode/Layout/CurrencyCell0/Icon");
    mGoldPlace = mFlyTargetGold->LocalPosition();
}

bool QelGameSuccessForm::IsDaily() const
{
    return mGameSuccessData->LevelType == LevelType::DAILY_CHALLENGE;
}

void QelGameSuccessForm::Reset()
{
    continueType = ContinueType::None;
    isAd = mIsAdRunning = false;
    isFlyFinished = true;
    mNextPhoto = nullptr;
    mBtn_Piggy->SetActive(true);
    ShowContinue(true);
    for (Engine::Node* slot : mRewardObjects)
        slot->SetActive(false);
}

void QelGameSuccessForm::OnOpen(const Engine::Value& userData)
{
    ResultDialog::OnOpen(userData);
    SoundExtension::PlaySound(SoundId::LevelWon);
    mCurrencyNode->SetTypeList({PropEnumType::Gold, PropEnumType::Power}, this);
    if (auto* const* data = userData.Find<QelGameSuccessData*>())
        mGameSuccessData = *data;
    if (!mGameSuccessData)
        mGameSuccessData = &QelGameService::Instance().GameSuccessData;
    Reset();
    if (mBtn_PiggyCell)
        mBtn_PiggyCell->OnAddNotification();

    ShowGold();
    ShowTitle(false);
    mAdsID = CommonInt("GameFail_AD_Scene");
    ShowPhotos();
    ShowNext();
    UIUtils::SetGray(mBtn_Ad, !QelAdService::Instance().CheckAd(Qel::AdsType::AT_RewardVideo, mAdsID));
    ShowBadges();
}

void QelGameSuccessForm::OnClose(bool isShutdown, const Engine::Value& userData)
{
    if (mBtn_PiggyCell)
        mBtn_PiggyCell->OnRemoveNotification();
    for (const Engine::Ref<Engine::Node>& coin : mFlyObjList) {
        if (coin)
            coin->Destroy();
    }
    mFlyObjList.clear();
    ResultDialog::OnClose(isShutdown, userData);
}

// --- What flies to its purse

// The purses show what there was until the coins land.
void QelGameSuccessForm::ShowGold()
{
    const QelGameSuccessData& won = *mGameSuccessData;
    mTF_VipSpine->SetActive(won.IsMember);
    mGoldImage->SetActive(!won.IsMember);
    mText_Gold->SetText(Engine::Format("x{0}", won.Gold));
    mOtherRewards.Show(won.OtherRewards, GetNode()->Name());
    mText_AdGold->SetText(Engine::Format("x{0}", won.Gold * won.AdTimes));
    mCurrencyNode->HoldBack(PropEnumType::Gold, won.Gold);
    if (mBtn_PiggyCell)
        mBtn_PiggyCell->HoldBack(won.GamePiggyGold);
}

void QelGameSuccessForm::ShowGoldAnim()
{
    constexpr float BetweenCoins = 0.1f;
    isFlyFinished = false;
    Engine::Tween::KillAll(mFlyTargetGold);
    for (int i = 1; i <= Coins; ++i) {
        const bool isLast = i == Coins;
        const float delay = float(i) * BetweenCoins;
        SoundExtension::PlaySound(SoundId::CoinLeaves);
        CreateFlyAni(mFlyGold, mFlyTargetGold, delay, [this, isLast] { OnGoldArrived(isLast); });
        CreateFlyAni(mFlyPiggyGold, mFlyTargetPiggy, delay, [this, isLast] { OnPiggyArrived(isLast); });
    }
}

void QelGameSuccessForm::CreateFlyAni(Engine::Node* oriObj, Engine::Node* tarObj, float delayTime,
                                      std::function<void()> ac)
{
    Engine::Node* coin = oriObj->Clone(tarObj);
    coin->SetActive(true);
    coin->SetScale(1);
    coin->SetTurn(0);
    coin->SetPosition(oriObj->Position());
    mFlyObjList.emplace_back(coin);
    const auto land = [this, coin, ac = std::move(ac)] {
        std::erase_if(mFlyObjList, [coin](const auto& flying) { return flying == coin; });
        coin->Destroy();
        ac();
    };
    Engine::Timer::After(delayTime, {coin, [this, coin, land] {
                                         coin->Get<Qel::QelCurveAnimation>()->StartAnimation({}, {Opening(), land});
                                     }});
}

void QelGameSuccessForm::OnGoldArrived(bool isLast)
{
    SoundExtension::PlaySound(SoundId::CoinArrives);
    Engine::Tween::KillAll(mFlyTargetGold);
    mFlyTargetGold->SetLocalPosition(mGoldPlace);
    Shake(mFlyTargetGold, {20, 0}, 2);
    if (isLast)
        mCurrencyNode->HoldBack(PropEnumType::Gold, 0);
}

void QelGameSuccessForm::OnPiggyArrived(bool isLast)
{
    SoundExtension::PlaySound(SoundId::CoinArrives);
    if (!isLast)
        return;
    if (mBtn_PiggyCell)
        mBtn_PiggyCell->HoldBack(0);
    isFlyFinished = true;
}

// --- What it shows

void QelGameSuccessForm::ShowTitle(bool isFull)
{
    mConfetti->SetActive(isFull);
    mText_Title->SetKey(isFull ? "PopView.Victory.Title" : "PopView.Victory.Title2");
    if (isFull)
        mTextExpand_Title->SetGradient({1, 0.93333f, 0.93333f, 1}, {1, 0.604f, 0.8823f, 1});
    else
        mTextExpand_Title->SetGradient({1, 1, 1, 1}, {0.6705f, 0.6705f, 0.6705f, 1});
}

std::span<const QelGameSuccessForm::Place> QelGameSuccessForm::PlacesFor(int code)
{
    static constexpr Place first[] = {{1, 1, {0, 196}, 1, 0}};
    static constexpr Place second[] = {{1, 2, {0, 196}, 1, 0}};
    static constexpr Place firstTwo[] = {{2, 1, {-180, 149}, 0.77f, 9.4f}, {3, 2, {180, 149}, 0.77f, -9.4f}};
    static constexpr Place third[] = {{1, 3, {0, 196}, 1, 0}};
    static constexpr Place all[] = {
        {1, 1, {0, 196}, 0.72f, 0}, {2, 2, {-266, 165}, 0.6f, 9.4f}, {3, 3, {266, 165}, 0.6f, -9.4f}};
    static constexpr Place lastTwo[] = {{2, 2, {-180, 149}, 0.77f, 9.4f}, {3, 3, {180, 149}, 0.77f, -9.4f}};
    static constexpr std::span<const Place> places[] = {{}, first, second, firstTwo, third, all, lastTwo};
    return code > 0 && code < int(std::size(places)) ? places[code] : std::span<const Place>();
}

void QelGameSuccessForm::ShowPhotos()
{
    constexpr int starsOf[] = {0, 1, 2, 2, 3, 3, 3};
    constexpr float Arrival = 0.45f;
    const int code = int(mGameSuccessData->RewardProgressType);
    mStars->GetNode()->SetActive(!IsDaily());
    mBtn_Ad->SetActive(!IsDaily());
    if (IsDaily()) {
        ShowPhoto({1, 0, {0, 196}, 1, 0}, false);
    } else {
        mStars->Show(starsOf[std::clamp(code, 0, int(std::size(starsOf)) - 1)], Arrival);
        for (const Place& place : PlacesFor(code))
            ShowPhoto(place, true);
    }
}

// Chapters may have fewer photographs than stars.
void QelGameSuccessForm::ShowPhoto(const Place& place, bool isBig)
{
    const std::vector<QelPhotoData*>& photos = mGameSuccessData->PhotoDatas;
    if (place.photo >= int(photos.size()) || !photos[std::size_t(place.photo)])
        return;
    QelPhotoData* photo = photos[std::size_t(place.photo)];
    mRewardObjects[std::size_t(place.slot - 1)]->SetActive(true);
    mCommonShowGirls[std::size_t(place.slot - 1)]->SetDataNo(photo, this, isBig, true);
    OnSetTransFormInfo(place.slot, place.pos, place.scale, place.turn);
}

void QelGameSuccessForm::OnSetTransFormInfo(int index, Vec2 pos, float localScale, float turn)
{
    constexpr float Arrival = 0.35f, BetweenPhotos = 0.1f;
    Engine::Node* slot = mRewardObjects[std::size_t(index - 1)];
    slot->SetLocalPosition(pos);
    slot->SetTurn(turn);
    slot->SetScale(0);
    Play(ScaleTo(slot, localScale, Arrival).SetEase(Engine::Ease::OutBack).SetDelay(float(index) * BetweenPhotos));
}

void QelGameSuccessForm::ShowBadges()
{
    ContinueRankScoreCell->SetInfo(ButtonTickets);
    MainRankScoreCell->SetInfo(ButtonTickets);
    mRankScoreCell->SetInfo(VideoTickets);
}

// --- What comes next

void QelGameSuccessForm::SetNext(ContinueType type, const std::string& caption)
{
    continueType = type;
    mText_Continue->SetKey("PopView.Victory." + caption);
}

// Alone, the way home is the one thing to press.
void QelGameSuccessForm::ShowContinue(bool isShown)
{
    constexpr float Small = 176;
    mBtn_Continue->SetActive(isShown);
    mBtn_Main->SetSizeDelta({isShown ? Small : mBtn_Continue->Size().x, mBtn_Main->SizeDelta().y});
}

void QelGameSuccessForm::ShowNext()
{
    const bool isAfterLoss = mGameSuccessData->IsAfterLoss();
    const bool isWon = IsDaily() || (mGameSuccessData->IsFull() && !isAfterLoss);
    SoundExtension::PlaySound(isWon ? SoundId::LevelWon : SoundId::LevelLost);
    if (isWon)
        ShowTitle(true);
    if (IsDaily())
        return SetNext(ContinueType::Continue, "Continue");

    if (isWon)
        return ShowNextAfterFullWin();
    if (isAfterLoss)
        return SetNext(ContinueType::Restart, "Restart");
    SetNext(ContinueType::Upgrade, "Upgrade");
    ShowGuideOrOffer(mBtn_Continue);
}

void QelGameSuccessForm::ShowNextAfterFullWin()
{
    SetNext(ContinueType::Continue, "Continue");
    mAdsID = CommonInt("GameWin_AD_Scene");
    const QelPhotoMainData* chapter = QelGameService::Instance().Chapter();
    mNextPhoto = chapter ? chapter->GetNextData() : nullptr;
    ShowContinue(mNextPhoto != nullptr);
    if (mNextPhoto)
        chapter->PreLoadNextPhoto(-1);
}

void QelGameSuccessForm::GoOn(bool isOfferDue)
{
    QelGameService& game = QelGameService::Instance();
    if (continueType == ContinueType::Upgrade)
        Upgrade(isOfferDue, isShowGuide);
    else if (continueType == ContinueType::Restart)
        OnRestartGame(game.mPhotoData);
    else if (IsDaily())
        game.CloseGameForm(UIFormId::DailyDareForm);
    else
        OnPlayGame(mNextPhoto);
}

void QelGameSuccessForm::GoHome()
{
    Leave([] { QelGameService::Instance().CloseGameForm(UIFormId::HomeForm); });
}

void QelGameSuccessForm::LeaveWithCoins(QelRankScoreCell* badge, std::function<void()> leave)
{
    ShowGoldAnim();
    badge->AddRewardEffect(UIFormId::GameSuccessForm);
    Delay(CoinTime, std::move(leave));
}

void QelGameSuccessForm::OnContinueClick()
{
    if (!isFlyFinished || !TakeClick(isAd ? ClickPause : CoinTime + 0.1f))
        return;
    if (isAd)
        return Leave([this] { GoOn(true); });
    isUpgrade = continueType == ContinueType::Upgrade;
    LeaveWithCoins(ContinueRankScoreCell, [this] { Leave([this] { GoOn(!isShowGoldForm); }); });
}

void QelGameSuccessForm::OnMainClick()
{
    if (!isFlyFinished || !TakeClick(isAd ? ClickPause : CoinTime + 0.1f))
        return;
    if (isAd)
        return GoHome();
    LeaveWithCoins(MainRankScoreCell, [this] { GoHome(); });
}

void QelGameSuccessForm::OnPiggyClick()
{
    if (IsLock())
        return;
    Lock(ClickPause); // the cell has clicked
    UIExtension::OpenUIForm(UIFormId::PiggyGForm);
}

// --- More gold for a video

void QelGameSuccessForm::OnClick_Ad()
{
    if (!isFlyFinished || isAd || mIsAdRunning || !TakeClick())
        return;
    const auto onReady = [this](bool isReady) {
        mIsAdRunning = isReady;
        if (!isReady)
            UIUtils::SetGray(mBtn_Ad, true);
    };
    // Whoever watches it to the end is paid, also when this form is gone by then.
    const Engine::Action onPaid{Opening(), [this] { OnVideoPaid(); }};
    const Engine::Action onOver{Opening(), [this] { mIsAdRunning = false; }};
    const auto onVideo = [onPaid, onOver, gold = mGameSuccessData->Gold * (mGameSuccessData->AdTimes - 1)](
                             const Qel::QelAdData& result) {
        onOver();
        if (result.mStatus != Qel::CallBackStatus::CALL_SUCCESS)
            return;
        LevelEarnings::OfVideo(gold);
        onPaid();
    };
    QelAdService::Instance().CheckAndShowAd(Qel::AdsType::AT_RewardVideo, mAdsID, {Opening(), onReady},
                                            {&QelGameService::Instance(), onVideo});
}

void QelGameSuccessForm::OnVideoPaid()
{
    UIUtils::SetGray(mBtn_Ad, true);
    isAd = true;
    mCurrencyNode->HoldBack(PropEnumType::Gold, mGameSuccessData->Gold * mGameSuccessData->AdTimes);
    ShowGoldAnim();
    mRankScoreCell->AddRewardEffect(UIFormId::GameSuccessForm);
    if (!mBtn_Continue->IsActive())
        Delay(CoinTime, &QelGameSuccessForm::GoHome);
}

}
