#pragma once

#include "engine/base/Geometry.h"
#include "engine/draw/Canvas.h"

namespace Lumara {

class QelGameVideo;

// The window behind a board through which one of its two photographs is seen. It can close like a blind, from one side
// to the other, while the photograph itself stands still.
class QelGameVideoMask : public Engine::RectMask
{
public:
    QelGameVideo* Photo() const;

    // On, it cuts off what is outside. Off, it is open wide again.
    void SetMask(bool isOn);
    // So much is left of it, from 1 to 0; what lies on this side goes last.
    void Close(Engine::Vec2 side, float left);

    void OnCreated() override { SetIsEnabled(false); }

private:
    Engine::Vec2 mPlace; // of the photograph
};

}
