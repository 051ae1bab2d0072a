#pragma once

#include "engine/base/Ref.h"
#include "framework/Factory/QelInstanceInterface.h"

namespace Qel {

// Everything of which one lives: the services, and the few records that are loaded once. A test plays a restart of the
// game with it, and a restarted game begins anew with it.
class QelInstances
{
public:
    // Drops all of them, the youngest first. Whoever is asked for next is made again from what is stored.
    static void ForgetAll();

    // For what is made on first use without being a service.
    static void Add(void (*forget)());
    static void Remove(void (*forget)());
};

// The base of every service: one object a class, made and set up when it is first asked for.
//
//     class QelShopService : public QelInstance<QelShopService> { … };
//     QelShopService::Instance().Buy(id);
//
// A service that is asked for inside its own InitData, or by another one that this sets up, answers already. One whose
// InitData fails is dropped, so that it never stores its half-read state; the next use tries again.
template <class T>
class QelInstance : public Engine::Object, public QelInstanceInterface
{
public:
    static T& Instance()
    {
        if (!sInstance)
            Create();
        return *sInstance;
    }
    static bool HasInstance() { return sInstance; }

    // Reads what is stored, subscribes to events.
    void InitData() override {}
    // Before the service is forgotten.
    virtual void DoDestroy() {}

private:
    static void Create()
    {
        sInstance = new T();
        QelInstances::Add(&Forget);
        QelInstanceInterface& created = *sInstance;
        try {
            created.InitData();
        } catch (...) {
            QelInstances::Remove(&Forget);
            Drop();
            throw;
        }
    }
    static void Forget()
    {
        QelInstance& old = *sInstance;
        old.DoDestroy();
        Drop();
    }
    static void Drop()
    {
        delete sInstance;
        sInstance = nullptr;
    }

    inline static T* sInstance = nullptr;
};

}
