#pragma once

#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

class LayoutGroup;

// A thing in the tree that makes up the screen: a name, a place, children, and components that give it looks and
// behaviour.
//
// Places. A node is a rectangle around its pivot. Its anchors are points of the parent's rectangle, from (0, 0) at the
// lower left to (1, 1): with both anchors in one point the node keeps its size, with two it stretches along. All is
// worked out when it is read, from the parents down, so it is right at any time, also before anything was drawn. One
// unit is a canvas unit everywhere; the origin of the world is the middle of the screen.
class Node final : public Object
{
public:
    // A new node, active, in the middle of its parent (the scene's root where there is none).
    static Node* Create(std::string name, Node* parent = nullptr);

    // A copy of this node and all below it, called "name(Clone)". References inside point inside the copy; what code
    // has subscribed, started or set moving isn't copied.
    Node* Clone(Node* parent = nullptr) const;

    // From now on references to the node, its components and all below read as none; it leaves at the end of the frame.
    void Destroy();
    void DestroyAfter(float seconds);

    const std::string& Name() const { return mName; }
    void SetName(std::string name) { mName = std::move(name); }
    // The names from the top down to this node, for messages.
    std::string Path() const;

    // --- The tree

    enum class Keep
    {
        Local,
        World
    };

    Node* Parent() const { return mParent; }
    void SetParent(Node* parent, Keep keep = Keep::Local);
    bool IsBelow(const Node* ancestor) const; // a node is below itself
    Node* Ancestor(int levels) const;

    int ChildCount() const { return int(mChildren.size()); }
    Node* ChildAt(int index) const; // none outside the list
    const std::vector<Node*>& Children() const { return mChildren; }
    int SiblingIndex() const;
    void SetSiblingIndex(int index); // the last place for any larger index
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling() { SetSiblingIndex(INT32_MAX); }

    // By path ("Content/Bar/Txt_Num"), through inactive nodes too; none when there is no such node.
    Node* Find(std::string_view path) const;
    // By name, anywhere below, the nearest to the top first.
    Node* FindBelow(std::string_view name) const;

    bool IsActive() const { return mIsActive; } // its own switch
    void SetActive(bool isActive);
    bool IsActiveInTree() const { return mIsActiveInTree; }

    // --- Components

    template <class T>
    T* Add();
    template <class T>
    T* GetOrAdd();
    Component* Add(const ComponentType& type);

    // The first of that class or of one derived from it; none when there is none.
    template <class T>
    T* Get() const;
    template <class T>
    T* GetInChildren(bool withInactive = false) const; // this node first
    template <class T>
    T* GetInParents() const; // this node first
    template <class T>
    std::vector<T*> GetAllInChildren(bool withInactive = false) const;
    const std::vector<Component*>& Components() const { return mComponents; }

    // Calls the method of that name (listed in Describe) on every component that has one, switched off or not. False
    // when none has.
    bool Call(std::string_view method, const std::string& text = {});

    // --- The place

    Vec2 AnchorMin() const { return mAnchorMin; }
    Vec2 AnchorMax() const { return mAnchorMax; }
    Vec2 Pivot() const { return mPivot; }
    // From the anchors to the pivot; between two anchors, from the point that divides them as the pivot does the node.
    Vec2 AnchoredPosition() const { return mAnchoredPosition; }
    // The size beyond the distance of the anchors: the size itself where they are one point.
    Vec2 SizeDelta() const { return mSizeDelta; }
    void SetAnchorMin(Vec2 anchor);
    void SetAnchorMax(Vec2 anchor);
    void SetAnchors(Vec2 min, Vec2 max);
    void SetPivot(Vec2 pivot);
    void SetAnchoredPosition(Vec2 position);
    void SetSizeDelta(Vec2 size);

    // From the anchors' lower left and upper right corner to the node's. Setting one moves only its edges.
    Vec2 OffsetMin() const { return mAnchoredPosition - mSizeDelta * mPivot; }
    Vec2 OffsetMax() const { return mAnchoredPosition + mSizeDelta * (Vec2{1, 1} - mPivot); }
    void SetOffsetMin(Vec2 offset);
    void SetOffsetMax(Vec2 offset);
    // Fills the parent.
    void Stretch();

    Vec2 Size() const;
    void SetSize(Vec2 size); // keeps the anchors
    Rect GetRect() const;    // as seen from the pivot

    // From the parent's pivot.
    Vec2 LocalPosition() const;
    void SetLocalPosition(Vec2 position);
    Vec2 Scale() const { return mScale; }
    void SetScale(Vec2 scale);
    void SetScale(float scale) { SetScale({scale, scale}); }
    // In degrees about the three axes, as seen from the front: turning about x or y narrows the picture.
    Vec3 Rotation() const { return mRotation; }
    void SetRotation(Vec3 degrees);
    float Turn() const { return mRotation.z; }
    void SetTurn(float degrees) { SetRotation({mRotation.x, mRotation.y, degrees}); }

