#pragma once

#include "engine/scene/Node.h"
#include "kit/References.h"

namespace Kit {

class EntityLogic;

}

namespace Qel {

// What an entity is shown with: its numbers and its place.
class EntityData : public Engine::Object, public Kit::Reference
{
public:
    int Id() const { return m_Id; }
    void SetEntityId(int entityId) { m_Id = entityId; }
    int TypeId() const { return m_TypeId; }
    void SetTypeId(int value) { m_TypeId = value; }
    int InfoId() const { return mInfoId; } // a row of the owner's choice
    void SetInfoId(int value) { mInfoId = value; }
    const Engine::Vec3& Position() const { return mPosition; }
    void SetPosition(const Engine::Vec3& value) { mPosition = value; }
    const Engine::Vec4& Rotation() const { return mRotation; } // a quaternion
    void SetRotation(const Engine::Vec4& value) { mRotation = value; }
    Engine::Node* ParentTransform() const { return mParentTransform; } // where the owner has put it
    void SetParentTransform(Engine::Node* value) { mParentTransform = value; }
    int ParentEntityId() const { return mParentEntityId; } // 0 for none
    void SetParentEntityId(int value) { mParentEntityId = value; }

    void Clear() override;
    void Recycle() { Kit::References::Return(this); }

    // Gives an entity the name and the place that belong to its data; an error where there are none.
    static void Place(Kit::EntityLogic& entity, const EntityData* data);

protected:
    EntityData() = default;
    EntityData(int entityId, int typeId) : m_Id(entityId), m_TypeId(typeId) {}
    explicit EntityData(int typeId); // with a number of its own
    void Fill(int id, int typeId);

private:
    int m_Id = 0, m_TypeId = 0, mInfoId = 0;
    Engine::Vec3 mPosition;
    Engine::Vec4 mRotation{0, 0, 0, 1};
    Engine::Ref<Engine::Node> mParentTransform;
    int mParentEntityId = 0;
};

// One that always gets a number of its own.
class EntityDataAutoId : public EntityData
{
protected:
    explicit EntityDataAutoId(int typeId) : EntityData(typeId) {}
};

}
