#pragma once

#include "engine/time/Task.h"
#include "framework/UI/WithChildren.h"
#include "game/Extension/UIFormId.h"

#include <array>

namespace Engine {
class CanvasGroup;
class Text;
}

namespace Lumara {

class QelShopData;

// A badge on what also brings tickets while a ranking runs. There are three styles of it, from plain to grand.
class QelRankScoreCell : public Qel::WithChildren<Engine::Component>
{
public:
    void SetShop(const QelShopData* shopData);
    void SetInfo(int id); // a row of RankingExtraScoreInfo
    // Gives the tickets to the player; the badge flies away.
    void AddRewardEffect(UIFormId source);

    void OnCreated() override;
    void OnEnabled() override { ShowCell(); }

    int InfoId = 0;

private:
    void ShowCell();
    int Style() const; // 1 to 3
    Engine::Task<> AnimateSingleItem(Engine::Node* item, Engine::CanvasGroup* canvasGroup, Engine::Vec2 startLocalPos,
                                     float duration, float riseHeight);

    std::array<Engine::Node*, 3> mTypes{}, mCells{};
    Engine::Text *mTxt_Count1 = nullptr, *mTxt_Count2 = nullptr;
};

}
