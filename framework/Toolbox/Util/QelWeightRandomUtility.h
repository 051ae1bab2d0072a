#pragma once

#include "framework/Util/QelMath.h"

namespace Qel {

// The weighted choices of QelMath under a name of their own.
class QelWeightRandomUtility
{
public:
    template <class... A>
    static int WeightRandom(const A&... arguments)
    {
        return QelMath::WeightRandom(arguments...);
    }
    template <class T>
    static int WeightRandomPI(const std::vector<T>& items, const std::type_identity_t<PredicateInt<T>>& weight)
    {
        return QelMath::WeightRandomPI(items, weight);
    }
};

}
