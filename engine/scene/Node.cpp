/*
 * Holds the tree of nodes and works out on demand where each one stands. Setters store anchors,
 * offsets, scale or rotation and clear two cached stages: size and place in the parent, then the
 * transform to the world. Reading goes the other way: EnsureWorld calls EnsurePlaced, which lets
 * due layout groups work and then asks the parent. Changes of parent or of the active switch go
 * through UpdateActivity, which tells components and children. Clone works in a fixed order: copy,
 * redirect references, link, created hooks, activation. A node owns its components and children
 * and deletes them with itself.
 */
#include "engine/scene/Node.h"

#include "engine/base/Log.h"
#include "engine/scene/LayoutGroup.h"
#include "engine/scene/Scene.h"
#include "engine/time/Timer.h"

#include <algorithm>
#include <cmath>

namespace Engine {

Node::Node(std::string name) : mName(std::move(name)) {}

Node::~Node()
{
    // Takes back a notice that is still out, as Scene::LayoutDue was given this pointer.
    SetLayoutDue(false);
    Scene::Forget(this);
    for (Component* component : mComponents)
        delete component;
    // A child's destructor doesn't touch its parent's list, which keeps this loop valid. So
    // whoever deletes a single node must unlink it first.
    for (Node* child : mChildren)
        delete child;
}

Node* Node::Create(std::string name, Node* parent)
{
    Node* node = new Node(std::move(name));
    node->SetParent(parent ? parent : &Scene::Root());
    return node;
}

void Node::Destroy()
{
    if (!IsAlive())
        return;
    ExpireTree();
    // A template at the top hangs in no tree and goes at once, so the pointer is dead when this
    // returns. Other nodes are left to Scene::Discard.
    if (mIsTemplate && !mParent) {
        delete this;
        return;
    }
    Scene::Discard(this);
}

void Node::DestroyAfter(float seconds)
{
    Timer::After(seconds, {this, &Node::Destroy});
}

void Node::ExpireTree()
{
    Expire();
    for (Component* component : mComponents)
        component->Expire();
    for (Node* child : mChildren)
        child->ExpireTree();
}

std::string Node::Path() const
{
    // The topmost node is left out unless it is asked itself: for Button in Menu in the root this
    // gives "Menu/Button".
    return mParent && mParent->mParent ? mParent->Path() + "/" + mName : mName;
}

// --- The tree

void Node::SetParent(Node* parent, Keep keep)
{
    if (parent == mParent)
        return;
    // IsBelow counts the node itself, so this also refuses a node as its own parent.
    if (parent && parent->IsBelow(this)) {
        LogError("node " + Path() + " can't move below itself");
        return;
    }
    // Copied by value before the move, because Link clears the cached transforms.
    const Affine world = keep == Keep::World ? ToWorld() : Affine();
    Unlink();
    Link(parent);
    if (keep == Keep::World) {
        const Affine local = parent ? parent->ToWorld().Inverse() * world : world;
        SetLocalPosition({local.dx, local.dy});
        // Takes the matrix apart again: the first column gives turn and width, the determinant
        // divided by the width gives the height. A mirrored node gets a negative height. Skew
        // can't be expressed this way and is lost, and turns about x and y become part of the
        // scale.
        const float turn = std::atan2(local.yx, local.xx);
        const float width = std::hypot(local.xx, local.yx);
        const float height = width > 0 ? (local.xx * local.yy - local.xy * local.yx) / width : 0;
        SetScale({width, height});
        SetRotation({0, 0, turn / DegreesToRadians});
    }
    // Without a parent the node becomes inactive, which ends the life of its components.
    UpdateActivity(mParent && mParent->mIsActiveInTree);
}

void Node::Link(Node* parent)
{
    mParent = parent;
    if (!parent)
        return;
    mIsTemplate = mIsTemplate || parent->mIsTemplate;
    parent->mChildren.push_back(this);
    parent->MarkArrangement();
    PlacementChanged();
    Scene::MarkOrderChanged();
}

void Node::Unlink()
{
    if (!mParent)
        return;
    std::erase(mParent->mChildren, this);
    mParent->MarkArrangement();
    mParent = nullptr;
    Scene::MarkOrderChanged();
}

bool Node::IsBelow(const Node* ancestor) const
{
    for (const Node* node = this; node; node = node->mParent) {
        if (node == ancestor)
            return true;
    }
    return false;
}

Node* Node::Ancestor(int levels) const
{
    // Zero levels give the node itself, and more levels than there are give null.
    const Node* node = this;
    while (node && levels-- > 0)
        node = node->mParent;
    return const_cast<Node*>(node);
}

Node* Node::ChildAt(int index) const
{
    return index >= 0 && index < ChildCount() ? mChildren[std::size_t(index)] : nullptr;
}

int Node::SiblingIndex() const
{
    if (!mParent)
        return 0;
    const auto& siblings = mParent->mChildren;
    return int(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Node::SetSiblingIndex(int index)
{
    if (!mParent)
        return;
    auto& siblings = mParent->mChildren;
    const int from = SiblingIndex();
    const int to = std::clamp(index, 0, int(siblings.size()) - 1);
    if (from == to)
        return;
    // The index is the place after the move: in A B C D, moving A to 2 first leaves B C D and then
    // gives B C A D. As the range was cut to the old size less one, the insertion can at most
    // append.
    siblings.erase(siblings.begin() + from);
    siblings.insert(siblings.begin() + to, this);
    mParent->MarkArrangement();
    Scene::MarkOrderChanged();
}

Node* Node::Find(std::string_view path) const
{
    const Node* node = this;
    while (!path.empty()) {
        // For "Content/Bar" the first round takes "Content" and removes eight characters. The
        // second takes "Bar", where the slash to skip is missing, hence the std::min. An empty
        // path gives the node itself.
        const std::string_view name = path.substr(0, path.find('/'));
        path.remove_prefix(std::min(name.size() + 1, path.size()));
        const auto& children = node->mChildren;
        // The first child of that name is final: if the rest of the path isn't below it, a later
        // sibling of the same name isn't tried.
        const auto place =
            std::find_if(children.begin(), children.end(), [name](const Node* child) { return child->mName == name; });
        if (place == children.end())
            return nullptr;
        node = *place;
    }
    return const_cast<Node*>(node);
}

Node* Node::FindBelow(std::string_view name) const
{
    // Goes down level by level, so a match among the children wins over one among the
    // grandchildren. The starting node isn't compared.
    std::vector<const Node*> level{this};
    while (!level.empty()) {
        std::vector<const Node*> next;
        for (const Node* node : level) {
            for (Node* child : node->mChildren) {
                if (child->mName == name)
                    return child;
                next.push_back(child);
            }
        }
        level = std::move(next);
    }
    return nullptr;
}

void Node::SetActive(bool isActive)
{
    if (mIsActive == isActive)
        return;
    mIsActive = isActive;
    if (mParent)
        mParent->MarkArrangement();
    UpdateActivity(mParent && mParent->mIsActiveInTree);
}

// Hooks may hide, show, move or make nodes during this walk: each step reads the state anew.
void Node::UpdateActivity(bool isParentActive)
{
    const bool isActive = mIsActive && isParentActive;
    // Nothing below depends on more than this result, so the walk ends where it stays the same, as
    // when a node is switched on under a hidden parent.
    if (isActive == mIsActiveInTree)
        return;
    mIsActiveInTree = isActive;
    Scene::MarkOrderChanged();
    for (std::size_t i = 0; i < mComponents.size(); ++i) {
        Component* component = mComponents[i];
        // Done here and not left to UpdateLife, which returns early for a component that is
        // switched off but may still have routines running.
        if (!isActive)
            component->StopAllRoutines();
        component->UpdateLife();
    }
    // If a hook has switched this node meanwhile, the nested call has already dealt with the
    // children, and going on would give them the outdated state.
    for (std::size_t i = 0; i < mChildren.size() && mIsActiveInTree == isActive; ++i)
        mChildren[i]->UpdateActivity(isActive);
}

// --- Components

Component* Node::Add(const ComponentType& type)
{
    Component* component = type.make();
    // Before the hooks, as they and UpdateLife need the node and the type. In a template they
    // don't run at all; a clone placed in the scene runs its own.
    Take(component, type);
    if (!mIsTemplate) {
        component->EnsureCreated();
        component->UpdateLife();
    }
    return component;
}

void Node::Take(Component* component, const ComponentType& type)
{
    component->mNode = this;
    component->mType = &type;
    mComponents.push_back(component);
    // Stays set once a graphic was here, as nothing clears it.
    mHasGraphic = mHasGraphic || component->Role() == DrawRole::Graphic;
}

bool Node::Call(std::string_view method, const std::string& text)
{
    bool isKnown = false;
    // By index, as the methods may add and remove components.
    for (std::size_t i = 0; i < mComponents.size(); ++i) {
        Component* component = mComponents[i];
        const NamedMethod* found = component->mType->record().FindMethod(method);
        if (!found || component->mIsDestroyed)
            continue;
        // Set before the call, so the result says that a method was found and not how it went.
        isKnown = true;
        Guarded(method, [&] { (*found)(component, text); });
    }
    return isKnown;
}

// --- The place

void Node::SetAnchorMin(Vec2 anchor)
{
    SetAnchors(anchor, mAnchorMax);
}

void Node::SetAnchorMax(Vec2 anchor)
{
    SetAnchors(mAnchorMin, anchor);
}

void Node::SetAnchors(Vec2 min, Vec2 max)
{
    if (mAnchorMin == min && mAnchorMax == max)
        return;
    // Position and size delta keep their values and are measured from the new anchors, so the node
    // itself may move or change its size.
    mAnchorMin = min;
    mAnchorMax = max;
    PlacementChanged();
}

void Node::SetPivot(Vec2 pivot)
{
    if (mPivot == pivot)
        return;
    // The pivot stays where it is in the parent when the anchors are one point, and the rectangle
    // moves around it: going from 0.5 to 0 at a width of 100 shifts the picture 50 to the right.
    mPivot = pivot;
    PlacementChanged();
}

void Node::SetAnchoredPosition(Vec2 position)
{
    if (mAnchoredPosition == position)
        return;
    // The size doesn't change, so the cached place just moves along and the children keep theirs;
    // only world transforms are cleared. If the place wasn't worked out, EnsurePlaced overwrites
    // this sum later.
    mLocalPosition += position - mAnchoredPosition;
    mAnchoredPosition = position;
    WorldChanged();
}

void Node::SetSizeDelta(Vec2 size)
{
    if (mSizeDelta == size)
        return;
    mSizeDelta = size;
    PlacementChanged();
}

void Node::SetOffsetMin(Vec2 offset)
{
    // With size 100, pivot 0.5 and position 0 the lower offset is -50. Setting it to -30 makes the
    // way 20, the size 80 and the position 10, so the upper edge stays at 50.
    const Vec2 way = offset - OffsetMin();
    mSizeDelta -= way;
    mAnchoredPosition += way * (Vec2{1, 1} - mPivot);
    PlacementChanged();
}

void Node::SetOffsetMax(Vec2 offset)
{
    // The other way round: the size grows by the way and the pivot follows by its share, which
    // leaves the lower edge in place.
    const Vec2 way = offset - OffsetMax();
    mSizeDelta += way;
    mAnchoredPosition += way * mPivot;
    PlacementChanged();
}

void Node::Stretch()
{
    SetAnchors({0, 0}, {1, 1});
    SetAnchoredPosition({0, 0});
    SetSizeDelta({0, 0});
}

Vec2 Node::Size() const
{
    EnsurePlaced();
    return mSize;
}

void Node::SetSize(Vec2 size)
{
    // Goes by the difference, as between separate anchors the delta isn't the size. In a parent
    // 200 wide, stretched with delta -20, the node is 180 wide; asking for 150 makes the delta
    // -50.
    SetSizeDelta(mSizeDelta + (size - Size()));
}

Rect Node::GetRect() const
{
    const Vec2 size = Size();
    return {-mPivot.x * size.x, -mPivot.y * size.y, size.x, size.y};
}

Vec2 Node::LocalPosition() const
{
    EnsurePlaced();
    return mLocalPosition;
}

void Node::SetLocalPosition(Vec2 position)
{
    // By the difference too, so the part that comes from the anchors needn't be known here.
    SetAnchoredPosition(mAnchoredPosition + (position - LocalPosition()));
}

void Node::SetScale(Vec2 scale)
{
    if (mScale == scale)
        return;
    mScale = scale;
    WorldChanged();
}

void Node::SetRotation(Vec3 degrees)
{
    if (mRotation == degrees)
        return;
    mRotation = degrees;
    WorldChanged();
}

Vec2 Node::Position() const
{
    const Affine& world = ToWorld();
    return {world.dx, world.dy};
}

void Node::SetPosition(Vec2 position)
{
    SetLocalPosition(mParent ? mParent->ToLocal(position) : position);
}

Vec2 Node::WorldScale() const
{
    const Affine& world = ToWorld();
    // The lengths of the two columns, so a mirrored node also gives positive numbers.
    return {std::hypot(world.xx, world.yx), std::hypot(world.xy, world.yy)};
}

const Affine& Node::ToWorld() const
{
    EnsureWorld();
    return mToWorld;
}

Rect Node::WorldRect() const
{
    const Rect rect = GetRect();
    const Affine& world = ToWorld();
    const Vec2 corners[] = {world({rect.x, rect.y}), world({rect.Right(), rect.y}), world({rect.x, rect.Top()}),
                            world({rect.Right(), rect.Top()})};
    Vec2 low = corners[0], high = corners[0];
    for (const Vec2 corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// A node whose place isn't worked out has nobody below whose place is. So these walks end at what is unknown already,
// and changing something twice in a frame costs nothing the second time.
void Node::PlacementChanged()
{
    if (mParent)
        mParent->MarkArrangement();
    // While the group arranges, its own changes must not make it due again.
    if (mLayout && !mIsArranging)
        SetLayoutDue(true);
    if (mIsPlaced) {
        mIsPlaced = false;
        for (Node* child : mChildren)
            child->ParentPlacementChanged();
    }
    // Outside the condition, since a graphic must get into the list of moved nodes even if its
    // place was unknown already.
    WorldChanged();
}

void Node::ParentPlacementChanged()
{
    if (!mIsPlaced)
        return;
    // Clears only the place. The world transforms below follow in the WorldChanged walk with which
    // PlacementChanged ends.
    mIsPlaced = false;
    if (mLayout)
        SetLayoutDue(true);
    for (Node* child : mChildren)
        child->ParentPlacementChanged();
}

void Node::WorldChanged()
{
    if (mIsActiveInTree)
        Scene::MarkHurry();
    // Stands before the early return, as a node can have an unknown transform and not be listed
    // yet. The flag keeps it from being listed twice.
    if (mHasGraphic && !mIsInMoved && mIsActiveInTree) {
        mIsInMoved = true;
        Scene::sMoved.push_back(this);
    }
    if (!mIsWorldKnown)
        return;
    mIsWorldKnown = false;
    for (Node* child : mChildren)
        child->WorldChanged();
}

void Node::EnsurePlaced() const
{
    // First of all, because a group may set the anchors, position or size from which the place is
    // worked out.
    if (Scene::HasLayoutsDue())
        ResolveLayouts();
    if (mIsPlaced)
        return;
    // Asking for the rectangle places the parent first, which keeps the rule that above a placed
    // node all are placed.
    const Rect parent = mParent ? mParent->GetRect() : Rect();
    const Vec2 way = mAnchorMax - mAnchorMin;
    // Example for one axis: the parent is 200 wide with pivot 0.5, so it begins at -100. Anchors 0
    // and 1 with delta -20 give a width of 180. With pivot 0.5 and position 0 the place is -100 +
    // 200 * 0.5 = 0, the middle.
    mSize = parent.Size() * way + mSizeDelta;
    mLocalPosition = Vec2{parent.x, parent.y} + parent.Size() * (mAnchorMin + way * mPivot) + mAnchoredPosition;
    mIsPlaced = true;
}

void Node::EnsureWorld() const
{
    // Before the test, as a layout that was due may move the node and clear mIsWorldKnown.
    EnsurePlaced();
    if (mIsWorldKnown)
        return;
    Affine local{mScale.x, 0, 0, mScale.y, mLocalPosition.x, mLocalPosition.y};
    if (mRotation != Vec3()) {
        const float x = mRotation.x * DegreesToRadians, y = mRotation.y * DegreesToRadians,
                    z = mRotation.z * DegreesToRadians;
        // Turns about x, then y, then z, with the depth dropped. At 60 degrees about y alone, xx
        // is half the scale and yy all of it, so the picture narrows to half its width.
        const float cosY = std::cos(y), cosZ = std::cos(z), sinZ = std::sin(z), cosX = std::cos(x);
        const float skew = std::sin(x) * std::sin(y);
        local.xx = mScale.x * cosZ * cosY;
        local.yx = mScale.x * sinZ * cosY;
        local.xy = mScale.y * (cosZ * skew - sinZ * cosX);
        local.yy = mScale.y * (sinZ * skew + cosZ * cosX);
    }
    mToWorld = mParent ? mParent->ToWorld() * local : local;
    mIsWorldKnown = true;
}

// --- Layout

void Node::SetLayout(LayoutGroup* layout)
{
    mLayout = layout;
    // Drops the notice given for the former group; MarkLayout gives a new one if there is a group.
    SetLayoutDue(false);
    if (layout)
        MarkLayout();
}

// Tells this node's group, and those around it whose arrangement may depend on its size. All of them, as an inner one
// may be due since long while an outer one was arranged meanwhile.
void Node::MarkArrangement()
{
    // Ends at the first node without a group, as no arrangement beyond it is taken to depend on
    // this one, and at a node being arranged, which would otherwise become due through its own
    // work.
    for (Node* node = this; node && node->mLayout && !node->mIsArranging; node = node->mParent)
        node->SetLayoutDue(true);
}

void Node::MarkLayout()
{
    // A node without a group is itself arranged by its parent's, so the wish goes there.
    if (Node* arranged = mLayout ? this : mParent)
        arranged->MarkArrangement();
}

void Node::SetLayoutDue(bool isDue) const
{
    // Scene hears of changes only, so each notice that a layout is due is followed by at most one
    // that takes it back.
    if (mIsLayoutDue == isDue)
        return;
    mIsLayoutDue = isDue;
    Scene::LayoutDue(this, isDue);
}

// From the top down, as an outer group may change the size of an inner one; each group asks those inside it for their
// wishes itself.
void Node::ResolveLayouts() const
{
    // Goes up to the top even past nodes without a group, as one further out may still be due.
    if (mParent)
        mParent->ResolveLayouts();
    if (!mIsLayoutDue || mIsArranging)
        return;
    // Cleared before the work and guarded by mIsArranging, because Arrange may read sizes, and
    // such reads come back here through EnsurePlaced. Without the guard a group could start again
    // inside itself.
    SetLayoutDue(false);
    mIsArranging = true;
    Guarded("layout", [this] { LayoutGroup::ArrangeAll(const_cast<Node&>(*this)); });
    mIsArranging = false;
}

namespace {

bool HasReferences(const ComponentType& type)
{
    // Looks for the same two cases that PointInside handles, a reference or a list of references.
    // Deeper nesting isn't searched.
    for (const Member& member : type.record().Members()) {
        const Type& memberType = member.type();
        if (memberType.kind == TypeKind::Reference ||
            (memberType.kind == TypeKind::List && memberType.element().kind == TypeKind::Reference))
            return true;
    }
    return false;
}

}

// Makes one copy: first all nodes and components, then the references between them, then the created hooks.
class Cloner
{
public:
    Node* Copy(const Node* from)
    {
        // Fields are written directly and not through setters, so no scene or layout hears of a
        // half-made copy. The cached places keep their initial state and are worked out on first
        // reading. The template mark isn't copied, so a clone of a template can live in the scene.
        Node* to = new Node(from->mName);
        mCopies.emplace_back(from, to);
        to->mAnchorMin = from->mAnchorMin;
        to->mAnchorMax = from->mAnchorMax;
        to->mPivot = from->mPivot;
        to->mAnchoredPosition = from->mAnchoredPosition;
        to->mSizeDelta = from->mSizeDelta;
        to->mScale = from->mScale;
        to->mRotation = from->mRotation;
        to->mIsActive = from->mIsActive;
        to->mComponents.reserve(from->mComponents.size());
        for (const Component* component : from->mComponents) {
            // Has no pair in mCopies either, so a reference to it isn't redirected.
            if (component->mIsDestroyed)
                continue;
            const ComponentType& type = *component->mType;
            Component* copy = type.make();
            // Before the members are copied, as setters such as SetIsEnabled look at the node.
            // They start no hooks, because mIsCreated is still false.
            to->Take(copy, type);
            mCopies.emplace_back(component, copy);
            for (const Member& member : type.record().Members())
                Guarded(type.name, [&] { member.Copy(copy, component); });
            if (HasReferences(type))
                mReferring.push_back(copy);
        }
        to->mChildren.reserve(from->mChildren.size());
        for (const Node* child : from->mChildren) {
            Node* copy = Copy(child);
            // Set by hand, as Link would send notices to the scene.
            copy->mParent = to;
            to->mChildren.push_back(copy);
        }
        return to;
    }

    void PointInside()
    {
        if (mReferring.empty())
            return;
        // Sorted by the original's address for the binary search in Point. This has to wait until
        // Copy has added its last pair.
        std::sort(mCopies.begin(), mCopies.end());
        for (Component* component : mReferring) {
            for (const Member& member : component->GetType().record().Members()) {
                const Type& type = member.type();
                // A property has no storage of its own whose address could be taken.
                if (!member.IsField())
                    continue;
                void* field = member.Field(static_cast<void*>(component));
                if (type.kind == TypeKind::Reference) {
                    Point(type, field);
                } else if (type.kind == TypeKind::List && type.element().kind == TypeKind::Reference) {
                    for (std::size_t i = 0; i < type.count(field); ++i)
                        Point(type.element(), type.at(field, i));
                }
            }
        }
    }

    static void Create(Node* node)
    {
        // Parents before children, and by index, as a hook may add components or nodes.
        for (std::size_t i = 0; i < node->mComponents.size(); ++i)
            node->mComponents[i]->EnsureCreated();
        for (std::size_t i = 0; i < node->mChildren.size(); ++i)
            Create(node->mChildren[i]);
    }

private:
    void Point(const Type& type, void* reference)
    {
        const Object* target = type.target(reference);
        const auto place =
            std::lower_bound(mCopies.begin(), mCopies.end(), std::pair<const Object*, Object*>(target, nullptr));
        // The search gives the first original not below the target, so equality has to be tested.
        // A target outside the copied tree isn't found, and the reference goes on pointing at it.
        if (target && place != mCopies.end() && place->first == target)
            type.setTarget(reference, place->second);
    }

    // Pairs of original and copy, for nodes and components alike.
    std::vector<std::pair<const Object*, Object*>> mCopies;
    std::vector<Component*> mReferring;
};

Node* Node::Clone(Node* parent) const
{
    Cloner cloner;
    Node* copy = cloner.Copy(this);
    // After the whole tree is copied, as a reference may point to a node that comes later.
    cloner.PointInside();
    copy->mName += "(Clone)";
    Node* place = parent ? parent : &Scene::Root();
    copy->Link(place);
    if (place->mIsTemplate) {
        // Link has marked only the topmost node of the copy.
        copy->MarkTemplate();
        return copy;
    }
    // All created hooks come before the first activation, so OnEnabled can count on the other
    // components of the copy being set up.
    Cloner::Create(copy);
    copy->UpdateActivity(place->mIsActiveInTree);
    return copy;
}

void Node::MarkTemplate()
{
    mIsTemplate = true;
    for (Node* child : mChildren)
        child->MarkTemplate();
}

}
