/*
 * Fills, clears and applies the data that an entity is shown with.
 */
#include "framework/Toolbox/Entity/EntityData.h"

#include "engine/base/Quaternion.h"
#include "framework/Toolbox/Entity/EntityExtensionBase.h"
#include "kit/Entities.h"

namespace Qel {

// The number comes from the shared counter that runs downwards, so the first is -1.
EntityData::EntityData(int typeId) : EntityData(EntityExtensionBase::GenerateSerialId(), typeId) {}

void EntityData::Fill(int id, int typeId)
{
    m_Id = id;
    m_TypeId = typeId;
}

void EntityData::Clear()
{
    Fill(0, 0);
    mPosition = {};
    mRotation = {};
    mParentTransform = nullptr;
    mParentEntityId = 0;
}

void EntityData::Place(Kit::EntityLogic& entity, const EntityData* data)
{
    if (!data)
        return Engine::LogError("Entity data is invalid.");
    Engine::Node* node = entity.GetNode();
    node->SetName("[Entity " + std::to_string(entity.EntityId()) + "]");
    // Only x and y reach the node. A position of (3, 4, 5) puts it at (3, 4).
    node->SetLocalPosition({data->mPosition.x, data->mPosition.y});
    node->SetRotation(Engine::ToDegrees(data->mRotation));
}

}
