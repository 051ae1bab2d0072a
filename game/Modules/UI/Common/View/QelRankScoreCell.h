#pragma once

#include "engine/time/Task.h"
#include "framework/UI/WithChildren.h"
#include "game/Extension/UIFormId.h"

#include <array>

namespace Engine {
class CanvasGroup;
}

namespace Lumara {

class QelShopData;

// A tag on what also brings tickets while a ranking runs. There are three styles of it, from plain to grand.
class QelRankScoreCell : public Qel::WithChildren<Engine::Component>
{
public:
    // What the item brings; the shop pays it, and the badge flies away with the purchase.
    void SetShop(const QelShopData* shopData);
    void SetInfo(int id); // a row of RankingExtraScoreInfo, for what isn't sold
    // Gives the tickets of that row to the player; the badge flies away.
    void AddRewardEffect(UIFormId source);
    void FlyAway();

    void OnCreated() override;
    void OnEnabled() override { ShowCell(); }

    int InfoId = 0;

private:
    void ShowCell();
    int Style() const; // 1 to 3
    Engine::Task<> AnimateSingleItem(Engine::Node* item, Engine::CanvasGroup* canvasGroup, Engine::Vec2 startLocalPos,
                                     float duration, float riseHeight);

    std::array<Engine::Node*, 3> mTypes{}, mCells{};
    const QelShopData* mItem = nullptr;
};

}
