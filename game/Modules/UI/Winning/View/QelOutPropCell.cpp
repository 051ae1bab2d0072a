/*
 * Draws one selectable prop while keeping no state of its own about it: the selected flag is held
 * by QelWinningService and the stock by QelPlayerService. Refresh reads both and shows one of the
 * four marks. SetIsSelected only writes the flag, so a caller has to follow it with Refresh to
 * make the change visible.
 */
#include "game/Modules/UI/Winning/View/QelOutPropCell.h"

#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelOutPropCell> sRegistered("QelOutPropCell");

void QelOutPropCell::OnCreated()
{
    mImg_Bg = GetNode()->Get<Engine::Image>();
    mCount = Child("Count");
    mSelected = Child("Selected");
    mFree = Child("Free");
    mBuy = Child("Buy");
    mTxt_Count = Child<Engine::Text>("Count/Txt_Num");
}

bool QelOutPropCell::IsSelected() const
{
    const QelWinningService& winning = QelWinningService::Instance();
    return prop == PropEnumType::RocketItem ? winning.GetWinningIsSelectedR() : winning.GetWinningIsSelectedC();
}

void QelOutPropCell::SetIsSelected(bool isSelected)
{
    QelWinningService& winning = QelWinningService::Instance();
    if (prop == PropEnumType::RocketItem)
        winning.SetWinningIsSelectedR(isSelected);
    else
        winning.SetWinningIsSelectedC(isSelected);
}

bool QelOutPropCell::HasProp() const
{
    const QelPlayerService& player = QelPlayerService::Instance();
    return player.GetPropFreeNum(prop) > 0 || player.GetProp(prop) > 0;
}

void QelOutPropCell::Refresh()
{
    const QelPlayerService& player = QelPlayerService::Instance();
    const bool isPaid = QelWinningService::Instance().GetIsVideoReward();
    // The flag is dropped before isTaken is worked out, so the drawing below already shows the
    // cell as not taken. With a video reward the flag is left alone, since the cell then counts as
    // taken whatever the stock is.
    if (IsSelected() && !isPaid && !HasProp())
        SetIsSelected(false);
    const bool isTaken = IsSelected() || isPaid;
    mImg_Bg->SetSpriteName(isTaken ? "Winning/ui_Winning_box_1_2" : "Winning/ui_Winning_box_1");
    mTxt_Count->SetText(std::to_string(player.GetProp(prop)));
    // The order decides. Unselected with 2 free and 3 owned shows mFree, with 0 and 3 mCount, with
    // 0 and 0 mBuy.
    if (isTaken)
        Show(mSelected);
    else if (player.GetPropFreeNum(prop) > 0)
        Show(mFree);
    else
        Show(HasProp() ? mCount : mBuy);
}

void QelOutPropCell::Show(const Engine::Node* mark)
{
    for (Engine::Node* node : {mCount, mSelected, mFree, mBuy})
        node->SetActive(node == mark);
}

}
