/*
 * Presents the outcome of a finished level and leads on to the next step. OnOpen clears what the
 * last opening left, fills in gold, title and photographs, and lets ShowNext settle continueType,
 * which GoOn obeys later. Leaving by continue or home sends the coins flying first and moves on
 * after FlightTime. Once a video has been paid for, isAd is set and both buttons leave at once,
 * since the coins have flown by then.
 */
#include "game/Modules/UI/Game/View/QelGameSuccessForm.h"

#include "engine/base/Format.h"
#include "engine/text/Text.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/UI/QelTextExpand.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/Common/View/QelCurrencyNode.h"
#include "game/Modules/UI/Common/View/QelRankScoreCell.h"
#include "game/Modules/UI/Game/Service/LevelEarnings.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Game/View/FlyingCoins.h"
#include "game/Modules/UI/Game/View/QelPiggyGBtnCell.h"
#include "game/Modules/UI/Game/View/WonPhotos.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"

using Engine::Text;
using Qel::QelUILocalization;
using Qel::UIUtils;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelGameSuccessForm> sRegistered("QelGameSuccessForm");

constexpr int ButtonTickets = 55, VideoTickets = 56; // rows of RankingExtraScoreInfo

int CommonInt(const char* key)
{
    return QelCommonService::Instance().GetIntCommonValue(key, 1);
}

}

void QelGameSuccessForm::OnInit(const Engine::Value& userData)
{
    ResultDialog::OnInit(userData);
    const std::string info = "Contain/InfoNode/";
    mText_Title = Child<QelUILocalization>(info + "Ribbon/Text");
    mTextExpand_Title = Child<Qel::QelTextExpand>(info + "Ribbon/Text");
    mPhotos = GetNode()->GetOrAdd<WonPhotos>();
    mCoins = GetNode()->GetOrAdd<FlyingCoins>();
    mConfetti = Child(info + "Confetti");
    mBtn_Ad = OnClick(info + "BtnAd", &QelGameSuccessForm::OnClick_Ad)->GetNode();
    mBtn_Main = OnClick(info + "BtnGroup/BtnMain", &QelGameSuccessForm::OnMainClick)->GetNode();
    mBtn_Continue = OnClick(info + "BtnGroup/BtnContinue", &QelGameSuccessForm::OnContinueClick)->GetNode();
    mBtn_Piggy = OnClick(info + "PiggyBtnCell", &QelGameSuccessForm::OnPiggyClick)->GetNode();
    mText_AdGold = Child<Text>(info + "BtnAd/Row/Text");
    mText_Continue = Child<QelUILocalization>(info + "BtnGroup/BtnContinue/Text");
    mRankScoreCell = Child<QelRankScoreCell>(info + "BtnAd/RankScoreCell");
    MainRankScoreCell = Child<QelRankScoreCell>(info + "BtnGroup/BtnMain/RankScoreCell");
    ContinueRankScoreCell = Child<QelRankScoreCell>(info + "BtnGroup/BtnContinue/RankScoreCell");
    mBtn_PiggyCell = Child<QelPiggyGBtnCell>(info + "PiggyBtnCell");
    mGoldImage = Child(info + "BaseGold/Image");
    mText_Gold = Child<Text>(info + "BaseGold/Text");
    mTF_VipSpine = Child(info + "BaseGold/mSpine");
    mOtherRewards = RewardRow(Child(info + "OtherRewards"));
    mCurrencyNode = Child<QelCurrencyNode>("CurrencyNode");
}

bool QelGameSuccessForm::IsDaily() const
{
    // Needs mGameSuccessData, which OnOpen sets before the first question is asked.
    return mGameSuccessData->LevelType == LevelType::DAILY_CHALLENGE;
}

// Runs at each opening, before ShowNext fills these fields again. ShowContinue(true) also gives
// the home button its small width back, in case the last opening had widened it.
void QelGameSuccessForm::Reset()
{
    continueType = ContinueType::None;
    isAd = false;
    mNextPhoto = nullptr;
    mBtn_Piggy->SetActive(true);
    ShowContinue(true);
}

