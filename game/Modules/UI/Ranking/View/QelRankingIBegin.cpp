/*
 * Decides once, at the start of a drag, whether the finger moves sideways, and holds to that until
 * it lets go. A sideways drag switches off the list's own scrolling and pushes the box; the end
 * switches it on again and reports a page through onPage. The box is left wherever the finger
 * dropped it, so whoever listens has to bring it to rest.
 */
#include "game/Modules/UI/Ranking/View/QelRankingIBegin.h"

#include "engine/input/ScrollView.h"

#include <algorithm>
#include <cmath>

using Engine::PointerEvent;
using Engine::Vec2;

namespace Lumara {

static const Engine::RegisteredComponent<QelRankingIBegin> sRegistered("QelRankingIBegin");

void QelRankingIBegin::OnBeginDrag(const PointerEvent& event)
{
    const Vec2 way = event.position - event.pressPosition;
    // Without a box, or on an exact diagonal, the drag stays with the list.
    mIsSwiping = mBox && std::abs(way.x) > std::abs(way.y);
    mLastStep = way.x;
    if (!mIsSwiping)
        return;
    // A slide that is still running would pull the box away from the finger.
    Engine::Tween::KillAll(mBox.Get());
    if (auto* list = GetNode()->Get<Engine::ScrollView>())
        list->SetIsVertical(false);
}

void QelRankingIBegin::OnDrag(const PointerEvent& event)
{
    if (!mIsSwiping || !mBox)
        return;
    const Vec2 place = mBox->AnchoredPosition();
    // Steps without sideways movement are skipped, so a finger that rests before it lifts keeps
    // its last direction.
    if (event.delta.x != 0)
        mLastStep = event.delta.x;
    // In a box 2000 wide, x stays between -1000 (right page) and 0 (left page).
    mBox->SetAnchoredPosition({std::clamp(place.x + event.delta.x, -mBox->Size().x / 2, 0.f), place.y});
}

// The last move counts, however far the box has come.
void QelRankingIBegin::OnEndDrag(const PointerEvent&)
{
    // Clears the flag and tests its old value in one go; after a vertical drag there is nothing to
    // undo.
    if (!std::exchange(mIsSwiping, false))
        return;
    if (auto* list = GetNode()->Get<Engine::ScrollView>())
        list->SetIsVertical(true);
    onPage(mLastStep > 0 ? 0 : 1);
}

}
