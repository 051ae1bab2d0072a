/*
 * Asks the player of a lost level whether to go on for gold, for a video or for a free revive, or
 * to give up. The reason that OnOpen takes from userData decides the texts and the ad space, and
 * it is passed on with the answer. A yes ends in QelGameService::Revive, a no in
 * CheckGameFailStatus. Every answer sets mIsAnswered before the form closes or waits, so that
 * later taps and a late video find the question settled.
 */
#include "game/Modules/UI/Game/View/QelGameReviveForm.h"

#include "engine/base/Format.h"
#include "engine/text/Text.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/Control/QelImageList.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/SoundExtension.h"
#include "game/Model/DataTable/QelMapLevelInfo.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/Common/View/QelCurrencyNode.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"

using Engine::Text;
using Qel::QelImageList;
using Qel::QelUILocalization;
using Qel::UIUtils;

namespace Lumara {

static const Engine::RegisteredComponent<QelGameReviveForm> sRegistered("QelGameReviveForm");

void QelGameReviveForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mCurrencyNode = Child<QelCurrencyNode>("CurrencyNode");
    mTitleTF = Child<QelUILocalization>("CommonDialog/Ribbon/Text");
    mTextDesc = Child<QelUILocalization>("CommonDialog/Content/Txt_Tips");
    mTextTime = Child<Text>("CommonDialog/Content/Txt_Num");
    mTextGold = Child<Text>("CommonDialog/Content/BtnGold/Layout/mText_Price");
    mADButtonImage = Child<QelImageList>("CommonDialog/Content/BtnAd");
    mADIconImage = Child<QelImageList>("CommonDialog/Content/BtnAd/Layout/mImage_Icon");
    mIconImage = Child<QelImageList>("CommonDialog/Content/Image_Icon");
    OnClick("CommonDialog/mBtn_Close", &QelGameReviveForm::OnCloseClick);
    mBtnGold = OnClick("CommonDialog/Content/BtnGold", &QelGameReviveForm::OnGoldClick)->GetNode();
    mBtnAd = OnClick("CommonDialog/Content/BtnAd", &QelGameReviveForm::OnAdClick)->GetNode();
    Listen(PropChanged, [this] { CheckGoldButtonStatus(); }); // its purse leads to the shop

    const QelCommonService& common = QelCommonService::Instance();
    mReviveTime = common.GetIntCommonValue("Game_ReviveTime");
    mReviveGoldCost = common.GetIntCommonValue("Game_ReviveGold");
    mAdSpace = common.GetIntCommonValue("Restart_AddTime_SceneID", 1);
}

void QelGameReviveForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    // The same form can be opened again; with the last answer still set, none of its buttons would
    // respond.
    mIsAnswered = false;
    const auto* reason = userData.Find<GameRestartType>();
    // Without a reason in userData the loss counts as Rivive, which ShowReason words as running
    // out of time.
    mGameRestart = reason ? *reason : GameRestartType::Rivive;
    QelGameService::Instance().RestartType = mGameRestart;
    SoundExtension::PlaySound(SoundId::LevelLost);
    SendOpened();
    mCurrencyNode->SetTypeList({PropEnumType::Gold}, this);
    ShowReason();
    mTextGold->SetText(std::to_string(mReviveGoldCost));
    CheckGoldButtonStatus();
}

void QelGameReviveForm::SendOpened() const
{
    const QelGameService& game = QelGameService::Instance();
    // Only a level of a main photograph is reported by its id; the popup is reported in any case.
    if (game.mPhotoData && game.mPhotoData->IsMain() && game.mCurrentMapInfo)
        QelAnalyticsService::Instance().SendLevelRevive(std::to_string(game.mCurrentMapInfo->Id()));
    QelAnalyticsService::Instance().SendPopStageEvent("popup_revive_timesup");
}

void QelGameReviveForm::ShowReason()
{
    const bool isOutOfRoom = mGameRestart == GameRestartType::OutSpace;
    mTitleTF->SetKey(isOutOfRoom ? "GameReviveForm.OutSpace.Title" : "GameReviveForm.TimeOut.Title");
    if (!isOutOfRoom && mGameRestart != GameRestartType::Rivive)
        return;
    mTextDesc->SetKey(isOutOfRoom ? "GameReviveForm.OutSpace.Desc" : "GameReviveForm.TimeOut.Desc");
    // Running out of room wins no time, so the number stays empty. Otherwise a mReviveTime of 60
    // reads "+60s".
    mTextTime->SetText(isOutOfRoom ? "" : Engine::Format("+{0}s", mReviveTime));
    mIconImage->SetIndex(isOutOfRoom ? 0 : 1);
    CheckAdButtonStatus();
}

