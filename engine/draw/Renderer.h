#pragma once

#include "engine/base/Delegate.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Picture.h"

#include <map>
#include <string>

namespace Engine {

// Sends the draw list to the graphics card. Geometry stays there; only what changed is sent again.
// Needs a current OpenGL ES 3 context for its whole life.
class Renderer
{
public:
    Renderer();
    ~Renderer();
    Renderer(const Renderer&) = delete;

    // The one that shows the game; none where nobody looks.
    static Renderer* Current() { return sCurrent; }

    // Called at the start of each drawing with the pixels that a canvas unit has, so that texts can be as sharp as the
    // window.
    static Signal<float>& BeforeDrawing();

    // Draws the canvas over so many pixels. False when nothing has changed since the last time and nothing was drawn:
    // the last picture still holds.
    bool Draw(int width, int height, bool evenIfUnchanged = false);

    // True while a picture is drawn in which letters and photographs may still be missing, to come in the next ones.
    // One that is read back is whole.
    static bool MayBeIncomplete() { return sMayBeIncomplete; }

    // Draws, and reads the picture back.
    Picture Capture(int width, int height);

    struct Statistics
    {
        int drawCalls = 0, quads = 0;
        bool sentGeometry = false;
    };
    const Statistics& LastFrame() const { return mStatistics; }
    // How often a pixel of the last picture was painted, on average.
    float Layers() const;

    // From now on each picture builds another shader, until all are there: the first use of one, in the middle of a
    // level, would make the game stumble.
    void BuildShadersAhead();
    // Whoever paints with a pass of his own (TexturePass) does so for the first time then. A constant beside it says how.
    struct PaintedAhead
    {
        explicit PaintedAhead(void (*paint)());
    };

private:
    struct Vertex
    {
        float x, y;
        std::uint16_t u, v, layer, unused;
        std::uint32_t color;
    };
    struct Batch
    {
        std::uint32_t texture;
        const Material* material;
        int clip;
        std::uint32_t firstVertex, vertexCount;
        Texture* anyTexture;
        const Node* node; // for shaders that paint by the place in it
    };
    struct Program
    {
        unsigned name = 0;
        int canvas = -1;
        std::map<std::string, int, std::less<>> uniforms;
    };

    bool DrawChanges(int width, int height, bool evenIfUnchanged);
    bool MayWait();
    bool BuildNextShader();
    bool UpdateGeometry();
    void ListMoved();
    bool UpdateCovers(std::vector<DrawItem>& items);
    bool EmitChanged(const std::vector<DrawItem>& items, bool& isAllNew);
    static const DrawItem* ItemOf(const Graphic* graphic, const std::vector<DrawItem>& items);
    std::uint32_t SeenVertices(const DrawItem& item) const;
    void LayOut(std::vector<DrawItem>& items);
    void Emit(const DrawItem& item);
    void BuildBatches(const std::vector<DrawItem>& items);
    void AddBatch(const DrawItem& item, const Material* material, Texture* texture, std::uint32_t first,
                  std::uint32_t count);
    void UseMaterial(const Batch& batch, Program& program);
    void Send();
    void Use(const Batch& batch, int width, int height);
    Program& ProgramFor(const std::string& shader);

    inline static Renderer* sCurrent = nullptr;
    inline static bool sMayBeIncomplete = false;

    std::vector<Vertex> mVertices;
    std::vector<Batch> mBatches;
    std::vector<Ref<Graphic>> mChanged; // of the frame that is being drawn
    std::map<std::string, Program, std::less<>> mPrograms;
    unsigned mVertexArray = 0, mVertexBuffer = 0, mIndexBuffer = 0;
    std::uint32_t mIndexedQuads = 0;
    std::size_t mFirstSeen = 0; // the items before it are covered
    int mWidth = 0, mHeight = 0;
    int mSinceVideo = 0, mWaited = 0; // frames since the last picture of a video, and since the last one at all
    bool mIsBuildingAhead = false;
    Statistics mStatistics;
};

}
