/*
 * Shows entities under a caller's number and keeps hidden ones for reuse. Show takes an instance
 * from the idle pile of its layout or builds one, enters it in mShown and calls its logic; Hide
 * takes it out again, together with what is attached to it, and lays it on the pile. Callbacks may
 * show and hide entities themselves, so walks go over a copy of mShown.
 */
#include "kit/Entities.h"

#include "engine/base/Log.h"
#include "engine/layout/Template.h"

namespace Kit {

using Engine::Guarded;
using Engine::Node;
using Engine::Value;

// --- EntityLogic

void EntityLogic::OnShow(const Value&)
{
    GetNode()->SetActive(true);
}

void EntityLogic::OnHide(bool, const Value&)
{
    GetNode()->SetActive(false);
}

void EntityLogic::OnAttached(EntityLogic*, Node*, const Value&) {}

void EntityLogic::OnDetached(EntityLogic*, const Value&) {}

void EntityLogic::OnAttachTo(EntityLogic*, Node* place, const Value&)
{
    GetNode()->SetParent(place);
}

void EntityLogic::OnDetachFrom(EntityLogic*, const Value&)
{
    GetNode()->SetParent(mGroupNode);
}

// --- Entities

EntityLogic* Entities::Show(int id, const std::string& assetPath, const std::string& groupName, Value userData)
{
    if (Has(id))
        throw std::logic_error("there is an entity " + std::to_string(id) + " already");
    Engine::Ref<Node>& group = mGroups[groupName];
    if (!group)
        group = Node::Create(groupName);
    EntityLogic* entity = Instance(assetPath, group, userData);
    if (!entity) {
        Engine::LogError("there is no layout with an entity in it: " + assetPath);
        return nullptr;
    }
    entity->mEntityId = id;
    mShown[id] = entity;
    Guarded(entity->GetType().name, [&] { entity->OnShow(userData); });
    // OnShow may have hidden the entity again, so the answer is looked up and can be null.
    return Find(id);
}

// One that was hidden before, or a new one.
EntityLogic* Entities::Instance(const std::string& assetPath, Node* group, const Value& userData)
{
    EntityLogic* entity = nullptr;
    // The step after the body also runs on a hit, so the chosen one leaves the pile; empty
    // references are dropped on the way.
    for (auto& idle = mIdle[assetPath]; !entity && !idle.empty(); idle.pop_back())
        entity = idle.back();
    if (!entity && Engine::Templates::Has(assetPath)) {
        Node* node = Engine::Templates::Instantiate(assetPath, group);
        entity = node->Get<EntityLogic>();
        if (!entity) {
            node->Destroy();
            return nullptr;
        }
        entity->mAssetPath = assetPath;
        Guarded(entity->GetType().name, [&] { entity->OnInit(userData); });
    }
    if (entity) {
        entity->mGroupNode = group;
        entity->GetNode()->SetParent(group);
    }
    return entity;
}

EntityLogic* Entities::Find(int id) const
{
    const auto place = mShown.find(id);
    return place == mShown.end() ? nullptr : place->second.Get();
}

void Entities::Hide(int id, Value userData)
{
    if (EntityLogic* entity = Find(id))
        Hide(*entity, false, userData);
}

void Entities::Hide(EntityLogic& entity, bool isShutdown, const Value& userData)
{
    // Children go first, so that each OnDetached reaches this entity before its own OnHide.
    for (const auto& [id, other] : Shown(mShown)) {
        if (other && other->mParent == &entity)
            Hide(*other, isShutdown, {});
    }
    // Must come before the erase: Detach finds the child through mShown and would do nothing
    // afterwards.
    Detach(entity.mEntityId);
    // Out of the map before OnHide, so a Hide with the same number from there finds nothing and
    // can't run twice.
    mShown.erase(entity.mEntityId);
    Guarded(entity.GetType().name, [&] { entity.OnHide(isShutdown, userData); });
    Guarded(entity.GetType().name, [&] { entity.OnRecycle(); });
    mIdle[entity.mAssetPath].emplace_back(&entity);
}

void Entities::Attach(int childId, int parentId, const std::string& path, Value userData)
{
    EntityLogic *child = Find(childId), *parent = Find(parentId);
    // A parent below its own child would close the tree into a ring.
    if (!child || !parent || parent->GetNode()->IsBelow(child->GetNode()))
        throw std::logic_error("entity " + std::to_string(childId) + " can't be attached to " +
                               std::to_string(parentId));
    Detach(childId);
    Node* place = path.empty() ? parent->GetNode() : parent->GetNode()->Find(path);
    if (!place)
        throw std::logic_error(parent->GetNode()->Path() + " has no " + path);
    child->mParent = parent;
    child->OnAttachTo(parent, place, userData);
    parent->OnAttached(child, place, userData);
}

void Entities::Detach(int childId, Value userData)
{
    EntityLogic* child = Find(childId);
    if (!child || !child->mParent)
        return;
    // Cleared before the callbacks, so that ParentEntity is null in them and a second Detach
    // returns at once.
    EntityLogic* parent = std::exchange(child->mParent, nullptr);
    child->OnDetachFrom(parent, userData);
    parent->OnDetached(child, userData);
}

void Entities::Update(float seconds, float realSeconds)
{
    for (const auto& [id, entity] : Shown(mShown)) {
        // Skips an entity that an earlier callback has hidden, even where its number now belongs
        // to another.
        if (entity && Find(id) == entity)
            Guarded(entity->GetType().name, [&, shown = entity.Get()] { shown->OnUpdate(seconds, realSeconds); });
    }
}

void Entities::Shutdown()
{
    // Hide fills mIdle, so the piles can be emptied only after this walk.
    for (const auto& [id, entity] : Shown(mShown)) {
        if (entity && Find(id) == entity)
            Hide(*entity, true, {});
    }
    for (const auto& [name, group] : mGroups) {
        if (group)
            group->Destroy();
    }
    mGroups.clear();
    mIdle.clear();
}

}
