/*
 * Keeps the canvas as quads in mVertices and draws them in batches. For each picture, listeners,
 * layouts and textures come first. Then UpdateGeometry rewrites what changed: single items in
 * place while their vertex counts hold, or everything through LayOut when a count or the covered
 * part differs. BuildBatches joins neighbouring ranges that need the same state, Send hands the
 * vertices to the card, and Use sets the state before each batch is drawn. Programs are put
 * together from shader sources at first need and kept by name.
 */
#include "engine/draw/Renderer.h"

#include "engine/draw/Covers.h"
#include "engine/draw/ShaderProgram.h"
#include "engine/draw/Shaders.h"
#include "engine/scene/Scene.h"

#include <epoxy/gl.h>

namespace Engine {

namespace {

// Places count from the middle of the canvas: on one 1000 units wide, x = 500 becomes 1.0, the
// right edge. u and v come as whole numbers up to 65535 and are divided here, while the layer in
// texel.z is used as it is. The colour is multiplied by its alpha, which the blending in
// DrawChanges relies on.
constexpr const char* VertexShader = R"(#version 300 es
layout(location = 0) in vec2 position;
layout(location = 1) in vec4 texel;
layout(location = 2) in vec4 color;
uniform vec2 canvas;
out vec3 uv;
out vec4 tint;
out vec2 place;
void main()
{
    uv = vec3(texel.xy / 65535.0, texel.z);
    tint = vec4(color.rgb * color.a, color.a);
    place = position;
    gl_Position = vec4(position * 2.0 / canvas, 0.0, 1.0);
}
)";

// ProgramFor adds the settings, the functions and Paint() after this. Local() is the pixel's place
// in the node's own units, and Spot() the same as a share of its area, 0 to 1. Both need a batch
// with a node, since UseMaterial sets toLocal, localStart and area just then.
constexpr const char* FragmentStart = R"(#version 300 es
precision highp float;
precision highp sampler2DArray;
uniform sampler2DArray picture;
uniform vec4 toLocal, area;
uniform vec2 localStart;
in vec3 uv;
in vec4 tint;
in vec2 place;
out vec4 pixel;
vec4 Texel(vec3 at) { return texture(picture, at); }
vec2 Local() { return vec2(dot(toLocal.xy, place), dot(toLocal.zw, place)) + localStart; }
vec2 Spot() { return (Local() - area.xy) / area.zw; }
)";

constexpr std::uint32_t White = 0xFFFFFFFF;

// Multiplies two packed colours byte by byte, with 255 standing for 1. Adding 127 before the
// division rounds to the nearest: 100 times 201 gives 20227 / 255 = 79, where 20100 / 255 would
// give 78.
std::uint32_t Multiplied(std::uint32_t a, std::uint32_t b)
{
    std::uint32_t product = 0;
    for (int shift = 0; shift < 32; shift += 8)
        product |= ((a >> shift & 255) * (b >> shift & 255) + 127) / 255 << shift;
    return product;
}

std::uint16_t TexturePlace(float part)
{
    return std::uint16_t(std::clamp(part, 0.0f, 1.0f) * 65535 + 0.5f);
}

}

Renderer::Renderer()
{
    sCurrent = this;
    glGenVertexArrays(1, &mVertexArray);
    glBindVertexArray(mVertexArray);
    glGenBuffers(1, &mVertexBuffer);
    glGenBuffers(1, &mIndexBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, mVertexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mIndexBuffer);
    const auto at = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, x)));
    glVertexAttribPointer(1, 4, GL_UNSIGNED_SHORT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, u)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, color)));
    for (unsigned i = 0; i < 3; ++i)
        glEnableVertexAttribArray(i);
}

Renderer::~Renderer()
{
    sCurrent = nullptr;
    for (const auto& [name, program] : mPrograms)
        glDeleteProgram(program.name);
    glDeleteBuffers(1, &mVertexBuffer);
    glDeleteBuffers(1, &mIndexBuffer);
    glDeleteVertexArrays(1, &mVertexArray);
}

