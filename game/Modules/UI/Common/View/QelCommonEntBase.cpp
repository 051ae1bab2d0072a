#include "game/Modules/UI/Common/View/QelCommonEntBase.h"

#include "engine/draw/Image.h"
#include "engine/motion/Skeleton.h"
#include "framework/Notification/QelNotification.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Base/EventId.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/View/QelRedPoint.h"

using Qel::QelNotification;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelCommonEntBase> sRegistered("QelCommonEntBase");

template <class T>
T* Optional(const Engine::Node* node, std::string_view path)
{
    const Engine::Node* child = node->Find(path);
    return child ? child->Get<T>() : nullptr;
}

}

void QelCommonEntBase::OnCreated()
{
    OnClick("", [this] { OnClick_OpenForm(); });
    mTxt_Name = Optional<Qel::QelUILocalization>(GetNode(), "mImg_Bg/mTxt_Name");
    mImg_Prog = Optional<Engine::Image>(GetNode(), "mImg_Bg/mImg_Prog");
    mImg_Icon = Optional<Engine::Image>(GetNode(), "mImg_Bg/mImg_Prog/mImg_Icon");
    mImg_Icon0 = Optional<Engine::Image>(GetNode(), "mImg_Icon");
    mSpine = Optional<Engine::Skeleton>(GetNode(), "mSpine");
    mRedPoint = Optional<QelRedPoint>(GetNode(), "RedPoint");
}

void QelCommonEntBase::OnAddNotification()
{
    QelNotification::AddNotification(Common_EventId, {this, &QelCommonEntBase::OnEvent});
    if (IsRegisterTimer && QelCommonTimeManager::Ins)
        QelCommonTimeManager::Ins->AddActionList({this, &QelCommonEntBase::UpdataTimes});
    ShowBtn();
}

void QelCommonEntBase::OnRemoveNotification()
{
    QelNotification::RemoveNotification(Common_EventId, {this, &QelCommonEntBase::OnEvent});
    if (IsRegisterTimer && QelCommonTimeManager::Ins)
        QelCommonTimeManager::Ins->RemoveActionList({this, &QelCommonEntBase::UpdataTimes});
}

void QelCommonEntBase::OnEvent(Engine::Object*, Qel::QelEventArgs& e)
{
    if (QelPlayerService::HasChanged(PropEnumType::Level, e))
        ShowBtn();
}

void QelCommonEntBase::ShowBtn()
{
    GetNode()->SetActive(IsUnlock());
    if (mRedPoint)
        mRedPoint->SetRedPoint();
}

bool QelCommonEntBase::IsUnlock()
{
    if (int(uIFormId) <= 0)
        return false;
    const QelCommonUnlockService& unlocks = QelCommonUnlockService::Instance();
    mFunctionUnlockInfo = unlocks.CheckFunctionUnLockByInfo(uIFormId);
    return mFunctionUnlockInfo && unlocks.CheckFunctionUnLock(uIFormId);
}

void QelCommonEntBase::OnClick_OpenForm()
{
    SoundExtension::PlayClick();
    if (int(uIFormId) > 0)
        UIExtension::OpenUIForm(uIFormId);
    QelCommonService::Instance().Click_Event(uIFormId);
}

}
