#pragma once

#include <type_traits>
#include <utility>
#include <vector>

namespace Extra_Function {

// A list as a stack; an empty one gives the zero of its kind.
class Function
{
public:
    template <class T>
    static void Push(std::vector<T>& list, std::type_identity_t<T> value)
    {
        list.push_back(std::move(value));
    }
    template <class T>
    static T Peek(const std::vector<T>& list)
    {
        return list.empty() ? T() : list.back();
    }
    template <class T>
    static T Pop(std::vector<T>& list)
    {
        if (list.empty())
            return T();
        T last = std::move(list.back());
        list.pop_back();
        return last;
    }
};

}
