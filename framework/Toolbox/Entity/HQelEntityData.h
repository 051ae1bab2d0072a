#pragma once

#include "engine/base/Value.h"
#include "framework/Toolbox/Entity/EntityData.h"

namespace Qel {

// The data of an entity whose behaviour comes from a script, which they name.
class HQelEntityData : public EntityData
{
public:
    std::string HotfixEntityName;
    Engine::Value UserData;

    HQelEntityData* Fill(int id, int typeId, std::string hotfixEntityName, Engine::Value userData)
    {
        EntityData::Fill(id, typeId);
        HotfixEntityName = std::move(hotfixEntityName);
        UserData = std::move(userData);
        return this;
    }
    void Clear() override
    {
        EntityData::Clear();
        HotfixEntityName.clear();
        UserData = {};
    }
};

}