void QelGameReviveForm::CheckAdButtonStatus()
{
    const bool isFree = QelGameService::Instance().CurrentReviveCount() > 0;
    mADButtonImage->SetIndex(isFree ? 1 : 0);
    mADIconImage->SetIndex(isFree ? 1 : 0);
    // A free revive needs no video, so CheckAd counts only when none is left.
    UIUtils::SetGray(mBtnAd, !isFree && !QelAdService::Instance().CheckAd(Qel::AdsType::AT_RewardVideo, mAdSpace));
}

void QelGameReviveForm::CheckGoldButtonStatus()
{
    const float gold = QelPlayerService::Instance().GetPropByFloat(PropEnumType::Gold);
    UIUtils::SetGray(mBtnGold, gold < float(mReviveGoldCost));
}

// --- The answers

bool QelGameReviveForm::IsOpenQuestion() const
{
    // Both parts are needed. The level may have left GameLose while the form is still unanswered,
    // and it may still be in GameLose with an answer under way, as when a video's reward waits for
    // the shop.
    return !mIsAnswered && QelGameService::Instance().GameStatus() == GameEnumStatus::GameLose;
}

void QelGameReviveForm::AddTimeAndContinueGame()
{
    mIsAnswered = true;
    CloseWithClip();
    QelGameService::Instance().Revive(mGameRestart);
}

void QelGameReviveForm::OnCloseClick()
{
    if (mIsAnswered)
        return;
    SoundExtension::PlayClick();
    // Asked before mIsAnswered is set, because afterwards the answer would be false. The form
    // closes either way, but the level is given up only if it was still waiting.
    const bool isLost = IsOpenQuestion();
    mIsAnswered = true;
    CloseWithClip();
    if (isLost)
        QelGameService::Instance().CheckGameFailStatus(mGameRestart);
}

void QelGameReviveForm::OnGoldClick()
{
    if (!IsOpenQuestion())
        return;
    SoundExtension::PlayClick();
    const auto onMoreGold = [this](bool) { CheckGoldButtonStatus(); };
    // A refusal leaves the question open, so the player can tap again. Gold gained meanwhile only
    // refreshes the button and does not answer for the player.
    if (!QelShopService::Instance().CheckCost(mReviveGoldCost, PropEnumType::Gold, {Opening(), onMoreGold}))
        return;
    // Payment and answer follow each other without a wait, so a second tap cannot pay again.
    QelPlayerService::Instance().AddProp(PropEnumType::Gold, -mReviveGoldCost);
    AddTimeAndContinueGame();
}

// A main photograph gives 10 when room ran out and 11 otherwise; any other gives 12 and 13.
// Without a photograph it is 1, which is also the member's initial value.
int QelGameReviveForm::AdOfLevel() const
{
    const QelPhotoData* photo = QelGameService::Instance().mPhotoData;
    if (!photo)
        return 1;
    if (mGameRestart == GameRestartType::OutSpace)
        return photo->IsMain() ? 10 : 12;
    return photo->IsMain() ? 11 : 13;
}

void QelGameReviveForm::OnAdClick()
{
    if (!IsOpenQuestion() || !TakeClick()) // a second video would be shown over the level
        return;
    QelGameService& game = QelGameService::Instance();
    // Free revives are used up before a video is offered: with 2 left, a tap leaves 1 and the
    // level goes on at once.
    if (game.CurrentReviveCount() > 0) {
        game.SetCurrentReviveCount(game.CurrentReviveCount() - 1);
        AddTimeAndContinueGame();
        return;
    }
    mAdSpace = AdOfLevel();
    const auto onReady = [this](bool isReady) { UIUtils::SetGray(mBtnAd, !isReady); };
    Rewards::ForVideo(mAdSpace, {Opening(), [this] { return OnVideo(); }}, {Opening(), onReady});
}

// False tells the caller that the video found no open question and did not revive the level.
bool QelGameReviveForm::OnVideo()
{
    if (!IsOpenQuestion())
        return false;
    // Set before the wait and not after it: the routine may last many frames, and a tap on gold or
    // on close must not count as a second answer meanwhile.
    mIsAnswered = true;
    StartRoutine(ContinueAfterShop());
    return true;
}

// A video may be so late that the player has gone there meanwhile.
Engine::Task<> QelGameReviveForm::ContinueAfterShop()
{
    co_await ShopIsOver();
    AddTimeAndContinueGame();
}

}
