#pragma once

#include <memory>
#include <vector>

namespace Kit {

// A record that is made and dropped so often that it is used again: the arguments of events, analytics entries.
class Reference
{
public:
    virtual ~Reference() = default;
    // Back to the state of a new one; whoever still holds it reads nothing of its last use.
    virtual void Clear() = 0;

private:
    friend class References;
    void (*mGiveBack)(Reference*) = nullptr;
};

// Pools of such records, one a class. They outlive all modules.
class References
{
public:
    template <class T>
    static T* Take()
    {
        auto& pool = Pool<T>();
        if (pool.empty()) {
            T* reference = new T();
            reference->mGiveBack = [](Reference* used) { Pool<T>().emplace_back(static_cast<T*>(used)); };
            return reference;
        }
        T* reference = pool.back().release();
        pool.pop_back();
        return reference;
    }

    static void Return(Reference* reference)
    {
        if (!reference)
            return;
        reference->Clear();
        if (reference->mGiveBack)
            reference->mGiveBack(reference);
        else
            delete reference; // made by hand
    }

private:
    template <class T>
    static std::vector<std::unique_ptr<T>>& Pool()
    {
        static auto& pool = *new std::vector<std::unique_ptr<T>>;
        return pool;
    }
};

}
