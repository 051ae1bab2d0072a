#pragma once

#include "engine/base/Type.h"
#include "game/Extension/UIFormId.h"

namespace Lumara {

class QelPropInfo;

// So many of a prop: one item of a reward or of a price. Tables and remote texts write it
// {"pid":20005,"count":100,"Id":0}.
class QelRewardData
{
public:
    int pid = 0; // a row of PropInfo, not a PropEnumType
    int count = 0;
    int id = 0; // which element family or photograph, where the prop is one

    QelRewardData() = default;
    QelRewardData(int pid, int count, int id = 0) : pid(pid), count(count), id(id) {}

    const QelPropInfo* PropInfo() const; // none for an unknown prop, which is worth nothing

    // Gives it to the player, `mul` times.
    void Add(UIFormId formId, int mul = 1) const;
    // Takes it from the player: the whole price for 1, half of it for 2.
    void Cost(UIFormId formId, float mul = 1) const;

    static void Describe(auto& d)
    {
        d.Field("pid", &QelRewardData::pid);
        d.Field("count", &QelRewardData::count);
        d.Field("Id", &QelRewardData::id);
    }
};

// A whole reward or price, as tables and remote texts list it.
using QelRewardDataList = std::vector<QelRewardData>;

// As records that come from elsewhere hold it.
using TempRewardData = QelRewardData;

}
