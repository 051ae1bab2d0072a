/*
 * Spreads a list of currencies over three cells, and passes on what concerns one currency to the
 * cells that show it. Cells beyond the list are hidden, and types beyond the third are ignored.
 */
#include "game/Modules/UI/Common/View/QelCurrencyNode.h"

#include "game/Modules/UI/Common/View/QelCurrencyCell.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelCurrencyNode> sRegistered("QelCurrencyNode");

void QelCurrencyNode::OnCreated()
{
    for (std::size_t i = 0; i < mQelCurrencyCell.size(); ++i)
        mQelCurrencyCell[i] = Child<QelCurrencyCell>("Layout/CurrencyCell" + std::to_string(i));
}

void QelCurrencyNode::SetTypeList(std::span<const PropEnumType> types, Qel::QelUGuiFormBase* form)
{
    for (std::size_t i = 0; i < mQelCurrencyCell.size(); ++i) {
        if (i < types.size())
            mQelCurrencyCell[i]->SetCommonCurrencyType(types[i], form);
        else
            mQelCurrencyCell[i]->GetNode()->SetActive(false);
    }
}

void QelCurrencyNode::HoldBack(PropEnumType type, int amount)
{
    for (QelCurrencyCell* cell : mQelCurrencyCell) {
        if (cell->Shows(type))
            cell->HoldBack(amount);
    }
}

float QelCurrencyNode::Collect(PropEnumType type, Engine::Vec2 from)
{
    for (QelCurrencyCell* cell : mQelCurrencyCell) {
        // A hidden cell keeps its last type and would still match, so it must be visible too. The
        // first match ends the search, or two cells of one type would both start a flight.
        if (cell->Shows(type) && cell->GetNode()->IsActiveInTree())
            return cell->Collect(from);
    }
    return 0;
}

}
