#pragma once

#include "engine/base/Geometry.h"
#include "framework/UI/WithChildren.h"

#include <functional>

namespace Lumara {

class QelCurrencyNode;
class QelPiggyGBtnCell;

// The gold that a level has brought, on its way to the purse and to the piggy bank. The player has it by then, but both
// show what there was until it lands.
class FlyingCoins : public Qel::WithChildren<Engine::Component>
{
public:
    static constexpr float FlightTime = 1.5f; // until the last one has landed

    void HoldBack(int gold, int piggyGold);
    void Fly();
    bool AreInTheAir() const { return mAreInTheAir; }
    void Clear(); // whatever flies

    void OnCreated() override;

private:
    void FlyOne(Engine::Node* pattern, Engine::Node* target, float delay, std::function<void()> onLanded);
    void OnGoldArrived(bool isLast);
    void OnPiggyArrived(bool isLast);

    QelCurrencyNode* mPurse = nullptr;
    QelPiggyGBtnCell* mPiggy = nullptr;
    Engine::Node *mGold = nullptr, *mPiggyGold = nullptr, *mPurseIcon = nullptr, *mPiggyIcon = nullptr;
    Engine::Vec2 mIconPlace; // of the purse's, which coins shake
    std::vector<Engine::Ref<Engine::Node>> mCoins;
    bool mAreInTheAir = false;
};

}
