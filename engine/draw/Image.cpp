#include "engine/draw/Image.h"

#include "engine/draw/AwaitedSprite.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/Node.h"

namespace Engine {

static const RegisteredComponent<Image> sImage("Image");
static const RegisteredComponent<RawImage> sRawImage("RawImage");

namespace {

const std::shared_ptr<Texture> NoTexture;

// The rectangle between two heights and two widths of a source and a target: one cell of a sliced picture.
void AddCell(Mesh& mesh, const Sprite& sprite, const float* x, const float* y, const float* u, const float* v,
             std::uint32_t color)
{
    const Rect place{x[0], y[0], x[1] - x[0], y[1] - y[0]};
    if (place.width <= 0 || place.height <= 0)
        return;
    mesh.AddQuad(place, sprite.texture->Part({u[0], v[1], u[1] - u[0], v[0] - v[1]}), color);
}

// The middle of a picture, as large as it can be in the shape of the place.
Rect Cropped(const Rect& pixels, Vec2 place)
{
    if (place.x <= 0 || place.y <= 0)
        return pixels;
    const float scale = std::min(pixels.width / place.x, pixels.height / place.y);
    const Vec2 size = place * scale, corner = pixels.Center() - size * 0.5f;
    return {corner.x, corner.y, size.x, size.y};
}

}

void Image::SetSprite(SpritePtr sprite)
{
    mSpriteName.clear(); // whatever atlas was awaited is too late now
    if (mSprite == sprite)
        return;
    if (!mSprite || !sprite || mSprite->texture != sprite->texture)
        DrawList::MarkBatchesChanged();
    mSprite = std::move(sprite);
    MarkChanged();
    if (mHasOwnSize)
        SetNativeSize();
    GetNode()->MarkLayout();
}

void Image::SetSpriteName(std::string name)
{
    AwaitSprite(this, mSpriteName, std::move(name));
}

void Image::SetType(ImageType type)
{
    mType = type;
    MarkChanged();
}

void Image::SetFillAmount(float amount)
{
    amount = std::clamp(amount, 0.0f, 1.0f);
    if (mFillAmount == amount)
        return;
    mFillAmount = amount;
    MarkChanged();
}

void Image::SetMethod(FillMethod method)
{
    mMethod = method;
    MarkChanged();
}

void Image::SetKeepsAspect(bool keeps)
{
    mKeepsAspect = keeps;
    MarkChanged();
}

void Image::SetCrops(bool crops)
{
    mCrops = crops;
    MarkChanged();
}

Vec2 Image::NativeSize() const
{
    return mSprite ? mSprite->Size() * (100 / mSprite->pixelsPerUnit) : Vec2();
}

void Image::SetNativeSize()
{
    if (mSprite)
        GetNode()->SetSize(NativeSize());
}

void Image::SetHasOwnSize(bool hasOwnSize)
{
    mHasOwnSize = hasOwnSize;
    if (hasOwnSize)
        SetNativeSize();
}

const std::shared_ptr<Texture>& Image::GetTexture() const
{
    return mSprite ? mSprite->texture : NoTexture;
}

bool Image::TakesPoint(Vec2 worldPoint) const
{
    if (mHitThreshold <= 0 || !mSprite)
        return true;
    const Vec2 point = GetNode()->ToLocal(worldPoint);
    const std::vector<MeshVertex>& vertices = const_cast<Image*>(this)->GetMesh().vertices;
    for (std::size_t i = 0; i < vertices.size(); i += 4) {
        const MeshVertex &upper = vertices[i], &lower = vertices[i + 2];
        const Vec2 size = lower.position - upper.position, way = point - upper.position;
        if (way.x < 0 || way.x > size.x || way.y > 0 || way.y < size.y)
            continue;
        const Vec2 uv = upper.uv + Vec2{way.x / size.x, way.y / size.y} * (lower.uv - upper.uv);
        const Texture& texture = *mSprite->texture;
        return texture.AlphaAt(int(uv.x * float(texture.Width())), int(uv.y * float(texture.Height()))) >=
               mHitThreshold;
    }
    return false;
}

void Image::Fill(Mesh& mesh)
{
    if (!mSprite)
        return;
    const std::uint32_t color = Packed(GetColor());
    Rect rect = GetNode()->GetRect();
    if (mKeepsAspect && mSprite->pixels.width > 0 && mSprite->pixels.height > 0) {
        const float scale = std::min(rect.width / mSprite->pixels.width, rect.height / mSprite->pixels.height);
        const Vec2 size = mSprite->Size() * scale;
        rect = {rect.Center().x - size.x / 2, rect.Center().y - size.y / 2, size.x, size.y};
    }
    if (mType == ImageType::Sliced && mSprite->border != Edges())
        return FillSliced(mesh, rect, color);
    if (mType == ImageType::Tiled)
        return FillTiled(mesh, rect, color);
    const Rect pixels = mCrops ? Cropped(mSprite->pixels, rect.Size()) : mSprite->pixels;
    Rect part = mSprite->texture->Part(pixels);
    if (mType == ImageType::Filled) {
        if (mMethod == FillMethod::Radial)
            return FillRadial(mesh, rect, part, color);
        if (mMethod == FillMethod::Horizontal) {
            rect.width *= mFillAmount;
            part.width *= mFillAmount;
        } else {
            rect.height *= mFillAmount;
            part.y += part.height * (1 - mFillAmount);
            part.height *= mFillAmount;
        }
    }
    mesh.AddQuad(rect, part, color);
}

void Image::FillSliced(Mesh& mesh, const Rect& rect, std::uint32_t color) const
{
    const Sprite& sprite = *mSprite;
    const Edges& border = sprite.border;
    // A rectangle smaller than the borders squeezes them evenly.
    const float squeezeX = std::min(1.0f, rect.width / std::max(border.left + border.right, 1.0f));
    const float squeezeY = std::min(1.0f, rect.height / std::max(border.top + border.bottom, 1.0f));
    const float x[] = {rect.x, rect.x + border.left * squeezeX, rect.Right() - border.right * squeezeX, rect.Right()};
    const float y[] = {rect.y, rect.y + border.bottom * squeezeY, rect.Top() - border.top * squeezeY, rect.Top()};
    const Rect& source = sprite.pixels;
    const float u[] = {source.x, source.x + border.left, source.Right() - border.right, source.Right()};
    const float v[] = {source.Top(), source.Top() - border.bottom, source.y + border.top, source.y};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column)
            AddCell(mesh, sprite, x + column, y + row, u + column, v + row, color);
    }
}

