/*
 * Decides whether an entry of the home page is due and keeps its countdown and mark in step with
 * that. Opening the page, a change of level and the end of the countdown all lead to ShowBtn. It
 * asks EndTime and IsUnlock, which derived entries may override, keeps the answer in mIsDue, and
 * leaves the showing to the column, or to the node itself where there is none.
 */
#include "game/Modules/UI/Common/View/QelCommonEntBase.h"

#include "engine/draw/Image.h"
#include "engine/motion/Skeleton.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/View/EntryColumn.h"
#include "game/Modules/UI/Common/View/QelRedPoint.h"

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelCommonEntBase> sRegistered("QelCommonEntBase");

// A missing node gives null, so whoever uses the result has to check it.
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
    // The same node as the name: the time is written into the name's own text.
    mTime = Optional<Countdown>(GetNode(), "mImg_Bg/mTxt_Name");
    Listen(PropChanged, [this](PropEnumType kind) { OnProp(kind); });
}

void QelCommonEntBase::OnAddNotification()
{
    mIsOnPage = true;
    ShowBtn();
}

void QelCommonEntBase::OnProp(PropEnumType kind)
{
    // Other props change nothing here; an entry that depends on one overrides this.
    if (kind == PropEnumType::Level)
        ShowBtn();
}

void QelCommonEntBase::ShowBtn()
{
    const std::int64_t end = EndTime();
    const auto onTimeOver = [this] {
        OnTimeOver();
        ShowBtn();
    };
    // An end that equals the present moment counts as over, just as in Countdown. So when ShowBtn
    // runs after the time is up and the end has not moved, the entry is no longer due and no new
    // countdown starts.
    mIsDue = IsUnlock() && (end <= 0 || end > Qel::QelTimeUtils::CurrentTimeMillis());
    // mIsDue has to be set by now, since Arrange reads it from the entries. The whole column is
    // arranged because one entry that comes or goes can move another out or in.
    if (auto* column = GetNode()->GetInParents<EntryColumn>())
        column->Arrange();
    else
        GetNode()->SetActive(mIsDue);
    if (mTime && mIsDue && end > 0)
        mTime->Run(end, {this, onTimeOver}, mTimeStyle);
    else if (mTime)
        mTime->Stop();
    if (mRedPoint)
        mRedPoint->SetRedPoint();
}

bool QelCommonEntBase::IsUnlock()
{
    return QelCommonUnlockService::Instance().CheckFunctionUnLock(uIFormId);
}

void QelCommonEntBase::OnClick_OpenForm()
{
    SoundExtension::PlayClick();
    // An entry whose form id is 0 opens nothing here, but its click still reaches Click_Event.
    if (int(uIFormId) > 0)
        UIExtension::OpenUIForm(uIFormId);
    QelCommonService::Instance().Click_Event(uIFormId);
}

}
