/*
 * Asks UIExtension which forms exist to tell what lies over a level, and clears the four buying,
 * settings and shop dialogs away when the level moves on.
 */
#include "game/Modules/UI/Game/View/LevelDialogs.h"

#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"

namespace Lumara {

void LevelDialogs::Close(bool withGuide)
{
    for (const UIFormId id : {UIFormId::GameBuyPropForm, UIFormId::GameSettingForm, UIFormId::GameSettingPopForm,
                              UIFormId::ShopDialogForm}) {
        // Only a form that is there gets closed, so Close may be called with none open.
        if (UIExtension::HasUIForm(id))
            UIExtension::CloseUIForm(id);
    }
    if (withGuide)
        QelNewGuideService::End();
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
