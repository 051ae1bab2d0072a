#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"

#include "game/Extension/UIExtension.h"

namespace Lumara {

void QelNewGuideService::ShowNewGuide(NGStepsData datas)
{
    userData = std::move(datas);
    UIExtension::OpenUIForm(UIFormId::NewGuideForm);
}

bool QelNewGuideService::GetIsShowMainGuide() const
{
    return false;
}

}
