/*
 * Keeps a graphic's mesh and rebuilds it only when someone asks for it. Changes merely mark it old
 * and enter it with the draw list; GetMesh then fills it and passes it through the live mesh
 * effects on the node.
 */
#include "engine/draw/Graphic.h"

#include "engine/draw/DrawList.h"
#include "engine/scene/Scene.h"

namespace Engine {

void Graphic::SetColor(const Color& color)
{
    if (mColor == color)
        return;
    mColor = color;
    MarkChanged();
}

void Graphic::SetMaterial(MaterialPtr material)
{
    if (mMaterial == material)
        return;
    mMaterial = std::move(material);
    DrawList::MarkBatchesChanged();
}

void Graphic::MarkChanged()
{
    Scene::MarkHurry();
    // Entered once, however many changes come before the next GetMesh.
    if (std::exchange(mIsMeshOld, true))
        return;
    DrawList::MarkChanged(this);
}

const Mesh& Graphic::GetMesh()
{
    const Rect rect = GetNode()->GetRect();
    // A new rectangle needs no mark; it is noticed here.
    if (!mIsMeshOld && mFilledRect == rect)
        return mMesh;
    mIsMeshOld = false;
    mFilledRect = rect;
    mMesh.Clear();
    Fill(mMesh);

    std::vector<MeshVertex> stream;
    for (Component* component : GetNode()->Components()) {
        auto* effect = component->IsLive() ? dynamic_cast<MeshEffect*>(component) : nullptr;
        if (!effect)
            continue;
        // Effects work on triangles, six vertices per quad. The quads are unrolled once, so a
        // second effect gets the output of the first.
        if (stream.empty()) {
            for (std::size_t i = 0; i + 3 < mMesh.vertices.size(); i += 4) {
                const MeshVertex* quad = &mMesh.vertices[i];
                stream.insert(stream.end(), {quad[0], quad[1], quad[2], quad[2], quad[3], quad[0]});
            }
        }
        effect->Modify(stream);
    }
    if (!stream.empty()) {
        mMesh.Clear();
        // Corners 0, 1, 2, 2, 3, 0 turn back into a quad by taking places 0, 1, 2 and 4; the
        // repeated ones are dropped.
        for (std::size_t i = 0; i + 5 < stream.size(); i += 6)
            mMesh.vertices.insert(mMesh.vertices.end(), {stream[i], stream[i + 1], stream[i + 2], stream[i + 4]});
    }
    return mMesh;
}

void MeshEffect::MarkChanged()
{
    if (auto* graphic = GetNode()->Get<Graphic>())
        graphic->MarkChanged();
}

template const RecordType& RecordTypeOf<Graphic>();

}
