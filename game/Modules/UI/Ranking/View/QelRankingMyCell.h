/*
 * Declares the cell with the player's own rank, which has to be given its board and form through
 * InitData before it shows anything of him.
 */
#pragma once

#include "framework/UI/WithChildren.h"

namespace Engine {
class Image;
class Text;
}
namespace Qel {
class QelUGuiFormBase;
}

namespace Lumara {

class RankingBoard;

// The player's own place below a list of the ranking.
class QelRankingMyCell : public Qel::WithChildren<Engine::Component>
{
public:
    Engine::Delegate<void()> onButton;

    // The board is only read during the call; the form is kept, so it has to outlive the cell's
    // use of it.
    void InitData(const RankingBoard& board, const Qel::QelUGuiFormBase* form);
    Engine::Node* Button() const { return mButton_Gift; }

    void OnCreated() override;
    void OnEnabled() override { ShowUserInfo(); }

private:
    void ShowUserInfo();
    void OnClick_OpenUserHeadForm();

    Engine::Image* mImg_Head = nullptr;
    Engine::Text *mTxtName = nullptr, *mTxtScore = nullptr, *mTxt_MyRank = nullptr;
    Engine::Node* mButton_Gift = nullptr;
    // Null until InitData, and ShowUserInfo does nothing as long as it is.
    const Qel::QelUGuiFormBase* mUGuiFormBase = nullptr;
};

}