Signal<float>& Renderer::BeforeDrawing()
{
    static Signal<float> signal;
    return signal;
}

bool Renderer::Draw(int width, int height, bool evenIfUnchanged)
{
    sMayBeIncomplete = !evenIfUnchanged;
    const bool isNew = DrawChanges(width, height, evenIfUnchanged);
    sMayBeIncomplete = false;
    return isNew;
}

bool Renderer::DrawChanges(int width, int height, bool evenIfUnchanged)
{
    // Pixels for each canvas unit: 1920 pixels for a canvas 960 wide give 2. This goes first,
    // since listeners may change what the layouts and the geometry below are made from.
    BeforeDrawing()(float(width) / Scene::CanvasSize().x);
    Scene::ResolveLayouts();
    CollectTextures();
    mStatistics = {};
    const bool isNewSize = width != mWidth || height != mHeight;
    mWidth = width;
    mHeight = height;
    const bool hasNewTextures = Texture::Upload(sMayBeIncomplete ? 1 : SIZE_MAX);
    if (hasNewTextures)
        DrawList::MarkBatchesChanged(); // one that could only now be painted may cover others
    // MayWait stands first because it also counts frames and has to run at each call. Leaving here
    // keeps the pending geometry changes and mWaited as they are, so a later call still finds
    // them.
    if (MayWait() && !isNewSize && !evenIfUnchanged)
        return false;
    const bool hasNewGeometry = UpdateGeometry();
    const bool hasNewPixels = Texture::Upload(0); // letters that the geometry has asked for
    const bool hasNewPicture = std::exchange(DrawList::Pending().hasNewPicture, false);
    if (!hasNewGeometry && !hasNewPixels && !hasNewPicture && !isNewSize && !evenIfUnchanged)
        return false;
    mWaited = 0;

    glBindVertexArray(mVertexArray);
    if (hasNewGeometry)
        Send();
    glViewport(0, 0, width, height);
    // Clearing obeys the scissor too, and the last batch or BuildNextShader may have left it on.
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glEnable(GL_BLEND);
    // The source is already multiplied by its alpha, so it goes in whole. One with colour but zero
    // alpha, as Glow paints, only adds light.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    for (const Batch& batch : mBatches) {
        if (!batch.anyTexture->GraphicsName())
            continue; // a photograph whose turn comes in the next frames
        Use(batch, width, height);
        // Four vertices make a quad and six indices draw it: a batch from vertex 8 with 12
        // vertices takes 18 indices, starting 48 bytes into the index buffer.
        glDrawElements(GL_TRIANGLES, GLsizei(batch.vertexCount / 4 * 6), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(std::size_t(batch.firstVertex) / 4 * 6 * sizeof(std::uint32_t)));
        ++mStatistics.drawCalls;
        mStatistics.quads += int(batch.vertexCount / 4);
    }
    mIsBuildingAhead = mIsBuildingAhead && BuildNextShader();
    return true;
}

// Forces a drawing, so that there are fresh pixels to read even if nothing changed. OpenGL gives
// the bottom row first and Picture wants the top one, so rows change places in pairs: of five, 0
// with 4 and 1 with 3, while the middle one stays.
Picture Renderer::Capture(int width, int height)
{
    Draw(width, height, true);
    Picture picture(width, height);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    const std::size_t row = std::size_t(width) * 4;
    for (int y = 0; y < height / 2; ++y)
        std::swap_ranges(picture.At(0, y), picture.At(0, y) + row, picture.At(0, height - 1 - y));
    for (std::size_t i = 3; i < picture.pixels.size(); i += 4)
        picture.pixels[i] = 255;
    return picture;
}

// What breathes or sways for ever waits for the next picture of a video, which comes every few frames; without one,
// half the pictures are enough for it.
bool Renderer::MayWait()
{
    // Counted in calls: after a picture mWaited goes 1, 2, 3, so every second call may draw
    // without a video, and every third while one has lately had a new picture, unless a hurry cuts
    // it short.
    constexpr int Longest = 3, LongestAlone = 2;
    const bool isNewVideo = std::exchange(DrawList::Pending().hasNewVideo, false);
    mSinceVideo = isNewVideo ? 0 : std::min(mSinceVideo + 1, Longest);
    mWaited = std::min(mWaited + 1, Longest);
    return !Scene::TakeHurry() && mWaited < (mSinceVideo < Longest ? Longest : LongestAlone);
}

