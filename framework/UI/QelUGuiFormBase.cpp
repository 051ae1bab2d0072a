/*
 * Takes a form from set-up through opening to closing, and ties what it begins to the opening it
 * began in. That opening is a scope which the constructor or OnOpen makes, StopRoutines replaces
 * and Leave drops; timers and callbacks owned by it end with it. Close and WaitClose hand the form
 * to QelUIExtensionBase, while OnClose and OnCloses share Leave, which takes back what OnOpen set
 * up. SetUpRoot must have run before a depth is given or the form opens, since both use the canvas
 * or the canvas group it finds.
 */
#include "framework/UI/QelUGuiFormBase.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/OrderedGraphic.h"
#include "engine/input/Slider.h"
#include "engine/input/Toggle.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/Screen.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Notification/QelNotification.h"
#include "framework/ResourceLoader/QelResourceLoaderComponent.h"
#include "framework/UI/QelUGuiGroupHelper.h"
#include "framework/UI/QelUIExtensionBase.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/UI/UIUtils.h"
#include "kit/Localization.h"

#include <algorithm>

namespace Qel {

using Engine::Value;
using Notification = QelConstant::Notification;

QelUGuiFormBase::QelUGuiFormBase()
{
    mOpening.emplace(); // what OnInit begins belongs to the first opening
}

// --- Life

void QelUGuiFormBase::OnInit(const Value& userData)
{
    Kit::Form::OnInit(userData);
    SetUpRoot();
}

void QelUGuiFormBase::InitForm()
{
    SetUpRoot();
    if (!m_IsBangsHeight)
        return;
    OpeniPhoneX(GetNode());
    Engine::Node* background = GetNode()->Find("bgImage");
    if (!background)
        background = GetNode()->Find("BgImage");
    if (background)
        SetiPhoneXBg(background);
}

// A canvas that is already on the node decides the original depth; the stored number counts only
// where the canvas has to be added. The order is read back here as the original, so this must run
// before OnDepthChanged moves the canvas.
void QelUGuiFormBase::SetUpRoot()
{
    m_CachedCanvas = GetNode()->Get<Engine::Canvas>();
    if (!m_CachedCanvas) {
        m_CachedCanvas = GetNode()->Add<Engine::Canvas>();
        m_CachedCanvas->SetSortingOrder(m_OriginalDepth);
    }
    m_CachedCanvas->SetOverridesSorting(true);
    m_OriginalDepth = m_CachedCanvas->SortingOrder();
    m_CanvasGroup = GetNode()->GetOrAdd<Engine::CanvasGroup>();
    GetNode()->Stretch();
    GetNode()->GetOrAdd<Engine::Raycaster>();
}

void QelUGuiFormBase::SetiPhoneXBg(Engine::Node* background)
{
    // Adds to the offset that is there: with the default height of 64, a second call for the same
    // background would raise its top edge by 128.
    if (m_IsIphoneXDevice)
        background->SetOffsetMax(background->OffsetMax() + Engine::Vec2{0, mBangsHeight});
}

void QelUGuiFormBase::OnOpen(const Value& userData)
{
    Kit::Form::OnOpen(userData);
    // The first opening has had its scope since the constructor; later ones find none, because
    // Leave dropped it.
    if (!mOpening)
        mOpening.emplace();
    Engine::Tween::KillAll(m_CanvasGroup); // it may have been fading when it closed
    m_CanvasGroup->SetAlpha(1);
    m_IsLeave = m_IsLock = false;
    m_CoolTime = 0.5f;
    QelNotification::AddNotification(Notification::EID_UI_BASE, {this, &QelUGuiFormBase::OnEventHandle});
    Localization();
}

void QelUGuiFormBase::OnClose(bool isShutdown, const Value& userData)
{
    Leave(isShutdown, userData);
    UIUtils::UnloadDependencyObjFromAsset(this);
}

void QelUGuiFormBase::OnCloses(bool isShutdown, const Value& userData, bool)
{
    Leave(isShutdown, userData);
}

void QelUGuiFormBase::Leave(bool isShutdown, const Value& userData)
{
    QelNotification::RemoveNotification(Notification::EID_UI_BASE, {this, &QelUGuiFormBase::OnEventHandle});
    Kit::Form::OnClose(isShutdown, userData);
    // The scope goes before the tweens are completed, so that completion callbacks owned by
    // Opening() do not run in a form that has closed.
    mOpening.reset();
    // The list is emptied before the walk, so a callback that calls Play adds to a new list and
    // does not change the one being walked.
    for (Engine::Tween& tween : std::exchange(mTweens, {}))
        tween.Complete(); // or the next opening would find things halfway
    if (QelGameEntryBase::ResourceLoader)
        QelGameEntryBase::ResourceLoader->UnspawnCacheData(this);
}

void QelUGuiFormBase::OnResume()
{
    Kit::Form::OnResume();
    m_IsLock = false;
}

void QelUGuiFormBase::Close(bool ignoreFade)
{
    m_IsLeave = true;
    // The fade takes 0.4 seconds and the closing comes after 1, so the form stays open but
    // invisible for about 0.6. The tween is not given to Play; OnOpen kills what is left of it and
    // sets the alpha back to 1.
    if (!ignoreFade)
        FadeTo(m_CanvasGroup, 0, FadeTime).SetEase(Engine::Ease::Linear);
    WaitClose(ignoreFade ? 0 : 1);
}

void QelUGuiFormBase::WaitClose(float waitTime, std::function<void()> action)
{
    // Drops an earlier wait too, so that a second call starts the wait afresh instead of closing
    // twice. It has to come before Delay, which takes the current opening as its owner.
    StopRoutines();
    if (waitTime <= 0)
        return QelUIExtensionBase::CloseUIForm(QelGameEntryBase::UI, this);
    Delay(waitTime, [this, action = std::move(action)] {
        if (action)
            Engine::Guarded(GetNode()->Name(), action);
        QelUIExtensionBase::CloseUIForm(QelGameEntryBase::UI, this);
    });
}

void QelUGuiFormBase::StopRoutines()
{
    StopAllRoutines();
    // Replacing the scope ends what the old one owned, while the form can still begin new things.
    // A closed form has no scope and gets none here.
    if (mOpening)
        mOpening.emplace();
}

void QelUGuiFormBase::Keep(const Engine::Tween& tween)
{
    // Finished tweens are dropped whenever one is added, so the list does not grow through a long
    // opening.
    std::erase_if(mTweens, [](const Engine::Tween& kept) { return !kept.IsRunning(); });
    mTweens.push_back(tween);
}

// --- Lock

void QelUGuiFormBase::Lock(float lockTime)
{
    m_CoolTime = lockTime;
    m_IsLock = true;
    // The unlocking belongs to this opening. If WaitClose stops the routines first, the form stays
    // locked until something else frees it, as OnOpen and OnResume do.
    Delay(lockTime, &QelUGuiFormBase::UnlockUI);
}

// --- Depth

int QelUGuiFormBase::Depth() const
{
    return m_CachedCanvas ? m_CachedCanvas->SortingOrder() : m_OriginalDepth;
}

// Moves everything by the same way, so that what lay before or behind something else still does.
void QelUGuiFormBase::OnDepthChanged(int uiGroupDepth, int depthInUIGroup)
{
    Kit::Form::OnDepthChanged(uiGroupDepth, depthInUIGroup);
    // For an original depth of 5, group 2 and place 3 the goal is 5 + 20000 + 300 = 20305. If the
    // canvas stands at 20205, the difference is 100, and a child at 20207 goes to 20307. It is
    // worked out once, before the loops begin to move canvases.
    const int delta = m_OriginalDepth + uiGroupDepth * QelUGuiGroupHelper::DepthFactor + depthInUIGroup * DepthFactor -
                      m_CachedCanvas->SortingOrder();
    for (Engine::Canvas* canvas : GetNode()->GetAllInChildren<Engine::Canvas>(true))
        canvas->SetSortingOrder(canvas->SortingOrder() + delta);
    for (Engine::OrderedGraphic* graphic : GetNode()->GetAllInChildren<Engine::OrderedGraphic>(true))
        graphic->SetSortingOrder(graphic->SortingOrder() + delta);
}

// --- Language and orientation

void QelUGuiFormBase::OnEventHandle(Engine::Object*, QelEventArgs& e)
{
    if (e.EventType == Notification::LANGUAGE)
        Localization();
    else if (e.EventType == Notification::ORIENTATION)
        OnOrientationChanged(e.UserData.ToInt());
}

void QelUGuiFormBase::Localization()
{
    // m_Language begins as Unspecified, so the first opening in a real language writes the
    // captions, and later ones only after a change.
    if (!QelGameEntryBase::Localization || m_Language == QelGameEntryBase::Localization->Language())
        return;
    m_Language = QelGameEntryBase::Localization->Language();
    ReLocalization();
}

void QelUGuiFormBase::ReLocalization()
{
    // Goes through the virtual overload, so a form that overrides the one for a single caption
    // changes this way as well.
    for (QelUILocalization* caption : GetNode()->GetAllInChildren<QelUILocalization>(true))
        ReLocalization(caption);
}

void QelUGuiFormBase::ReLocalization(QelUILocalization* caption)
{
    caption->SetText();
}

bool QelUGuiFormBase::IsPortrait()
{
    // A square screen counts as portrait.
    return Engine::Screen::Size().y >= Engine::Screen::Size().x;
}

// --- Listeners

namespace {

// None where the node has no such component and none is to be added.
template <class T>
T* FindControl(Engine::Node* node, bool isAutoAdd)
{
    T* control = node->Get<T>();
    return control || !isAutoAdd ? control : node->Add<T>();
}

}

Engine::Button* QelUGuiFormBase::AddButtonListener(std::string_view path, std::function<void()> callBack,
                                                   bool isAutoAdd)
{
    Engine::Node* node = Child(path);
    // Has to be asked before FindControl, which may add the button. Only a button added here gets
    // the setting below; one that was there keeps its own.
    const bool isNew = !node->Get<Engine::Button>();
    auto* button = FindControl<Engine::Button>(node, isAutoAdd);
    if (button && isNew)
        button->SetGivesTo(1);
    if (button)
        button->onClick.Add(this, std::move(callBack));
    return button;
}

Engine::Slider* QelUGuiFormBase::AddSliderListener(std::string_view path, std::function<void(float)> callBack,
                                                   bool isAutoAdd)
{
    auto* slider = FindControl<Engine::Slider>(Child(path), isAutoAdd);
    // Without a slider the callback is dropped and the caller gets null.
    if (slider)
        slider->onChange.Add(this, std::move(callBack));
    return slider;
}

Engine::Toggle* QelUGuiFormBase::AddToggleListener(std::string_view path, std::function<void(bool)> callBack,
                                                   bool isAutoAdd)
{
    auto* toggle = FindControl<Engine::Toggle>(Child(path), isAutoAdd);
    if (toggle)
        toggle->onChange.Add(this, std::move(callBack));
    return toggle;
}

}