void QelGameSuccessForm::OnOpen(const Engine::Value& userData)
{
    ResultDialog::OnOpen(userData);
    mCurrencyNode->SetTypeList({PropEnumType::Gold, PropEnumType::Power}, this);
    // A pointer handed over replaces the one held; the service's own data steps in while there is
    // none.
    if (auto* const* data = userData.Find<QelGameSuccessData*>())
        mGameSuccessData = *data;
    if (!mGameSuccessData)
        mGameSuccessData = &QelGameService::Instance().GameSuccessData;
    Reset();
    // Paired with OnRemoveNotification in OnClose.
    mBtn_PiggyCell->OnAddNotification();

    ShowGold();
    ShowTitle(false);
    // This is the scene for everything but a full win, where ShowNextAfterFullWin replaces it.
    // CheckAd below must therefore come after ShowNext, or it would ask about the wrong scene.
    mAdsID = CommonInt("GameFail_AD_Scene");
    mBtn_Ad->SetActive(!IsDaily());
    mPhotos->Show(*mGameSuccessData);
    ShowNext();
    UIUtils::SetGray(mBtn_Ad, !QelAdService::Instance().CheckAd(Qel::AdsType::AT_RewardVideo, mAdsID));
    ShowBadges();
}

void QelGameSuccessForm::OnClose(bool isShutdown, const Engine::Value& userData)
{
    mBtn_PiggyCell->OnRemoveNotification();
    mCoins->Clear();
    ResultDialog::OnClose(isShutdown, userData);
}

// --- What it shows

void QelGameSuccessForm::ShowGold()
{
    const QelGameSuccessData& won = *mGameSuccessData;
    mTF_VipSpine->SetActive(won.IsMember);
    mGoldImage->SetActive(!won.IsMember);
    mText_Gold->SetText(Engine::Format("x{0}", won.Gold));
    mOtherRewards.Show(won.OtherRewards, GetNode()->Name());
    // The button names the total, not the extra. With 20 gold and AdTimes 3 it reads x60, and the
    // video adds the missing 40.
    mText_AdGold->SetText(Engine::Format("x{0}", won.Gold * won.AdTimes));
    mCoins->HoldBack(won.Gold, won.GamePiggyGold);
}

void QelGameSuccessForm::ShowTitle(bool isFull)
{
    mConfetti->SetActive(isFull);
    mText_Title->SetKey(isFull ? "PopView.Victory.Title" : "PopView.Victory.Title2");
    if (isFull)
        mTextExpand_Title->SetGradient({1, 0.93333f, 0.93333f, 1}, {1, 0.604f, 0.8823f, 1});
    else
        mTextExpand_Title->SetGradient({1, 1, 1, 1}, {0.6705f, 0.6705f, 0.6705f, 1});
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
    // Type and caption change together, so that the button says what GoOn is going to do.
    continueType = type;
    mText_Continue->SetKey("PopView.Victory." + caption);
}

// Alone, the way home is the one thing to press.
void QelGameSuccessForm::ShowContinue(bool isShown)
{
    constexpr float Small = 176;
    mBtn_Continue->SetActive(isShown);
    // With the continue button hidden, the home button takes over its width; the height stays as
    // it is.
    mBtn_Main->SetSizeDelta({isShown ? Small : mBtn_Continue->Size().x, mBtn_Main->SizeDelta().y});
}

void QelGameSuccessForm::ShowNext()
{
    const bool isAfterLoss = mGameSuccessData->IsAfterLoss();
    // A daily challenge counts as won whatever its result. Elsewhere it takes a full result
    // without a loss before it, so a full one after a loss still calls PlayLost and offers a
    // restart.
    const bool isWon = IsDaily() || (mGameSuccessData->IsFull() && !isAfterLoss);
    if (isWon) {
        SoundExtension::PlaySound(SoundId::LevelWon);
        ShowTitle(true);
    } else {
        PlayLost();
    }
    // The daily challenge leaves here with mNextPhoto still null, as GoOn sends it back to its own
    // form instead of to another photograph.
    if (IsDaily())
        return SetNext(ContinueType::Continue, "Continue");

    if (isWon)
        return ShowNextAfterFullWin();
    if (isAfterLoss)
        return SetNext(ContinueType::Restart, "Restart");
    SetNext(ContinueType::Upgrade, "Upgrade");
    // Only the upgrade gets this far; the other outcomes have returned above.
    ShowGuideOrOffer(mBtn_Continue);
}

