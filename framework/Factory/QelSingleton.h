#pragma once

namespace Qel {

// One object a class, made when it is first asked for, with nothing to set up.
template <class T>
class QelSingleton
{
public:
    static T& Instance()
    {
        static T instance;
        return instance;
    }
};

}
