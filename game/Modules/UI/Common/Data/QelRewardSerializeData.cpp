#include "game/Modules/UI/Common/Data/QelRewardSerializeData.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "game/Model/DataTable/QelCommonRewardInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"

namespace Lumara {

QelRewardSerializeData::QelRewardSerializeData(const QelCommonRewardInfo& row) : mInfo(&row)
{
    for (int i = 0; i < row.RewardCount(); ++i) {
        const std::string& json = row.GetRewardAt(i);
        if (json.empty())
            continue;
        const auto& column = mRewardLists.emplace_back(QelCommonService::ToRewardDara(json));
        mRewardList.insert(mRewardList.end(), column.begin(), column.end());
    }
}

QelRewardSerializeData::QelRewardSerializeData(std::string_view json)
    : mRewardList(QelCommonService::ToRewardDara(json))
{
}

void QelRewardSerializeData::AddReward(UIFormId formId, int mul) const
{
    const Qel::QelSettingHelper::Step step(*Qel::QelGameEntryBase::Setting);
    for (const QelRewardData& reward : mRewardList)
        reward.Add(formId, mul);
}

}
