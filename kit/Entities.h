#pragma once

#include "engine/base/Value.h"
#include "engine/scene/Component.h"
#include "kit/Module.h"

#include <map>

namespace Kit {

// The logic on the uppermost node of an entity: a thing of the scene that is known by a number while it is shown. An
// instance is made once and shown again and again.
class EntityLogic : public Engine::Component
{
public:
    virtual void OnInit(const Engine::Value& userData) { (void)userData; } // once, when the instance is made
    virtual void OnRecycle() {}                                            // it lies ready for another time
    virtual void OnShow(const Engine::Value& userData);
    virtual void OnHide(bool isShutdown, const Engine::Value& userData);
    // Another entity was hung below this one, and taken off again; then the same as the other one sees it.
    virtual void OnAttached(EntityLogic* child, Engine::Node* place, const Engine::Value& userData);
    virtual void OnDetached(EntityLogic* child, const Engine::Value& userData);
    virtual void OnAttachTo(EntityLogic* parent, Engine::Node* place, const Engine::Value& userData);
    virtual void OnDetachFrom(EntityLogic* parent, const Engine::Value& userData);
    virtual void OnUpdate(float seconds, float realSeconds) { (void)seconds, (void)realSeconds; }

    int EntityId() const { return mEntityId; }
    EntityLogic* ParentEntity() const { return mParent; }
    Engine::Node* GroupNode() const { return mGroupNode; }

private:
    friend class Entities;

    int mEntityId = 0;
    std::string mAssetPath;
    Engine::Ref<EntityLogic> mParent;
    Engine::Ref<Engine::Node> mGroupNode;
};

// Shows and hides entities.
class Entities : public Module
{
public:
    // The layout is packaged, so the entity stands when the call returns. None where it can't be shown, or has hidden
    // itself already.
    EntityLogic* Show(int id, const std::string& assetPath, const std::string& groupName, Engine::Value userData = {});
    // Together with those that are attached to it.
    void Hide(int id, Engine::Value userData = {});
    bool Has(int id) const { return Find(id) != nullptr; }
    EntityLogic* Find(int id) const;

    // Hangs one below a node of another, the uppermost for an empty path.
    void Attach(int childId, int parentId, const std::string& path, Engine::Value userData = {});
    void Detach(int childId, Engine::Value userData = {}); // back to its group

    void Update(float seconds, float realSeconds) override;
    void Shutdown() override;

private:
    using Shown = std::map<int, Engine::Ref<EntityLogic>>;

    EntityLogic* Instance(const std::string& assetPath, Engine::Node* group, const Engine::Value& userData);
    void Hide(EntityLogic& entity, bool isShutdown, const Engine::Value& userData);

    std::map<std::string, Engine::Ref<Engine::Node>> mGroups;
    Shown mShown;
    std::map<std::string, std::vector<Engine::Ref<EntityLogic>>> mIdle; // by layout
};

}