    Vec2 Position() const; // in the world
    void SetPosition(Vec2 position);
    Vec2 WorldScale() const;
    const Affine& ToWorld() const;
    Vec2 ToLocal(Vec2 worldPoint) const { return ToWorld().Inverse()(worldPoint); }
    Rect WorldRect() const; // the smallest upright one around the four corners

    // --- For the engine's own parts

    // Components say with this that they would like another size, or arrange their children in another way: the groups
    // here and around must work again.
    void MarkLayout();
    void SetLayout(LayoutGroup* layout);
    // Arranges at once what has changed, from the outermost group around the node to the node itself.
    void ResolveLayouts() const;

    static void Describe(auto& d)
    {
        d.Property("active", &Node::IsActive, &Node::SetActive);
        d.Property("anchorMin", &Node::AnchorMin, &Node::SetAnchorMin);
        d.Property("anchorMax", &Node::AnchorMax, &Node::SetAnchorMax);
        d.Property("pivot", &Node::Pivot, &Node::SetPivot);
        d.Property("position", &Node::AnchoredPosition, &Node::SetAnchoredPosition);
        d.Property("size", &Node::SizeDelta, &Node::SetSizeDelta);
        d.Property("scale", &Node::Scale, static_cast<void (Node::*)(Vec2)>(&Node::SetScale));
        d.Property("rotation", &Node::Rotation, &Node::SetRotation);
        d.Property("turn", &Node::Turn, &Node::SetTurn);
    }

private:
    friend class Component;
    friend class Scene;
    friend class Cloner;

    explicit Node(std::string name);
    ~Node() override;

    void Link(Node* parent);
    void Unlink();
    void ExpireTree();
    void UpdateActivity(bool isParentActive);
    void Take(Component* component, const ComponentType& type);

    void MarkTemplate();
    void MarkArrangement();

    void PlacementChanged();
    void ParentPlacementChanged();
    void WorldChanged();
    void SetLayoutDue(bool isDue) const;
    void EnsurePlaced() const;
    void EnsureWorld() const;

    std::string mName;
    Node* mParent = nullptr;
    std::vector<Node*> mChildren;
    std::vector<Component*> mComponents;
    LayoutGroup* mLayout = nullptr;

    Vec2 mAnchorMin{0.5f, 0.5f}, mAnchorMax{0.5f, 0.5f}, mPivot{0.5f, 0.5f};
    Vec2 mAnchoredPosition, mSizeDelta{100, 100}, mScale{1, 1};
    Vec3 mRotation;

    // Worked out when read: size and place in the parent, then the place in the world.
    mutable Vec2 mSize, mLocalPosition;
    mutable Affine mToWorld;
    mutable bool mIsPlaced = false, mIsWorldKnown = false, mIsLayoutDue = false, mIsArranging = false;

    bool mIsActive = true, mIsActiveInTree = false;
    bool mIsTemplate = false; // a pattern for copies, outside the scene: its components run no hooks
    bool mIsInMoved = false;
    bool mHasGraphic = false; // moving it means new geometry
};

template <class T>
T* Node::Add()
{
    static const ComponentType& type = ComponentType::Of(typeid(T));
    return static_cast<T*>(Add(type));
}

template <class T>
T* Node::GetOrAdd()
{
    T* component = Get<T>();
    return component ? component : Add<T>();
}

template <class T>
T* Node::Get() const
{
    for (Component* component : mComponents) {
        if (T* match = dynamic_cast<T*>(component); match && !component->mIsDestroyed)
            return match;
    }
    return nullptr;
}

template <class T>
T* Node::GetInChildren(bool withInactive) const
{
    if (!withInactive && !mIsActive)
        return nullptr;
    if (T* match = Get<T>())
        return match;
    for (const Node* child : mChildren) {
        if (T* match = child->GetInChildren<T>(withInactive))
            return match;
    }
    return nullptr;
}

template <class T>
T* Node::GetInParents() const
{
    for (const Node* node = this; node; node = node->mParent) {
        if (T* match = node->Get<T>())
            return match;
    }
    return nullptr;
}

template <class T>
std::vector<T*> Node::GetAllInChildren(bool withInactive) const
{
    std::vector<T*> found;
    const auto collect = [&](const auto& self, const Node* node) -> void {
        if (!withInactive && !node->mIsActive)
            return;
        for (Component* component : node->mComponents) {
            if (T* match = dynamic_cast<T*>(component); match && !component->mIsDestroyed)
                found.push_back(match);
        }
        for (const Node* child : node->mChildren)
            self(self, child);
    };
    collect(collect, this);
    return found;
}

}
