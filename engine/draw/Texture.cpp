/*
 * Keeps pictures as layers of OpenGL array textures: pages share groups of layers, while each
 * other texture has an array of its own. The constructor reserves the place and Replace queues
 * pixels in mPending, both without graphics calls. Upload then sends what is queued and creates
 * arrays on first use; the destructor frees a page's layer or queues its own array's name, which
 * CollectTextures deletes. One mutex guards the groups and lists, and one thread can't lock it
 * twice, which decides where the methods may call each other.
 */
#include "engine/draw/Texture.h"

#include <algorithm>
#include <epoxy/gl.h>
#include <mutex>
#include <utility>

namespace Engine {

namespace {

// The first group has room for the common pictures, all goods and the glyphs: a full board is then drawn in one call.
// The others are small, as each takes its memory at once.
constexpr std::size_t LayersInFirstGroup = 16, LayersInGroup = 4;

// Pages are layers of a few large arrays. A group exists in graphics memory while one of its layers is in use.
struct PageGroup
{
    // One flag per layer, and the number of flags is the array's depth. A group's index is its
    // pages' mBatch, so groups are emptied but not removed.
    std::vector<bool> isUsed;
    GLuint name = 0;
};

struct Shared
{
    std::mutex mutex;
    std::vector<PageGroup> groups;
    // Plain pointers, each at most once; the destructor takes its own out, or Upload would follow
    // a dead one.
    std::vector<Texture*> waiting; // for their pixels to be sent
    std::vector<GLuint> toDelete;
    std::uint32_t lastBatch = 0x10000; // single textures are numbered above the groups
    std::size_t singlePixels = 0;
};

// Never destroyed, as textures held by other statics still use it when the program ends.
Shared& All()
{
    static Shared& shared = *new Shared;
    return shared;
}

bool IsInUse(const PageGroup& group)
{
    return std::ranges::count(group.isUsed, true) > 0;
}

GLuint CreateArray(int width, int height, int layers)
{
    GLuint name = 0;
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D_ARRAY, name);
    // Storage for all layers is taken here: at 4 MB a page, 64 MB for the first group and 16 MB
    // for another.
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, 1, GL_RGBA8, width, height, layers);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return name;
}

}

Texture::Texture(int width, int height, bool isPage) : mWidth(width), mHeight(height), mIsPage(isPage)
{
    const std::lock_guard lock(All().mutex);
    All().waiting.push_back(this);
    if (!isPage) {
        mBatch = ++All().lastBatch;
        All().singlePixels += std::size_t(width) * std::size_t(height);
        return;
    }
    // Takes the first free layer. With all 16 of group 0 in use, the next page opens group 1 and
    // gets layer 0; a new group has free layers, so the loop ends.
    for (std::size_t group = 0;; ++group) {
        if (group == All().groups.size())
            All().groups.push_back({std::vector<bool>(group == 0 ? LayersInFirstGroup : LayersInGroup)});
        auto& isUsed = All().groups[group].isUsed;
        const auto free = std::find(isUsed.begin(), isUsed.end(), false);
        if (free == isUsed.end())
            continue;
        *free = true;
        mBatch = std::uint32_t(group);
        mLayer = int(free - isUsed.begin());
        return;
    }
}

Texture::~Texture()
{
    const std::lock_guard lock(All().mutex);
    std::erase(All().waiting, this);
    if (mIsPage)
        All().groups[mBatch].isUsed[std::size_t(mLayer)] = false;
    else
        All().singlePixels -= std::size_t(mWidth) * std::size_t(mHeight);
    // No graphics call here, as the last holder may let go on a thread without a context.
    if (mOwnName)
        All().toDelete.push_back(mOwnName);
}

std::shared_ptr<Texture> Texture::FromPicture(Picture picture)
{
    std::shared_ptr<Texture> texture(new Texture(picture.width, picture.height, false));
    // Examined before the picture is moved away, and stored after Replace, which clears mOpaque.
    OpaquePixels opaque(picture);
    texture->Replace(0, 0, std::move(picture));
    texture->mOpaque = std::move(opaque);
    return texture;
}

std::shared_ptr<Texture> Texture::Page(Picture picture)
{
    if (picture.width > PageSize || picture.height > PageSize)
        throw std::runtime_error("an atlas page is larger than 1024 x 1024");
    std::shared_ptr<Texture> texture(new Texture(PageSize, PageSize, true));
    OpaquePixels opaque(picture);
    texture->Replace(0, 0, std::move(picture));
    texture->mOpaque = std::move(opaque);
    return texture;
}

std::shared_ptr<Texture> Texture::Empty(int width, int height)
{
    return std::shared_ptr<Texture>(new Texture(width, height, false));
}

Rect Texture::Part(const Rect& pixels) const
{
    // On a page, pixels (512, 256, 128, 64) give (0.5, 0.25, 0.125, 0.0625).
    const float width = float(mWidth), height = float(mHeight);
    return {pixels.x / width, pixels.y / height, pixels.width / width, pixels.height / height};
}

