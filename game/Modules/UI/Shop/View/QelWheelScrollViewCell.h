#pragma once

#include "game/Modules/UI/Shop/View/ShopTab.h"

namespace Engine {
class CanvasGroup;
}
namespace Qel {
class QelScrollList;
}

namespace Lumara {

class QelWheelCell;
class QelWheelTurnInfo;

// The lucky wheels of the shop, one below the other. A word appears for a while when the next turns surely win a
// family.
class QelWheelScrollViewCell : public ShopTab
{
public:
    void RefreshScrollData(UGuiForm* form) override;

    void OnCreated() override;

private:
    void ShowWheel(int index, QelWheelCell& cell);
    void ShowPromise(const QelWheelTurnInfo& wheel);
    void HidePromise();

    Qel::QelScrollList* mScrollList = nullptr;
    Engine::CanvasGroup* mWheelBox = nullptr;
    UGuiForm* mForm = nullptr;
};

}
