#include "game/Modules/UI/Infinite/Service/QelInfiniteGiftService.h"

#include "framework/Base/QelGameEntryBase.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "kit/Settings.h"

#include "game/Modules/UI/Common/Service/Features.h"

namespace Lumara {

namespace {

const RegisteredFeature sFeature({.form = UIFormId::InfiniteGiftForm,
                                  .isDue = [] { return QelInfiniteGiftService::Instance().IsShowPop(); },
                                  .mayPop =
                                      [] {
                                          const bool isNewIssue =
                                              std::exchange(QelInfiniteGiftService::Instance().IsNewIssue, false);
                                          return isNewIssue ||
                                                 Qel::QelGameEntryBase::Setting->GetBool("InfiniteGift_RedPoint", true);
                                      },
                                  .onLevelUp = [] { QelInfiniteGiftService::Instance().CheckGiftEndTime(); },
                                  .onLevelOver = [] { QelInfiniteGiftService::Instance().GetFDData(); }});

const RegisteredFigures sFigures({
    {"GiftInfinity_Count", [] { return QelInfiniteGiftService::Instance().InfiniteGiftStorage().mTotalBuyCount; }},
});

}

const QelInfiniteGiftStorage& QelInfiniteGiftService::InfiniteGiftStorage() const
{
    static const QelInfiniteGiftStorage none;
    return none;
}

void QelInfiniteGiftService::CheckGiftEndTime() {}

bool QelInfiniteGiftService::IsShowPop() const
{
    return false;
}

}
