#pragma once

#include "game/Modules/UI/Common/Data/QelRewardData.h"

#include <vector>

namespace Engine {
class Node;
}

namespace Lumara {

class QelCommonPropAndAmount;

// The places that a layout has for rewards, in its order: fills as many as there are rewards and hides the others.
//
//     mRewards = RewardRow(Child("Content/Layout"));
//     mRewards.Show(step.Things(), GetNode()->Name());
class RewardRow
{
public:
    RewardRow() = default;
    explicit RewardRow(const Engine::Node* root);

    // The owner is the name by which the pictures are given back.
    void Show(const QelRewardDataList& rewards, const std::string& owner);
    // A pack, by its row in CommonRewardInfo. Each group in it begins a line of places, as long as all find room.
    void ShowPack(int rewardId, const std::string& owner);
    const std::vector<QelCommonPropAndAmount*>& Places() const { return mPlaces; }

private:
    std::size_t NextLine(std::size_t place) const; // the place itself, if it is the first of its line

    std::vector<QelCommonPropAndAmount*> mPlaces;
};

}
