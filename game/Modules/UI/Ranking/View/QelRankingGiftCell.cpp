/*
 * Shows one gift with its picture, name, score and price, and passes taps on through onSelect and
 * onSend. InitData has to run before a tap, since both handlers dereference the info it stores.
 * That info is kept by pointer, so it must outlive its use here. Whether the gift is chosen or
 * free is the caller's decision, made anew with each InitData.
 */
#include "game/Modules/UI/Ranking/View/QelRankingGiftCell.h"

#include "engine/base/Format.h"
#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Model/DataTable/QelRankingGiftInfo.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"

using Qel::UIUtils;

namespace Lumara {

static const Engine::RegisteredComponent<QelRankingGiftCell> sRegistered("QelRankingGiftCell");

void QelRankingGiftCell::OnCreated()
{
    mImg_Icon = Child<Engine::Image>("mImg_Icon");
    mImg_Select = Child("mImg_Select");
    mImg_Send = OnClick("mImg_Send", [this] { onSend(*mInfo, *this); })->GetNode();
    Layou = Child("Layou");
    mImg_CashIcon = Child<Engine::Image>("Layou/mImg_CashIcon");
    mTxtCashCount = Child<Qel::QelUILocalization>("Layou/mTxtCashCount");
    mTxtName = Child<Qel::QelUILocalization>("mTxtName");
    mTxtAddScore = Child<Engine::Text>("mTxtAddScore");
    OnClick("", [this] { onSelect(*mInfo, *this); });
}

void QelRankingGiftCell::InitData(const QelRankingGiftInfo& info, bool isSelected, bool isFree,
                                  const Qel::QelUGuiFormBase* form)
{
    mInfo = &info;
    mImg_Select->SetActive(isSelected);
    mTxtName->SetKey(info.GiftName);
    mTxtAddScore->SetText(Engine::Format("+{0}", info.GiftValue));
    ShowButton(isSelected);
    UIUtils::ReplaceImageSpriteAsset(form, mImg_Icon, "Ranking", info.BigUrl);

    const QelRewardData price = QelRankingService::Instance().PriceOf(info);
    const QelPropInfo* prop = price.PropInfo();
    mImg_CashIcon->GetNode()->SetActive(prop && !isFree);
    // A free gift ends here, so the number of its price never replaces the word for free.
    if (isFree)
        return mTxtCashCount->SetKey("Common_Free");
    // A price of 30 reads as 30; without a prop there is neither number nor currency picture.
    mTxtCashCount->SetKey("", prop ? std::to_string(price.count) : "");
    if (prop)
        UIUtils::ReplaceImageSpriteAsset(form, mImg_CashIcon, prop->Module, prop->Icon);
}

// The price lies on it, and the name makes room.
void QelRankingGiftCell::ShowButton(bool isShown)
{
    // Each value is set for both states, so a cell that is no longer chosen goes back to its plain
    // layout. Chosen, the name goes from 76 to 128 and the picture from 46 to 68, shrunk to 0.76.
    mImg_Send->SetActive(isShown);
    Layou->SetAnchoredPosition({0, isShown ? 20.0f : 22.0f});
    mTxtName->GetNode()->SetAnchoredPosition({0, isShown ? 128.0f : 76.0f});
    mImg_Icon->GetNode()->SetAnchoredPosition({0, isShown ? 68.0f : 46.0f});
    mImg_Icon->GetNode()->SetScale(isShown ? 0.76f : 1);
}

Engine::Vec2 QelRankingGiftCell::Place() const
{
    return mImg_Icon->GetNode()->Position();
}

}