// True when there is anything new to send.
bool Renderer::UpdateGeometry()
{
    std::vector<DrawItem>& items = DrawList::Refresh();
    DrawList::Changes& changes = DrawList::Pending();
    ListMoved();

    // Taken out first: filling a mesh may change another graphic, which then waits for the next frame.
    bool isAllNew = std::exchange(changes.isAllNew, false);
    const bool hasNewBatches = std::exchange(changes.hasNewBatches, false);
    mChanged.clear();
    std::swap(mChanged, changes.graphics);

    const auto mayCover = [&items](const Graphic* graphic) {
        const DrawItem* item = ItemOf(graphic, items);
        return item && Covers::MayMatter(*item);
    };
    // UpdateCovers stands before isAllNew so that it runs in either case, and mFirstSeen is up to
    // date before SeenVertices counts by it.
    if (isAllNew || hasNewBatches || std::ranges::any_of(mChanged, mayCover))
        isAllNew = UpdateCovers(items) || isAllNew;
    const bool isAnySeen = EmitChanged(items, isAllNew);
    if (isAllNew)
        LayOut(items);
    if (isAllNew || hasNewBatches)
        BuildBatches(items);
    return isAllNew || hasNewBatches || isAnySeen;
}

void Renderer::ListMoved()
{
    // Vertices are stored in canvas places, so a graphic whose node has moved must be emitted
    // again even if its mesh is the same. Null nodes are passed over by the inner loop's
    // condition.
    for (const Node* node : Scene::MovedNodes()) {
        for (std::size_t i = 0; node && i < node->Components().size(); ++i) {
            if (Component* component = node->Components()[i]; component->Role() == DrawRole::Graphic)
                DrawList::Pending().graphics.emplace_back(static_cast<Graphic*>(component));
        }
    }
    Scene::ClearMoved();
}

// True when other items are covered than before.
bool Renderer::UpdateCovers(std::vector<DrawItem>& items)
{
    const std::size_t first = Covers::FirstSeen(items);
    return std::exchange(mFirstSeen, first) != first;
}

// True when anything that can be seen was among them. A mesh that has grown or shrunk moves all behind it.
bool Renderer::EmitChanged(const std::vector<DrawItem>& items, bool& isAllNew)
{
    // Stops as soon as isAllNew is set, since LayOut then writes each item anyway. An item that
    // was unseen and still is has a count of 0 both times and is passed over.
    bool isAnySeen = false;
    for (std::size_t i = 0; i < mChanged.size() && !isAllNew; ++i) {
        const DrawItem* item = ItemOf(mChanged[i], items);
        const std::uint32_t count = item ? SeenVertices(*item) : 0;
        if (item && count != item->vertexCount) {
            isAllNew = true;
        } else if (count > 0) {
            Emit(*item);
            isAnySeen = true;
        }
    }
    return isAnySeen;
}

// None for a graphic that is hidden or gone.
const DrawItem* Renderer::ItemOf(const Graphic* graphic, const std::vector<DrawItem>& items)
{
    // mItem may be left from an earlier list, so it counts only if it lies within this one and the
    // item there points back to the same graphic.
    if (!graphic || graphic->mItem < 0 || std::size_t(graphic->mItem) >= items.size())
        return nullptr;
    const DrawItem& item = items[std::size_t(graphic->mItem)];
    return item.graphic == graphic ? &item : nullptr;
}

// None for what is covered or wholly transparent: it costs nothing then, and no picture is drawn for its sake.
std::uint32_t Renderer::SeenVertices(const DrawItem& item) const
{
    if (std::size_t(item.graphic->mItem) < mFirstSeen || item.alpha <= 0)
        return 0;
    const std::vector<MeshVertex>& vertices = item.graphic->GetMesh().vertices;
    const bool isSeen = std::ranges::any_of(vertices, [](const MeshVertex& vertex) { return vertex.color >> 24 > 0; });
    return isSeen ? std::uint32_t(vertices.size()) : 0;
}

