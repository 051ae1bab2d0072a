/*
 * Covers the screen during the start and turns each UpdateResourceEventArgs into a line of text, a
 * moving bar or the closing clip. The bar runs by the clock alone and knows nothing of the real
 * progress. Beside the events, WatchTime waits for the start to take too long. mLoadingStatus
 * decides who reports the outcome: WatchTime clears it when it reports a failure, and OnDisabled
 * reports success only if it is still set.
 */
#include "game/Modules/UI/Loading/QelLoadingLayer.h"

#include "engine/base/FreshMemory.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Slider.h"
#include "engine/text/Text.h"
#include "engine/time/Clock.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Notification/QelNotification.h"
#include "game/Base/UpdateResourceEventArgs.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Modules/UI/Common/Service/QelReviewService.h"
#include "game/Modules/UI/Common/View/QelClipAnimation.h"
#include "kit/Localization.h"

#include <cmath>

using Engine::Clock;

using Qel::QelGameEntryBase;

namespace Lumara {

static const Engine::RegisteredComponent<QelLoadingLayer> sRegistered("QelLoadingLayer");

void QelLoadingLayer::OnStarted()
{
    constexpr int AboveAllForms = 31000;
    // 24 shifted by 20 bits is 25,165,824, which is 24 MiB.
    constexpr std::size_t FirstForms = 24 << 20;
    auto* canvas = GetNode()->GetOrAdd<Engine::Canvas>();
    canvas->SetOverridesSorting(true);
    canvas->SetSortingOrder(AboveAllForms);
    // OnDisabled takes off the same pair of object and method, so the two places have to change
    // together.
    Qel::QelNotification::AddNotification(UpdateResourceEventArgs::EventId(), {this, &QelLoadingLayer::OnEventHandle});

    mClipAnimation = GetNode()->GetOrAdd<QelClipAnimation>();
    mLoadSlider = Child<Engine::Slider>("LoadSlider");
    TipText = Child<Engine::Text>("ProgressTxt");
    Child("Content/Logo")->SetActive(!QelReviewService::Instance().isReview());
    mLoadSlider->SetValue(0);

    QelAnalyticsService::Instance().SendEnterStageEvent("loading");
    QelGameEntryBase::Setting->SetInt("CodeVersion", QelGameEntryBase::QelConfig->CodeVersion);
    if (auto* renderer = Engine::Renderer::Current())
        renderer->BuildShadersAhead();
    // Nothing in this class uses the memory; it is only held until OnDisabled lets go of it.
    mFreshMemory = Engine::FreshMemory(FirstForms);
    // Flag and time must stand before WatchTime starts, as it compares with mLoadTime at once.
    // From 0 it would count the clock's whole run.
    mLoadingStatus = true;
    mLoadTime = Clock::Time();
    StartRoutine(WatchTime());
}

void QelLoadingLayer::OnEventHandle(Engine::Object*, UpdateResourceEventArgs& e)
{
    switch (e.EventType) {
    case UpdateResourceEventType::NotNetwork:
        return ShowTip("CheckVersion.Tips1");
    case UpdateResourceEventType::UpdateBuildInfo:
        return ShowTip("CheckVersion.Tips2");
    case UpdateResourceEventType::UpdateResourceFile:
        return ShowTip("CheckVersion.Tips3");
    case UpdateResourceEventType::CheckResourceFile:
        return ShowTip("CheckVersion.Tips4");
    case UpdateResourceEventType::UpdateResource:
        return ShowTip("CheckVersion.Tips5");
    case UpdateResourceEventType::LoadResource:
        ShowTip("CheckVersion.Tips6");
        mLoadSlider->GetNode()->SetActive(true);
        StartRoutine(StartLoad());
        return;
    case UpdateResourceEventType::CloseLoading:
        // Switching the node off at the end of the clip is what leads to OnDisabled, where the
        // time is reported.
        return mClipAnimation->PlayCloseAni({this, [this] { GetNode()->SetActive(false); }});
    default:
        return;
    }
}

void QelLoadingLayer::ShowTip(const std::string& key)
{
    TipText->GetNode()->SetActive(true);
    TipText->SetText(QelGameEntryBase::Localization->GetString(key));
}

// Quick at first, then slower and slower: nobody knows how long it takes, but it always gets on.
Engine::Task<> QelLoadingLayer::StartLoad()
{
    struct Phase
    {
        // The speed is in parts of the bar per second: 1 s to reach 0.5, 2.1 s more to 0.8 and 2 s
        // more to 0.9. After about 5.1 s the bar rests there until the layer closes.
        float end, speed;
    };
    static constexpr Phase Phases[] = {{0.5f, 0.5f}, {0.8f, 1 / 7.0f}, {0.9f, 1 / 20.0f}};
    for (const Phase& phase : Phases) {
        while (mLoadSlider->Value() < phase.end) {
            // A long frame may carry the bar past the end of a phase. The loop then simply passes
            // over the phases that are already behind it.
            mLoadSlider->SetValue(mLoadSlider->Value() + phase.speed * Clock::DeltaTime());
            co_await Engine::EndOfFrame();
        }
    }
}

Engine::Task<> QelLoadingLayer::WatchTime()
{
    constexpr double TooLong = 15;
    // Looked at once a second, so the failure is reported up to about a second after the 15 are
    // over.
    while (Clock::Time() - mLoadTime <= TooLong)
        co_await Engine::Seconds(1);
    mLoadingStatus = false;
    QelAnalyticsService::Instance().SendLoadingStatusEvent(false, "");
}

void QelLoadingLayer::OnDisabled()
{
    mFreshMemory.reset(); // for the forms that are opened now
    Qel::QelNotification::RemoveNotification(UpdateResourceEventArgs::EventId(),
                                             {this, &QelLoadingLayer::OnEventHandle});
    // Without OnStarted there is no mLoadTime either, and the time reported below would mean
    // nothing.
    if (!mClipAnimation) // it never began
        return;
    if (mLoadingStatus)
        QelAnalyticsService::Instance().SendLoadingStatusEvent(true, "");
    // Sent after a slow start as well, in whole seconds: 12.6 becomes 13.
    QelAnalyticsService::Instance().SendLoadingTimeEvent(int(std::lrint(Clock::Time() - mLoadTime)));
}

}
