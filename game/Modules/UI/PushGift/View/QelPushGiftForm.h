#pragma once

#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/PushGift/Data/QelPushGiftDataItem.h"

namespace Qel {
class QelScrollList;
}

namespace Lumara {

class QelPushGiftCell;

// The offers that were sent to this player: one alone, or a list with the newest on top.
class QelPushGiftForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;
    void OnClose(bool isShutdown, const Engine::Value& userData) override;

private:
    void ShowView(); // leaves when nothing is left
    void ShowOffer(int index, QelPushGiftCell& cell);

    Qel::QelScrollList* mScrollView = nullptr;
    QelPushGiftCell* mPushGiftCell = nullptr;
    std::vector<QelPushGiftDataItem> mDataLists;
};

}
