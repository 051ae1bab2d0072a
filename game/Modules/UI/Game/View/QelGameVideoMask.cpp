/*
 * Closes a clipping window by moving in the edges that the given side picks, then puts the
 * photograph inside back where it stood. SetMask(true) has to come before Close, because it notes
 * the place that Close restores.
 */
#include "game/Modules/UI/Game/View/QelGameVideoMask.h"

#include "engine/scene/Node.h"
#include "game/Modules/UI/Game/View/QelGameVideo.h"

#include <cmath>

using Engine::Vec2;

namespace Lumara {

static const Engine::RegisteredComponent<QelGameVideoMask> sRegistered("QelGameVideoMask");

QelGameVideo* QelGameVideoMask::Photo() const
{
    return GetNode()->GetInChildren<QelGameVideo>(true);
}

void QelGameVideoMask::SetMask(bool isOn)
{
    SetIsEnabled(isOn);
    if (isOn) {
        Photo()->Loosen();
        mPlace = Photo()->GetNode()->Position();
    } else {
        GetNode()->Stretch();
        Photo()->Cover();
    }
}

void QelGameVideoMask::Close(Vec2 side, float left)
{
    // With side.x at -1, a parent 1000 wide and a quarter left, gone.x is 750.
    const Vec2 gone = Vec2{std::abs(side.x), std::abs(side.y)} * GetNode()->Parent()->Size() * (1 - left);
    GetNode()->SetOffsetMin({side.x < 0 ? gone.x : 0, side.y < 0 ? gone.y : 0});
    GetNode()->SetOffsetMax({side.x > 0 ? -gone.x : 0, side.y > 0 ? -gone.y : 0});
    Photo()->GetNode()->SetPosition(mPlace);
}

}
