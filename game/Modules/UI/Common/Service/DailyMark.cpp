#include "game/Modules/UI/Common/Service/DailyMark.h"

#include "engine/base/Numbers.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"

using Qel::QelGameEntryBase;
using Qel::QelTimeUtils;

namespace Lumara {

void DailyMark::Refresh(bool isOffered) const
{
    const std::int64_t lastLook = Engine::ParseLong(QelGameEntryBase::Setting->GetString(mKey)).value_or(0);
    const bool isNew = isOffered && !QelTimeUtils::IsToday(lastLook);
    QelRedPointService::Instance().SetRedPointCount(mMark, isNew);
}

void DailyMark::Seen() const
{
    QelGameEntryBase::Setting->SetString(mKey, std::to_string(QelTimeUtils::CurrentTimeMillis()));
    QelRedPointService::Instance().SetRedPointCount(mMark, 0);
}

}