void Texture::Replace(int x, int y, Picture picture)
{
    const std::lock_guard lock(All().mutex);
    mOpaque = {};
    mPending.push_back({x, y, std::move(picture)});
    if (std::find(All().waiting.begin(), All().waiting.end(), this) == All().waiting.end())
        All().waiting.push_back(this);
}

bool Texture::Upload(std::size_t mostLarge)
{
    const std::lock_guard lock(All().mutex);
    std::vector<Texture*> kept;
    for (Texture* texture : All().waiting) {
        const bool isLarge = texture->IsLarge();
        // With mostLarge 1, two photographs and a page, the first photograph and the page go and
        // the second photograph waits. The test for 0 also keeps the subtraction below from
        // wrapping round.
        if (isLarge && mostLarge == 0) {
            kept.push_back(texture);
            continue;
        }
        mostLarge -= isLarge;
        texture->Send();
    }
    // True also for a texture with nothing pending, whose array was merely created.
    const bool wasAnySent = kept.size() < All().waiting.size();
    All().waiting = std::move(kept);
    return wasAnySent;
}

// Photographs: pages and what is painted here come at once.
bool Texture::IsLarge() const
{
    constexpr int Large = 512 * 512;
    return !mIsPage && !mPending.empty() && mWidth * mHeight >= Large;
}

bool Texture::IsOpaque(const Rect& part) const
{
    const float width = float(mWidth), height = float(mHeight);
    return GraphicsName() && mPending.empty() &&
           mOpaque.Has({part.x * width, part.y * height, part.width * width, part.height * height});
}

float Texture::AlphaAt(int x, int y) const
{
    {
        // Released before GraphicsName, which locks it again. The newest part is asked first, as
        // it covers older ones.
        const std::lock_guard lock(All().mutex);
        for (auto part = mPending.rbegin(); part != mPending.rend(); ++part) {
            const int column = x - part->x, row = y - part->y;
            if (column >= 0 && row >= 0 && column < part->picture.width && row < part->picture.height)
                return float(part->picture.At(column, row)[3]) / 255;
        }
    }
    return GraphicsName() ? float(ReadSent(x, y, 1, 1).pixels[3]) / 255 : 1;
}

Picture Texture::Read() const
{
    Picture picture = GraphicsName() ? ReadSent(0, 0, mWidth, mHeight) : Picture(mWidth, mHeight);
    const std::lock_guard lock(All().mutex);
    for (const Pending& part : mPending) {
        for (int y = 0; y < part.picture.height; ++y)
            std::copy_n(part.picture.At(0, y), part.picture.width * 4, picture.At(part.x, part.y + y));
    }
    return picture;
}

Picture Texture::ReadSent(int x, int y, int width, int height) const
{
    Picture picture(width, height);
    GLint before = 0;
    // The caller may be in the middle of drawing into a framebuffer, so its binding is put back.
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
    GLuint frame = 0;
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GraphicsName(), 0, mLayer);
    glReadPixels(x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    glBindFramebuffer(GL_FRAMEBUFFER, GLuint(before));
    glDeleteFramebuffers(1, &frame);
    return picture;
}

std::size_t Texture::TotalSize()
{
    const std::lock_guard lock(All().mutex);
    std::size_t pixels = All().singlePixels;
    // A group in use counts with all its layers: a single page in the first makes 64 MB.
    for (const PageGroup& group : All().groups)
        pixels += IsInUse(group) ? group.isUsed.size() * PageSize * PageSize : 0;
    return pixels * 4;
}

// Workers may open further groups meanwhile.
unsigned Texture::GraphicsName() const
{
    const std::lock_guard lock(All().mutex);
    return mIsPage ? All().groups[mBatch].name : mOwnName;
}

void Texture::Send()
{
    // Runs with the mutex held by Upload, hence no GraphicsName here. The reference writes a new
    // name back into the group, so the first page sent creates the array for all its layers.
    GLuint& name = mIsPage ? All().groups[mBatch].name : mOwnName;
    if (!name)
        name = CreateArray(mWidth, mHeight, mIsPage ? int(All().groups[mBatch].isUsed.size()) : 1);
    glBindTexture(GL_TEXTURE_2D_ARRAY, name);
    for (const Pending& part : mPending) {
        glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, part.x, part.y, mLayer, part.picture.width, part.picture.height, 1,
                        GL_RGBA, GL_UNSIGNED_BYTE, part.picture.pixels.data());
    }
    mPending.clear();
}

void CollectTextures()
{
    const std::lock_guard lock(All().mutex);
    for (PageGroup& group : All().groups) {
        // Set to 0, so that the next page sent in this group makes a new array.
        if (group.name && !IsInUse(group))
            All().toDelete.push_back(std::exchange(group.name, 0));
    }
    if (!All().toDelete.empty())
        glDeleteTextures(GLsizei(All().toDelete.size()), All().toDelete.data());
    All().toDelete.clear();
}

}
