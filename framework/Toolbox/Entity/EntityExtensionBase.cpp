/*
 * Finds, attaches and hides entities of the kit. HideEntity reads from the entity's data where its
 * owner has put it and picks the matching way back. The other methods can also be called directly
 * with a number.
 */
#include "framework/Toolbox/Entity/EntityExtensionBase.h"

#include "framework/Toolbox/Entity/Entity.h"

namespace Qel {

Entity* EntityExtensionBase::GetGameEntity(const Kit::Entities& entities, int entityId)
{
    Kit::EntityLogic* logic = entities.Find(entityId);
    // The cast to a reference throws std::bad_cast for a logic that isn't an Entity, such as
    // HQelEntityLogic; only an unknown number gives null.
    return logic ? &dynamic_cast<Entity&>(*logic) : nullptr;
}

void EntityExtensionBase::HideEntity(Kit::Entities& entities, const Entity& entity)
{
    const EntityData* data = entity.EntityData();
    // A parent entity counts before a parent node, so data with both is detached.
    if (data && data->ParentEntityId() != 0)
        DetachAndHideEntity(entities, data->Id());
    else if (data && data->ParentTransform())
        HideChangeParentEntity(entities, data->Id());
    else
        entities.Hide(entity.Id());
}

void EntityExtensionBase::DetachAndHideEntity(Kit::Entities& entities, int entityId)
{
    entities.Detach(entityId);
    entities.Hide(entityId);
}

void EntityExtensionBase::HideChangeParentEntity(Kit::Entities& entities, int entityId)
{
    const Kit::EntityLogic* entity = entities.Find(entityId);
    if (!entity)
        return;
    entity->GetNode()->SetParent(entity->GroupNode());
    entities.Hide(entityId);
}

void EntityExtensionBase::AttachEntity(Kit::Entities& entities, const Entity& entity, int ownerId,
                                       const std::string& parentTransformPath, Engine::Value userData)
{
    entities.Attach(entity.Id(), ownerId, parentTransformPath, std::move(userData));
}

}
