#include "game/Modules/UI/Game/View/QelGameSuccessForm.h"

#include "engine/base/Format.h"
#include "engine/motion/NodeTweens.h"
#include "engine/text/Text.h"
#include "framework/Notification/QelNotification.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/Tool/QelCurveAnimation.h"
#include "framework/Util/UI/QelTextExpand.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Base/EventId.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/View/QelCommonEntBase.h"
#include "game/Modules/UI/Common/View/QelCommonShowGirl.h"
#include "game/Modules/UI/Common/View/QelCurrencyNode.h"
#include "game/Modules/UI/Common/View/QelRankScoreCell.h"
#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Game/View/LandingStars.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"

using Engine::Text;
using Engine::Vec2;
using Qel::QelNotification;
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
    UGuiForm::OnInit(userData);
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
    mBtn_PiggyCell = mBtn_Piggy->Get<QelCommonEntBase>();
    mFlyTargetPiggy = Child(info + "PiggyBtnCell/mImg_Bg");
    mGoldImage = Child(info + "BaseGold/Image");
    mText_Gold = Child<Text>(info + "BaseGold/Text");
    mTF_VipSpine = Child(info + "BaseGold/mSpine");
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

bool QelGameSuccessForm::IsFull() const
{
    return mGameSuccessData->RewardProgressType >= RewardProgressType::RewardProgressType_THREE;
}

void QelGameSuccessForm::Reset()
{
    mAdTimes = 1;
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

    ReckonGold();
    Delay(0.1f, &QelGameSuccessForm::Pay); // the purse shows what there was until the coins land
    ShowTitle(false);
    mAdsID = CommonInt("GameFail_AD_Scene");
    ShowPhotos();
    ShowNext();
    if (!mGameSuccessData->PhotoDatas.empty())
        QelNotification::Push(this, Photo_EventId, "Photo_Refresh_PhotoCollect", mGameSuccessData->PhotoDatas.front());
    UIUtils::SetGray(mBtn_Ad, !QelAdService::Instance().CheckAd(Qel::AdsType::AT_RewardVideo, mAdsID));
    ShowBadges();
}

void QelGameSuccessForm::OnClose(bool isShutdown, const Engine::Value& userData)
{
    Pay();
    if (mBtn_PiggyCell)
        mBtn_PiggyCell->OnRemoveNotification();
    for (const Engine::Ref<Engine::Node>& coin : mFlyObjList) {
        if (coin)
            coin->Destroy();
    }
    mFlyObjList.clear();
    ResultDialog::OnClose(isShutdown, userData);
}

// --- What it pays

int QelGameSuccessForm::GetAllRewardGold(const std::vector<QelRewardData>& rewards)
{
    int gold = 0;
    for (const QelRewardData& reward : rewards) {
        const QelPropInfo* prop = reward.PropInfo();
        if (prop && PropEnumType(prop->PropEnum) == PropEnumType::Gold)
            gold += reward.count;
    }
    return gold;
}

int QelGameSuccessForm::GetAllRewardGold() const
{
    return GetAllRewardGold(mGameSuccessData->GameRewards);
}

void QelGameSuccessForm::ReckonGold()
{
    constexpr int MaxRatio = 4;
    const bool isMember =
        !IsDaily() && QelVipService::Instance().HasPrivilege(VipPrivilegeType::VipPrivilegeType_MainQuestRewards);
    mTF_VipSpine->SetActive(isMember);
    mGoldImage->SetActive(!isMember);
    mRewardRatio = isMember ? std::min(CommonInt("GameWin_VipGoldTimes"), MaxRatio) : 1;

    const int most = IsDaily()
                         ? GetAllRewardGold(QelDailyDareService::Instance().GetDailyRewardData(mGameSuccessData->Index))
                         : QelGameService::Instance().GetMaxAddGold(IsFull());
    mRewardGold = std::min(GetAllRewardGold(), most);
    if (!IsDaily())
        mAdTimes = CommonInt(IsFull() ? "GameWin_AdTimes" : "GameFail_AdTimes");
    mPiggyGold = mGameSuccessData->GamePiggyGold;
    mIsPaid = false;
    mText_Gold->SetText(Engine::Format("x{0}", Gold()));
    mText_AdGold->SetText(Engine::Format("x{0}", Gold() * mAdTimes));
}

