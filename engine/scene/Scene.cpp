#include "engine/scene/Scene.h"

#include "engine/base/Log.h"
#include "engine/scene/Screen.h"

#include <algorithm>

namespace Engine {

int Scene::sLayoutsDue = 0;
bool Scene::sIsOrderChanged = true;
bool Scene::sIsHurried = true;
bool Scene::sIsUnhurried = false;
std::vector<Node*> Scene::sMoved;

namespace {

Vec2 sCanvasSize{1080, 1920};

// Components in the order in which they came alive. A place is emptied when its component leaves, and the list is
// tidied between frames, so that hooks may do to the tree what they like.
struct HookList
{
    std::vector<Component*> components;

    void Remove(Component* component)
    {
        const auto place = std::find(components.begin(), components.end(), component);
        if (place != components.end())
            *place = nullptr;
    }

    template <class F>
    void Each(F call)
    {
        const std::size_t count = components.size();
        for (std::size_t i = 0; i < count; ++i) {
            if (Component* component = components[i]; component && component->IsAlive())
                Guarded(component->GetType().name, [&] { call(component); });
        }
        std::erase(components, nullptr);
    }
};

HookList sFrames, sLateFrames;
std::vector<Ref<Component>> sToStart;
std::vector<Node*> sDiscardedNodes;
std::vector<Component*> sDiscardedComponents;
std::vector<Ref<Node>> sLayouts;

template <class F>
void ForAll(Node* node, const F& call)
{
    for (std::size_t i = 0; i < node->Components().size(); ++i) {
        Component* component = node->Components()[i];
        if (component->IsLive())
            Guarded(component->GetType().name, [&] { call(component); });
    }
    for (std::size_t i = 0; i < node->Children().size(); ++i)
        ForAll(node->Children()[i], call);
}

}

Node& Scene::Root()
{
    static Node& root = []() -> Node& {
        Node& node = *new Node("Scene");
        node.mIsActiveInTree = true;
        node.mSizeDelta = sCanvasSize;
        return node;
    }();
    return root;
}

Node* Scene::CreateTemplate(std::string name)
{
    Node* node = new Node(std::move(name));
    node->mIsTemplate = true;
    return node;
}

Vec2 Scene::CanvasSize()
{
    return sCanvasSize;
}

void Scene::SetCanvasSize(Vec2 size)
{
    const bool isNew = size != sCanvasSize;
    sCanvasSize = size;
    Root().SetSizeDelta(size);
    if (isNew)
        Screen::Resized()();
}

void Scene::Enlist(Component* component)
{
    if (!component->mIsStarted)
        sToStart.emplace_back(component);
    if (component->mType->hasFrame)
        sFrames.components.push_back(component);
    if (component->mType->hasLateFrame)
        sLateFrames.components.push_back(component);
}

void Scene::Dismiss(Component* component)
{
    if (component->mType->hasFrame)
        sFrames.Remove(component);
    if (component->mType->hasLateFrame)
        sLateFrames.Remove(component);
}

void Scene::Start()
{
    // By index: a started hook may bring others to life, which then start in the same go.
    for (std::size_t i = 0; i < sToStart.size(); ++i) {
        Component* component = sToStart[i];
        if (!component || !component->mIsLive || component->mIsStarted)
            continue;
        component->mIsStarted = true;
        Guarded(component->mType->name, [component] { component->OnStarted(); });
    }
    sToStart.clear();
}

void Scene::Frame()
{
    sFrames.Each([](Component* component) { component->OnFrame(); });
}

void Scene::LateFrame()
{
    sLateFrames.Each([](Component* component) { component->OnLateFrame(); });
}

void Scene::Pause(bool isPaused)
{
    ForAll(&Root(), [isPaused](Component* component) { component->OnPause(isPaused); });
}

void Scene::Quit()
{
    ForAll(&Root(), [](Component* component) { component->OnQuit(); });
}

void Scene::Discard(Node* node)
{
    sDiscardedNodes.push_back(node);
}

void Scene::Discard(Component* component)
{
    sDiscardedComponents.push_back(component);
}

void Scene::Forget(const Node* node)
{
    if (node->mIsInMoved)
        std::replace(sMoved.begin(), sMoved.end(), const_cast<Node*>(node), static_cast<Node*>(nullptr));
}

void Scene::Purge()
{
    // Hooks that run here may destroy more; that leaves in the same go.
    while (!sDiscardedNodes.empty() || !sDiscardedComponents.empty()) {
        const std::vector<Component*> components = std::exchange(sDiscardedComponents, {});
        for (Component* component : components) {
            Node* node = component->mNode;
            component->StopAllRoutines();
            component->UpdateLife();
            Guarded(component->mType->name, [component] { component->OnDestroyed(); });
            std::erase(node->mComponents, component);
            delete component;
        }
        const std::vector<Node*> nodes = std::exchange(sDiscardedNodes, {});
        for (Node* node : nodes) {
            node->UpdateActivity(false);
            for (Component* component : node->GetAllInChildren<Component>(true)) {
                if (component->mIsCreated)
                    Guarded(component->mType->name, [component] { component->OnDestroyed(); });
            }
        }
        // What lies below another discarded node goes with that one.
        std::vector<Node*> outermost;
        std::copy_if(nodes.begin(), nodes.end(), std::back_inserter(outermost), [&nodes](const Node* node) {
            return std::none_of(nodes.begin(), nodes.end(),
                                [node](const Node* other) { return other != node && node->IsBelow(other); });
        });
        for (Node* node : outermost) {
            node->Unlink();
            delete node;
        }
    }
}

void Scene::LayoutDue(const Node* node, bool isDue)
{
    sLayoutsDue += isDue ? 1 : -1;
    if (isDue && node->IsAlive())
        sLayouts.emplace_back(const_cast<Node*>(node));
}

void Scene::ResolveLayouts()
{
    for (std::size_t i = 0; i < sLayouts.size(); ++i) {
        if (const Node* node = sLayouts[i])
            node->ResolveLayouts();
    }
    sLayouts.clear();
}

bool Scene::TakeOrderChanged()
{
    return std::exchange(sIsOrderChanged, false);
}

bool Scene::TakeHurry()
{
    return std::exchange(sIsHurried, false);
}

void Scene::ClearMoved()
{
    for (Node* node : sMoved) {
        if (node)
            node->mIsInMoved = false;
    }
    sMoved.clear();
}

}
