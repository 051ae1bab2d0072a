#pragma once

#include "kit/Module.h"

#include <typeindex>
#include <vector>

namespace Kit {

class Procedures;

// One stage of the game's life: starting, loading, playing. It chooses the next one itself.
class Procedure : public Engine::Object
{
public:
    virtual void OnInit() {}
    virtual void OnEnter() {}
    virtual void OnUpdate(float seconds, float realSeconds) { (void)seconds, (void)realSeconds; }
    virtual void OnLeave(bool isShutdown) { (void)isShutdown; }
    virtual void OnDestroy() {}

protected:
    // Leaves this one and enters the other before the call returns.
    template <class T>
    void ChangeTo()
    {
        ChangeTo(typeid(T));
    }

private:
    friend class Procedures;
    void ChangeTo(std::type_index next);

    Procedures* mProcedures = nullptr;
};

// The procedures of the game, of which one runs.
class Procedures : public Module
{
public:
    template <class T>
    void Add()
    {
        Add(typeid(T), std::make_unique<T>());
    }
    template <class T>
    void Start()
    {
        Change(typeid(T));
    }

    Procedure* Current() const { return mCurrent; }
    template <class T>
    bool IsIn() const
    {
        return mCurrent && typeid(*mCurrent) == typeid(T);
    }

    void Change(std::type_index next);
    void Update(float seconds, float realSeconds) override;
    void Shutdown() override;

private:
    void Add(std::type_index type, std::unique_ptr<Procedure> procedure);

    std::vector<std::pair<std::type_index, std::unique_ptr<Procedure>>> mProcedures;
    Procedure* mCurrent = nullptr;
};

}
