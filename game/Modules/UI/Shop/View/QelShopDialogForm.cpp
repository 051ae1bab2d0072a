/*
 * Shows the shop's shelves in a dialog. OnInit binds the currencies, the list and the close
 * button, while OnOpen fills the list anew at each opening, so it shows what is on offer at that
 * moment.
 */
#include "game/Modules/UI/Shop/View/QelShopDialogForm.h"

#include "game/Modules/UI/Common/View/QelCommonTopCurrency.h"
#include "game/Modules/UI/Shop/View/QelShopScrollViewCell.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelShopDialogForm> sRegistered("QelShopDialogForm");

void QelShopDialogForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    Child<QelCommonTopCurrency>("CommonTopCurrency")->SetTypeList({PropEnumType::Gold, PropEnumType::Diamond}, this);
    mShopScrollView = Child<QelShopScrollViewCell>("CommonDialog/Content/ScrollView");
    ClosesWith("CommonDialog/mBtn_Close");
}

void QelShopDialogForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    mShopScrollView->RefreshScrollData(this);
}

}
