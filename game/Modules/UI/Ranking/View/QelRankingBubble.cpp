/*
 * Shows a row of rewards in a bubble above a given node until the next press. SetView looks the
 * rewards up and hands them to SetRewards, which switches the node on, sizes and places the
 * bubble; OnFrame switches it off.
 */
#include "game/Modules/UI/Ranking/View/QelRankingBubble.h"

#include "engine/input/Pointer.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/Screen.h"
#include "game/Model/DataTable/QelRankingGiftInfo.h"
#include "game/Modules/UI/Common/Service/Rewards.h"

#include <algorithm>

using Engine::Vec2;

namespace Lumara {

static const Engine::RegisteredComponent<QelRankingBubble> sRegistered("QelRankingBubble");

void QelRankingBubble::OnCreated()
{
    mBubble = Child("Bubble");
    Props = RewardRow(Child("Bubble/Layout"));
    GetNode()->SetActive(false);
}

void QelRankingBubble::SetView(const QelRankingGiftInfo& info, const Engine::Node* place, const std::string& owner)
{
    const QelRewardDataList& rewards = Rewards::Of(info.Reward);
    if (!rewards.empty())
        SetRewards(rewards, place, owner);
}

// Above the place, and wholly on the screen.
void QelRankingBubble::SetRewards(const QelRewardDataList& rewards, const Engine::Node* place, const std::string& owner)
{
    constexpr float Edge = 20, Gap = 8, PlaceWidth = 140, Margin = 70;
    // Switching it on runs OnEnabled, which clears mWasFree, so the press that opened the bubble
    // doesn't close it.
    GetNode()->SetActive(true);
    Props.Show(rewards, owner);
    const auto count = float(std::min(rewards.size(), Props.Places().size()));
    // Three rewards make 3 * 140 + 70 = 490 wide.
    mBubble->SetSize({count * PlaceWidth + Margin, mBubble->Size().y});
    const Engine::Rect target = place->WorldRect();
    // With a parent of 1080 and a bubble of 490, the centre may go 540 - 245 - 20 = 275 to either
    // side. The floor of 0 keeps clamp's bounds in order when the bubble is too wide.
    const float room = std::max(GetNode()->Parent()->WorldRect().width / 2 - mBubble->Size().x / 2 - Edge, 0.f);
    mBubble->SetPosition({std::clamp(target.Center().x, -room, room), target.Top() + Gap});
    // An earlier growth still running would fight over the scale.
    Engine::Tween::KillAll(mBubble);
    mBubble->SetScale(0.7f);
    ScaleTo(mBubble, 1, 0.2f).SetEase(Engine::Ease::OutBack);
}

// Wherever the next tap falls, the bubble has said what it had to.
void QelRankingBubble::OnFrame()
{
    const bool isPressed = Engine::Pointer::IsPressed();
    if (!isPressed)
        mWasFree = true;
    else if (mWasFree)
        GetNode()->SetActive(false);
}

}
