/*
 * Moves live nodes to where the pattern nodes of the same path stand. OnCreated() collects the
 * patterns into two maps, once, so nodes added to a pattern later aren't known. LayOut() applies
 * one map and notes the orientation, from which LayOutFor() picks the map for a hand. LayOut()
 * takes no notice of the hand, so CheckLeftRight() has to follow it where a hand's places are
 * wanted.
 */
#include "framework/Toolbox/UI/QelUIOrientation.h"

#include "engine/scene/LayoutGroup.h"
#include "engine/scene/Node.h"
#include "engine/scene/Screen.h"

namespace Qel {

using Engine::Node;

static const Engine::RegisteredComponent<QelUIOrientation> sRegistered("QelUIOrientation");

constexpr const char *Portrait = "PORTRAIT", *Landscape = "LANDSCAPE";

namespace {

bool IsScreenWide()
{
    const Engine::Vec2 size = Engine::Screen::Size();
    // A square screen counts as upright.
    return size.x > size.y;
}

float TurnInWorld(const Node* node)
{
    return node ? node->Turn() + TurnInWorld(node->Parent()) : 0;
}

}

void QelUIOrientation::OnCreated()
{
    if (const Node* pattern = GetNode()->Find(Portrait))
        Collect(pattern, {}, mPortraitDic);
    if (const Node* pattern = GetNode()->Find(Landscape))
        Collect(pattern, {}, mLandscapeDic);
}

// Of two nodes with the same path the first one counts. A pattern inside a pattern begins anew.
void QelUIOrientation::Collect(const Node* node, const std::string& path, Pattern& pattern)
{
    for (Node* child : node->Children()) {
        if (child->Name() == Portrait || child->Name() == Landscape) {
            Collect(child, {}, pattern);
            continue;
        }
        const std::string childPath = path + child->Name();
        if (!pattern.Has(childPath))
            pattern[childPath] = child;
        // The node went in before its children, so LayOut() settles a parent first.
        Collect(child, childPath + "/", pattern);
    }
}

void QelUIOrientation::OnEnabled()
{
    LayOut(IsScreenWide() ? Orientation::LANDSCAPE : Orientation::PORTRAIT);
}

void QelUIOrientation::CheckOrientation()
{
    // LayOutFor() reads this, so a hand's places come from the other pattern from now on, even
    // before LayOut() has run.
    mOrientation = IsScreenWide() ? Orientation::LANDSCAPE : Orientation::PORTRAIT;
}

Engine::Task<> QelUIOrientation::OnPortrait()
{
    co_await Engine::NextFrame();
    DoPortrait();
}

Engine::Task<> QelUIOrientation::OnLandscape()
{
    co_await Engine::NextFrame();
    DoLandscape();
}

const QelUIOrientation::Pattern& QelUIOrientation::PatternFor(Orientation orientation) const
{
    return orientation == Orientation::LANDSCAPE ? mLandscapeDic : mPortraitDic;
}

void QelUIOrientation::LayOut(Orientation orientation)
{
    mOrientation = orientation;
    for (const auto& [path, pattern] : PatternFor(orientation)) {
        // The path counts from the pattern there and from this node here. LEFT/Play finds nothing
        // where no live node is called LEFT, and is passed over.
        Node* live = GetNode()->Find(path);
        if (!live || !pattern)
            continue;
        for (Engine::Component* component : live->Components()) {
            if (auto* sized = dynamic_cast<Engine::Sized*>(component))
                sized->SetHasOwnSize(false); // or a picture would take its own size again when it is loaded
        }
        live->SetSizeDelta(pattern->SizeDelta());
        live->SetScale(pattern->Scale());
        const Engine::Vec3 turned = pattern->Rotation();
        // The turn is set against the live parent, which may be turned otherwise than the
        // pattern's: 30 in the world under a parent at 10 gives 20. The parent must have its final
        // turn by then.
        live->SetRotation({turned.x, turned.y, TurnInWorld(pattern) - TurnInWorld(live->Parent())});
        live->SetPosition(pattern->Position());
    }
    DoCallBreak();
}

void QelUIOrientation::LayOutFor(LeftRightHand hand)
{
    mLeftRightHand = hand;
    const std::string folder = hand == LeftRightHand::Left ? "LEFT/" : "RIGHT/";
    for (const auto& [path, pattern] : PatternFor(mOrientation)) {
        // LEFT/Play becomes Play; paths outside the folder, and the folder node itself, move
        // nothing.
        Node* live = path.starts_with(folder) ? GetNode()->Find(path.substr(folder.size())) : nullptr;
        if (live && pattern)
            live->SetPosition(pattern->Position());
    }
}

}
