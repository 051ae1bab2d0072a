/*
 * Tells a player who lacks a prop how much is missing and offers shop items that help. OnOpen
 * copies the request, looks up the table rows for the prop and fills the view; from then on the
 * form waits for clicks and events. A sale, or the shop closing with nothing missing any more,
 * answers the asker with true, and the close button answers with false. These ways out share
 * Leave, which closes the form and uses up the callback.
 */
#include "game/Modules/UI/Shop/View/QelShopInsufficientPropForm.h"

#include "engine/draw/Image.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelInsufficientPropInfo.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Data/ShopCellType.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Shop/View/QelShopBaseCell.h"

#include <algorithm>

using Qel::QelDebug;

namespace Lumara {

static const Engine::RegisteredComponent<QelShopInsufficientPropForm> sRegistered("QelShopInsufficientPropForm");

void QelShopInsufficientPropForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mBottom = Child("CommonDialog/Content/Bottom");
    mCoinCell = Child<QelShopBaseCell>("CommonDialog/Content/Bottom/CoinCell");
    mGiftCell = Child<QelShopBaseCell>("CommonDialog/Content/Bottom/GiftCell");
    OnClick("CommonDialog/Content/Top/mBtn_GoTo", &QelShopInsufficientPropForm::OnClick_GoTo);
    OnClick("CommonDialog/mBtn_Close", [this] {
        if (TakeClick())
            Leave(false);
    });
    Listen(ItemSold, [this] { Leave(true); });
    Listen(FormClosed, &QelShopInsufficientPropForm::OnFormClosed);
}

void QelShopInsufficientPropForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    // The value holds a pointer to the request. Its content is copied, so later steps read
    // mRequest and not the asker's object; without a request a default one replaces what an
    // earlier opening left behind.
    ShopInsufficientPropData* const* request = userData.Find<ShopInsufficientPropData*>();
    mRequest = request ? **request : ShopInsufficientPropData();
    const QelPropInfo* prop = QelCommonService::Instance().GetPropInfoByType(mRequest.PropEnumType);
    const QelInsufficientPropInfo* info =
        prop ? QelCommonService::Instance().GetInsufficientPropInfoByPropInfoId(prop->Id()) : nullptr;
    // Without a table row there is nothing to offer: the bottom is hidden, the reason is logged,
    // and the close button still works.
    mBottom->SetActive(info != nullptr);
    if (info)
        ShowView(*info);
    else if (prop)
        QelDebug::Error(Engine::Format("Errer :: QelInsufficientPropInfo No PropInfoId::{0}", prop->Id()));
    else
        QelDebug::Error(Engine::Format("Errer :: mPropInfo No PropEnumType::{0}", int(mRequest.PropEnumType)));
}

int QelShopInsufficientPropForm::Missing() const
{
    const QelPlayerService& player = QelPlayerService::Instance();
    const bool isGold = mRequest.PropEnumType == PropEnumType::Gold;
    const int owned = isGold ? int(player.GetGold()) : player.GetProp(mRequest.PropEnumType);
    // A demand of 300 with 120 owned gives 180; with 500 owned it gives 0 and not -200, so
    // OnFormClosed can compare with 0.
    return std::max(mRequest.DemandCount - owned, 0);
}

// --- What is offered

void QelShopInsufficientPropForm::ShowView(const QelInsufficientPropInfo& info)
{
    // This lookup repeats the one in OnOpen, which comes here only after finding the row, so prop
    // is used without a check.
    const QelPropInfo* prop = QelCommonService::Instance().GetPropInfoByType(mRequest.PropEnumType);
    const std::string pile = QelCommonService::GetCurrencyIcon(mRequest.PropEnumType, 1);
    Qel::UIUtils::ReplaceImageSpriteAsset(GetNode()->Name(), Child<Engine::Image>("CommonDialog/Content/Top/mIcon"),
                                          prop->Module, pile.empty() ? prop->Icon : pile, false);
    Child<Qel::QelUILocalization>("CommonDialog/Ribbon/Text")->SetKey(info.TitleLanguage);
    Child<Qel::QelUILocalization>("CommonDialog/Content/Top/Text_Disc")->SetKey(info.Language, Missing());
    Offer(OffersOf(info));
}

// The first choice, as long as all of it can still be bought today.
std::vector<QelShopData*> QelShopInsufficientPropForm::OffersOf(const QelInsufficientPropInfo& info)
{
    const auto itemsOf = [](const std::vector<int>& ids) {
        std::vector<QelShopData*> items;
        for (const int id : ids) {
            if (QelShopData* item = QelShopService::Instance().GetShopData(id))
                items.push_back(item);
        }
        return items;
    };
    const std::vector<QelShopData*> first = itemsOf(info.ShopId);
    // The lists are never mixed: one first choice that can't be bought today brings in the whole
    // spare list. An empty first list passes the test and is returned as it is.
    return std::ranges::all_of(first, &QelShopData::TodayIsBuy) ? first : itemsOf(info.SpareShopId);
}

void QelShopInsufficientPropForm::Offer(const std::vector<QelShopData*>& items)
{
    QelShopData *heap = nullptr, *pack = nullptr;
    for (QelShopData* item : items) {
        // The brackets choose which of the two pointers is set. With two items of the same kind
        // the later one wins, and a kind that is absent stays null.
        const auto type = ShopCellType(item->Info().CellType);
        (type == ShopCellType::Gift || type == ShopCellType::Beginner ? pack : heap) = item;
    }
    mCoinCell->InitData(heap, this);
    mGiftCell->InitData(pack, this);
}

// --- How it ends

void QelShopInsufficientPropForm::OnFormClosed(UGuiForm* form)
{
    // Coming back from the shop with too little leaves this form open, so the offers can still be
    // taken.
    if (form && form->IsForm(UIFormId::ShopDialogForm) && Missing() == 0)
        Leave(true);
}

void QelShopInsufficientPropForm::OnClick_GoTo()
{
    if (TakeClick())
        UIExtension::OpenUIForm(UIFormId::ShopDialogForm);
}

void QelShopInsufficientPropForm::Leave(bool mayGoOn)
{
    CloseWithClip();
    // The callback is taken out of mRequest before it runs, so a new request that it sets off
    // isn't overwritten afterwards.
    std::exchange(mRequest.CallBack, {})(mayGoOn);
}

}
