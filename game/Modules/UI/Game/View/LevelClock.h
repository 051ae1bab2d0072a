#pragma once

#include "engine/base/Geometry.h"
#include "framework/UI/WithChildren.h"

namespace Engine {
class Image;
class Skeleton;
class Slider;
class Text;
}
namespace Qel {
class QelImageList;
}

namespace Lumara {

struct QelFlyItem;

// The clock of the level form: counts down while the level is played, warns when little is left, takes the time that is
// won, and stands still under ice.
class LevelClock : public Qel::WithChildren<Engine::Component>
{
public:
    void Open(); // hears of the time that others change
    void Close();
    void Reset();
    void Run(float seconds); // every frame

    void ShowGameTime();
    void OnAddTime(const QelFlyItem& item);
    void PlayFreezeAnim(Engine::Vec2 from, bool isOn);
    void HideIce();
    Engine::Vec2 Aim() const; // where time flies to

    void OnCreated() override;

private:
    void RunFreeze(float seconds);
    void RunTime(float seconds);
    void OnChangeTimeCountDown(float left, float total);
    void OnChangeFreezeTime(float left, float total);
    void StartFreeze();
    void ShowSecond(int second);
    void Warn(int second);

    Engine::Node *mTimeNode = nullptr, *mIce = nullptr, *mFrost = nullptr;
    Engine::Text *mTime = nullptr, *mLevel = nullptr, *mIceTime = nullptr;
    Engine::Skeleton* mIceFigure = nullptr;
    Engine::Slider* mIceSlider = nullptr;
    Engine::Image* mWarning = nullptr;
    Qel::QelImageList* mDial = nullptr;
    int mShownSecond = -1;     // the second that is shown
    bool mIsIceComing = false; // the clock stands from the tap on
};

}
