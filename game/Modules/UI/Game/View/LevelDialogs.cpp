#include "game/Modules/UI/Game/View/LevelDialogs.h"

#include "game/Extension/UIExtension.h"

namespace Lumara {

void LevelDialogs::Close(bool withGuide)
{
    for (const UIFormId id : {UIFormId::GameBuyPropForm, UIFormId::GameSettingForm, UIFormId::GameSettingPopForm,
                              UIFormId::ShopDialogForm, UIFormId::NewGuideForm}) {
        if ((withGuide || id != UIFormId::NewGuideForm) && UIExtension::HasUIForm(id))
            UIExtension::CloseUIForm(id);
    }
}

bool LevelDialogs::IsVideoComing()
{
    return UIExtension::HasUIForm(UIFormId::CommonAdsForm);
}

bool LevelDialogs::IsExplaining()
{
    return UIExtension::HasUIForm(UIFormId::NewGuideForm) || UIExtension::HasUIForm(UIFormId::GamePropTipsForm);
}

}
