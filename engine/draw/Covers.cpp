/*
 * Walks the draw list from the front to the back and cuts each opaque quad out of the canvas area
 * that is still open. When no area is left, everything farther back is hidden and the walk ends.
 * FirstSeen drives this: MayMatter and IsSolid sort out items cheaply, then LayOn looks at the
 * single quads of the mesh. Whatever is in doubt counts as not covering, which costs some drawing
 * but never hides a visible thing.
 */
#include "engine/draw/Covers.h"

#include "engine/scene/Scene.h"

namespace Engine {

namespace {

Rect WholeCanvas()
{
    const Vec2 size = Scene::CanvasSize();
    return {-size.x / 2, -size.y / 2, size.x, size.y};
}

bool Contains(const Rect& outer, const Rect& inner)
{
    return outer.x <= inner.x && outer.y <= inner.y && outer.Right() >= inner.Right() && outer.Top() >= inner.Top();
}

// What of the canvas still shows through while pictures are laid on it from the front to the back.
class OpenArea
{
public:
    OpenArea() : mParts{WholeCanvas()} {}

    bool IsNone() const { return mParts.empty(); }

    void Cover(const Rect& place)
    {
        // What remains of each part is up to four rectangles: full-width strips below and above
        // the cut, then pieces left and right of it. Cutting {2, 3, 4, 5} out of {0, 0, 10, 10}
        // leaves {0, 0, 10, 3}, {0, 8, 10, 2}, {0, 3, 2, 5} and {6, 3, 4, 5}. They never overlap,
        // so an empty list means full cover.
        mNext.clear();
        for (const Rect& part : mParts) {
            const Rect cut = Intersection(part, place);
            if (cut.width <= 0 || cut.height <= 0) {
                mNext.push_back(part);
                continue;
            }
            Keep({part.x, part.y, part.width, cut.y - part.y});
            Keep({part.x, cut.Top(), part.width, part.Top() - cut.Top()});
            Keep({part.x, cut.y, cut.x - part.x, cut.height});
            Keep({cut.Right(), cut.y, part.Right() - cut.Right(), cut.height});
        }
        std::swap(mParts, mNext);
    }

private:
    // Neighbours that touch may be a rounding error apart; no pixel is that thin.
    void Keep(const Rect& part)
    {
        constexpr float Thinnest = 0.01f;
        if (part.width > Thinnest && part.height > Thinnest)
            mNext.push_back(part);
    }

    std::vector<Rect> mParts, mNext;
};

// Painted as it is, with nothing of what lies below shining through.
bool IsSolid(const DrawItem& item)
{
    const Material* material = item.graphic->GetMaterial().get();
    const bool isPlain = !material || (material->IsPlain() && material->Tint() >> 24 == 255);
    // A clip smaller than the canvas rules the item out altogether, so LayOn needn't cut its quads
    // to the clip.
    return item.alpha >= 1 && isPlain && Contains(DrawList::ClipRect(item.clip), WholeCanvas());
}

// Upright, in one colour that isn't transparent, with its corners where a rectangle has them.
bool IsSolid(const MeshVertex* quad)
{
    const Vec2 a = quad[0].position, b = quad[2].position, u = quad[0].uv, v = quad[2].uv;
    const auto isAt = [](const MeshVertex& corner, Vec2 position, Vec2 uv) {
        return corner.position == position && corner.uv == uv;
    };
    for (int i = 0; i < 4; ++i) {
        // Only the top byte of each corner's colour is looked at; the others may differ between
        // corners.
        if (quad[i].color >> 24 != 255)
            return false;
    }
    return isAt(quad[1], {b.x, a.y}, {v.x, u.y}) && isAt(quad[3], {a.x, b.y}, {u.x, v.y});
}

Rect Between(Vec2 a, Vec2 b)
{
    // The corners may come in either order, as in a mirrored picture; the size is never negative.
    const Vec2 low{std::min(a.x, b.x), std::min(a.y, b.y)};
    return {low.x, low.y, std::abs(a.x - b.x), std::abs(a.y - b.y)};
}

void LayOn(OpenArea& open, const DrawItem& item)
{
    const Affine& world = item.graphic->GetNode()->ToWorld();
    const Mesh& mesh = item.graphic->GetMesh();
    const std::shared_ptr<Texture>& texture = item.graphic->GetTexture();
    // With turned or skewed axes the quads would no longer be rectangles on the canvas.
    if (world.xy != 0 || world.yx != 0 || !texture || !mesh.sources.empty())
        return;
    // A negative size equals no real part, so the first solid quad always asks the texture.
    Rect lastPart{0, 0, -1, -1};
    bool isOpaque = false;
    for (std::size_t i = 0; i + 3 < mesh.vertices.size() && !open.IsNone(); i += 4) {
        const MeshVertex* quad = &mesh.vertices[i];
        if (!IsSolid(quad))
            continue;
        const Rect part = Between(quad[0].uv, quad[2].uv);
        if (part != lastPart) // tiles are all alike
            isOpaque = texture->IsOpaque(part);
        lastPart = part;
        if (isOpaque)
            open.Cover(Between(world(quad[0].position), world(quad[2].position)));
    }
}

}

bool Covers::MayMatter(const DrawItem& item)
{
    constexpr float Least = 1 / 8.0f;
    // An item that was a cover matters even when it has become small, since what it hid may now
    // show.
    if (item.isCover)
        return true;
    const Rect canvas = WholeCanvas(), seen = Intersection(item.graphic->GetNode()->WorldRect(), canvas);
    return seen.width * seen.height >= canvas.width * canvas.height * Least;
}

std::size_t Covers::FirstSeen(std::vector<DrawItem>& items)
{
    OpenArea open;
    std::size_t first = items.size();
    while (first > 0 && !open.IsNone()) {
        DrawItem& item = items[--first];
        // Cleared first, because MayMatter would otherwise say yes on the strength of the last
        // walk.
        item.isCover = false;
        item.isCover = MayMatter(item) && IsSolid(item);
        if (item.isCover)
            LayOn(open, item);
    }
    // The item that closed the last gap, or 0 if some of the canvas stayed open.
    return first;
}

}