void Renderer::LayOut(std::vector<DrawItem>& items)
{
    // First the ranges, then the vertices: Emit writes into mVertices by pointer and needs its
    // final size. Counts of 4, 0 and 8 give starts of 0, 4 and 4, and 12 in all.
    std::uint32_t count = 0;
    for (DrawItem& item : items) {
        item.graphic->mIsCovered = std::size_t(item.graphic->mItem) < mFirstSeen;
        item.firstVertex = count;
        item.vertexCount = SeenVertices(item);
        count += item.vertexCount;
    }
    mVertices.resize(count);
    for (const DrawItem& item : items)
        Emit(item);
}

void Renderer::Emit(const DrawItem& item)
{
    const Affine& world = item.graphic->GetNode()->ToWorld();
    const Mesh& mesh = item.graphic->GetMesh();
    const std::shared_ptr<Texture>& texture = item.graphic->GetTexture();
    const Material* material = item.graphic->GetMaterial().get();
    const std::uint32_t tint = material ? material->Tint() : White;
    // Runs to 256 so that a shift by 8 divides: 0.5 gives 128, and a vertex alpha of 255 becomes
    // 127. At 256 the step is left out and the alpha stays exact.
    const unsigned alpha = unsigned(item.alpha * 256);
    std::uint16_t layer = texture ? std::uint16_t(texture->Layer()) : std::uint16_t(0);
    auto source = mesh.sources.begin();
    Vertex* to = mVertices.data() + item.firstVertex;
    // One that has grown since it was measured shows the rest in the next frame; one that has shrunk leaves a gap.
    const std::size_t count = std::min<std::size_t>(mesh.vertices.size(), item.vertexCount);
    std::fill(to + count, to + item.vertexCount, Vertex{});
    for (std::size_t i = 0; i < count; ++i) {
        const MeshVertex& from = mesh.vertices[i];
        // From this vertex on the next source's layer holds. At most one source is taken per
        // vertex, so firstVertex has to rise from source to source.
        if (source != mesh.sources.end() && source->firstVertex == i)
            layer = std::uint16_t((source++)->texture->Layer());
        const Vec2 position = world(from.position);
        std::uint32_t color = tint == White ? from.color : Multiplied(from.color, tint);
        if (alpha < 256)
            color = (color & 0xFFFFFF) | ((color >> 24) * alpha >> 8) << 24;
        *to++ = {position.x, position.y, TexturePlace(from.uv.x), TexturePlace(from.uv.y), layer, 0, color};
    }
}

void Renderer::BuildBatches(const std::vector<DrawItem>& items)
{
    mBatches.clear();
    for (const DrawItem& item : items) {
        Texture* texture = item.graphic->GetTexture().get();
        if (item.vertexCount == 0 || !texture)
            continue;
        const Material* material = item.graphic->GetMaterial().get();
        if (material && material->IsPlain())
            material = nullptr;
        const std::vector<Mesh::Source>& sources = item.graphic->GetMesh().sources;
        if (sources.empty())
            AddBatch(item, material, texture, 0, item.vertexCount);
        // The end of one source is the start of the next, cut at vertexCount in case the mesh has
        // changed since it was measured. Sources at 0 and 8 in an item of 20 give 8 and 12
        // vertices.
        const auto startOf = [&](std::size_t i) {
            return i < sources.size() ? std::min(sources[i].firstVertex, item.vertexCount) : item.vertexCount;
        };
        for (std::size_t i = 0; i < sources.size(); ++i)
            AddBatch(item, material, sources[i].texture, startOf(i), startOf(i + 1) - startOf(i));
    }
}

