#include "game/Modules/UI/PushGift/Service/QelPushGiftService.h"

#include "game/Modules/UI/Common/Service/Features.h"

namespace Lumara {

namespace {

const RegisteredFeature sFeature({.form = UIFormId::PushGiftForm,
                                  .isDue = [] { return !QelPushGiftService::Instance().GetList().empty(); },
                                  .mayPop = [] { return QelPushGiftService::Instance().IsHomeJumpOpen(); },
                                  .start = [] { QelPushGiftService::Instance().OnInit(); },
                                  .onLevelOver = [] { QelPushGiftService::Instance().PushGiftInfoHandle(); }});

}

std::vector<QelPushGiftDataItem> QelPushGiftService::GetList() const
{
    return {};
}

bool QelPushGiftService::IsHomeJumpOpen() const
{
    return false;
}

}
