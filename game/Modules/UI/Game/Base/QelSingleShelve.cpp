/*
 * Watches how many rows a one-slot shelf has left and closes its shutter when none remain. Init
 * starts a routine that polls the count and calls ShowProgress on a change; the standing shelf
 * overrides that to set its number and pips. OnPooled stops the routine.
 */
#include "game/Modules/UI/Game/Base/QelSingleShelve.h"

#include "engine/draw/Image.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/Node.h"
#include "engine/text/Text.h"

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelSingleShelve> sSingle("QelSingleShelve");
const Engine::RegisteredComponent<QelSingleMoveShelve> sSingleMove("QelSingleMoveShelve");

}

void QelSingleMoveShelve::OnCreated()
{
    QelBaseShelve::OnCreated();
    mLockImg = GetNode()->Find("ShelveNode/Lock")->Get<Engine::Image>();
}

void QelSingleMoveShelve::Init(bool isLock)
{
    // The node may come from the pool with its shutter still closed.
    mLockImg->GetNode()->SetActive(false);
    QelBaseShelve::Init(isLock);
    // Shown at once, because the routine first looks after 0.2 seconds.
    ShowProgress(GetLayerCount());
    mProgress = RunTask(this, UpdateProgress());
}

void QelSingleMoveShelve::OnPooled()
{
    mProgress.Stop();
    Engine::Tween::KillAll(mLockImg);
    QelBaseShelve::OnPooled();
}

// The last piece counts until the finger has put it down elsewhere.
Engine::Task<> QelSingleMoveShelve::UpdateProgress()
{
    // No row count equals -1, so the first pass shows its count; the loop ends once 0 has been
    // shown.
    int shown = -1;
    while (shown != 0) {
        co_await Engine::Seconds(0.2f);
        const int rows = GetLayerCount();
        if (rows != shown)
            ShowProgress(rows);
        shown = rows;
    }
    mLockImg->GetNode()->SetActive(true);
    mLockImg->SetFillAmount(0);
    Engine::FillTo(mLockImg, 1, 0.4f);
}

void QelSingleShelve::OnCreated()
{
    QelSingleMoveShelve::OnCreated();
    mTopLayer = GetNode()->Find("ShelveNode/TopLayer");
    ProgressNumberText = mTopLayer->Find("Num")->Get<Engine::Text>();
    mPips = mTopLayer->Find("ProcessBg");
}

void QelSingleShelve::ShowProgress(int rows)
{
    mTopLayer->SetActive(rows > 0);
    ProgressNumberText->SetText(std::to_string(rows));
    // With 2 rows left, pips 0 and 1 are lit; rows beyond the number of pips appear in the text
    // alone.
    for (int i = 0; i < mPips->ChildCount(); ++i)
        mPips->ChildAt(i)->SetActive(i < rows);
}

}