void Renderer::AddBatch(const DrawItem& item, const Material* material, Texture* texture, std::uint32_t first,
                        std::uint32_t count)
{
    // The place in a node is given by uniforms, so such shaders need a batch for each node. For
    // others the node stays null and doesn't keep batches apart.
    const Node* node = material && material->Source().knowsPlace ? item.graphic->GetNode() : nullptr;
    first += item.firstVertex;
    Batch* last = mBatches.empty() ? nullptr : &mBatches.back();
    // Only the last batch is a candidate, as joining an earlier one would change the order of
    // painting. Different layers may mix, because each vertex carries its own; the ranges must
    // touch, because one call draws a single run.
    if (last && last->texture == texture->Batch() && last->material == material && last->clip == item.clip &&
        last->node == node && last->firstVertex + last->vertexCount == first)
        last->vertexCount += count;
    else
        mBatches.push_back({texture->Batch(), material, item.clip, first, count, texture, node});
}

void Renderer::Send()
{
    mStatistics.sentGeometry = true;
    const std::uint32_t quads = std::uint32_t(mVertices.size() / 4);
    // The indices depend on nothing but the number of quads, so they are rewritten only when there
    // are too few, and at least doubled: with room for 100, a need of 101 makes 200.
    if (quads > mIndexedQuads) {
        mIndexedQuads = std::max(quads, 2 * mIndexedQuads);
        std::vector<std::uint32_t> indices;
        indices.reserve(std::size_t(mIndexedQuads) * 6);
        for (std::uint32_t first = 0; first < mIndexedQuads * 4; first += 4)
            indices.insert(indices.end(), {first, first + 1, first + 2, first + 2, first + 3, first});
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mIndexBuffer);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * sizeof indices[0]), indices.data(),
                     GL_STATIC_DRAW);
    }
    // A new store each time: the card may still be drawing from the last one.
    glBindBuffer(GL_ARRAY_BUFFER, mVertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(mVertices.size() * sizeof(Vertex)), mVertices.data(), GL_STREAM_DRAW);
}

void Renderer::Use(const Batch& batch, int width, int height)
{
    Program& program = ProgramFor(batch.material ? batch.material->Shader() : "Interface");
    const Vec2 canvas = Scene::CanvasSize();
    glUseProgram(program.name);
    glUniform2f(program.canvas, canvas.x, canvas.y);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D_ARRAY, batch.anyTexture->GraphicsName());
    if (batch.material)
        UseMaterial(batch, program);
    if (batch.clip < 0)
        return glDisable(GL_SCISSOR_TEST);
    const Rect visible = DrawList::ClipRect(batch.clip);
    // Canvas places count from the middle, scissor pixels from the lower left: with 1000 units on
    // 2000 pixels, x = -250 becomes 500. Edges are rounded rather than sizes, so rectangles that
    // touch still touch in pixels.
    const float scaleX = float(width) / canvas.x, scaleY = float(height) / canvas.y;
    const int left = int(std::lround((visible.x + canvas.x / 2) * scaleX));
    const int bottom = int(std::lround((visible.y + canvas.y / 2) * scaleY));
    const int right = int(std::lround((visible.Right() + canvas.x / 2) * scaleX));
    const int top = int(std::lround((visible.Top() + canvas.y / 2) * scaleY));
    glEnable(GL_SCISSOR_TEST);
    glScissor(left, bottom, right - left, top - bottom);
}

void Renderer::UseMaterial(const Batch& batch, Program& program)
{
    const auto uniform = [&program](std::string_view name) {
        const auto place = program.uniforms.find(name);
        return place != program.uniforms.end() ? place->second
                                               : program.uniforms[std::string(name)] =
                                                     glGetUniformLocation(program.name, std::string(name).c_str());
    };
    for (const auto& [name, value] : batch.material->Values())
        glUniform4f(uniform(name), value.x, value.y, value.z, value.w);
    int unit = 1;
    for (const auto& [name, texture] : batch.material->Textures()) {
        glActiveTexture(GLenum(GL_TEXTURE0 + unit));
        glBindTexture(GL_TEXTURE_2D_ARRAY, texture ? texture->GraphicsName() : 0);
        glUniform1i(uniform(name), unit++);
    }
    glActiveTexture(GL_TEXTURE0);
    if (!batch.node)
        return;
    const Affine local = batch.node->ToWorld().Inverse();
    const Rect area = batch.node->GetRect();
    glUniform4f(uniform("toLocal"), local.xx, local.xy, local.yx, local.yy);
    glUniform2f(uniform("localStart"), local.dx, local.dy);
    glUniform4f(uniform("area"), area.x, area.y, std::max(area.width, 1.0f), std::max(area.height, 1.0f));
}

