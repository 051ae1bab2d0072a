/*
 * Shows the pass as a scrolling list of levels under a head for each track. OnInit wires the list,
 * the close button and the purchase news; OnOpen then sets the number of levels, jumps to the
 * player's place and draws the heads. A purchase redraws the heads only, so the list stays where
 * the player left it.
 */
#include "game/Modules/UI/Permit/View/QelPermitForm.h"

#include "framework/UI/QelScrollList.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Common/View/QelCommonTopCurrency.h"
#include "game/Modules/UI/Permit/Service/QelPermitService.h"
#include "game/Modules/UI/Permit/View/QelPermitCell.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/View/QelShopBtn.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<QelPermitForm> sRegistered("QelPermitForm");

void QelPermitForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    Child<QelCommonTopCurrency>("Content/CommonTopCurrency")
        ->SetTypeList({PropEnumType::Gold, PropEnumType::Diamond}, this);
    mScrollListView = Child<Qel::QelScrollList>("Content/ScrollView");
    mScrollListView->FillWith(this, &QelPermitForm::ShowLevel);
    // The jump is made both from here and from OnOpen, so it has to bear being repeated.
    mScrollListView->onInitQelScrollList = {this, &QelPermitForm::GoToPlayer};
    ClosesWith("Content/TopContent/mBtn_Close");
    Listen(PermitBought, &QelPermitForm::ShowTracks);
}

void QelPermitForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    mScrollListView->SetChildCount(int(QelPermitService::Instance().Levels().size()));
    GoToPlayer();
    ShowTracks();
}

void QelPermitForm::GoToPlayer()
{
    constexpr int Behind = 2; // that he has reached, above the next one
    // A next index of 7 puts 5 on top; 1 would give -1 and is raised to 0, as is the -1 that
    // stands for no levels.
    mScrollListView->JumpToViewItem(std::max(QelPermitService::Instance().NextLevelIndex() - Behind, 0));
}

void QelPermitForm::ShowLevel(int index, QelPermitCell& cell)
{
    cell.SetData(index);
}

// --- The tracks

void QelPermitForm::ShowTracks()
{
    // The enum's names are part of the node paths, as in Content/TopContent/Heads/Ultra/, so
    // renaming a track means renaming its node.
    for (const Engine::EnumName& track : Engine::NamesOf<PermitType>())
        ShowTrack(PermitType(track.number), "Content/TopContent/Heads/" + std::string(track.name) + "/");
}

void QelPermitForm::ShowTrack(PermitType track, const std::string& head)
{
    const QelPermitService& pass = QelPermitService::Instance();
    QelShopData* item = pass.ShopData(track);
    // A track that is neither owned nor linked to a shop item shows no button and no FreeText
    // either.
    const bool isForSale = item && pass.IsHavePermit(track);
    Child(head + "ShopBuyBtn")->SetActive(isForSale);
    Child(head + "DiscBg")->SetActive(isForSale);
    Child(head + "FreeText")->SetActive(pass.Owns(track));
    // Beyond this point item is known not to be null, which the discount text needs.
    if (!isForSale)
        return;
    Child<QelShopBtn>(head + "ShopBuyBtn")->SetShopData(item, UIFormId::PermitForm, ButtonType::ButtonType_Normal);
    Child<Qel::QelUILocalization>(head + "DiscBg/Text")->SetKey("Common_More", item->Info().Discount);
}

}
