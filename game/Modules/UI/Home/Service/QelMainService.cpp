/*
 * Starts the services in a fixed order and leads the player to forms through one shared record,
 * mMainFormData. ShowMain and JumpForm fill the record first and then pass on its address, either
 * with the form they open or with the PageDue news. A later call overwrites the form id and user
 * data of an earlier one, so receivers see the latest request.
 */
#include "game/Modules/UI/Home/Service/QelMainService.h"

#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/Common/Service/SavingWatch.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"

#include <algorithm>

namespace Lumara {

void QelMainService::OnInit()
{
    // One that can't begin mustn't cost the others.
    const auto start = [](auto begin) { Engine::Guarded("start of a service", begin); };
    start([] { SavingWatch::Instance().Init(); });
    start([] { QelShopService::Instance().OnInitData(); });
    start([] { QelPhotoService::Instance().OnInit(); });
    start([] { QelElementDevelopService::Instance().Init(); });
    Features::Run(&Feature::start);
    start([] { QelRedPointService::Instance().Init(); });
    // Comes after OnInitData of the shop and after the features have started, so that a purchase
    // isn't handed out before them.
    start([] { QelShopService::Instance().DeliverLatePurchases(); });
    start([] { QelAnalyticsService::Instance().SendDynamicCommonProperties(); });
}

void QelMainService::ShowMain(UIFormId formId, Engine::Value data, bool isShowTransitionForm)
{
    // Has to be read before the data is moved into the record below. Data that is empty or holds
    // something else gives null here, and the features hear of no ended level.
    if (const UIFormId* from = data.Find<UIFormId>(); from && *from == UIFormId::GameForm)
        Features::Run(&Feature::onLevelOver);
    QelPhotoService::Instance().CheckHomeShowData();
    mMainFormData.userData = std::move(data);
    mMainFormData.formId = formId;
    // An open main frame only needs the news. The transition is not shown then, whatever the
    // caller asked for.
    if (UIExtension::HasUIForm(UIFormId::MainForm))
        return Refresh();
    WayHomeBegins.PushNow(this);
    UIExtension::OpenUIForm(isShowTransitionForm ? UIFormId::CommonTransitionForm : UIFormId::MainForm,
                            &mMainFormData);
}

void QelMainService::JumpForm(UIFormId id, Engine::Value param)
{
    mMainFormData.userData = std::move(param);
    mMainFormData.formId = id;
    if (IsTab(id)) {
        // Without a main frame the wish for a tab stays in the record and nothing opens. Tabs also
        // skip the check for locked functions that other forms go through.
        if (UIExtension::HasUIForm(UIFormId::MainForm))
            Refresh();
    } else if (QelCommonUnlockService::Instance().CheckFunctionUnLock(id)) {
        UIExtension::OpenUIForm(id, &mMainFormData);
    } else {
        UIExtension::ShowTip("Toast_Unlocked");
    }
}

bool QelMainService::IsTab(UIFormId id)
{
    static constexpr UIFormId Tabs[] = {UIFormId::ShopForm, UIFormId::HomeForm, UIFormId::ElementDevelopForm,
                                        UIFormId::PhotoForm, UIFormId::VipForm};
    return std::ranges::count(Tabs, id) > 0;
}

void QelMainService::Refresh()
{
    PageDue.Push(this, &mMainFormData);
}

}
