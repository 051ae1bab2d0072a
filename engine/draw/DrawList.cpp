/*
 * Flattens the scene tree into one sorted list of graphics and gathers what has changed for the
 * renderer. Collect walks down the tree, handing order, alpha, clip and raycaster from each node
 * to its children. Refresh repeats that only when the scene reports a changed order; Items and
 * Clips both go through it. The Mark methods just set flags in Pending, and those for batches,
 * pictures and shared colours also hurry the scene.
 */
#include "engine/draw/DrawList.h"

#include "engine/draw/Canvas.h"
#include "engine/scene/Scene.h"

#include <algorithm>

namespace Engine {

namespace {

std::vector<DrawItem> sItems;
std::vector<DrawList::Clip> sClips;

// What a node hands down to its children.
struct Inherited
{
    int order = 0;
    float alpha = 1;
    int clip = -1;
    Node* raycaster = nullptr;
    bool blocksRays = true;
};

// `inherited` is taken by value, so what a node changes reaches its own graphics and its children
// but not its siblings.
void Collect(Node* node, Inherited inherited)
{
    // The switches of a node hold for its own graphics too, wherever they stand among its components.
    bool hasGraphic = false;
    for (Component* component : node->Components()) {
        if (!component->IsLive())
            continue;
        switch (component->Role()) {
        case DrawRole::None:
            break;
        case DrawRole::Graphic:
            hasGraphic = true;
            break;
        case DrawRole::Canvas: {
            const auto* canvas = static_cast<Canvas*>(component);
            if (canvas->OverridesSorting())
                inherited.order = canvas->SortingOrder();
            // A canvas without a Raycaster stops touches for all below it, even if the canvas
            // around it has one.
            inherited.raycaster = node->Get<Raycaster>() ? node : nullptr;
            break;
        }
        case DrawRole::Group: {
            const auto* group = static_cast<CanvasGroup*>(component);
            // A group at 0.5 inside another at 0.5 gives 0.25.
            inherited.alpha *= group->Alpha();
            inherited.blocksRays = inherited.blocksRays && group->BlocksRays();
            break;
        }
        case DrawRole::Mask:
            // The clip around it always has a smaller index, so the chain that ClipRect follows
            // ends at -1. A second mask on the same node links to the first.
            sClips.push_back({node, inherited.clip});
            inherited.clip = int(sClips.size()) - 1;
            break;
        }
    }
    for (std::size_t i = 0; hasGraphic && i < node->Components().size(); ++i) {
        Component* component = node->Components()[i];
        if (!component->IsLive() || component->Role() != DrawRole::Graphic)
            continue;
        auto* graphic = static_cast<Graphic*>(component);
        const int* ownOrder = graphic->OwnOrder();
        sItems.push_back({graphic, ownOrder ? *ownOrder : inherited.order, inherited.alpha, inherited.clip,
                          inherited.blocksRays ? inherited.raycaster : nullptr});
    }
    for (Node* child : node->Children()) {
        if (child->IsActiveInTree())
            Collect(child, inherited);
    }
}

}

DrawList::Changes& DrawList::Pending()
{
    static Changes changes;
    return changes;
}

std::vector<DrawItem>& DrawList::Refresh()
{
    if (!Scene::TakeOrderChanged())
        return sItems;
    // The new items have no vertex ranges yet, so nothing drawn from the old list can be kept.
    Pending().isAllNew = true;
    sItems.clear();
    sClips.clear();
    Collect(&Scene::Root(), {});
    // Those of one order stay as they stand in the tree. A stable sort would ask for memory; the places kept here for a
    // moment do as well.
    for (std::size_t i = 0; i < sItems.size(); ++i)
        sItems[i].firstVertex = std::uint32_t(i);
    // Orders 0, 5, 0 at places 0, 1, 2 come out as places 0, 2, 1.
    std::sort(sItems.begin(), sItems.end(), [](const DrawItem& a, const DrawItem& b) {
        return a.order != b.order ? a.order < b.order : a.firstVertex < b.firstVertex;
    });
    for (std::size_t i = 0; i < sItems.size(); ++i) {
        sItems[i].firstVertex = 0;
        // The graphic's index into this list; it holds until the next rebuild.
        sItems[i].graphic->mItem = int(i);
    }
    return sItems;
}

const std::vector<DrawItem>& DrawList::Items()
{
    return Refresh();
}

const std::vector<DrawList::Clip>& DrawList::Clips()
{
    Refresh();
    return sClips;
}

// The index must come from the list as it stands, since nothing is refreshed here. Masks that
// don't meet leave no visible area.
Rect DrawList::ClipRect(int clip)
{
    const Vec2 canvas = Scene::CanvasSize();
    Rect visible{-canvas.x / 2, -canvas.y / 2, canvas.x, canvas.y};
    for (; clip >= 0; clip = sClips[std::size_t(clip)].around)
        visible = Intersection(visible, sClips[std::size_t(clip)].node->WorldRect());
    return visible;
}

void DrawList::MarkChanged(Graphic* graphic)
{
    // The same graphic can be entered twice, if its mesh was fetched between two changes.
    Pending().graphics.emplace_back(graphic);
}

void DrawList::MarkBatchesChanged()
{
    Pending().hasNewBatches = true;
    Scene::MarkHurry();
}

void DrawList::MarkAllChanged()
{
    Pending().isAllNew = true;
    Scene::MarkHurry();
}

void DrawList::MarkPictureChanged()
{
    Pending().hasNewPicture = true;
    Scene::MarkHurry();
}

void DrawList::MarkVideoChanged()
{
    Pending().hasNewVideo = true;
    MarkPictureChanged();
}

}
