#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/Geometry.h"
#include "engine/base/OrderedMap.h"
#include "framework/Factory/QelSceneSingleton.h"

#include <string>
#include <vector>

namespace Lumara {

// What lies in the pool between two uses. Hears of its return, to let go of all that still moves it.
class Pooled
{
public:
    virtual ~Pooled() = default;
    virtual void OnPooled() = 0;
};

// Shelves, goods and effects of the board: taken out when needed and given back instead of destroyed. Each key is a
// layout in the folder Modules/Game/Pieces.
//
//     QelPoolPropManager& pool = QelPoolPropManager::Instance();
//     Node* effect = pool.GetObject("E_Eliminate", good->Position(), mEffectLayer);
//     pool.DisableObjectWithTime(effect, 1);
class QelPoolPropManager : public Qel::QelSceneSingleton<QelPoolPropManager>
{
public:
    static constexpr const char* NodeName = "PoolPropManager";

    // Active, and at its own size; none for a key without a layout. Without a parent it stays in the pool.
    Engine::Node* GetObject(const std::string& keyName, Engine::Node* parent = nullptr);
    Engine::Node* GetObject(const std::string& keyName, Engine::Vec2 position, Engine::Node* parent);

    bool Owns(const Engine::Node* obj) const; // it came from here

    // Gives a thing back with all its tweens ended. Twice does no harm.
    void DisableObjPooling(Engine::Node* obj);
    // The same after so many seconds of game time, unless it comes back earlier.
    void DisableObjectWithTime(Engine::Node* obj, float time, Engine::Action invoke = {});

    void OnCreated() override; // makes what most levels need

private:
    Engine::Node* Make(const std::string& keyName);

    Engine::OrderedMap<std::string, std::vector<Engine::Ref<Engine::Node>>> mFree;
};

}
