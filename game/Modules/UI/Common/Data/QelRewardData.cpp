#include "game/Modules/UI/Common/Data/QelRewardData.h"

#include "engine/base/Numbers.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"

namespace Lumara {

const QelPropInfo* QelRewardData::PropInfo() const
{
    return QelCommonService::Instance().GetPropInfoById(pid);
}

void QelRewardData::Add(UIFormId formId, int mul) const
{
    const QelPropInfo* prop = PropInfo();
    if (!prop)
        return;
    const auto kind = PropEnumType(prop->PropEnum);
    const double amount = double(count) * mul;
    if (kind == PropEnumType::DevelopingProps)
        QelElementDevelopService::Instance().SendGainGameIcon(id);
    else if (kind == PropEnumType::Gold)
        QelPlayerService::Instance().AddProp(kind, float(amount), Engine::NameOf(formId));
    else
        QelPlayerService::Instance().AddProp(kind, Engine::TruncateToInt(amount), Engine::NameOf(formId));
}

void QelRewardData::Cost(UIFormId formId, float mul) const
{
    const QelPropInfo* prop = PropInfo();
    if (!prop)
        return;
    const auto kind = PropEnumType(prop->PropEnum);
    const float divisor = mul >= 1 ? mul : 1; // also for what is no number
    if (kind == PropEnumType::Gold)
        QelPlayerService::Instance().AddProp(kind, -float(count) / divisor, Engine::NameOf(formId));
    else
        QelPlayerService::Instance().AddProp(kind, int(-std::int64_t(count) / Engine::TruncateToInt(divisor)),
                                             Engine::NameOf(formId));
}

}
