#pragma once

#include "kit/Entities.h"

namespace Qel {

class Entity;

// What can be done to entities beyond the kit, above all to those that were put elsewhere than their group.
class EntityExtensionBase
{
public:
    // A number for an entity that no table has: -1, -2, -3…
    static int GenerateSerialId() { return --s_SerialId; }

    static Entity* GetGameEntity(const Kit::Entities& entities, int entityId);
    static void HideEntity(Kit::Entities& entities, const Entity& entity);
    static void DetachAndHideEntity(Kit::Entities& entities, int entityId);
    static void HideChangeParentEntity(Kit::Entities& entities, int entityId); // first back to its group
    static void ForceHideEntity(Kit::Entities& entities, int entityId) { entities.Hide(entityId); }
    static void AttachEntity(Kit::Entities& entities, const Entity& entity, int ownerId,
                             const std::string& parentTransformPath, Engine::Value userData = {});

private:
    inline static int s_SerialId = 0;
};

}
