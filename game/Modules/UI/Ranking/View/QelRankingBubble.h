#pragma once

#include "framework/UI/WithChildren.h"
#include "game/Modules/UI/Common/View/RewardRow.h"

namespace Lumara {

class QelRankingGiftInfo;

// Says what is in a box, beside it. A tap puts it away and still reaches what it was meant for.
class QelRankingBubble : public Qel::WithChildren<Engine::Component>
{
public:
    using Show = Engine::Delegate<void(const QelRankingGiftInfo&, const Engine::Node*)>;

    void SetView(const QelRankingGiftInfo& info, const Engine::Node* place, const std::string& owner);
    void SetRewards(const QelRewardDataList& rewards, const Engine::Node* place, const std::string& owner);

    void OnCreated() override;
    void OnEnabled() override { mWasFree = false; }
    void OnFrame() override;

private:
    Engine::Node* mBubble = nullptr;
    RewardRow Props;
    bool mWasFree = false; // the finger that opened it has left
};

}
