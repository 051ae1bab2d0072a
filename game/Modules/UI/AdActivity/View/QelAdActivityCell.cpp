/*
 * Draws one step and starts its video when it is the next one. SetData fixes the look, while
 * ShowVideos and the click ask the ladder again, so the two can differ for a moment after a step
 * was taken. The click handler uses that difference to ignore clicks until the form has called
 * SetData again.
 */
#include "game/Modules/UI/AdActivity/View/QelAdActivityCell.h"

#include "engine/base/Format.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/Control/QelImageList.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/AdActivity/Service/QelAdActivityService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelAdActivityCell> sRegistered("QelAdActivityCell");

void QelAdActivityCell::OnCreated()
{
    mBg = Child<Qel::QelImageList>("bg");
    mImg_Unlock = Child("bg/mImg_Unlock");
    mVideos = Child("bg/Videos");
    mTxt_Count = Child<Qel::QelUILocalization>("bg/Points/mTxt_Count");
    mTxt_Videos = Child<Qel::QelUILocalization>("bg/Videos/mTxt_Videos");
    mTxt_deug = Child<Qel::QelUILocalization>("bg/mTxt_deug");
    mPropList = RewardRow(Child("bg/Layout"));
    OnClick("bg", &QelAdActivityCell::OnClick_Step);
}

void QelAdActivityCell::SetData(const QelAdActivityData& step, const std::string& owner)
{
    mData = step;
    const bool isNext = QelAdActivityService::Instance().IsNext(step);
    mBg->SetIndex(isNext ? 0 : 1);
    mImg_Unlock->SetActive(!isNext);
    mVideos->SetActive(isNext);
    mTxt_Count->SetKey("", step.Score());
    mTxt_deug->GetNode()->SetActive(Qel::QelGameEntryBase::QelConfig->IsGM());
    mTxt_deug->SetKey("", step.Info().Id());
    mPropList.Show(step.Things(), owner);
    ShowVideos();
}

void QelAdActivityCell::ShowVideos()
{
    const QelAdActivityService& ladder = QelAdActivityService::Instance();
    // The counter belongs to the next step alone, so other cells keep their text. With 2 videos
    // watched of 3 it reads 2/3.
    if (mData && ladder.IsNext(*mData))
        mTxt_Videos->SetKey("", Engine::Format("{0}/{1}", ladder.AdPlayCount(), mData->Info().AdNum));
}

void QelAdActivityCell::OnClick_Step()
{
    const bool isNext = mData && QelAdActivityService::Instance().IsNext(*mData);
    // SetData shows mImg_Unlock exactly when the step isn't next, so equal values mean an outdated
    // look. After a climb, the taken step is no longer next but has no lock (false, false), and
    // the one after it is next but still locked (true, true); both ignore the click.
    if (!mData || isNext == mImg_Unlock->IsActive()) // the steps are coming down, and look as they did before
        return;
    SoundExtension::PlayClick();
    if (isNext)
        QelAdActivityService::Instance().SendADPlay(*mData);
    else
        UIExtension::ShowTip("AdActivity_UnlockTips");
}

}
