#pragma once

#include "engine/draw/Graphic.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/LayoutGroup.h"

namespace Engine {

enum class ImageType
{
    Simple,
    Sliced,
    Tiled,
    Filled
};
ENUM_NAMES(ImageType, Simple, Sliced, Tiled, Filled)

enum class FillMethod
{
    Horizontal,
    Vertical,
    Radial
};
ENUM_NAMES(FillMethod, Horizontal, Vertical, Radial)

// Shows a sprite in its node's rectangle. A sprite with borders is stretched between them unless told otherwise.
class Image : public Graphic, public Sized
{
public:
    const SpritePtr& GetSprite() const { return mSprite; }
    void SetSprite(SpritePtr sprite);

    // "Atlas/sprite", as layouts have it. The picture comes as soon as the atlas is there.
    const std::string& SpriteName() const { return mSpriteName; }
    void SetSpriteName(std::string name);

    ImageType Type() const { return mType; }
    void SetType(ImageType type);
    float FillAmount() const { return mFillAmount; }
    void SetFillAmount(float amount);
    FillMethod Method() const { return mMethod; }
    void SetMethod(FillMethod method);
    // Fits the picture into the rectangle instead of bending it.
    bool KeepsAspect() const { return mKeepsAspect; }
    void SetKeepsAspect(bool keeps);
    // Fills the rectangle with the middle of the picture instead of bending it.
    bool Crops() const { return mCrops; }
    void SetCrops(bool crops);

    // Touches pass through pixels that are less opaque than that; 0 for taking all in the rectangle.
    float HitThreshold() const { return mHitThreshold; }
    void SetHitThreshold(float alpha) { mHitThreshold = alpha; }
    bool TakesPoint(Vec2 worldPoint) const override;

    // Pixels × 100 / pixels per unit.
    Vec2 NativeSize() const;
    void SetNativeSize();
    // Takes the native size of every sprite it is given.
    bool HasOwnSize() const { return mHasOwnSize; }
    void SetHasOwnSize(bool hasOwnSize) override;
    Vec2 PreferredSize() const override { return NativeSize(); }

    const std::shared_ptr<Texture>& GetTexture() const override;

    static void Describe(auto& d)
    {
        d.template Base<Graphic>();
        d.Property("type", &Image::Type, &Image::SetType);
        d.Property("fill", &Image::FillAmount, &Image::SetFillAmount);
        d.Property("method", &Image::Method, &Image::SetMethod);
        d.Property("aspect", &Image::KeepsAspect, &Image::SetKeepsAspect);
        d.Property("crops", &Image::Crops, &Image::SetCrops);
        d.Property("ownSize", &Image::HasOwnSize, &Image::SetHasOwnSize);
        d.Property("hitThreshold", &Image::HitThreshold, &Image::SetHitThreshold);
        d.Hidden("shown", &Image::mSprite); // what it shows by now, also when code has set it
        d.Property("sprite", &Image::SpriteName, &Image::SetSpriteName);
    }

protected:
    void Fill(Mesh& mesh) override;

private:
    void FillSliced(Mesh& mesh, const Rect& rect, std::uint32_t color) const;
    void FillTiled(Mesh& mesh, const Rect& rect, std::uint32_t color) const;
    void FillRadial(Mesh& mesh, const Rect& rect, const Rect& part, std::uint32_t color) const;

    SpritePtr mSprite;
    std::string mSpriteName;
    ImageType mType = ImageType::Sliced;
    FillMethod mMethod = FillMethod::Horizontal;
    float mFillAmount = 1, mHitThreshold = 0;
    bool mKeepsAspect = false, mCrops = false, mHasOwnSize = false;
};

// Shows a whole texture: a photograph, a frame of a video.
class RawImage : public Graphic
{
public:
    void SetTexture(std::shared_ptr<Texture> texture);
    const std::shared_ptr<Texture>& GetTexture() const override { return mTexture; }
    // The part of the texture that is shown, from 0 to 1 from its upper left.
    const Rect& Part() const { return mPart; }
    void SetPart(const Rect& part);
    // Of that part, shows the middle that has the rectangle's shape, instead of bending it.
    bool Crops() const { return mCrops; }
    void SetCrops(bool crops);

    static void Describe(auto& d)
    {
        d.template Base<Graphic>();
        d.Hidden("texture", &RawImage::mTexture);
        d.Property("part", &RawImage::Part, &RawImage::SetPart);
        d.Property("crops", &RawImage::Crops, &RawImage::SetCrops);
    }

protected:
    void Fill(Mesh& mesh) override;

private:
    std::shared_ptr<Texture> mTexture;
    Rect mPart{0, 0, 1, 1};
    bool mCrops = false;
};

}