void QelGameSuccessForm::ShowNextAfterFullWin()
{
    SetNext(ContinueType::Continue, "Continue");
    mAdsID = CommonInt("GameWin_AD_Scene");
    const QelPhotoMainData* chapter = QelGameService::Instance().Chapter();
    // Both the chapter and its next photograph may be missing. Either way the continue button is
    // hidden, so that GoOn isn't reached with nothing to play.
    mNextPhoto = chapter ? chapter->GetNextData() : nullptr;
    ShowContinue(mNextPhoto != nullptr);
    if (mNextPhoto)
        chapter->PreLoadNextPhoto(-1);
}

void QelGameSuccessForm::GoOn(bool isOfferDue)
{
    QelGameService& game = QelGameService::Instance();
    // Continue has two meanings, told apart by IsDaily: back to the daily challenge's form, or on
    // to mNextPhoto. Upgrade and Restart are checked first and need neither.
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

// The form has to stay open while the coins are on their way, so the leave step waits for
// FlightTime instead of running at once.
void QelGameSuccessForm::LeaveWithCoins(QelRankScoreCell* badge, std::function<void()> leave)
{
    mCoins->Fly();
    badge->AddRewardEffect(UIFormId::GameSuccessForm);
    Delay(FlyingCoins::FlightTime, std::move(leave));
}

void QelGameSuccessForm::OnContinueClick()
{
    // The longer pause outlasts the flight by 0.1 seconds, so that no second press slips in before
    // the delayed step runs. After a video there is no flight left to wait for, and ClickPause
    // will do.
    if (mCoins->AreInTheAir() || !TakeClick(isAd ? ClickPause : FlyingCoins::FlightTime + 0.1f))
        return;
    if (isAd)
        return Leave([this] { GoOn(true); });
    isUpgrade = continueType == ContinueType::Upgrade;
    // isShowGoldForm is read when the inner step runs, not at the click, so a change during the
    // flight still counts. After a video GoOn gets true regardless.
    LeaveWithCoins(ContinueRankScoreCell, [this] { Leave([this] { GoOn(!isShowGoldForm); }); });
}

void QelGameSuccessForm::OnMainClick()
{
    if (mCoins->AreInTheAir() || !TakeClick(isAd ? ClickPause : FlyingCoins::FlightTime + 0.1f))
        return;
    if (isAd)
        return GoHome();
    // The same path as for continue, but with the home button's own badge and no regard to
    // continueType.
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
    // One video for each opening: isAd stays set until Reset.
    if (mCoins->AreInTheAir() || isAd || !TakeClick())
        return;
    const auto onReady = [this](bool isReady) { UIUtils::SetGray(mBtn_Ad, !isReady); };
    const Engine::Action onPaid{Opening(), [this] { OnVideoPaid(); }};
    // Gold and tickets are copied at the click, and the form isn't captured, so booking the
    // earnings doesn't touch its fields. Only the extra is booked, as the player has the base
    // amount already: 20 gold at AdTimes 3 gives 20 * (3 - 1) = 40. What changes the form goes
    // through onPaid and onReady, which are bound to Opening().
    const auto onVideo = [onPaid, gold = mGameSuccessData->Gold * (mGameSuccessData->AdTimes - 1),
                          tickets = QelRankingService::Instance().CheckActivityOpen(VideoTickets)] {
        LevelEarnings::OfVideo(gold, tickets);
        onPaid();
        return true;
    };
    Rewards::ForVideo(mAdsID, {&QelGameService::Instance(), onVideo}, {Opening(), onReady});
}

void QelGameSuccessForm::OnVideoPaid()
{
    if (isAd || mCoins->AreInTheAir())
        return; // he is leaving, or it was a second one, as the first didn't seem to count
    UIUtils::SetGray(mBtn_Ad, true);
    isAd = true;
    // Here the whole amount is given, not the extra: 20 gold at AdTimes 3 makes 60, the figure
    // ShowGold wrote on the button.
    mCoins->HoldBack(mGameSuccessData->Gold * mGameSuccessData->AdTimes, mGameSuccessData->GamePiggyGold);
    mCoins->Fly();
    mRankScoreCell->FlyAway();
    // Without a continue button home is the only way left, so the form goes there by itself when
    // the flight is over. Otherwise it waits for the player to choose.
    if (!mBtn_Continue->IsActive())
        Delay(FlyingCoins::FlightTime, &QelGameSuccessForm::GoHome);
}

}
