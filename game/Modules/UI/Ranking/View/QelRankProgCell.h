#pragma once

#include "engine/time/Timer.h"
#include "game/Modules/UI/Ranking/View/QelRankingBubble.h"

#include <array>

namespace Engine {
class Skeleton;
class Text;
}

namespace Lumara {

// The way that the player's gifts have come to three boxes. A full one opens with a tap; the others say what is in
// them.
class QelRankProgCell : public Qel::WithChildren<Engine::Component>
{
public:
    void SetClickAc(QelRankingBubble::Show showBubble);

    // How much of the bar is filled by so many points.
    static float CalculateStageFillAmount(int score, const std::vector<int>& stages);

    void OnCreated() override;
    void OnDisabled() override;

private:
    struct Box
    {
        Engine::Node *node = nullptr, *check = nullptr, *mark = nullptr;
        Engine::Text* score = nullptr;
        Engine::Skeleton* figure = nullptr;
    };

    void ShowView();
    void ShowBox(const Box& box, const QelRankingGiftInfo& info);
    void OnClick_OpenRewardBox(std::size_t index);
    void Claim(std::size_t index);

    std::array<Box, 3> mBoxes;
    Engine::Node* mImg_Prop = nullptr;
    float mFullWidth = 0;
    QelRankingBubble::Show mShowBubbleAc;
    Engine::Timer mOpening;
};

}
