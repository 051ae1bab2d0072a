#pragma once

#include <utility>
#include <vector>

namespace Qel {

// Empty lists that keep their room, for those who need one at every refresh. The one that came back last goes out
// first.
//
//     auto rewards = QelListPool<QelRewardData>::Spawn();
//     …
//     QelListPool<QelRewardData>::Despawn(std::move(rewards));
template <class T>
class QelListPool
{
public:
    static std::vector<T> Spawn()
    {
        if (Pool().empty())
            return {};
        std::vector<T> list = std::move(Pool().back());
        Pool().pop_back();
        return list;
    }
    static void Despawn(std::vector<T>&& list)
    {
        list.clear();
        Pool().push_back(std::move(list));
    }
    static int Count() { return int(Pool().size()); }
    static void Recycle() { Pool().clear(); }

private:
    static std::vector<std::vector<T>>& Pool()
    {
        static auto& pool = *new std::vector<std::vector<T>>;
        return pool;
    }
};

}
