/*
 * Looks at the scene tree as a player would: nodes are found by the end of their path, and a touch
 * is aimed at one only if the pointer would land on it. Find walks the tree, TouchPoint sifts what
 * it finds, and CanTouch and WayOut build on TouchPoint, taking its exception as a no.
 */
#include "host/Sight.h"

#include "engine/base/Strings.h"
#include "engine/input/Button.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Scene.h"

#include <stdexcept>

namespace Host::Sight {

using namespace Engine;

namespace {

bool IsCalled(const Node* node, std::string_view name)
{
    const std::string& own = node->Name();
    // "BtnGold" also finds "BtnGold(Clone)", but not "BtnGold2".
    return own == name || (own.starts_with(name) && own.substr(name.size()) == "(Clone)");
}

bool EndsIn(const Node* node, const std::vector<std::string>& names)
{
    // Compares from the last name upwards, one parent for each name; running out of parents before
    // names is no match.
    for (std::size_t i = names.size(); i-- > 0; node = node->Parent()) {
        if (!node || !IsCalled(node, names[i]))
            return false;
    }
    return true;
}

}

std::vector<Node*> Find(const std::string& path)
{
    std::vector<Node*> found;
    const std::vector<std::string> names = Split(path, '/');
    const auto search = [&](const auto& self, Node* node) -> void {
        if (!node->IsActiveInTree() || !node->IsAlive())
            return;
        if (EndsIn(node, names))
            found.push_back(node);
        for (Node* child : node->Children())
            self(self, child);
    };
    search(search, &Scene::Root());
    return found;
}

std::string TextOf(const Node* node)
{
    std::string text;
    for (const Component* component : node->GetAllInChildren<Component>()) {
        const Member* member = component->GetType().record().Find("text");
        if (!member || member->type().kind != TypeKind::Text)
            continue;
        std::string piece;
        member->Read(component, &piece);
        text += (text.empty() ? "" : " ") + piece;
    }
    return text;
}

Vec2 Middle(const Node& node)
{
    // WorldRect counts from the canvas's middle: on a canvas of 1080 by 1920, a node centred at 0,
    // 0 gives 540, 960.
    return node.WorldRect().Center() + Scene::CanvasSize() * 0.5f;
}

Vec2 TouchPoint(const std::string& path)
{
    // Each rejected node overwrites this, so the error tells why the last one failed; the first
    // text stays only when Find gave nothing.
    std::string reason = "it can't be seen";
    for (const Node* node : Find(path)) {
        const Vec2 point = Middle(*node);
        if (!Rect{0, 0, Scene::CanvasSize().x, Scene::CanvasSize().y}.Has(point)) {
            reason = "it lies beside the screen";
            continue;
        }
        const auto hits = Pointer::HitsAt(point);
        if (hits.empty()) {
            reason = "nothing there takes touches";
            continue;
        }
        const Node* hit = hits.front().node;
        // The front hit may be a part inside the node or something that encloses it; both count as
        // reaching the node.
        if (!hit->IsBelow(node) && !node->IsBelow(hit))
            reason = "it is covered by " + hit->Path();
        else if (!hits.front().isSeen)
            reason = "it has only just come";
        else
            return point;
    }
    throw std::runtime_error(reason);
}

bool CanTouch(const std::string& path)
{
    try {
        TouchPoint(path);
        return true;
    } catch (const std::runtime_error&) {
        return false;
    }
}

std::optional<Vec2> WayOut()
{
    for (const Button* button : Scene::Root().GetAllInChildren<Button>()) {
        const std::string& name = button->GetNode()->Name();
        if (ToLower(name).find("close") == std::string::npos)
            continue;
        try {
            return TouchPoint(name);
        } catch (const std::runtime_error&) { // something lies over it
        }
    }
    return std::nullopt;
}

}
