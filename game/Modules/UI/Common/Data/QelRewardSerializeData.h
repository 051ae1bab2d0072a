#pragma once

#include "game/Modules/UI/Common/Data/QelRewardData.h"

namespace Lumara {

class QelCommonRewardInfo;

// A reward that consists of several items. Those of the table CommonRewardInfo are shared by all who ask for them, so
// whoever wants to change a list copies it.
class QelRewardSerializeData
{
public:
    QelRewardSerializeData() = default;
    explicit QelRewardSerializeData(const QelCommonRewardInfo& row);
    explicit QelRewardSerializeData(std::string_view json);

    const QelCommonRewardInfo* mInfo = nullptr;  // the row it comes from, if any
    QelRewardDataList mRewardList;               // all items
    std::vector<QelRewardDataList> mRewardLists; // those of each column of the row that isn't empty

    // Gives everything to the player, `mul` times, and stores it in one piece.
    void AddReward(UIFormId formId, int mul = 1) const;
};

}
