/*
 * Turns the end of a drag into a glide: OnEndDrag() picks the target page and OnFrame() moves
 * there, while pageTo() jumps and ends a glide under way. Init() has to run first, since both the
 * choice of a page and the glide wait for mInit.
 */
#include "framework/Toolbox/UI/QelPageView_Ex.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/time/Clock.h"

#include <algorithm>

namespace Qel {

static const Engine::RegisteredComponent<QelPageView_Ex> sRegistered("QelPageView_Ex");

void QelPageView_Ex::Init()
{
    ReadPages();
    mInit = GetPageCount() > 0;
    Engine::LogInfo(Engine::Format("子预制数量：{0}", GetPageCount()));
}

void QelPageView_Ex::pageTo(int index)
{
    if (index < 0 || index >= GetPageCount())
        return Engine::LogWarning("页码不存在");
    stopMove = true;
    targethorizontal = PositionOf(index);
    MoveTo(targethorizontal);
    SetPageIndex(index);
}

void QelPageView_Ex::SetPageIndex(int index)
{
    // The new index is stored before OnPageChanged() runs; the same index again tells nobody.
    if (std::exchange(currentPageIndex, index) != index)
        OnPageChanged(index);
}

void QelPageView_Ex::OnEndDrag(const Engine::PointerEvent&)
{
    isDrag = false;
    if (!mInit)
        return;
    startTime = 0;
    stopMove = false;
    const int page = GetIndex();
    // Target and index stay as they were, so OnFrame() glides back to the old page.
    if (page >= mChildCount)
        return Engine::LogWarning(
            Engine::Format("由于目标页码和子预制数量不匹配，不做操作：{0}---子预制数量：{1}", page, mChildCount));
    targethorizontal = PositionOf(page);
    SetPageIndex(page);
}

// It does a growing part of what is left of the way, at last all of it.
void QelPageView_Ex::OnFrame()
{
    if (!mInit || isDrag || stopMove)
        return;
    startTime += Engine::Clock::DeltaTime();
    // With smooting at 4 this reaches 1 after 0.25 seconds.
    const float part = startTime * smooting;
    MoveTo(Engine::Lerp(Position(), targethorizontal, std::clamp(part, 0.0f, 1.0f)));
    stopMove = part >= 1;
}

}
