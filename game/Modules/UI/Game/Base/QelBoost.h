#pragma once

#include "game/Modules/UI/Game/Base/QelItem.h"

namespace Engine {
class Skeleton;
}

namespace Lumara {

// A piece that is tapped where it stands and does something for the player.
class QelBoost : public QelItem
{
public:
    void Remove(bool isShowEffect) override;
    void OnCreated() override;
    void OnPointerDown(const Engine::PointerEvent& event) override;

protected:
    virtual bool CanLaunch() const { return true; }
    virtual void Launch(Engine::Vec2 from) = 0;

private:
    void ShowRow() override;

    Engine::Skeleton* mBody = nullptr;
};

// Clears a group of three.
class QelRocket : public QelBoost
{
protected:
    bool CanLaunch() const override;
    void Launch(Engine::Vec2 from) override;
};

// Gives time. It works also while a prop or a rocket does.
class QelClock : public QelBoost
{
protected:
    void Launch(Engine::Vec2 from) override;
};

}
