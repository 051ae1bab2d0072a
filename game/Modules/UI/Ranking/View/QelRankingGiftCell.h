/*
 * Declares a cell for one gift, which InitData fills and which hands a tap to its delegates
 * together with the gift and itself.
 */
#pragma once

#include "framework/UI/UICell.h"

namespace Engine {
class Image;
class Text;
}
namespace Qel {
class QelUGuiFormBase;
class QelUILocalization;
}

namespace Lumara {

class QelRankingGiftInfo;

// A gift and its price. The first tap chooses it, then a button sends it.
class QelRankingGiftCell : public Qel::UICell
{
public:
    using OnGift = Engine::Delegate<void(const QelRankingGiftInfo&, QelRankingGiftCell&)>;

    // The flags are taken as they are now; when the choice or the price changes, the cell has to
    // be filled again.
    void InitData(const QelRankingGiftInfo& info, bool isSelected, bool isFree, const Qel::QelUGuiFormBase* form);

    // Compares addresses, not contents, so it needs the very object given to InitData.
    bool Shows(const QelRankingGiftInfo& info) const { return mInfo == &info; }

    OnGift onSelect, onSend;
    Engine::Node* Send() const { return mImg_Send; }
    Engine::Vec2 Place() const; // of its picture

    void OnCreated() override;

private:
    void ShowButton(bool isShown);

    Engine::Image *mImg_Icon = nullptr, *mImg_CashIcon = nullptr;
    Engine::Node *Layou = nullptr, *mImg_Select = nullptr, *mImg_Send = nullptr;
    Qel::QelUILocalization *mTxtName = nullptr, *mTxtCashCount = nullptr;
    Engine::Text* mTxtAddScore = nullptr;
    // Not owned, and null until the first InitData.
    const QelRankingGiftInfo* mInfo = nullptr;
};

}