void QelGameSuccessForm::Pay()
{
    if (std::exchange(mIsPaid, true))
        return;
    QelPlayerService::Instance().AddProp(PropEnumType::Gold, Gold(), {}, false);
    QelPlayerService::Instance().AddProp(PropEnumType::PiggyGold, mPiggyGold, {}, false);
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
        QelNotification::Push(this, Common_EventId, "Common_RefreshData", PropEnumType::Gold);
}

void QelGameSuccessForm::OnPiggyArrived(bool isLast)
{
    SoundExtension::PlaySound(SoundId::CoinArrives);
    if (!isLast)
        return;
    QelNotification::Push(this, Common_EventId, "Common_RefreshData", PropEnumType::PiggyGold);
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
    int collected = 0;
    if (IsDaily()) {
        collected += ShowPhoto({1, 0, {0, 196}, 1, 0}, false);
    } else {
        mStars->Show(starsOf[std::clamp(code, 0, int(std::size(starsOf)) - 1)], Arrival);
        for (const Place& place : PlacesFor(code))
            collected += ShowPhoto(place, true);
    }
    QelTaskService::Instance().AddTaskProgress(CommonTaskType::Task_Collect_PhotoVideo, collected);
}

// False for none: chapters may have fewer photographs than stars.
bool QelGameSuccessForm::ShowPhoto(const Place& place, bool isBig)
{
    const std::vector<QelPhotoData*>& photos = mGameSuccessData->PhotoDatas;
    if (place.photo >= int(photos.size()) || !photos[std::size_t(place.photo)])
        return false;
    QelPhotoData* photo = photos[std::size_t(place.photo)];
    mRewardObjects[std::size_t(place.slot - 1)]->SetActive(true);
    mCommonShowGirls[std::size_t(place.slot - 1)]->SetDataNo(photo, this, isBig, true);
    OnSetTransFormInfo(place.slot, place.pos, place.scale, place.turn);
    photo->RequestCollect();
    return true;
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
    const GameRestartType restart = mGameSuccessData->GameRestartType;
    const bool isAfterLoss = restart == GameRestartType::Rivive || restart == GameRestartType::OutSpace;
    const bool isWon = IsDaily() || (IsFull() && !isAfterLoss);
    SoundExtension::PlaySound(isWon ? SoundId::LevelWon : SoundId::LevelLost);
    if (isWon)
        ShowTitle(true);
    if (IsDaily())
        return SetNext(ContinueType::Continue, "Continue");

    QelWinningService::Instance().CalculateWinningNum(isWon);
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
        Restart(game.mPhotoData);
    else if (IsDaily())
        game.CloseGameForm(UIFormId::DailyDareForm);
    else
        LevelDialog::Play(mNextPhoto);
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
    const auto onVideo = [onPaid, onOver, gold = Gold() * (mAdTimes - 1)](const Qel::QelAdData& result) {
        onOver();
        if (result.mStatus != Qel::CallBackStatus::CALL_SUCCESS)
            return;
        QelPlayerService::Instance().AddProp(PropEnumType::Gold, gold, {}, false);
        QelAnalyticsService::Instance().SendEnterStageEvent("game_win_2");
        onPaid();
    };
    QelAdService::Instance().CheckAndShowAd(Qel::AdsType::AT_RewardVideo, mAdsID, {Opening(), onReady},
                                            {&QelPlayerService::Instance(), onVideo});
}

void QelGameSuccessForm::OnVideoPaid()
{
    UIUtils::SetGray(mBtn_Ad, true);
    isAd = true;
    ShowGoldAnim();
    mRankScoreCell->AddRewardEffect(UIFormId::GameSuccessForm);
    if (!mBtn_Continue->IsActive())
        Delay(CoinTime, &QelGameSuccessForm::GoHome);
}

}
