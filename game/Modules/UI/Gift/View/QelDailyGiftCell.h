#pragma once

#include "framework/UI/WithChildren.h"
#include "game/Modules/UI/Common/View/RewardRow.h"

namespace Engine {
class ClipPlayer;
}

namespace Lumara {

class QelDailyGiftData;
class QelShopBtn;

// One of the day's gifts in its hour. Once it is bought it flies away.
class QelDailyGiftCell : public Qel::WithChildren<Engine::Component>
{
public:
    void SetData(QelDailyGiftData* data);

    void OnCreated() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Method("Leave", &QelDailyGiftCell::Leave);
    }

private:
    void OnChanged();
    void Leave() { GetNode()->SetActive(false); }

    QelDailyGiftData* mQelDailyGiftData = nullptr;
    RewardRow mRewards;
    QelShopBtn* mQelShopBtn = nullptr;
    Engine::ClipPlayer* mAnimation = nullptr;
};

}
