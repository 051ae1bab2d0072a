#include "game/Modules/UI/Gift/Service/QelContPurService.h"

#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCond.h"

namespace Lumara {

namespace {

const RegisteredFeature sFeature({.form = UIFormId::ContPurForm,
                                  .isDue =
                                      [] {
                                          QelContPurService& packs = QelContPurService::Instance();
                                          return packs.IsActivityOpen() && !packs.isBuyAll();
                                      },
                                  .onLevelOver = [] { QelContPurService::Instance().GetFBData(); }});

const RegisteredFigures sFigures({
    {"Pack3in1_Count", [] { return QelContPurService::Instance().ContPurStorageData().BuyCount; }},
});

}

const QelContPurStorageData& QelContPurService::ContPurStorageData() const
{
    static const QelContPurStorageData none;
    return none;
}

bool QelContPurService::IsActivityOpen()
{
    return false;
}

bool QelContPurService::isBuyAll() const
{
    return false;
}

}