void Image::FillTiled(Mesh& mesh, const Rect& rect, std::uint32_t color) const
{
    const Vec2 tile = NativeSize();
    if (tile.x < 1 || tile.y < 1)
        return;
    for (float y = rect.y; y < rect.Top(); y += tile.y) {
        for (float x = rect.x; x < rect.Right(); x += tile.x) {
            const float width = std::min(tile.x, rect.Right() - x), height = std::min(tile.y, rect.Top() - y);
            Rect source = mSprite->pixels;
            source.y += source.height * (1 - height / tile.y);
            source.width *= width / tile.x;
            source.height *= height / tile.y;
            mesh.AddQuad({x, y, width, height}, mSprite->texture->Part(source), color);
        }
    }
}

// A clock that fills from the top, clockwise, as slices around the middle.
void Image::FillRadial(Mesh& mesh, const Rect& rect, const Rect& part, std::uint32_t color) const
{
    constexpr int Slices = 32;
    const Vec2 middle = rect.Center();
    const auto corner = [&](float turn) {
        const float angle = turn * 2 * 3.14159265f;
        Vec2 way{std::sin(angle), std::cos(angle)};
        way = way / std::max(std::abs(way.x), std::abs(way.y));
        const Vec2 point = middle + way * rect.Size() * 0.5f;
        return MeshVertex{
            point, {part.x + part.width * (way.x + 1) / 2, part.y + part.height * (1 - way.y) / 2}, color};
    };
    const MeshVertex center{middle, part.Center(), color};
    for (int i = 0; i < Slices && float(i) / Slices < mFillAmount; ++i) {
        const float end = std::min(float(i + 1) / Slices, mFillAmount);
        const MeshVertex last = corner(end);
        mesh.vertices.insert(mesh.vertices.end(), {center, corner(float(i) / Slices), last, last});
    }
}

void RawImage::SetTexture(std::shared_ptr<Texture> texture)
{
    if (mTexture == texture)
        return;
    mTexture = std::move(texture);
    DrawList::MarkBatchesChanged();
    MarkChanged();
}

void RawImage::SetPart(const Rect& part)
{
    mPart = part;
    MarkChanged();
}

void RawImage::SetCrops(bool crops)
{
    mCrops = crops;
    MarkChanged();
}

void RawImage::Fill(Mesh& mesh)
{
    if (!mTexture)
        return;
    const Rect rect = GetNode()->GetRect();
    const Vec2 whole{float(mTexture->Width()), float(mTexture->Height())};
    const Rect pixels{mPart.x * whole.x, mPart.y * whole.y, mPart.width * whole.x, mPart.height * whole.y};
    mesh.AddQuad(rect, mCrops ? mTexture->Part(Cropped(pixels, rect.Size())) : mPart, Packed(GetColor()));
}

}
