/*
 * Spreads rewards over the fixed places found below a root and gives null to the places left over.
 * Show fills them one after another, while ShowPack first plans in a list of pointers, so that a
 * group can begin on a new line, and then fills all places in one go.
 */
#include "game/Modules/UI/Common/View/RewardRow.h"

#include "engine/scene/Node.h"
#include "game/Modules/UI/Common/Data/QelRewardSerializeData.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/View/QelCommonPropAndAmount.h"

namespace Lumara {

RewardRow::RewardRow(const Engine::Node* root) : mPlaces(root->GetAllInChildren<QelCommonPropAndAmount>(true)) {}

void RewardRow::Show(const QelRewardDataList& rewards, const std::string& owner)
{
    for (std::size_t i = 0; i < mPlaces.size(); ++i)
        mPlaces[i]->SetRewardObj(i < rewards.size() ? &rewards[i] : nullptr, owner);
}

void RewardRow::ShowPack(int rewardId, const std::string& owner)
{
    const QelRewardSerializeData* pack = QelCommonService::Instance().RewardSerializeData(rewardId);
    if (!pack)
        return Show({}, owner);
    std::vector<const QelRewardData*> shown(mPlaces.size());
    std::size_t place = 0, waiting = pack->mRewardList.size();
    for (const QelRewardDataList& group : pack->mRewardLists) {
        // With two lines of four and groups of 3 and 2, the second group begins at place 4, as 4 +
        // 2 fits into 8. With groups of 3 and 5 it would need 9, so it follows directly at place
        // 3.
        if (const std::size_t line = NextLine(place); line + waiting <= shown.size())
            place = line;
        for (std::size_t i = 0; i < group.size() && place < shown.size(); ++i)
            shown[place++] = &group[i];
        waiting -= group.size();
    }
    for (std::size_t i = 0; i < mPlaces.size(); ++i)
        mPlaces[i]->SetRewardObj(shown[i], owner);
}

std::size_t RewardRow::NextLine(std::size_t place) const
{
    const auto line = [this](std::size_t i) { return mPlaces[i]->GetNode()->Parent(); };
    // Places are on one line when their nodes share a parent. Place 0 and the end of the list come
    // back unchanged.
    while (place > 0 && place < mPlaces.size() && line(place) == line(place - 1))
        ++place;
    return place;
}

}
