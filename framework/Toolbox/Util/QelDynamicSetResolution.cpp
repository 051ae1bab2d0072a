/*
 * Lowers the resolution in steps that build on each other: memory gives a level, the level picks a
 * design size, that is stretched to the screen's shape, and the result is set on the device.
 * SetDesignContentScale runs them all and notes that it was asked to, so that OnPause repeats it
 * on return.
 */
#include "framework/Toolbox/Util/QelDynamicSetResolution.h"

#include "engine/base/Device.h"
#include "engine/base/Format.h"

#include <cmath>

namespace Qel {

static const Engine::RegisteredComponent<QelDynamicSetResolution> sResolution("QelDynamicSetResolution");

RAMRunLevel QelDynamicSetResolution::LevelFor(int megabytes, RAMRunLevel before)
{
    // The bounds are inclusive: 2048 is still RAM1G, 2049 is RAM2G.
    if (megabytes <= 1024)
        return RAMRunLevel::RAM5M;
    if (megabytes <= 2048)
        return RAMRunLevel::RAM1G;
    if (megabytes <= 3072)
        return RAMRunLevel::RAM2G;
    return megabytes <= 4096 ? RAMRunLevel::RAM3G : before;
}

Engine::Vec2 QelDynamicSetResolution::TargetFor(Engine::Vec2 design, Engine::Vec2 screen)
{
    if (design.x <= 0 || design.y <= 0 || screen.x <= 0 || screen.y <= 0)
        return {};
    // Compares the shapes without dividing, then lengthens the side that is too short. 1280x720 on
    // a 2400x1080 screen: 1,382,400 < 1,728,000, so the width becomes 1600 and the height stays
    // 720.
    if (design.x * screen.y < design.y * screen.x)
        design.x = std::floor(design.y * screen.x / screen.y);
    else
        design.y = std::floor(design.x * screen.y / screen.x);
    return design.x < screen.x ? design : Engine::Vec2();
}

void QelDynamicSetResolution::CheckRAMRunLevel()
{
    const int memory = Engine::Device::MemoryInMegabytes();
    mLevel = LevelFor(memory, mLevel);
    // Throws when the list has no entry for this level.
    const Engine::Vec2 design = DesignList.at(std::size_t(mLevel));
    DesignWidth = int(design.x);
    DesignHeight = int(design.y);
    Engine::LogInfo(Engine::Format(">>> RAM Level {0} / {1}", memory, Engine::NameOf(mLevel)));
    Engine::LogInfo(Engine::Format(">>> DesignWidth {0} DesignHeight {1}", DesignWidth, DesignHeight));
}

void QelDynamicSetResolution::SetDesignContentScale()
{
    mDoDesignContentScale = true;
    CheckRAMRunLevel();
    const Engine::Vec2 screen = Engine::Device::Resolution();
    // A size from the layout or an earlier run is kept, so a repeat doesn't work it out anew from
    // a screen that was already lowered.
    if (ScaleWidth == 0 && ScaleHeight == 0) {
        const Engine::Vec2 target = TargetFor({float(DesignWidth), float(DesignHeight)}, screen);
        ScaleWidth = int(target.x);
        ScaleHeight = int(target.y);
    }
    // TargetFor's empty result arrives here as 0 by 0, and the resolution stays as it is.
    if (ScaleWidth <= 0 || ScaleHeight <= 0)
        return;
    ScaleWidth -= ScaleWidth % 2; // screens and video encoders want an even width
    Engine::LogInfo(Engine::Format("强制降低分辨率 目标分辨率为：{0} {1}  当前分辨率：{2} {3}", ScaleWidth, ScaleHeight,
                                   screen.x, screen.y));
    Engine::Device::SetResolution(ScaleWidth, ScaleHeight);
}

void QelDynamicSetResolution::OnPause(bool isPaused)
{
    if (!isPaused && mDoDesignContentScale)
        SetDesignContentScale();
}

}
