#pragma once

#include "engine/draw/Graphic.h"

#include <vector>

namespace Engine {

struct DrawItem
{
    Graphic* graphic = nullptr;
    int order = 0;
    float alpha = 1;           // of the canvas groups above
    int clip = -1;             // index into Clips(), -1 for none
    Node* raycaster = nullptr; // the node of the canvas that lets touches through to it; none: no touches
    std::uint32_t firstVertex = 0, vertexCount = 0; // none while nothing of it can be seen
    bool isCover = false;                           // it may hide what lies below
};

// All graphics that can be seen, the farthest first. Drawing and touches both go by it. It is put together anew only
// after something in the tree appeared, left or changed its order.
class DrawList
{
public:
    static const std::vector<DrawItem>& Items();

    // Rectangles that cut off what lies below them, each with the one around it.
    struct Clip
    {
        Node* node;
        int around;
    };
    static const std::vector<Clip>& Clips();
    // The visible part of the world for a clip; all of it for -1.
    static Rect ClipRect(int clip);

    // --- What changed, for the renderer
    static void MarkChanged(Graphic* graphic); // its mesh
    static void MarkBatchesChanged();          // a texture or material
    static void MarkAllChanged();              // colours that many share
    static void MarkPictureChanged();          // neither geometry nor batches: a uniform, some pixels
    static void MarkVideoChanged();            // the same, by a video that goes on

private:
    friend class Renderer;

    static std::vector<DrawItem>& Refresh();

    struct Changes
    {
        bool isAllNew = true, hasNewBatches = true, hasNewPicture = true, hasNewVideo = false;
        std::vector<Ref<Graphic>> graphics;
    };
    static Changes& Pending();
};

}
