/*
 * Keeps unused nodes in one list per key and makes a new one from its layout when the list is
 * empty. Make names each node after its key, and that name later decides whether a node belongs
 * here and which list it returns to, so it must not be renamed while in use. Returned nodes hang
 * inactive under the manager's own node.
 */
#include "game/Modules/UI/Game/Base/QelPoolPropManager.h"

#include "engine/layout/Template.h"
#include "engine/motion/NodeTweens.h"
#include "framework/Util/QelAssetUtility.h"

namespace Lumara {

using Engine::Node;

namespace {

const Engine::RegisteredComponent<QelPoolPropManager> sRegistered("QelPoolPropManager");

struct PoolPropInfo
{
    const char* PropkeyName;
    int countStartSpawn;
};
// Enough for most levels.
constexpr PoolPropInfo PropObjectPoolInfo[] = {
    {"Goods", 72}, {"CommonShelveTop", 12}, {"CommonShelveBottom", 12}, {"E_Eliminate", 3}};

}

void QelPoolPropManager::OnCreated()
{
    QelSceneSingleton::OnCreated();
    for (const PoolPropInfo& info : PropObjectPoolInfo) {
        for (int i = 0; i < info.countStartSpawn; ++i) {
            if (Node* copy = Make(info.PropkeyName))
                DisableObjPooling(copy);
        }
    }
}

Node* QelPoolPropManager::Make(const std::string& keyName)
{
    const std::string path =
        Qel::QelAssetUtility::GetModuleFullPathAsset("Game/Pieces/" + keyName + Engine::Templates::Extension);
    if (!Engine::Templates::Has(path))
        return nullptr;
    Node* copy = Engine::Templates::Instantiate(path, GetNode());
    copy->SetName(keyName);
    return copy;
}

Node* QelPoolPropManager::GetObject(const std::string& keyName, Node* parent)
{
    // Creates the list on first use and leaves it there when empty, so Owns recognises a node even
    // while all of its kind are out.
    std::vector<Engine::Ref<Node>>& free = mFree[keyName];
    Node* copy = nullptr;
    while (!copy && !free.empty()) {
        copy = free.back(); // none for one that went down with a form
        free.pop_back();
    }
    if (!copy)
        copy = Make(keyName);
    if (!copy)
        return nullptr;
    if (parent)
        copy->SetParent(parent);
    copy->SetScale(1);
    copy->SetActive(true);
    return copy;
}

Node* QelPoolPropManager::GetObject(const std::string& keyName, Engine::Vec2 position, Node* parent)
{
    Node* copy = GetObject(keyName, parent);
    if (copy)
        copy->SetPosition(position);
    return copy;
}

bool QelPoolPropManager::Owns(const Node* obj) const
{
    return mFree.Has(obj->Name());
}

void QelPoolPropManager::DisableObjPooling(Node* obj)
{
    // Already lying in the pool. A second entry in the list would hand the same node to two users.
    if (!obj || (obj->Parent() == GetNode() && !obj->IsActive()))
        return;
    // Also ends a pending DisableObjectWithTime, whose sequence runs on this node; its `invoke` is
    // then not called.
    Engine::Tween::KillAll(obj);
    // Before the node is moved away, so the component can stop its own tweens and routines, which
    // may run on children.
    if (auto* pooled = obj->Get<Pooled>())
        pooled->OnPooled();
    obj->SetActive(false);
    obj->SetParent(GetNode());
    mFree[obj->Name()].push_back(obj);
}

void QelPoolPropManager::DisableObjectWithTime(Node* obj, float time, Engine::Action invoke)
{
    if (!obj)
        return;
    Engine::Sequence(obj).AppendInterval(time).AppendCallback({this, [this, obj, invoke] {
                                                                   DisableObjPooling(obj);
                                                                   invoke();
                                                               }});
}

}
