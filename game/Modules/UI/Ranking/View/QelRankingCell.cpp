/*
 * Fills one row of a ranking list: background and medal by place, then name, score, head, level
 * and the reward for that place. OnCreated finds the children, so it has to run before ShowView,
 * which stores the type and index and hands the rest to three helpers. A click on the reward looks
 * it up again by that stored type and index, so a row that is filled anew answers for its latest
 * place.
 */
#include "game/Modules/UI/Ranking/View/QelRankingCell.h"

#include "engine/base/Format.h"
#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "framework/UI/QelUGuiFormBase.h"
#include "framework/Util/Control/QelImageList.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Extension/SoundExtension.h"
#include "game/Model/DataTable/QelRankingGiftInfo.h"
#include "game/Model/DataTable/QelRankingLevelInfo.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/Common/View/QelCommonPropAndAmount.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"

using Qel::UIUtils;

namespace Lumara {

static const Engine::RegisteredComponent<QelRankingCell> sRegistered("QelRankingCell");

static constexpr int Medals = 3;

void QelRankingCell::OnCreated()
{
    mImgBg = Child<Qel::QelImageList>("mImgBg");
    mImg_OtherRank = Child<Engine::Image>("mImg_OtherRank")->GetNode();
    mImg_ChartRank = Child<Qel::QelImageList>("mImg_ChartRank");
    mTxt_MyRank = Child<Engine::Text>("mTxt_MyRank");
    mImg_Head = Child<Engine::Image>("mImg_Head");
    mTxtName = Child<Engine::Text>("mTxtName");
    mTxtScore = Child<Engine::Text>("mTxtScore");
    mImg_LV = Child<Engine::Image>("mImg_LV");
    mTxtLv = Child<Engine::Text>("mTxtLv");
    mBtn_Reward = OnClick("mBtn_Reward", &QelRankingCell::OnClick_ShowGift)->GetNode();
    mImg_Icon = Child<Engine::Image>("mBtn_Reward/mImg_Icon");
    mPropAndAmount = Child<QelCommonPropAndAmount>("mBtn_Reward/PropAndAmount");
}

void QelRankingCell::ShowView(const RankingBoard::Row& user, RankingTypeE type, int index,
                              const Qel::QelUGuiFormBase* form, QelRankingBubble::Show showBubble)
{
    // Stored before the helpers run, because ShowPlace and ShowReward read the place from these
    // fields and not from parameters.
    RankingType = type;
    RankIndex = index;
    mShowBubbleAc = std::move(showBubble);
    mTxtName->SetText(user.name);
    mTxtScore->SetText(std::to_string(user.score));
    UIUtils::ReplaceImageSpriteAsset(form, mImg_Head, "Common_Head", std::to_string(user.head));
    ShowPlace(user.isMe);
    ShowLevel(user, form);
    ShowReward(form);
}

// The first three have a medal each, the others a number. What makes a row somebody else's lies over its background.
void QelRankingCell::ShowPlace(bool isMe)
{
    // RankIndex counts from 0. Index 0 gives background 1, medal 0 and no number; index 3 gives
    // background 4 (0 for the player's own row), medal image 3 and the number 4.
    const bool hasMedal = RankIndex < Medals;
    mImgBg->SetIndex(hasMedal ? RankIndex + 1 : isMe ? 0 : Medals + 1);
    mImg_OtherRank->SetActive(!isMe);
    mImg_ChartRank->SetIndex(hasMedal ? RankIndex : Medals);
    mTxt_MyRank->SetText(hasMedal ? "" : std::to_string(RankIndex + 1));
}

void QelRankingCell::ShowLevel(const RankingBoard::Row& user, const Qel::QelUGuiFormBase* form)
{
    const QelRankingService& ranking = QelRankingService::Instance();
    const QelRankingLevelInfo* level = user.isMe ? ranking.GetUserRankLv() : ranking.Rules().GetRankLv(user.level);
    // With no level found, the cell keeps the level text and picture it had before.
    if (!level)
        return;
    mTxtLv->SetText(Engine::Format("LV.{0}", level->Id()));
    UIUtils::ReplaceImageSpriteAsset(form, mImg_LV, "Common_RankLv", level->Icon);
}

void QelRankingCell::ShowReward(const Qel::QelUGuiFormBase* form)
{
    const QelRankingGiftInfo* reward = QelRankingService::Instance().Rules().PlaceReward(RankingType, RankIndex);
    mBtn_Reward->SetActive(reward != nullptr);
    if (!reward)
        return;
    // The picture and the prop with its amount exclude each other, and both are set here so that a
    // refilled row drops what it showed last.
    const bool hasPicture = !reward->BigUrl.empty();
    mImg_Icon->GetNode()->SetActive(hasPicture);
    mPropAndAmount->GetNode()->SetActive(!hasPicture);
    if (hasPicture)
        return UIUtils::ReplaceImageSpriteAsset(form, mImg_Icon, "Ranking", reward->BigUrl);
    const QelRewardDataList& items = Rewards::Of(reward->Reward);
    // The first item alone is shown. An empty list has no front element to point at, so null is
    // passed instead.
    mPropAndAmount->SetRewardObj(items.empty() ? nullptr : &items.front(), form->GetNode()->Name());
}

void QelRankingCell::OnClick_ShowGift()
{
    SoundExtension::PlayClick();
    if (const QelRankingGiftInfo* reward = QelRankingService::Instance().Rules().PlaceReward(RankingType, RankIndex))
        mShowBubbleAc(*reward, mBtn_Reward);
}

}