static Signal<>& BuildingAhead()
{
    static Signal<> signal;
    return signal;
}

Renderer::PaintedAhead::PaintedAhead(void (*paint)())
{
    BuildingAhead().Add(Action::Unowned(paint));
}

void Renderer::BuildShadersAhead()
{
    mIsBuildingAhead = true;
    BuildingAhead()();
}

// False when all are there.
bool Renderer::BuildNextShader()
{
    const std::vector<ShaderSource>& all = AllShaders();
    // ProgramFor enters each name it is asked for, even when the source fails, so the search moves
    // on and comes to an end.
    const auto next =
        std::ranges::find_if(all, [this](const auto& source) { return !mPrograms.contains(source.name); });
    if (next == all.end())
        return false;
    glUseProgram(ProgramFor(std::string(next->name)).name);
    if (mBatches.empty())
        return true;
    // Drivers finish a shader when something is drawn with it, be it nowhere.
    glBindTexture(GL_TEXTURE_2D_ARRAY, mBatches.front().anyTexture->GraphicsName());
    glEnable(GL_SCISSOR_TEST);
    glScissor(0, 0, 0, 0);
    glDrawElements(GL_TRIANGLES, 6, GL_UNSIGNED_INT, nullptr);
    return true;
}

float Renderer::Layers() const
{
    const Vec2 canvas = Scene::CanvasSize();
    float painted = 0;
    for (const Batch& batch : mBatches) {
        const Rect visible = DrawList::ClipRect(batch.clip);
        for (std::uint32_t i = 0; i < batch.vertexCount; i += 4) {
            const Vertex* quad = &mVertices[batch.firstVertex + i];
            const auto [left, right] = std::minmax({quad[0].x, quad[1].x, quad[2].x, quad[3].x});
            const auto [low, high] = std::minmax({quad[0].y, quad[1].y, quad[2].y, quad[3].y});
            const Rect around{left, low, right - left, high - low}, inside = Intersection(around, visible);
            // The cross product of the diagonals is twice the area, also for a turned quad: 200 by
            // 100 gives 40000, so 20000 is added, which is 0.04 of a canvas of 1000 by 500.
            const float doubled =
                (quad[2].x - quad[0].x) * (quad[3].y - quad[1].y) - (quad[3].x - quad[1].x) * (quad[2].y - quad[0].y);
            // Of one that reaches beyond the edge, as much as of the rectangle around it.
            if (inside.width > 0 && inside.height > 0)
                painted += std::abs(doubled) / 2 * inside.width / around.width * inside.height / around.height;
        }
    }
    return painted / (canvas.x * canvas.y);
}

Renderer::Program& Renderer::ProgramFor(const std::string& shader)
{
    Program& program = mPrograms[shader];
    if (program.name)
        return program;
    const ShaderSource& source = FindShader(shader);
    std::string fragment = FragmentStart;
    for (const ShaderSetting& setting : source.settings)
        fragment += "uniform vec4 " + std::string(setting.name) + ";\n";
    fragment += std::string(source.functions) + "\nvec4 Paint()\n{\n" + std::string(source.paint) +
                "\n}\nvoid main() { pixel = Paint(); }\n";
    program.name = BuildShaderProgram(VertexShader, fragment, shader);
    // The entry becomes a copy of Interface's, so the failing source isn't built again. The
    // reference is still good after the inner call, since a std::map doesn't move its entries.
    if (!program.name && shader != "Interface")
        return program = ProgramFor("Interface"); // something is still seen
    program.canvas = glGetUniformLocation(program.name, "canvas");
    return program;
}

}
