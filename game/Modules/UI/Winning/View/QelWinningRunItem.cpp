/*
 * Shows the win streak from QelWinningService or, while streaks aren't open yet, the level that
 * opens them. OnCreated finds the nodes and sets the unlock text once; RefreshView does the rest
 * and has to be called by the owner whenever the streak may have changed.
 */
#include "game/Modules/UI/Winning/View/QelWinningRunItem.h"

#include "engine/draw/Image.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelWinningRunItem> sRegistered("QelWinningRunItem");

void QelWinningRunItem::OnCreated()
{
    numImg = Child<Engine::Image>("Image");
    unlock_txt = Child<Qel::QelUILocalization>("unlock_Txt");
    unlock_txts = Child<Qel::QelUILocalization>("unlock_Txts");
    bili_txt = Child<Qel::QelUILocalization>("bili_txt");
    sliderImgs = Child("slider_Img")->Children();
    unlockimg = Child("unlock_Img");
    help_btn = OnClick("help_Btn", &QelWinningRunItem::OnHelpClick)->GetNode();
    unlock_txt->SetKey("OffGame_WinningLevel", QelWinningService::Instance().GetWinningUnlockLv());
}

void QelWinningRunItem::RefreshView()
{
    QelWinningService& winning = QelWinningService::Instance();
    const bool isOpen = winning.IsStartWinning();
    // The flag is cleared as soon as the hint is opened, or each refresh would open it again.
    // During the guide it stays set, so the hint waits for a later refresh.
    if (winning.IsShowWinningTip() && !winning.IsShowGuide()) {
        UIExtension::OpenUIForm(UIFormId::WinningOutHintForm);
        winning.SetIsShowWinningTip(false);
    }
    help_btn->SetActive(isOpen);
    unlock_txts->GetNode()->SetActive(isOpen);
    bili_txt->GetNode()->SetActive(isOpen);
    unlockimg->SetActive(!isOpen);
    unlock_txt->GetNode()->SetActive(!isOpen);
    ShowStreak(isOpen ? winning.GetWinningDataNum() : 0);
    // With a streak of 2 the marks with sibling index 0 and 1 are active and the others are not.
    // While streaks aren't open, all of them are active.
    for (Engine::Node* mark : sliderImgs)
        mark->SetActive(!isOpen || mark->SiblingIndex() < winning.GetWinningDataNum());
}

void QelWinningRunItem::ShowStreak(int streak)
{
    bili_txt->SetKey("OffGame_Winningbili", streak, QelWinningService::MaxWinningNum);
    // The list begins with a streak of 1, so a streak of 3 takes entry 2. Zero has no entry and
    // gets a sprite of its own. The streak must not exceed the length of the list.
    if (streak > 0)
        numImg->SetSpriteName(std::string("Common/") + QelWinningService::imgListByNum[std::size_t(streak - 1)]);
    else
        numImg->SetSpriteName("Winning/ui_Winning_shiyong_1");
}

void QelWinningRunItem::OnHelpClick()
{
    SoundExtension::PlayClick();
    UIExtension::OpenUIForm(UIFormId::WinningOutHintForm);
}

}
