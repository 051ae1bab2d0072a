#pragma once

#include "framework/UI/WithChildren.h"

#include <vector>

namespace Engine {
class Text;
}
namespace Qel {
class QelScrollList;
class QelUILocalization;
}

namespace Lumara {

class QelGiftBuyCell;
class QelRankingGiftInfo;

// The tickets that the player has, and those that are for sale. It may say how many are missing for a gift.
class TicketPanel : public Qel::WithChildren<Engine::Component>
{
public:
    void ShowView(const QelRankingGiftInfo* wanted = nullptr);

    void OnCreated() override;

private:
    void ShowCount();
    void ShowCell(int index, QelGiftBuyCell& cell);

    Engine::Text* mTxt_Score = nullptr;
    Qel::QelUILocalization* mDescTF = nullptr;
    Qel::QelScrollList* mList = nullptr;
    std::vector<int> mBuyIds;
    const QelRankingGiftInfo* GiftInfo = nullptr;
};

}
