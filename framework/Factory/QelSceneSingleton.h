#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/Node.h"

namespace Qel {

// The base of a component of which the scene has one. It may stand in a layout; where none does, it is made on a node
// of its own when it is first asked for, and again after that node has gone.
//
//     class QelPoolPropManager : public QelSceneSingleton<QelPoolPropManager>
//     {
//     public:
//         static constexpr const char* NodeName = "PoolPropManager";
template <class T>
class QelSceneSingleton : public Engine::Component
{
public:
    static T& Instance()
    {
        if (!sInstance)
            Engine::Node::Create(T::NodeName)->template Add<T>();
        return *sInstance;
    }

    void OnCreated() override { CheckInstance(); }

private:
    // Who comes second leaves.
    void CheckInstance()
    {
        if (!sInstance)
            sInstance = static_cast<T*>(this);
        else
            Destroy();
    }

    inline static Engine::Ref<T> sInstance;
};

}
