/*
 * Shows that a level was lost and offers two ways on, home or the button below. The level type
 * taken on opening decides the rest. A daily challenge has its own texts, skips the guide and
 * leads back to its own form; other levels may point to another open place, and their button leads
 * to Upgrade. Both buttons hand their next step to Leave instead of taking it themselves.
 */
#include "game/Modules/UI/Game/View/QelGameFailForm.h"

#include "framework/UI/QelUILocalization.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

#include <algorithm>

using Qel::QelUILocalization;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelGameFailForm> sRegistered("QelGameFailForm");

// Besides the one that was just played. New stars bring gold, also where the board isn't easier.
bool IsAnotherPlaceOpen()
{
    const QelPhotoMainData* played = QelGameService::Instance().Chapter();
    return std::ranges::any_of(QelPhotoService::Instance().AllChapters(), [played](const auto& place) {
        // The chapter just played is left out by address; another counts if it is open and still
        // has something to collect.
        return place.get() != played && place->IsOpen() && !place->IsAllCollect();
    });
}

}

void QelGameFailForm::OnInit(const Engine::Value& userData)
{
    ResultDialog::OnInit(userData);
    mTextTitle = Child<QelUILocalization>("CommonDialog/Ribbon/Text");
    mTextDesc = Child<QelUILocalization>("CommonDialog/Content/Txt_Tips");
    mOtherPlace = Child("CommonDialog/Content/OtherPlace");
    mTextContinue = Child<QelUILocalization>("CommonDialog/Content/BtnUpgrade/Text");
    OnClick("CommonDialog/Content/BtnHome", &QelGameFailForm::OnHomeClick);
    mBtnContinue = OnClick("CommonDialog/Content/BtnUpgrade", &QelGameFailForm::OnContinueClick)->GetNode();
}

void QelGameFailForm::OnOpen(const Engine::Value& userData)
{
    ResultDialog::OnOpen(userData);
    PlayLost();
    if (const auto* type = userData.Find<LevelType>()) {
        // Has to be set before ShowTexts, which reads it, as do the choice below and the button
        // later. Opened without a type, the form keeps its last one, NORMAL at first.
        mlevelType = *type;
        ShowTexts();
    }
    if (mlevelType == LevelType::DAILY_CHALLENGE)
        ShowOffer(); // the guide would send the player to his goods, and the button doesn't
    else
        ShowGuideOrOffer(mBtnContinue);
}

void QelGameFailForm::ShowTexts()
{
    const bool isDaily = mlevelType == LevelType::DAILY_CHALLENGE;
    mTextTitle->SetKey(isDaily ? "PopView.Fail.Title2" : "PopView.Fail.Title");
    mTextDesc->SetKey(isDaily ? "PopView.Fail.Description2" : "PopView.Fail.Description");
    // In a daily challenge the button says continue, because it leads to the daily form and not to
    // an upgrade.
    mTextContinue->SetKey(isDaily ? "PopView.Victory.Continue" : "PopView.Fail.Upgrade");
    // The hint at another place never shows in a daily challenge, even if one is open.
    mOtherPlace->SetActive(!isDaily && IsAnotherPlaceOpen());
}

void QelGameFailForm::OnHomeClick()
{
    Leave([] { QelGameService::Instance().CloseGameForm(UIFormId::HomeForm); });
}

void QelGameFailForm::OnContinueClick()
{
    Leave([this] {
        // Asked when the step runs and not when the form opens, so Upgrade gets the guide's state
        // as it is then.
        isShowGuide = QelNewGuideService::Instance().GetIsShowGameFailGuided();
        if (mlevelType == LevelType::DAILY_CHALLENGE)
            QelGameService::Instance().CloseGameForm(UIFormId::DailyDareForm);
        else
            Upgrade(!isShowGoldForm, isShowGuide);
    });
}

}
