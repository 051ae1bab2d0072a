#include "game/Modules/UI/Common/View/RewardRow.h"

#include "engine/scene/Node.h"
#include "game/Modules/UI/Common/View/QelCommonPropAndAmount.h"

namespace Lumara {

RewardRow::RewardRow(const Engine::Node* root) : mPlaces(root->GetAllInChildren<QelCommonPropAndAmount>(true)) {}

void RewardRow::Show(const QelRewardDataList& rewards, const std::string& owner)
{
    for (std::size_t i = 0; i < mPlaces.size(); ++i)
        mPlaces[i]->SetRewardObj(i < rewards.size() ? &rewards[i] : nullptr, owner);
}

}
