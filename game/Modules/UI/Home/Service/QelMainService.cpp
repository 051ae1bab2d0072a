#include "game/Modules/UI/Home/Service/QelMainService.h"

#include "framework/Notification/QelNotification.h"
#include "game/Base/EventId.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/CheckIn/Service/QelCheckInService.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Gift/Service/QelContPurService.h"
#include "game/Modules/UI/Gift/Service/QelDailyGiftService.h"
#include "game/Modules/UI/Gift/Service/QelNoAdsService.h"
#include "game/Modules/UI/Infinite/Service/QelInfiniteGiftService.h"
#include "game/Modules/UI/Permit/Service/QelPermitService.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/PushGift/Service/QelPushGiftService.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "game/Modules/UI/SevenDaysTask/Service/QelSevenDaysTaskService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Shop/Service/QelWheelService.h"
#include "game/Modules/UI/WorldCupGift/Service/QelWorldCupGiftService.h"

#include <algorithm>

namespace Lumara {

void QelMainService::OnInit()
{
    using Start = void (*)();
    static constexpr Start Features[] = {
        [] { QelShopService::Instance().OnInitData(); },
        [] { QelCheckInService::Instance().Init(); },
        [] { QelNoAdsService::Instance().Init(); },
        [] { QelPhotoService::Instance().OnInit(); },
        [] { QelElementDevelopService::Instance().Init(); },
        [] { QelDailyDareService::Instance().Init(); },
        [] { QelDailyGiftService::Instance().Init(); },
        [] { QelWheelService::Instance().InitRedPoint(); },
        [] { QelPermitService::Instance().OnInit(); },
        [] { QelSevenDaysTaskService::Instance().OnInit(); },
        [] { QelRankingService::Instance().OnInit(); },
        [] { QelPushGiftService::Instance().OnInit(); },
        [] { QelRedPointService::Instance().Init(); },
        [] { QelShopService::Instance().DeliverLatePurchases(); },
        [] { QelAnalyticsService::Instance().SendDynamicCommonProperties(); },
    };
    for (const Start start : Features)
        Engine::Guarded("start of a feature", start); // one that can't begin mustn't cost the others
}

void QelMainService::ShowMain(UIFormId formId, Engine::Value data, bool isShowTransitionForm)
{
    if (const UIFormId* from = data.Find<UIFormId>(); from && *from == UIFormId::GameForm) {
        QelWorldCupGiftService::Instance().CheckUnlock();
        QelPushGiftService::Instance().PushGiftInfoHandle();
        QelInfiniteGiftService::Instance().GetFDData();
        QelContPurService::Instance().GetFBData();
    }
    QelPhotoService::Instance().CheckHomeShowData();
    mMainFormData.userData = std::move(data);
    mMainFormData.formId = formId;
    if (UIExtension::HasUIForm(UIFormId::MainForm))
        Refresh();
    else
        UIExtension::OpenUIForm(isShowTransitionForm ? UIFormId::CommonTransitionForm : UIFormId::MainForm,
                                &mMainFormData);
}

void QelMainService::JumpForm(UIFormId id, Engine::Value param)
{
    mMainFormData.userData = std::move(param);
    mMainFormData.formId = id;
    if (IsTab(id)) {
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
    Qel::QelNotification::Push(this, Home_EventId, "Home_RefreshBottom", &mMainFormData);
}

}
