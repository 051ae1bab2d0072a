#pragma once

#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Component.h"

namespace Engine {

class Canvas;

// Anything that draws: a texture laid on a mesh. The mesh is filled again only after something about it changed.
class Graphic : public Component
{
public:
    DrawRole Role() const final { return DrawRole::Graphic; }

    const Color& GetColor() const { return mColor; }
    void SetColor(const Color& color);
    void SetAlpha(float alpha) { SetColor(mColor.WithAlpha(alpha)); }

    // None for the default one.
    const MaterialPtr& GetMaterial() const { return mMaterial; }
    void SetMaterial(MaterialPtr material);

    // Whether touches end here. What they hit is the rectangle, however transparent the picture is.
    bool IsRayTarget() const { return mIsRayTarget; }
    void SetIsRayTarget(bool isRayTarget) { mIsRayTarget = isRayTarget; }
    // Asked for each touch inside the rectangle: holes, circles.
    virtual bool TakesPoint(Vec2 worldPoint) const
    {
        (void)worldPoint;
        return true;
    }

    // Where it stands among all that is drawn, whatever canvas it lies in; none for what keeps its canvas's order.
    virtual const int* OwnOrder() const { return nullptr; }

    virtual const std::shared_ptr<Texture>& GetTexture() const = 0;

    // Whether other pictures hid it when the screen was drawn last.
    bool IsCovered() const { return mIsCovered; }

    // The mesh is filled again before the next drawing.
    void MarkChanged();
    const Mesh& GetMesh();

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Property("color", &Graphic::GetColor, &Graphic::SetColor);
        d.Property("ray", &Graphic::IsRayTarget, &Graphic::SetIsRayTarget);
        d.Hidden("material", &Graphic::mMaterial);
    }

protected:
    virtual void Fill(Mesh& mesh) = 0;

private:
    friend class DrawList;
    friend class Renderer;
    Color mColor;
    MaterialPtr mMaterial;
    bool mIsRayTarget = false;
    Mesh mMesh;
    Rect mFilledRect; // the node's rectangle that the mesh was made for
    bool mIsMeshOld = true, mIsCovered = false;
    int mItem = -1; // its place in the draw list
};

// Changes the mesh of the graphic on its node after each filling: colour gradients, spacing, outlines. Effects run in
// the order in which they stand on the node.
class MeshEffect : public Component
{
public:
    // Six vertices a quad: upper left, upper right, lower right; lower right, lower left, upper left.
    virtual void Modify(std::vector<MeshVertex>& stream) = 0;
    void MarkChanged();

    void OnEnabled() override { MarkChanged(); }
    void OnDisabled() override { MarkChanged(); }
};

extern template const RecordType& RecordTypeOf<Graphic>();

}
